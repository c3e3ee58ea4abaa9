/*
 * Lists the player's own matches with the result of each fight, and the past champions with the
 * latest one on top. Both screens let growList make the rows and fill each from the entry with the
 * same index. The first is refilled through follow, while the champions are read once when their
 * screen is built. Fighters are drawn by showFighter, and taps open the replay or lineup windows
 * by name.
 */
#include "app/Strategy/KingWarRecords.h"

#include "app/Strategy/KingWarLayer.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "game/Players.h"
#include "game/RoleData.h"

namespace {

constexpr float step = 102;  // from row to row
constexpr int champions = 6;
constexpr const char* lost = "UI/StrategyUI/KingWarUI/KingWarUI_word_lose.png";
constexpr const char* won = "UI/StrategyUI/KingWarUI/KingWarUI_word_win.png";

const std::string& self() {
  return RoleData::get().player_info.text("player_id");
}

// Shows a match from the player's own point of view, whichever of its two places he holds.
void showMatch(Node& row, const KingWar::Match& match) {
  const bool second = match.players[1] == self();
  // Picks the opponent: if the player stands at index 1, second is true and !second gives index 0,
  // and the other way round.
  showFighter(row, "FileNode_headIcon", "Text_playerName_N", match.players[!second]);
  fill(row, "Text_serverName_N", kingText("server"));
  fill(row, "Image_baseMap_02", match.winner() == self() ? won : lost);
  std::string results;
  for (size_t i = 0; i < match.fights.size(); ++i) {
    // The fight's won flag speaks for the first player, so it is turned round for the second.
    // Flags of true, false, true read won/lost/won for the first and lost/won/lost for the second.
    results += (i ? "/" : "") + kingText(match.fights[i].won != second ? "won" : "lost");
    // Stage, place and fight go in the order in which the video screen reads them, each counted
    // from 0, whereas the button names below count from 1.
    const std::string about =
        std::to_string(match.stage) + ' ' + std::to_string(match.place) + ' ' + std::to_string(i);
    row.at("Button_battle_0" + std::to_string(i + 1)).onTap([about] {
      openWindow("StrategyUIall/StrategyUIView_KingWar_video " + about);
    });
  }
  fill(row, "Text_fightResult_N", results);
}

}  // namespace

KingWarResultsLayer::KingWarResultsLayer()
    : ScreenLayer("StrategyUIall/StrategyUIView_KingWar_personalInfo") {
  follow([this] {
    const std::vector<const KingWar::Match*> matches = KingWar::ownMatches();
    auto& list = uimap.at<ScrollView>("ScrollView_warList");
    growList(list, "StrategyUIall/StrategyUIView_KingWar_personalInfo_item", matches.size(), step,
             [&](Node& row, size_t i) { showMatch(row, *matches[i]); });
    // An empty list still goes through growList first, with a size of 0, and then gets its
    // message.
    if (matches.empty()) sayEmpty(list, kingText("noMatches"));
  });
}

KingWarChampionsLayer::KingWarChampionsLayer()
    : ScreenLayer("StrategyUIall/StrategyUIView_KingWar_historyWinner") {
  const std::vector<KingWar::Champion> all = KingWar::champions(champions);
  if (!all.empty()) {
    const std::string& last = all.front().player;
    showFighter(*uimap.root, "FileNode_winnerHeadIcon", "Text_winnerName_N", last);
    fill(*uimap.root, "Text_serverName_N", kingText("server"));
    // The guild is written only for a champion whose record is still found; otherwise the node
    // stays as the layout has it.
    if (const Record* player = findPlayer(last))
      write(*uimap.root, "Text_associationName_N", player->text("guild"));
  }
  growList(uimap.at<ScrollView>("ScrollView_winnerList"),
           "StrategyUIall/StrategyUIView_KingWar_historyWinner_item", all.size(), 0,
           [&](Node& row, size_t i) {
             // Though id is a reference, the tap's capture copies the string, so the button still
             // works when the local list is gone.
             const std::string& id = all[i].player;
             showFighter(row, "FileNode_headIcon", "Text_winnerName_N", id);
             fill(row, "Text_winnerNumber_N", kingText("edition", {std::to_string(all[i].edition)}));
             row.at("Button_checkInfo").onTap([id] { openLineup(id); });
           });
}
