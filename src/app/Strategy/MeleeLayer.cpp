/*
 * Runs the melee from the search for an opponent to the settled result, and shows the reward for
 * the score. A search announces the opponent for a moment and then starts the battle, unless
 * another window has come on top. The battle's end calls settle, which books the result in Melee
 * and returns the window that compares both sides. The main screen refreshes its score through
 * follow and its season clock once a second.
 */
#include "app/Strategy/MeleeLayer.h"

#include <algorithm>

#include "app/Strategy/modes.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "engine/Motion.h"
#include "game/Melee.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"

namespace {

constexpr float greeting = 1.2f;                    // seconds in which the opponent is announced
constexpr float upgradeShows = 1.5f, fades = 0.5f;  // seconds
constexpr int unitsShown = 5;                       // of a side

void showScore(Node& root) {
  fill(root, "Text_fenzi_N", std::to_string(Melee::triesLeft()));
  fill(root, "Text_fenmu_N", std::to_string(Melee::triesADay));
  fill(root, "Text_jifen_N", RoleData::get().player_info.text("melee"));
  fill(root, "Text_leaderboard_N", std::to_string(Melee::place()));
  fill(root, "Text_fightPower_N", RoleData::get().player_info.text("fight_power"));
}

// Whole days and the rest of today are given apart: weekday 5 leaves 2 days and the countdown to
// midnight.
void showSeason(Node& root) {
  fill(root, "Text_seasonTime_N",
       modeText("season", {std::to_string(7 - ServerTime::getDate().weekday),
                           ServerTime::countdown(ServerTime::leftOfDay())}));
}

// Pairs each bar with the member of BattleStat that it measures, so that showUnits can treat the
// three alike.
struct Measure {
  const char* bar;
  long long BattleStat::*value;
} const measures[] = {{"LoadingBar_damageOutput", &BattleStat::damage},
                      {"LoadingBar_damageBear", &BattleStat::taken},
                      {"LoadingBar_cure", &BattleStat::healing}};

// Side 0 is A and side 1 is B, and numbers count from 1: side 1, number 3 gives
// "ProjectNode_B_03".
std::string unitName(int side, int number) {
  return std::string("ProjectNode_") + "AB"[side] + "_0" + std::to_string(number);
}

// Those of both sides who have fought, their bars measured by the best of all.
void showUnits(Node& window, const BattleResult& result) {
  int shown[2] = {0, 0};
  for (const Fighter& fighter : result.fighters) {
    // Places are handed out in the order of the fighters, and a side's sixth and later ones are
    // passed over.
    if (shown[fighter.side] == unitsShown) continue;
    const std::string unit = unitName(fighter.side, ++shown[fighter.side]) + ".";
    fill(window, unit + "ProjectNode_headIcon", std::to_string(fighter.unit.static_id.value_or(0)));
    for (const Measure& measure : measures) {
      // Starting at 1 keeps the full length of the bar above zero: if nobody has healed, each bar
      // shows 0 of 1.
      long long most = 1;
      // Fighters that got no place on the window still count towards the best.
      for (const Fighter& other : result.fighters)
        most = std::max(most, result.stats[other.side][other.unit.id].*measure.value);
      fillBar(window, unit + measure.bar, result.stats[fighter.side][fighter.unit.id].*measure.value, most);
    }
  }
  // Marks the places left over as empty, going on from the number each side has reached.
  for (int side : {0, 1}) {
    while (shown[side] < unitsShown) fill(window, unitName(side, ++shown[side]), "-");
  }
}

std::shared_ptr<UILayer> settle(const Record& opponent, const BattleResult& result) {
  // The prize has to be fetched before the result is settled, since settling may move the player
  // to another one.
  const Record& prize = Melee::prize();
  const int change = Melee::settle(opponent, result);
  // to_string writes the minus itself, so only the plus is added. A win worth 12 gives +12 and
  // -12, a loss of 8 gives -8 and +8.
  auto window = modeWindow("Daluandou_fightResult",
                           {{"Text_level_B_N", opponent.text("level")},
                            {"Text_fightScore", (result.won ? "+" : "") + std::to_string(change)},
                            {"Text_fightScore_01", (result.won ? "" : "+") + std::to_string(-change)}});
  writeName(*window->uimap.root, "Text_name_B_N", opponent.text("name"));
  for (const char* word : {"Image_success_A", "Image_fail_B"}) window->uimap.at(word).setVisible(result.won);
  for (const char* word : {"Image_fail_A", "Image_success_B"}) window->uimap.at(word).setVisible(!result.won);
  Node& upgrade = window->uimap.at("Node_upgrade");
  // Compares the addresses of the two records, not their contents: another record after a win
  // means another prize.
  upgrade.setVisible(result.won && &Melee::prize() != &prize);
  tween(upgrade, upgradeShows + fades, [&upgrade](float t) {
    // The tween lasts 2 seconds in all, so this is 4 * (1 - t). It stays at or above 1, fully
    // visible, until t is 0.75, and then falls to 0 in the last half second.
    const float left = (1 - t) * (upgradeShows + fades) / fades;
    upgrade.setOpacity(255 * std::min(1.0f, left));
  });
  showUnits(*window->uimap.root, result);
  return window;
}

void fight(const Record& opponent) {
  Melee::begin();
  // The opponent is captured by reference, so its record has to last until the battle is over.
  beginBattle(Battles::againstPlayer(opponent),
              [&opponent](const BattleResult& result) { return settle(opponent, result); });
}

}  // namespace

MeleeLayer::MeleeLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Daluandou") {
  uimap.at("Button_searchOpponent").onTap([this] { search(); });
  follow([this] { showScore(*uimap.root); });
  showSeason(*uimap.root);
  // Adds up the frames and redraws after each second; the counter lives in the callback itself,
  // which is why that is mutable.
  animate([this, passed = 0.0f](float seconds) mutable {
    if ((passed += seconds) < 1) return true;
    passed = 0;
    showSeason(*uimap.root);
    return true;
  });
}

void MeleeLayer::search() {
  Node& found = uimap.at("Node_searchResult");
  // The announcement being visible means that a search is under way, so a second tap does nothing.
  if (found.visible()) return;
  if (Melee::triesLeft() == 0) return MoveMessage::show(modeText("noTries"));
  const Record* opponent = Melee::findOpponent();
  if (!opponent) return MoveMessage::show(modeText("nobodyFound"));
  fill(*uimap.root, "Text_searchResult", modeText("found", {opponent->text("name")}));
  found.setVisible(true);
  // Nothing moves here; the tween with its empty step only serves as a timer of 1.2 seconds.
  tween(
      found, greeting, [](float) {},
      [this, &found, opponent] {
        // Hidden before anything else, as search refuses to start while it is visible.
        found.setVisible(false);
        // If the player has opened another window meanwhile, the fight is dropped before
        // Melee::begin is called.
        if (topWindow() == this) fight(*opponent);
      });
}

MeleeRewardLayer::MeleeRewardLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Daluandou_getReward") {
  const Record& row = Melee::reward();
  fillRewards(*uimap.root, rewardsOf(row));
  fill(*uimap.root, "AtlasLabel_fightScoreReachNumber", row.text("points"));
}
