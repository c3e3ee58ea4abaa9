#include "app/Strategy/LabyrinthLayer.h"

#include <cstdio>
#include <random>

#include "app/Strategy/modes.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Armature.h"
#include "engine/nodes/CheckBox.h"
#include "game/Deeds.h"
#include "game/Items.h"
#include "game/Rewards.h"
#include "game/RoleData.h"

namespace {

constexpr int exitSteps = 30;
constexpr int divinationPrice = 50;
constexpr double openFor = 3600;   // seconds
constexpr float restAlone = 1.5f;  // seconds between moves
constexpr int dimmed = 90;
constexpr const char* ways[] = {"Button_F", "Button_L", "Button_R"};

const std::vector<Reward> boxRewards = {{39903, 2}, {30018, 1}};
const std::vector<Reward> exitRewards = {{39903, 10}, {30018, 5}, {2, 30}};

int random(int from, int to) {
  static std::mt19937 engine(std::random_device{}());
  return std::uniform_int_distribution(from, to)(engine);
}

}  // namespace

LabyrinthLayer::LabyrinthLayer() : LabyrinthScreen("StrategyUIall/StrategyUIView_Labyrinth"), left_(openFor) {
  for (int way = 0; way < 3; ++way) uimap.at(ways[way]).onTap([this, way] { move(way); });
  uimap.at("Button_divination").onTap([this] { askDivination(); });
  onTapWithin(uimap.at("baoxiang"), {-70, -70, 140, 140}, [this] {
    uimap.at("baoxiang").setVisible(false);
    giveRewards(boxRewards);
  });
  uimap.at("baoxiang").setVisible(false);
  uimap.at("exportjason").setVisible(false);
  animate([this](float seconds) {
    left_ = std::max(0.0, left_ - seconds);
    char text[16];
    std::snprintf(text, sizeof text, "%02d:%02d", static_cast<int>(left_) / 60, static_cast<int>(left_) % 60);
    fill(*uimap.root, "Text_time_N", text);
    walkAlone(seconds);
    return true;
  });
  showFork();
}

void LabyrinthLayer::showFork() {
  right_ = random(0, 2);
  for (const char* way : ways) uimap.at(way).setOpacity(255);
}

void LabyrinthLayer::move(int way) {
  RoleData& role = RoleData::get();
  if (left_ == 0) return MoveMessage::show(modeText("labyrinthClosed"));
  for (int item : {endurance, die}) {
    if (role.amount(item) == 0) return openWindow("ItemEarn " + std::to_string(item));
  }
  int steps = std::min(random(1, 6), role.amount(endurance));
  role.gain(die, -1);
  role.gain(endurance, -steps);
  uimap.at("baoxiang").setVisible(false);
  uimap.at("exportjason").setVisible(false);
  uimap.at<Armature>("TX_Labyrinth_01").play("Direction_01", false);
  arrive(way == right_, steps);
  showFork();
}

// A wrong way ends at a portal, which leads back to the fork.
void LabyrinthLayer::arrive(bool right, int steps) {
  uimap.at("exportjason").setVisible(!right);
  if (!right) return MoveMessage::show(modeText("deadEnd"));
  steps_ += steps;
  Deeds::did("labyrinth step", steps);
  if (steps_ >= exitSteps) {
    steps_ = 0;
    MoveMessage::show(modeText("exitFound"));
    return giveRewards(exitRewards);
  }
  uimap.at("baoxiang").setVisible(random(1, 3) == 1);
  MoveMessage::show(modeText("walked", {std::to_string(steps), std::to_string(exitSteps - steps_)}));
}

void LabyrinthLayer::askDivination() {
  Record& player = RoleData::get().player_info;
  if (player.has("divination_known")) return divine();
  auto alert = modeWindow("Labyrinth_alertNode",
                          {{"Text_msg_01", modeText("divination", {std::to_string(divinationPrice)})}});
  alert->uimap.at("Button_YES").onTap([this, &player, window = alert.get()] {
    if (window->uimap.at<CheckBox>("CheckBox").selected()) player.set("divination_known", 1);
    window->removeFromParent();
    divine();
  });
  openWindow(alert);
}

void LabyrinthLayer::divine() {
  if (!pay({{Items::diamond, divinationPrice}})) return;
  for (int way = 0; way < 3; ++way) uimap.at(ways[way]).setOpacity(way == right_ ? 255 : dimmed);
}

void LabyrinthLayer::walkAlone(float seconds) {
  if (!uimap.at<CheckBox>("CheckBox_auto").selected() || topWindow() != this) return;
  if ((wait_ += seconds) < restAlone) return;
  wait_ = 0;
  move(random(0, 2));
  if (topWindow() != this) uimap.at<CheckBox>("CheckBox_auto").setSelected(false);
}
