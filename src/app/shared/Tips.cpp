/*
 * Builds the cards that explain items and skills, and the messages that stand on their own. Cards
 * for something held are filled, sized to their text and then handed to one function, which
 * removes the previous card, finds a place beside what is held and adds the new one to the scene.
 * The short tip goes to MoveMessage instead, and the reward opens as a window.
 */
#include "app/shared/Tips.h"

#include <algorithm>

#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/ScreenLayer.h"
#include "app/shared/Windows.h"
#include "app/shared/makeRoom.h"
#include "app/shared/placeOnDisplay.h"
#include "engine/Stage.h"
#include "engine/nodes/Panel.h"
#include "engine/nodes/Picture.h"
#include "game/ConfigData.h"
#include "game/Language.h"

namespace {

constexpr float gap = 8;         // between a tip, what it tells about and the sides of the display
constexpr float tipWidth = 300;  // of a skill's text
constexpr float rewardNameWidth = 220;

// Weak, because the scene owns the card; if the scene drops it, nothing is left here to remove.
std::weak_ptr<Node> shownTip;

// The nodes of each card. Those without an icon of their own are filled apart.
struct Card {
  const char *layout, *icon, *name, *text;
  float nameWidth;
};

// Kinds not named here get the card for props. Records without a kind, and servant fragments, get
// the one for persons.
const Card& cardFor(std::string_view kind) {
  static const Card prop = {"daoju", "ProjectNode_daojuIcon", "Text_name_N", "Text_illustrate_N", 206};
  static const Card equip = {"equip", "ProjectNode_icon", "Text_name_N", "Text_illustrate_N", 236};
  static const Card fragment = {"equipFragment", "ProjectNode_fragmentIcon", "Text_fragmentName_N",
                                "Text_fragmentIllustrate_N", 208};
  static const Card treasure = {"baoju", "", "Text_baojuName_N", "Text_baojuIllustrate_N", 266};
  static const Card somebody = {"masterServant", "ProjectNode_headIcon", "Text_name_N", "Text_illustrate_N",
                                206};
  if (kind == "equip") return equip;
  if (kind == "equipFragment") return fragment;
  if (kind == "treasure") return treasure;
  return kind.empty() || kind == "servantFragment" ? somebody : prop;
}

void fillTreasure(const Layout& tip, const Record& item) {
  int servant = item.whole("servant");
  tip.at<Picture>("Image_baojuIcon_01").setImage(item.text("icon"));
  tip.at<Picture>("Image_baojuIcon_02").setImage(item.text("icon"));
  tip.at<Picture>("Image_servantHeadIcon").setImage(headPicture(servant));
  tip.at<Label>("Text_belongTo_N")
      .setText(Language::text("tips", "belongsTo", {ConfigData::get("st_servant", servant).text("name")}));
}

// Above what is held, or below where the display ends too soon.
void placeBeside(Node& tip, const Node& held) {
  Rect bounds = boundsOf(tip);
  Size display = Stage::get().size();
  Rect place = held.placeInScene().around(held.box());
  // With a display 640 high, a tip of 100 and an item at y = 500 that is 80 high, y would be 588
  // and the tip would end at 688. So it goes below, to 500 - 8 - 100 = 392, but never under the
  // gap.
  float y = place.y + place.height + gap;
  if (y + bounds.height > display.height) y = std::max(place.y - gap - bounds.height, gap);
  float x = place.x + (place.width - bounds.width) / 2;
  // The upper limit is raised to the gap for tips wider than the display, since std::clamp needs
  // limits in order.
  x = std::clamp(x, gap, std::max(gap, display.width - gap - bounds.width));
  // The tip's origin need not be its corner, so the offset of its bounds is taken off.
  tip.setPosition({x - bounds.x, y - bounds.y});
}

void show(const NodePtr& tip, const Node& held) {
  hideTip();
  placeBeside(*tip, held);
  tip->setDrawingOrder(OrderTip);
  shownTip = tip;
  Stage::get().scene().add(tip);
}

void showSkillTip(const std::string& name, const std::string& text, const Node& held) {
  Layout tip = KQutil::createSceneNode("GeneralUIall/GeneralUIView_holdTip_skill");
  auto& first = tip.at<Label>("Text_skill_01_N");
  auto& second = tip.at<Label>("Text_skill_02_N");
  Node& frame = tip.at("Image_baseMap_skill");
  first.setText(name);
  second.setText(text);
  // Measured before any wrapping: short texts keep a narrow frame, and only beyond 300 does the
  // description break into lines and grow in height.
  float width = std::max(first.size().width, second.size().width);
  if (width > tipWidth) {
    second.setSize({tipWidth, 0});
    second.growToText();
    width = tipWidth;
  }
  Size least = frame.size();
  // The layout itself sets the margins, with the frame centred on the origin. A frame of 200 by
  // 100 with the name at (-85, 38) gives 15 at the side and 12 at the top.
  Vec2 margin = {first.position().x + least.width / 2, least.height / 2 - first.position().y};
  // Three margins in height: above the name, between the texts and below the description. The
  // frame never gets smaller than in the layout.
  Size size = {std::max(least.width, width + 2 * margin.x),
               std::max(least.height, first.size().height + second.size().height + 3 * margin.y)};
  frame.setSize(size);
  first.setPosition({margin.x - size.width / 2, size.height / 2 - margin.y});
  second.setPosition({margin.x - size.width / 2, margin.y - size.height / 2});
  show(tip.root, held);
}

}  // namespace

