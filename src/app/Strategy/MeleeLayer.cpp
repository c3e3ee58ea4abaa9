#include "app/Strategy/MeleeLayer.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "app/Strategy/MeleeRecords.h"
#include "app/Strategy/modes.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "engine/Motion.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"

namespace {

constexpr int battle = 1;
constexpr float greeting = 1.2f;  // seconds in which the opponent is announced
constexpr int triesADay = 5;

Record& player() {
  return RoleData::get().player_info;
}

int seasonPlace() {
  const ConfigData::Table& others = ConfigData::table("ranks");
  return 1 + static_cast<int>(std::count_if(others.begin(), others.end(), [](const auto& other) {
           return other.first != 0 && other.second.number("melee") > player().number("melee");
         }));
}

// Whoever's score is nearest among those who have not been met last.
const Record& findOpponent() {
  const Record* found = nullptr;
  auto distance = [](const Record& one) { return std::abs(one.number("melee") - player().number("melee")); };
  for (const auto& [id, other] : ConfigData::table("ranks")) {
    if (id == 0 || (!meleeRecords().empty() && meleeRecords().front().text("name") == other.text("name")))
      continue;
    if (!found || distance(other) < distance(*found)) found = &other;
  }
  return *found;
}

struct Measure {
  const char* bar;
  long long BattleStat::*value;
} const measures[] = {{"LoadingBar_damageOutput", &BattleStat::damage},
                      {"LoadingBar_damageBear", &BattleStat::taken},
                      {"LoadingBar_cure", &BattleStat::healing}};

// Each side's five, their bars measured by the best of all ten.
void showUnits(Node& result, const BattleLogic& logic) {
  int shown[2] = {0, 0};
  for (const Fighter& fighter : logic.fighters()) {
    std::string unit =
        std::string("ProjectNode_") + "AB"[fighter.side] + "_0" + std::to_string(++shown[fighter.side]) + ".";
    fill(result, unit + "ProjectNode_headIcon", std::to_string(fighter.unit.static_id.value_or(0)));
    for (const Measure& measure : measures) {
      long long most = 1;
      for (const Fighter& other : logic.fighters())
        most = std::max(most, logic.stat({other.side, other.unit.id}).*measure.value);
      fill(result, unit + measure.bar,
           std::to_string(100 * logic.stat({fighter.side, fighter.unit.id}).*measure.value / most));
    }
  }
}

}  // namespace

MeleeLayer::MeleeLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Daluandou") {
  uimap.at("Button_searchOpponent").onTap([this] { search(); });
  showScore();
}

void MeleeLayer::showScore() {
  fill(*uimap.root, "Text_fenzi_N", player().text("melee_tries"));
  fill(*uimap.root, "Text_fenmu_N", std::to_string(triesADay));
  fill(*uimap.root, "Text_jifen_N", player().text("melee"));
  fill(*uimap.root, "Text_leaderboard_N", std::to_string(seasonPlace()));
  ServerTime::Date now = ServerTime::getDate();
  fill(*uimap.root, "Text_seasonTime_N",
       modeText("season", {std::to_string(7 - now.weekday),
                           ServerTime::countdown(24 * 3600 - (now.hour * 60 + now.min) * 60 - now.sec)}));
}

void MeleeLayer::search() {
  Node& found = uimap.at("Node_searchResult");
  if (found.visible()) return;
  if (player().whole("melee_tries") == 0) return MoveMessage::show(modeText("noTries"));
  const Record& opponent = findOpponent();
  fill(*uimap.root, "Text_searchResult", modeText("found", {opponent.text("name")}));
  found.setVisible(true);
  tween(
      found, greeting, [](float) {},
      [this, &found, &opponent] {
        found.setVisible(false);
        if (topWindow() == this) fight(opponent);
      });
}

void MeleeLayer::fight(const Record& opponent) {
  Deeds::did("melee");
  player().set("melee_tries", player().number("melee_tries") - 1);
  int foe = std::atoi(opponent.text("lineup").c_str());
  duel(battle, foe, [this, &opponent](FIGHTRESULT result, const BattleLogic& logic) {
    bool won = result == FIGHTRESULT::WIN;
    int change = won ? 36 : -18, before = seasonPlace();
    player().set("melee", player().number("melee") + change);
    Record record = opponent;
    record.set("attack", 1);
    record.set("change", change);
    meleeRecords().insert(meleeRecords().begin(), record);
    showScore();

    std::string score = (won ? "+" : "") + std::to_string(change);
    auto window = modeWindow("Daluandou_fightResult",
                             {{"Text_level_B_N", opponent.text("level")},
                              {"Text_name_B_N", opponent.text("name")},
                              {"Text_fightScore", score},
                              {"Text_fightScore_01", (won ? "" : "+") + std::to_string(-change)}});
    for (const char* word : {"Image_success_A", "Image_fail_B"}) window->uimap.at(word).setVisible(won);
    for (const char* word : {"Image_fail_A", "Image_success_B"}) window->uimap.at(word).setVisible(!won);
    window->uimap.at("Node_upgrade").setVisible(seasonPlace() < before);
    showUnits(*window->uimap.root, logic);
    return window;
  });
}
