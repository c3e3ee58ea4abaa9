/*
 * Shows the current floor of the tower as a path of stages and starts its fights and sweeps. Both
 * the follow callback and the switch lead to show, which rebuilds the floor only if something
 * visible has changed. A tap on the current stage goes through fight to settle, which records a
 * win and builds the result window.
 */
#include "app/Strategy/TowerLayer.h"

#include "app/Strategy/SweepLayer.h"
#include "app/Strategy/modes.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/ScrollView.h"
#include "game/Tower.h"
#include "game/words.h"

namespace {

constexpr int paths = 6;

// Also tells the player when the trial is over, so callers just return on true.
bool trialOver() {
  if (Tower::isOver()) MoveMessage::show(modeText("trialOver"));
  return Tower::isOver();
}

// How each servant has come through, on the panel below the crowns.
void showTeam(Node& window, const BattleResult& result) {
  constexpr float left = 22, top = -35, across = 94, down = 98, size = 0.85f;
  int shown = 0;
  for (const Fighter& fighter : result.fighters) {
    if (fighter.side != 0) continue;
    const NodePtr head = KQutil::createSceneNode("StrategyUIall/StrategyUIView_Tower_headUI").root;
    fill(*head, "ProjectNode_HeadUI", std::to_string(fighter.unit.static_id.value_or(0)));
    fill(*head, "LoadingBar_life_ProgressBar", std::to_string(fighter.lifePercent()));
    fill(*head, "LoadingBar_skill_ProgressBar", std::to_string(fighter.angerPercent()));
    head->setScale(size);
    // Three heads to a row, counted by shown so that skipped enemies leave no gaps. The fifth
    // head, with shown at 4, lands at x = 22 + 94 = 116 and y = -35 - 98 = -133.
    head->setPosition(
        {left + across * static_cast<float>(shown % 3), top - down * static_cast<float>(shown / 3)});
    window.add(head);
    ++shown;
  }
}

std::shared_ptr<UILayer> settle(const BattleResult& result, bool stronger) {
  if (!result.won) return defeat(result);
  auto window = modeWindow("Tower_fightResult",
                           {{"Text_goldCoin_N", "+" + std::to_string(Tower::win(stronger).amount)}});
  showTeam(*window->uimap.root, result);
  return window;
}

void fight(bool stronger) {
  // Checked here as well as in tapStage, because the last callback below can start a fight later,
  // when the trial may have ended.
  if (trialOver()) return;
  beginBattle(
      Tower::battle(stronger), [stronger](const BattleResult& result) { return settle(result, stronger); },
      [stronger] { fight(stronger); });
}

}  // namespace

TowerLayer::TowerLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Tower") {
  uimap.at<Label>("Text_tip").setOutline({0, 0, 0}, 1);  // it lies on the sky
  uimap.at("Button_wipe").onTap([this] { sweep(); });
  uimap.at("Button_reward").onTap([] {
    if (!trialOver()) openWindow("StrategyUIall/StrategyUIView_Tower_choose");
  });
  // The switch is part of what show compares, so a tap on it has to ask for a redraw.
  uimap.at("CheckBox_towerSwitch").onTap([this] { show(); });
  follow([this] { show(); });
}

// An unticked box means the stronger enemies.
bool TowerLayer::stronger() {
  return !uimap.at<CheckBox>("CheckBox_towerSwitch").selected();
}

// The view's width follows the display's.
void TowerLayer::place() {
  ScreenLayer::place();
  // Forgets the last state, or show would return early and the path would stay centred for the old
  // width.
  shown_.clear();
  show();
}

void TowerLayer::show() {
  const int floor = Tower::floor(), now = Tower::stage();
  const std::vector<int> all = {floor, now, Tower::isOver(), stronger()};
  // Returning here also leaves the player's scrolling alone, since showFloor always moves the view
  // back to the current stage. An empty shown_ never matches these four values.
  if (shown_ == all) return;
  shown_ = all;
  fill(*uimap.root, "AtlasLabel_level", std::to_string(floor));
  fill(*uimap.root, "Text_tip",
       modeText(Tower::isOver() ? "trialOver"
                : stronger()    ? "trialStronger"
                                : "trialRenews"));
  fill(*uimap.root, "Image_baseMap_01",
       stronger() ? "UI/StrategyUI/TowerUI/TowerUI_baseMap_11.jpg"
                  : "UI/StrategyUI/TowerUI/TowerUI_baseMap_01.jpg");
  showFloor(floor, now);
}

void TowerLayer::showFloor(int floor, int now) {
  Node& place = uimap.at("Node_Tower_style");
  place.removeChildren();
  // The six path layouts repeat: floor 6 uses 06 and floor 7 uses 01 again.
  Layout path = KQutil::createSceneNode("StrategyUIall/StrategyUIView_Tower_style_" +
                                        twoDigits((floor - 1) % paths + 1));
  place.add(path.root);
  for (int stage = 1; stage <= Tower::stages; ++stage) {
    Node& button = path.at("ProjectNode_tollgate_" + twoDigits(stage));
    const bool boss = Tower::hasBoss(stage);
    fill(button, boss ? "Node_button_tollgate" : "Node_button_BOSS", "-");
    // The current stage is highlighted only while the trial runs; the cover below lies on the
    // stages after it.
    button.find(boss ? "Image_baseMap_select_boss" : "Image_baseMap_select")
        ->setVisible(stage == now && !Tower::isOver());
    button.at(boss ? "Image_baseMap_unOpen_BOSS" : "Image_baseMap_unOpen").setVisible(stage > now);
    fill(button, "AtlasLabel_open", std::to_string(stage));
    onPieceTap(button, [this, stage] { tapStage(stage); });
  }
  auto& view = uimap.at<ScrollView>("ScrollView");
  const float middle = place.position().x + path.at("ProjectNode_tollgate_" + twoDigits(now)).position().x;
  // scrollBy is relative, so the view goes back to 0 first. With the path at 100, the stage at 500
  // and a view 640 wide, it then moves by 600 - 320 = 280.
  view.scrollTo(0);
  view.scrollBy(middle - view.size().width / 2);
}

void TowerLayer::tapStage(int stage) {
  if (trialOver()) return;
  const int now = Tower::stage();
  // Only the current stage can be fought; the others just get a message.
  if (stage != now) return MoveMessage::show(modeText(stage < now ? "stagePassed" : "stageLocked"));
  fight(stronger());
}

void TowerLayer::sweep() {
  if (trialOver()) return;
  // SweepLayer counts on at least one floor, as its stage count would otherwise be zero or less.
  if (Tower::floorsToSweep() == 0) return MoveMessage::show(modeText("nothingToSweep"));
  openWindow(std::make_shared<SweepLayer>());
}
