#include "app/Strategy/SweepLayer.h"

#include <algorithm>

#include "app/Strategy/modes.h"
#include "app/shared/Windows.h"
#include "engine/Motion.h"
#include "engine/Stage.h"
#include "game/RoleData.h"

namespace {

constexpr float stageTime = 0.4f;  // seconds

}  // namespace

SweepLayer::SweepLayer(int floor, int firstStage, int lastStage, std::vector<Reward> rewards)
    : ScreenLayer("StrategyUIall/StrategyUIView_Tower_wipeOut"), rewards_(std::move(rewards)) {
  for (const Reward& reward : rewards_) RoleData::get().gain(reward.item, reward.amount);
  shield_ = make<Panel>();
  shield_->onTap([this] { finish(); });
  auto count = static_cast<float>(lastStage + 1 - firstStage);
  tween(
      *uimap.at("Text_currentLevel_N").parent(), stageTime * count,
      [=, this](float t) {
        int stage = std::min(lastStage, firstStage + static_cast<int>(t * count));
        fill(*uimap.root, "Text_currentLevel_N",
             modeText("stage", {std::to_string(floor), std::to_string(stage)}));
      },
      [this] { finish(); });
}

void SweepLayer::place() {
  ScreenLayer::place();
  shield_->setSize(Stage::get().size());
}

void SweepLayer::finish() {
  if (rewards_.empty()) return;  // a tap came first
  auto result = modeWindow("Tower_wipeOutComplete");
  fillRewards(*result->uimap.root, std::exchange(rewards_, {}));
  openWindow(result);
  removeFromParent();
}