void showItemTip(int item, const Node& held) {
  const Record& record = itemRecord(item);
  // An item without a record shows nothing, and a tip already on display stays.
  if (!record.has("id")) return;
  const Card& card = cardFor(record.text("kind"));
  Layout tip = KQutil::createSceneNode(std::string("GeneralUIall/GeneralUIView_holdTip_") + card.layout);
  auto& name = tip.at<Label>(card.name);
  if (*card.icon) {
    name.setText(record.text("name"));
    showItem(tip.at(card.icon), item);
  } else {
    name.setText(Language::text("tips", "treasure", {record.text("name")}));
    fillTreasure(tip, record);
  }
  for (int i = 1; i <= 3; ++i) {
    const std::string number = std::to_string(i);
    fill(*tip.root, "Text_attribute_0" + number + "_N",
         record.has("attribute" + number) ? record.text("attribute" + number) : "-");
  }
  // Only now does the label hold its final text, whose width counts.
  fitWidth(name, card.nameWidth);
  auto& text = tip.at<Label>(card.text);
  text.setText(record.text("text"));
  makeRoom(text);
  show(tip.root, held);
}

void tellSkillWhileHeld(Node& icon, const std::string& name, const std::string& text) {
  Node* tile = icon.child("Image_baseMap");
  // The tile takes the touch if the icon has one. It also holds the handler, so the reference to
  // it lasts as long as the handler does.
  Node& touched = tile ? *tile : icon;
  touched.onHold([&touched, name, text](bool held) { held ? showSkillTip(name, text, touched) : hideTip(); });
}

void hideTip() {
  // The tip may have gone with its scene already; then there is only the pointer to clear.
  if (NodePtr tip = shownTip.lock()) tip->removeFromParent();
  shownTip.reset();
}

void showTip(const std::string& text) {
  Layout tip = KQutil::createSceneNode("GeneralUIall/GeneralUIView_tip");
  auto& label = tip.at<Label>("Text_tip_N");
  label.setText(text);
  tip.at<Picture>("Image_baseMap_01").setInsets({264, 20, 275, 22});
  centreText(label);
  makeRoom(label);
  // Longer texts can stay longer, as the time is worked out from the text.
  MoveMessage::show(tip.root, MoveMessage::timeToRead(text));
}

void showRewardTip(int item, int amount) {
  const Record& record = itemRecord(item);
  auto window = std::make_shared<ScreenLayer>("GeneralUIall/GeneralUIView_tip_reward");
  showItem(window->uimap.at("ProjectNode_icon"), item);
  auto& name = window->uimap.at<Label>("Text_rewardName_N");
  name.setText(record.text("name"));
  fitWidth(name, rewardNameWidth);
  window->uimap.at<Label>("Text_rewardAmount_N")
      .setText(Language::text("tips", "amount", {std::to_string(amount)}));
  auto& text = window->uimap.at<Label>("Text_rewardIllustrate_N");
  text.setText(record.text("text"));
  makeRoom(text);
  openWindow(window);
}
