/*
 * Puts values into nodes that layouts have built, finding them by name and passing over those that
 * are not there. `fill` is the general way in: it picks what to do from the node's type, or from
 * its children where the type does not tell, and hands icons, heads, star rows and figures to the
 * functions for them. Item icons and plain pictures meet in `showTile`, which sets or hides each
 * part it knows, so an icon can be filled again with something else.
 */
#include "app/shared/Pieces.h"

#include <algorithm>
#include <charconv>
#include <cstdio>

#include "app/shared/CurrencyBar.h"
#include "app/shared/KQutil.h"
#include "app/shared/Tips.h"
#include "app/shared/growText.h"
#include "app/shared/makeRoom.h"
#include "app/shared/placeOnDisplay.h"
#include "engine/Timeline.h"
#include "engine/nodes/Armature.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Meters.h"
#include "engine/nodes/Panel.h"
#include "engine/nodes/Picture.h"
#include "engine/nodes/TextInput.h"
#include "game/ConfigData.h"
#include "game/Players.h"
#include "game/Skills.h"

namespace {

// Reads digits up to the first other character, and gives 0 where there are none, where they do
// not fit an int, or where `from` lies past the end. From 0, "10001 3/5" gives 10001.
int numberAt(std::string_view text, size_t from) {
  int number = 0;
  if (from < text.size()) std::from_chars(text.data() + from, text.data() + text.size(), number);
  return number;
}

// "10001 x5", "10001 3/5", "10001 *4" or the path of a picture
void fillItem(Node& icon, std::string_view value) {
  ItemLook look;
  size_t space = value.find(' ');
  // Comes before any reading of numbers, so a path with a space or a slash is not taken for an
  // amount.
  if (value.starts_with("UI/")) return showPicture(icon, value);
  if (space != std::string_view::npos) {
    std::string_view rest = value.substr(space + 1);
    size_t slash = rest.find('/');
    // "10001 x5" sets the amount to 5, "10001 3/5" the amount to 3 and the needed number to 5.
    // "*4" sets the stars alone, so the amount stays 0 and hidden.
    if (rest.starts_with('*')) {
      look.stars = numberAt(rest, 1);
    } else {
      look.amount = numberAt(rest, rest.starts_with('x') ? 1 : 0);
      if (slash != std::string_view::npos) look.needed = numberAt(rest, slash + 1);
    }
  }
  showItem(icon, numberAt(value, 0), look);
}

void setImage(Node& node, std::string_view image) {
  if (auto* picture = dynamic_cast<Picture*>(&node)) picture->setImage(image);
}

void setText(Node& node, const std::string& text) {
  if (auto* label = dynamic_cast<Label*>(&node)) label->setText(text);
}

void holdForTip(Node& tile, int item) {
  tile.onHold([&tile, item](bool held) { held ? showItemTip(item, tile) : hideTip(); });
}

// Grades run from 1 to 7, and 10 is the treasures' own. There is no base without a grade.
std::string gradePicture(const char* family, int quality) {
  char file[64];
  std::snprintf(file, sizeof file, "UI/GeneralUI/daojukuang/%s_%02d.png", family, quality);
  return file;
}

void showTile(Node& icon, std::string_view image, int quality, std::string_view kind, const ItemLook& look) {
  // 10 passes as it is, and anything else is brought into 0 to 7, so 12 becomes 7. Each result
  // goes into a file name.
  quality = quality == 10 ? 10 : std::clamp(quality, 0, 7);
  bool fraction = look.needed > 0;
  for (const NodePtr& part : icon.children()) {
    // `key` makes a number of a name that is also known at compile time, so names can serve as
    // cases. Parts with other names stay as they are.
    switch (key(part->name())) {
      case key("Image_baseMap"):
      case key("Image_baseMap_01"): setImage(*part, gradePicture("baseMap", std::max(quality, 1))); break;
      case key("Image_itemIcon"): setImage(*part, image); break;
      case key("Image_frame"): setImage(*part, gradePicture("Equipment", quality)); break;
      case key("Image_equipFragment"): part->setVisible(kind == "equipFragment"); break;
      case key("Image_masterServantFragment"): part->setVisible(kind == "servantFragment"); break;
      case key("Image_new"): part->setVisible(look.fresh); break;
      case key("AtlasLabel_amount"):
        // The plain number and the "3/5" pair exclude each other: any needed number above 0 hides
        // this one and shows `Node_amount`.
        part->setVisible(!fraction && look.amount > 1);
        if (auto* digits = dynamic_cast<AtlasLabel*>(part.get()))
          digits->setText(std::to_string(look.amount));
        break;
      case key("Node_amount"):
        part->setVisible(fraction);
        if (!fraction) break;
        if (Node* owned = part->child("Text_fenzi")) setText(*owned, shortNumber(look.amount));
        if (Node* needed = part->child("Text_fenmu")) setText(*needed, shortNumber(look.needed));
        break;
      case key("ProjectNode_star"): showStars(*part, look.stars); break;
    }
  }
}

}  // namespace

