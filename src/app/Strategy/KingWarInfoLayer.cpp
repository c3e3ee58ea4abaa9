/*
 * Sums up the player's own standing in the king war and wires the buttons for teams, team order
 * and signing up. The buttons call KingWar directly or open a window, and the texts are written by
 * show, which runs again when followed data changes.
 */
#include "app/Strategy/KingWarInfoLayer.h"

#include "app/Strategy/KingWarLayer.h"
#include "app/shared/Windows.h"
#include "game/Lineups.h"
#include "game/RoleData.h"
#include "game/words.h"

namespace {

constexpr int teams = 3;

std::string progress() {
  // An open sign-up goes before the name of the next round; without either the war is over.
  if (KingWar::signUpOpen()) return kingText("signUpOpen");
  const Record* next = KingWar::nextRound();
  return next ? next->text("name") : kingText("over");
}

}  // namespace

KingWarInfoLayer::KingWarInfoLayer() : ScreenLayer("StrategyUIall/StrategyUIView_KingWar_info") {
  for (int team = 1; team <= teams; ++team) {
    const std::string number = std::to_string(team);
    // The team's number is passed on as the window's argument, so button 2 opens the lineup of
    // team 2.
    uimap.at("Button_team_0" + number).onTap([number] { openWindow("LineupUIall/LineupUIView " + number); });
  }
  uimap.at("Button_randomFight").onTap(KingWar::changeOrder);
  uimap.at("Button_signWar").onTap(KingWar::signUp);
  follow([this] { show(); });
}

void KingWarInfoLayer::show() {
  Node& root = *uimap.root;
  fill(root, "Text_warSchedule_N", kingText("progress", {progress()}));
  fill(root, "Text_myBet_N", kingText("myBet", {std::to_string(KingWar::staked())}));
  fill(root, "Text_myHonorPoint_N",
       kingText("myHonour", {std::to_string(RoleData::get().amount(KingWar::honour))}));
  // best() serves as an index from 0 into the words of "results", so that text needs a word for
  // every result it can return.
  fill(root, "Text_highestScore_N",
       kingText("highest", {words(kingText("results")).at(static_cast<size_t>(KingWar::best()))}));
  dim(uimap.at("Button_signWar"), KingWar::signedUp() || !KingWar::signUpOpen());
  for (int team = 1; team <= teams; ++team) {
    const int leader = Lineups::leader(RoleData::get().lineup(team));
    // A leader of 0 means that the team has none.
    fill(root, "FileNode_teamLeader_0" + std::to_string(team), leader ? std::to_string(leader) : "-");
  }
}
