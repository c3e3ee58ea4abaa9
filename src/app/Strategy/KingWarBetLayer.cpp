/*
 * Lists the players of the round that is open for bets and lets the user set diamonds on one of
 * them. A tap on a row goes through askAmount, which opens the small window for the amount only if
 * at least one step can still be bet. That window keeps the amount within bounds and closes once
 * KingWar::bet accepts it.
 */
#include "app/Strategy/KingWarBetLayer.h"

#include <algorithm>

#include "app/Strategy/KingWarLayer.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "game/Notices.h"
#include "game/Players.h"

namespace {

constexpr float step = 88;  // from row to row

// Asks how much to set on a player.
class BetAmountLayer : public ScreenLayer {
 public:
  explicit BetAmountLayer(std::string player)
      : ScreenLayer("StrategyUIall/StrategyUIView_KingWar_bet_number"), player_(std::move(player)) {
    uimap.at("Button_minus").onTap([this] { change(-KingWar::betStep); });
    uimap.at("Button_plus").onTap([this] { change(KingWar::betStep); });
    uimap.at("Button_confirm").onTap([this] {
      // If the bet is turned down, the window stays open with its amount.
      if (KingWar::bet(player_, amount_)) close();
    });
    fill(*uimap.root, "Text_biggestBet_N", kingText("mostBet", {std::to_string(KingWar::betLeft())}));
    // A change by 0 brings the starting amount within the limit and writes the labels.
    change(0);
  }

 private:
  void change(int by) {
    // With a step of 10 and 25 left, the amount starts at 20, plus makes it 25, and minus from
    // there 15. The inner max keeps the upper bound from falling below the lower one, which
    // std::clamp doesn't allow.
    amount_ = std::clamp(amount_ + by, KingWar::betStep, std::max(KingWar::betStep, KingWar::betLeft()));
    for (const char* label : {"Text_betNumber_N", "Text_diamond_N"})
      fill(*uimap.root, label, std::to_string(amount_));
  }

  std::string player_;
  int amount_ = 2 * KingWar::betStep;
};

void askAmount(const std::string& player) {
  if (KingWar::betLeft() < KingWar::betStep) return Notices::say(kingText("betFull"));
  openWindow(std::make_shared<BetAmountLayer>(player));
}

}  // namespace

KingWarBetLayer::KingWarBetLayer() : ScreenLayer("StrategyUIall/StrategyUIView_KingWar_bet") {
  follow([this] { show(); });
}

void KingWarBetLayer::show() {
  auto& list = uimap.at<ScrollView>("ScrollView_betList");
  const Record* round = KingWar::bettingRound();
  std::vector<std::string> players;
  for (KingWar::Stage stage : {KingWar::Weekdays, KingWar::Weekend}) {
    for (const KingWar::Match& match : KingWar::matches(stage)) {
      // Without a betting round nothing is collected, and the list says so at the end. Both
      // players of a match go in together, so opponents stand next to each other.
      if (round && match.round == round->whole("id"))
        players.insert(players.end(), {match.players[0], match.players[1]});
    }
  }
  const Record* next = KingWar::nextRound();
  fill(*uimap.root, "Text_betNumber_N", next ? kingText("betTitle", {next->text("name")}) : kingText("over"));
  growList(list, "StrategyUIall/StrategyUIView_KingWar_bet_item", players.size(), step,
           [&](Node& row, size_t i) {
             const std::string& id = players[i];
             showFighter(row, "FileNode_headIcon", "Text_playerName_N", id);
             // An id may have no player record; the fight power is then left alone.
             if (const Record* player = findPlayer(id))
               fill(row, "Text_fightPower_N", kingText("fightPower", {player->text("fight_power")}));
             fill(row, "Text_diamondAmount_N", std::to_string(KingWar::allStakes(id)));
             // The handler copies the id, because players is gone once show returns.
             row.at("Button_bet").onTap([id] { askAmount(id); });
           });
  if (players.empty()) sayEmpty(list, kingText("noBets"));
}
