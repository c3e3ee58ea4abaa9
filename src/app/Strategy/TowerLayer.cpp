#include "app/Strategy/TowerLayer.h"

#include "app/KQutil.h"
#include "app/Strategy/SweepLayer.h"
#include "app/Strategy/modes.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "engine/nodes/ScrollView.h"
#include "game/Deeds.h"
#include "game/RoleData.h"

namespace {

constexpr int crown = 39910;  // the item that the tower yields
constexpr int stages = 12, paths = 6;
constexpr int fight = 12;
constexpr int foes[] = {6011, 6024, 6015, 6006, 6012, 6029};

Record& player() {
  return RoleData::get().player_info;
}

bool hasBoss(int stage) {
  return stage % 6 == 0;
}

int crownsFor(int stage) {
  return hasBoss(stage) ? 300 : 120;
}

void pass(int stage) {
  Deeds::did("tower");
  bool last = stage == stages;
  player().set("tower", player().number("tower") + last);
  player().set("tower_stage", last ? 1 : stage + 1);
}

bool trialOver() {
  if (player().has("tower_over")) MoveMessage::show(modeText("trialOver"));
  return player().has("tower_over");
}

}  // namespace

TowerLayer::TowerLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Tower") {
  uimap.at("Button_wipe").onTap([this] { sweep(); });
  uimap.at("Button_reward").onTap([] {
    if (!trialOver()) openWindow("StrategyUIall/StrategyUIView_Tower_choose");
  });
  showFloor();
}

void TowerLayer::showFloor() {
  int floor = player().whole("tower"), now = player().whole("tower_stage");
  fill(*uimap.root, "AtlasLabel_level", std::to_string(floor));
  Node& place = uimap.at("Node_Tower_style");
  place.removeChildren();
  Layout path = KQutil::createSceneNode("StrategyUIall/StrategyUIView_Tower_style_" +
                                        twoDigits((floor - 1) % paths + 1));
  place.add(path.root);
  for (int stage = 1; stage <= stages; ++stage) {
    Node& button = path.at("ProjectNode_tollgate_" + twoDigits(stage));
    bool boss = hasBoss(stage);
    fill(button, boss ? "Node_button_tollgate" : "Node_button_BOSS", "-");
    button.find(boss ? "Image_baseMap_select_boss" : "Image_baseMap_select")->setVisible(stage == now);
    button.find(boss ? "Image_baseMap_unOpen_BOSS" : "Image_baseMap_unOpen")->setVisible(stage > now);
    fill(button, "AtlasLabel_open", std::to_string(stage));
    onPieceTap(button, [this, stage] { tapStage(stage); });
  }
  auto& view = uimap.at<ScrollView>("ScrollView");
  view.scrollTo(static_cast<float>(now - 1) / (stages - 1));
}

void TowerLayer::tapStage(int stage) {
  if (trialOver()) return;
  int now = player().whole("tower_stage");
  if (stage != now) return MoveMessage::show(modeText(stage < now ? "stagePassed" : "stageLocked"));
  int foe = foes[(player().whole("tower") + stage) % std::size(foes)];
  duel(fight, foe, [this, stage](FIGHTRESULT result, const BattleLogic&) -> std::shared_ptr<UILayer> {
    if (result != FIGHTRESULT::WIN) return makeWindow("FightResultUI/FightResultUIView_fail");
    RoleData::get().gain(crown, crownsFor(stage));
    pass(stage);
    showFloor();
    return modeWindow("Tower_fightResult", {{"Text_goldCoin_N", "+" + std::to_string(crownsFor(stage))}});
  });
}

// Floors that the player has climbed before can be swept.
void TowerLayer::sweep() {
  if (trialOver()) return;
  int floor = player().whole("tower"), first = player().whole("tower_stage"), crowns = 0;
  if (floor > player().whole("tower_best")) return MoveMessage::show(modeText("nothingToSweep"));
  for (int stage = first; stage <= stages; ++stage) crowns += crownsFor(stage);
  int count = stages + 1 - first;
  openWindow(std::make_shared<SweepLayer>(
      floor, first, stages, std::vector<Reward>{{crown, crowns}, {30001, count}, {1, 3000 * count}}));
  pass(stages);
  showFloor();
}
