/*
 * Plays a stage counter for a sweep of the tower, then collects the rewards and shows them. The
 * counter is only for show: the sweep itself happens in finish, which the tween's end, a tap on
 * the shield or the back key can reach.
 */
#include "app/Strategy/SweepLayer.h"

#include <algorithm>

#include "app/Strategy/modes.h"
#include "app/shared/Windows.h"
#include "engine/Motion.h"
#include "engine/Stage.h"
#include "game/Lineups.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Tower.h"

namespace {

constexpr float stageTime = 0.4f, longest = 5;  // seconds
constexpr float figureHeight = 170;

}  // namespace

SweepLayer::SweepLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Tower_wipeOut") {
  if (const int servant = Lineups::leader(RoleData::get().lineup()))
    showFigure(uimap.at("Node_armature"), Servants::lookOf(servant), figureHeight);
  shield_ = make<Panel>();
  shield_->onTap([this] { finish(); });
  // Stages are counted from 0 across floors. With 10 to a floor, floor 3 stage 4 gives 23;
  // sweeping 2 floors gives a count of 17, ending at 39, which is floor 4 stage 10.
  const int first = (Tower::floor() - 1) * Tower::stages + Tower::stage() - 1;
  const int count = Tower::floorsToSweep() * Tower::stages - (Tower::stage() - 1);
  tween(
      *uimap.at("Text_currentLevel_N").parent(), std::min(longest, stageTime * static_cast<float>(count)),
      [=, this](float t) {
        // Without the limit, t = 1 would show one stage too many.
        const int now = first + std::min(count - 1, static_cast<int>(t * static_cast<float>(count)));
        fill(*uimap.root, "Text_currentLevel_N",
             modeText("stage",
                      {std::to_string(1 + now / Tower::stages), std::to_string(1 + now % Tower::stages)}));
      },
      [this] { finish(); });
}

void SweepLayer::place() {
  ScreenLayer::place();
  shield_->setSize(Stage::get().size());
}

void SweepLayer::finish() {
  if (finished_) return;  // a tap came first
  // Set before the sweep, so that a second call cannot collect the rewards again.
  finished_ = true;
  auto result = modeWindow("Tower_wipeOutComplete");
  fillRewards(*result->uimap.root, {Tower::sweep()});
  openWindow(result);
  removeFromParent();
}
