/*
 * Puts a short text over the scene, moves it up, fades it and removes it. Messages still on show
 * are pushed up by a line first, so several can be read at once.
 */
#include "app/MoveMessage.h"

#include <algorithm>

#include "app/KQutil.h"
#include "app/Windows.h"
#include "engine/Motion.h"
#include "engine/Stage.h"
#include "engine/nodes/Label.h"

namespace {

constexpr float shownFor = 1.8f;  // seconds
constexpr float fading = 0.3f;    // seconds at the end
constexpr float rise = 60;        // design units on the way
constexpr float margin = 60;      // between a long text and the frame's sides
constexpr float lineHeight = 90;  // a further message moves the earlier ones up by this

// Weak pointers let the scene alone keep the messages alive; expired ones are dropped at the next
// show().
std::vector<std::weak_ptr<Node>>& shown() {
  static std::vector<std::weak_ptr<Node>> messages;
  return messages;
}

}  // namespace

void MoveMessage::show(const std::string& text) {
  Layout map = KQutil::createSceneNode("GeneralUIall/MoveMessageNode");
  map.at("Node_upgrade").setVisible(false);
  map.at("Node_levelReward").setVisible(false);
  auto& label = map.at<Label>("Text");
  label.setText(text);
  Node& frame = map.at("Image");
  frame.setSize({std::max(frame.size().width, label.size().width + 2 * margin), lineHeight});

  std::erase_if(shown(), [](const std::weak_ptr<Node>& message) { return message.expired(); });
  for (const std::weak_ptr<Node>& earlier : shown()) {
    if (NodePtr node = earlier.lock()) node->setPosition(node->position() + Vec2{0, lineHeight});
  }
  // Later messages move the holder while the tween moves the root inside it, so neither overwrites
  // the other's position.
  auto holder = std::make_shared<Node>();
  holder->setPosition(Stage::get().centre());
  holder->setDrawingOrder(OrderMessage);
  holder->add(map.root);
  shown().push_back(holder);
  Stage::get().scene().add(holder);
  Node& root = *map.root;
  tween(
      root, shownFor,
      [&root](float t) {
        // The rise takes the first sixth, 0.3 of 1.8 seconds, and slows down: halfway through it
        // the text is already at 45 of 60 units.
        float settled = std::min(t * 6, 1.0f);
        root.setPosition({0, rise * (1 - (1 - settled) * (1 - settled))});
        // Full opacity lasts until 0.3 seconds remain, then falls evenly to 0.
        root.setOpacity(255 * std::min(1.0f, (1 - t) * shownFor / fading));
      },
      [node = holder.get()] { node->removeFromParent(); });
}
