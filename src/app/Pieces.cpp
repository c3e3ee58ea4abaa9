/*
 * Turns short texts into what a node shows. fill() walks to the node by its key, puts the player's
 * own values into the text and then picks the way to show it by the node's type or, for nested
 * pieces, by a child they have. Icons and star rows go on to showItem(), showHead() and
 * showStars(), which can also be called directly with plain numbers. The two make functions create
 * a scene first and then fill it the same way.
 */
#include "app/Pieces.h"

#include <charconv>
#include <cstdio>

#include "app/ConfigData.h"
#include "app/KQutil.h"
#include "app/RoleData.h"
#include "engine/Timeline.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Meters.h"
#include "engine/nodes/Picture.h"
#include "engine/nodes/TextInput.h"

namespace {

// Reading stops at the first character that cannot belong to the number, so "3/5" from 0 gives 3.
// A start past the end, or no number there, gives 0.
int numberAt(std::string_view text, size_t from) {
  int number = 0;
  if (from < text.size()) std::from_chars(text.data() + from, text.data() + text.size(), number);
  return number;
}

// "10001 x5", "10001 3/5" or "10001 *4"
void fillItem(Node& icon, std::string_view value) {
  ItemLook look;
  size_t space = value.find(' ');
  if (space != std::string_view::npos) {
    std::string_view rest = value.substr(space + 1);
    size_t slash = rest.find('/');
    if (rest.starts_with('*')) {
      look.stars = numberAt(rest, 1);
    } else {
      // With "10001 3/5" the rest is "3/5", so the amount is 3 and the needed 5; with "10001 x5"
      // reading starts behind the x.
      look.amount = numberAt(rest, rest.starts_with('x') ? 1 : 0);
      if (slash != std::string_view::npos) look.needed = numberAt(rest, slash + 1);
    }
  }
  showItem(icon, numberAt(value, 0), look);
}

std::string withPlayerValues(std::string_view value) {
  std::string filled(value);
  for (size_t open = filled.find('{'); open != std::string::npos; open = filled.find('{', open)) {
    size_t close = filled.find('}', open);
    // A brace that is never closed stays in the text as it is.
    if (close == std::string::npos) break;
    const std::string& own = RoleData::get().player_info.text(filled.substr(open + 1, close - open - 1));
    filled.replace(open, close - open + 1, own);
    // The search goes on behind the value put in, so braces within a player's own value are not
    // replaced in turn.
    open += own.size();
  }
  return filled;
}

}  // namespace

void showStars(Node& row, int stars) {
  row.setVisible(stars > 0);
  // Poses count from 0: three stars take pose 2.
  if (stars > 0) row.animation().pose(stars - 1);
}

void showItem(Node& icon, int item, const ItemLook& look) {
  const Record& record = ConfigData::get("st_item", item);
  Layout map = KQutil::createMap(icon);
  char file[64];
  int quality = record.has("quality") ? record.whole("quality") : 1;
  // Quality 0 borrows base map 01 but keeps a frame of its own, 00.
  std::snprintf(file, sizeof file, "UI/GeneralUI/daojukuang/baseMap_%02d.png", quality == 0 ? 1 : quality);
  map.at<Picture>("Image_baseMap").setImage(file);
  std::snprintf(file, sizeof file, "UI/GeneralUI/daojukuang/Equipment_%02d.png", quality);
  map.at<Picture>("Image_frame").setImage(file);
  const std::string& picture = record.text("icon");
  map.at<Picture>("Image_itemIcon")
      .setImage(picture.empty() ? "UI/GeneralUI/icon/icon_unknown.png" : picture);
  map.at("Image_equipFragment").setVisible(record.text("kind") == "equipFragment");
  map.at("Image_masterServantFragment").setVisible(record.text("kind") == "servantFragment");
  map.at("Image_new").setVisible(look.fresh);
  // The amount as a part of the needed one takes the place of the plain number, so at most one of
  // the two is visible.
  bool fraction = look.needed > 0;
  map.at("AtlasLabel_amount").setVisible(!fraction && look.amount > 1);
  map.at<AtlasLabel>("AtlasLabel_amount").setText(std::to_string(look.amount));
  map.at("Node_amount").setVisible(fraction);
  map.at<Label>("Text_fenzi").setText(std::to_string(look.amount));
  map.at<Label>("Text_fenmu").setText(std::to_string(look.needed));
  showStars(map.at("ProjectNode_star"), look.stars);
}

NodePtr makeItemIcon(int item, const ItemLook& look) {
  NodePtr icon = KQutil::createSceneNode("ItemIcon").root;
  showItem(*icon, item, look);
  return icon;
}

void showHead(Node& icon, int servant, int stars, bool selected) {
  const Record& record = ConfigData::get("st_servant", servant);
  Layout map = KQutil::createMap(icon);
  // Without a picture's name in the table the number itself names the file.
  const std::string head = record.has("head") ? record.text("head") : std::to_string(servant);
  map.at<Picture>("Image_headIcon").setImage("UI/icon/touxiang/" + head + ".png");
  map.at("Image_headIcon_out").setVisible(false);
  int quality = record.has("quality") ? record.whole("quality") : 1;
  char file[64];
  std::snprintf(file, sizeof file, "UI/GeneralUI/touxiangkuang/HeadUI_%02d_00.png", quality);
  map.at<Picture>("Image_up").setImage(file);
  std::snprintf(file, sizeof file, "UI/GeneralUI/touxiangkuang/HeadUI_%02d_01.png", quality);
  map.at<Picture>("Image_down").setImage(file);
  map.at("Image_selected").setVisible(selected);
  if (Node* row = map["ProjectNode_star"]) showStars(*row, stars);
}

NodePtr makeHeadIcon(int servant, int stars) {
  NodePtr icon = KQutil::createSceneNode(stars > 0 ? "HeadUIall/HeadUI_withStar" : "HeadUIall/HeadUI").root;
  showHead(*icon, servant, stars);
  return icon;
}

void fill(Node& root, std::string_view key, std::string_view value) {
  Node* node = &root;
  while (node && !key.empty()) {
    size_t dot = key.find('.');
    node = node->find(key.substr(0, dot));
    key = dot == std::string_view::npos ? "" : key.substr(dot + 1);
  }
  // A key that leads to no node is passed over silently.
  if (!node) return;
  // Any other value shows the node again, which undoes an earlier "-".
  node->setVisible(value != "-");
  if (value == "-") return;
  std::string text = withPlayerValues(value);
  if (auto* label = dynamic_cast<Label*>(node)) {
    label->setText(text);
  } else if (auto* digits = dynamic_cast<AtlasLabel*>(node)) {
    digits->setText(text);
  } else if (auto* picture = dynamic_cast<Picture*>(node)) {
    picture->setImage(text);
  } else if (auto* bar = dynamic_cast<ProgressBar*>(node)) {
    bar->setPercent(static_cast<float>(numberAt(text, 0)));
  } else if (auto* box = dynamic_cast<CheckBox*>(node)) {
    box->setSelected(text == "yes");
  } else if (auto* input = dynamic_cast<TextInput*>(node)) {
    input->setText(text);
  } else if (node->child("Image_itemIcon")) {
    // Nested pieces are told by a child's name. This comes before the test for an animation, which
    // would take an icon that has one for a star row.
    fillItem(*node, text);
  } else if (node->child("Image_headIcon")) {
    size_t star = text.find('*');
    showHead(*node, numberAt(text, 0), star == std::string::npos ? 0 : numberAt(text, star + 1));
  } else if (node->animation().duration() > 0) {
    showStars(*node, numberAt(text, 0));
  }
}