std::string withPlayerValues(std::string_view value) {
  std::string filled(value);
  for (size_t open = filled.find('{'); open != std::string::npos; open = filled.find('{', open)) {
    size_t close = filled.find('}', open);
    if (close == std::string::npos) break;
    // The list of known players must not be empty, and its first entry is the one whose values are
    // used.
    const std::string& own = knownPlayers().front().text(filled.substr(open + 1, close - open - 1));
    filled.replace(open, close - open + 1, own);
    // Goes on behind the inserted value, so braces inside it are not filled in turn. With the name
    // "{x}", "Hi {name}!" becomes "Hi {x}!" and the loop ends.
    open += own.size();
  }
  return filled;
}

void showStars(Node& row, int stars) {
  row.setVisible(stars > 0);
  // Poses count from 0, so three stars are pose 2.
  if (stars > 0) row.animation().pose(stars - 1);
}

void showPicture(Node& icon, std::string_view image, int quality, const ItemLook& look) {
  showTile(icon, image, quality, "", look);
  // Takes away the hold action that an earlier `showItem` may have left, which would show the tip
  // of another item.
  if (Node* tile = icon.child("Image_baseMap")) tile->onHold({});
}

void showItem(Node& icon, int item, const ItemLook& look) {
  const Record& record = itemRecord(item);
  showTile(icon, itemPicture(item), record.whole("quality"), record.text("kind"), look);
  // Set again on each call, since the action keeps the item's id and not the icon's present
  // content.
  if (Node* tile = icon.child("Image_baseMap")) holdForTip(*tile, item);
}

NodePtr makeItemIcon(int item, const ItemLook& look) {
  NodePtr icon = KQutil::createSceneNode("ItemIcon").root;
  showItem(*icon, item, look);
  return icon;
}

void showHead(Node& icon, int servant, const HeadLook& look) {
  int quality = look.quality ? look.quality : ConfigData::get("st_servant", servant).whole("quality");
  quality = std::clamp(quality, 1, 7);
  // Only the first part of the file name. Quality 3 and tier 2 give "HeadUI_03" here and
  // "HeadUI_03_02.png" for `Image_down`, while `Image_up` ends in "_00.png".
  const std::string frame = "UI/GeneralUI/touxiangkuang/HeadUI_0" + std::to_string(quality);
  for (const NodePtr& part : icon.children()) {
    switch (key(part->name())) {
      case key("Image_baseMap_01"): holdForTip(*part, servant); break;
      case key("Image_headIcon"):
        setImage(*part, headPicture(servant));
        part->setVisible(!look.out);
        break;
      case key("Image_headIcon_out"):
        if (look.out) setImage(*part, headPicture(servant, "touxiangchu"));
        part->setVisible(look.out);
        break;
      case key("Image_up"): setImage(*part, frame + "_00.png"); break;
      case key("Image_down"):
        setImage(*part, frame + "_0" + std::to_string(std::clamp(look.tier, 1, 5)) + ".png");
        break;
      case key("Image_selected"): part->setVisible(look.selected); break;
      case key("ProjectNode_star"): showStars(*part, look.stars); break;
    }
  }
}

NodePtr makeHeadIcon(int servant, const HeadLook& look) {
  const char* layout = look.stars > 0 ? "HeadUIall/HeadUI_withStar" : "HeadUIall/HeadUI";
  NodePtr icon = KQutil::createSceneNode(layout).root;
  showHead(*icon, servant, look);
  return icon;
}

void showSkill(Node& icon, int servant, int place) {
  setImage(icon, Skills::icon(servant, place));
  const Record& skill = Skills::row(servant, place);
  tellSkillWhileHeld(icon, skill.text("name"), skill.text("text"));
}

std::string headPicture(int servant, const char* folder) {
  return std::string("UI/icon/") + folder + '/' + std::to_string(servant) + ".png";
}

NodePtr makeFigure(int look, float height) {
  constexpr float armatureHeight = 490;
  const std::string name = std::to_string(look);
  auto alive = std::make_shared<Armature>("TX/people/" + name + ".ExportJson", name, "stand");
  // Without a body there is nothing to animate, and the still picture below is used.
  if (alive->body()) {
    // The scale takes 490 units as the armature's own height, so a wanted height of 245 gives 0.5.
    alive->setScale(height / armatureHeight);
    return alive;
  }
  constexpr float widthToHeight = 132 / 466.0f;
  auto still = std::make_shared<Picture>(headPicture(look, "xuanren"));
  still->setSize({widthToHeight * height, height});
  // Anchored at the middle of its lower edge, so the picture stands on its position.
  still->setAnchor({0.5f, 0});
  return still;
}

