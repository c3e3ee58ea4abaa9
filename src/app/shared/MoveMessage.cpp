/*
 * Shows notices that rise at the middle of the display and fade out. The text notice and the level
 * notice are two set-ups of the same layout, and both end in the `show` that takes a node and a
 * time. That one pushes earlier notices up, hangs the new one in the scene and starts its tween.
 * The list of notices and the level plate are kept as weak pointers, so a notice counts as gone
 * once nothing owns its node.
 */
#include "app/shared/MoveMessage.h"

#include <algorithm>

#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "app/shared/placeOnDisplay.h"
#include "engine/Motion.h"
#include "engine/Sound.h"
#include "engine/Stage.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Meters.h"
#include "game/Language.h"

namespace {

constexpr float shortest = 1.8f;   // seconds
constexpr float reading = 0.025f;  // seconds more for each byte of the text
constexpr float levelTime = 3.5f;  // seconds
constexpr float fading = 0.3f;     // seconds at the end
constexpr float rise = 60;         // design units on the way
constexpr float gap = 6;           // between notices
constexpr float plateGap = 12;     // between a new level and its next reward
constexpr float widest = 640;      // longer texts wrap
constexpr Size margin = {60, 32};  // between a text and the frame's sides

// The node is the holder in the scene. The bounds are those measured before the notice moved, and
// are not updated when it is pushed up.
struct Notice {
  std::weak_ptr<Node> node;
  Rect bounds;
};

std::vector<Notice>& shown() {
  static std::vector<Notice> notices;
  return notices;
}

std::weak_ptr<Node>& levelPlate() {
  static std::weak_ptr<Node> node;
  return node;
}

}  // namespace

void MoveMessage::show(const std::string& text) {
  Sound::get().play("notice");
  Layout map = KQutil::createSceneNode("GeneralUIall/MoveMessageNode");
  map.at("Node_upgrade").setVisible(false);
  map.at("Node_levelReward").setVisible(false);
  auto& label = map.at<Label>("Text");
  label.setText(text);
  if (label.size().width > widest) {
    // The width is fixed first and the height left to `growToText`, so the frame below is sized
    // from the wrapped text.
    label.setSize({widest, 0});
    label.growToText();
  }
  Node& frame = map.at("Image");
  Size size = label.size();
  // The frame may get wider than in the layout but not narrower, while its height follows the
  // text: 50 units of text make 50 + 2 * 32 = 114.
  frame.setSize(
      {std::max(frame.size().width, size.width + 2 * margin.width), size.height + 2 * margin.height});
  show(map.root, timeToRead(text));
}

float MoveMessage::timeToRead(const std::string& text) {
  // The size counts bytes, not letters, so text with multi-byte characters stays longer. 40 bytes
  // give 1.8 + 40 * 0.025 = 2.8 seconds.
  return shortest + reading * static_cast<float>(text.size());
}

void MoveMessage::showLevel(int oldLevel, int newLevel, int levelsLeft, const std::vector<Reward>& rewards) {
  Sound::get().play("level");
  Layout map = KQutil::createSceneNode("GeneralUIall/MoveMessageNode");
  map.at<Label>("Text").setText(Language::text("tips", "levelUp"));
  map.at<AtlasLabel>("AtlasLabel_oldLevel").setText(std::to_string(oldLevel));
  map.at<AtlasLabel>("AtlasLabel_newLevel").setText(std::to_string(newLevel));
  Node& next = map.at("Node_levelReward");
  next.setVisible(!rewards.empty());
  next.setPosition(next.position() - Vec2{0, plateGap});
  map.at<Label>("Text_tip_N").setText(Language::text("tips", "levelReward", {std::to_string(levelsLeft)}));
  map.at("ScrollView_reward").setTouch(false);  // the window below goes on
  // The row is built for three.
  const std::vector<NodePtr>& icons = map.at("ScrollView_reward").children();
  float step = icons.size() < 2 ? 0 : icons[1]->position().x - icons[0]->position().x;
  // Icons without a reward are hidden, and the others move by half a step for each one missing,
  // which keeps them centred. With three icons and one reward the first moves by a whole step,
  // into the middle.
  float empty = static_cast<float>(icons.size()) - static_cast<float>(rewards.size());
  for (size_t i = 0; i < icons.size(); ++i) {
    icons[i]->setVisible(i < rewards.size());
    if (!icons[i]->visible()) continue;
    showItem(*icons[i], rewards[i].item, {.amount = rewards[i].amount});
    icons[i]->setPosition(icons[i]->position() + Vec2{step * empty / 2, 0});
  }
  show(map.root, levelTime);
  levelPlate() = map.root;
}

bool MoveMessage::showsLevel() {
  return !levelPlate().expired();
}

void MoveMessage::show(const NodePtr& notice, float seconds) {
  Rect bounds = boundsOf(*notice);
  std::erase_if(shown(), [](const Notice& earlier) { return earlier.node.expired(); });
  // Earlier notices make way upwards.
  float up = shown().empty() ? 0 : bounds.y + bounds.height - shown().back().bounds.y + gap;
  for (const Notice& earlier : shown()) {
    if (NodePtr node = earlier.node.lock()) node->setPosition(node->position() + Vec2{0, up});
  }
  // The holder takes the pushes from later notices while the tween sets the position of the root
  // inside it. On a single node the tween would overwrite each push.
  auto holder = std::make_shared<Node>();
  holder->setPosition(Stage::get().centre());
  holder->setDrawingOrder(OrderMessage);
  holder->add(notice);
  shown().push_back({holder, bounds});
  Stage::get().scene().add(holder);
  Node& root = *notice;
  tween(
      root, seconds,
      [&root, seconds](float t) {
        // `t * seconds` is the time gone by, so the rise is over after a third of a second,
        // however long the notice stays. Halfway there the root is at 60 * (1 - 0.25) = 45 units.
        float settled = std::min(t * seconds * 3, 1.0f);
        root.setPosition({0, rise * (1 - (1 - settled) * (1 - settled))});
        // Stays at full opacity until 0.3 seconds are left, then falls evenly to 0.
        root.setOpacity(255 * std::min(1.0f, (1 - t) * seconds / fading));
      },
      [node = holder.get()] { node->removeFromParent(); });
}