void showFigure(Node& place, int look, float height) {
  // Removes whatever is on the node, so the place must hold nothing but the figure.
  place.removeChildren();
  place.add(makeFigure(look, height));
}

std::string itemPicture(int id) {
  const Record& record = itemRecord(id);
  // A record without an id stands for an unknown item. A known one without a picture of its own
  // falls back to the portrait of the same number.
  if (!record.has("id")) return "UI/GeneralUI/icon/icon_unknown.png";
  return record.has("icon") ? record.text("icon") : headPicture(id);
}

void dim(Node& node, bool dimmed) {
  node.setColour(dimmed ? Colour{110, 110, 120} : Colour{});
}

Node& onPieceTap(Node& node, std::function<void()> action) {
  // A node with a width takes the taps itself. Otherwise a panel as large as what the piece shows
  // now does, and calling this again fits that panel to new content and replaces its action.
  if (node.size().width > 0) {
    node.onTap(std::move(action));
    return node;
  }
  Rect bounds = boundsOf(node);
  // One that was wired before has its area already; those of layouts have names.
  auto* area = node.children().empty() ? nullptr : dynamic_cast<Panel*>(node.children().front().get());
  if (!area || !area->name().empty()) area = node.make<Panel>();
  // Lies below the piece's other parts, so it does not cover a button among them.
  area->setDrawingOrder(-1);
  area->setPosition({bounds.x, bounds.y});
  area->setSize({bounds.width, bounds.height});
  area->onTap(std::move(action));
  return *area;
}

void fill(Node& root, std::string_view path, std::string_view value) {
  Node* node = root.find(path);
  if (!node) return;
  // Any value but "-" shows the node again, so one that was hidden comes back with its next value.
  node->setVisible(value != "-");
  if (value == "-") return;
  const std::string text(value);
  if (auto* label = dynamic_cast<Label*>(node)) {
    label->setText(text);
    auto* view = dynamic_cast<ScrollView*>(label->parent());
    // A label that is alone in a scroll view is treated as a long text. With other children beside
    // it, only its text changes.
    if (view && view->children().size() == 1) growText(*view, *label);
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
  } else if (auto* button = dynamic_cast<Button*>(node)) {
    // From here on the type no longer tells what the node is. Icons are known by a child's name
    // and star rows by having an animation, so the order of these checks matters.
    button->setTitle(text);
  } else if (node->child("Image_itemIcon")) {
    fillItem(*node, text);
  } else if (node->child("Image_headIcon")) {
    size_t star = text.find('*');
    showHead(*node, numberAt(text, 0), {.stars = star == std::string::npos ? 0 : numberAt(text, star + 1)});
  } else if (node->animation().duration() > 0) {
    showStars(*node, numberAt(text, 0));
  } else if (int who = numberAt(text, 0); who > 0 && node->children().empty()) {
    showFigure(*node, who, static_cast<float>(numberAt(text, text.find(' ') + 1)));
  }
}

void fillBar(Node& root, std::string_view path, double part, double whole) {
  // The percentage is cut, not rounded, so the bar is full only when `part` reaches `whole`: 199
  // of 200 gives 99. More than the whole stays at 100.
  const double percent = whole > 0 ? std::min(100.0, 100 * part / whole) : 100;
  fill(root, path, std::to_string(static_cast<int>(percent)));
}

void write(Node& root, std::string_view path, const std::string& text) {
  // Unlike `fill`, this gives "-" no meaning, so a player with that name is not hidden.
  if (auto* label = dynamic_cast<Label*>(root.find(path))) label->setText(text);
}

void writeName(Node& root, std::string_view path, const std::string& name, float room) {
  constexpr float characters = 8;  // that all screens have room for
  constexpr float smallest = 10;   // of letters that can be read
  auto* label = dynamic_cast<Label*>(root.find(path));
  if (!label) return;
  const TextStyle& style = label->style();
  // A box keeps its place and wraps nothing.
  const bool boxed = label->boxed();
  // The size as seen, with the scale that an earlier call may have left, so repeated calls do not
  // change the box.
  const Size box = {label->size().width * label->scale().x, label->size().height * label->scale().y};
  if (room == 0) room = characters * style.size;
  if (boxed) room = std::min(room, box.width);
  // Cutting and fitting are tried on a separate label at scale 1, so the real one's old scale and
  // box do not count.
  Label line(name, style.font, style.size);
  // Cuts only what would still be too long at the smallest letters. With size 20 and room for 160
  // units the name may be 320 wide, and `fitWidth` then halves it to letters of size 10.
  cutWidth(line, room * std::max(1.0f, style.size / smallest));
  fitWidth(line, room);
  const float scale = line.scale().x;
  label->setText(line.text());
  label->setScale(scale);
  // The box grows by as much as the label shrinks, so it covers the same place: 200 units at scale
  // 0.5 need a size of 400.
  if (boxed) label->setSize({box.width / scale, box.height / scale});
}
