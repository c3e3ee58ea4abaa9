/*
 * Builds the king war's two screens and holds the helpers that its other screens share for showing
 * a player, opening a lineup and finding a text. makeKingWar chooses the screen by the current
 * stage. Each screen notes the stage it was built in; its followed callback redraws while that
 * stage lasts and removes the screen once it is over. A replay is asked for by writing the stage
 * and match numbers into the window's name, while a lineup is looked up from the match at the
 * moment of the tap.
 */
#include "app/Strategy/KingWarLayer.h"

#include "app/shared/Windows.h"
#include "game/Language.h"
#include "game/Players.h"

namespace {

// The slots of each match's two players, as the layout names them.
constexpr const char* slots[][2] = {{"A_01", "A_02"}, {"A_03", "A_04"}, {"B_01", "B_02"}, {"B_03", "B_04"},
                                    {"C_01", "C_02"}, {"D_01", "D_02"}, {"E_01", "E_02"}};
// Only the first six matches have a button here; the seventh, index 6, lies outside this array.
constexpr const char* replays[] = {"Button_video_A01_A02", "Button_video_A03_A04", "Button_video_B01_B02",
                                   "Button_video_B03_B04", "Button_video_C01_C02", "Button_video_D01_D02"};
constexpr float slotRoom = 116;  // for a name
// Serves both as the index of the last match and as the number of matches before it.
constexpr int finalMatch = 6;

void openReplay(KingWar::Stage stage, int match) {
  openWindow("StrategyUIall/StrategyUIView_KingWar_video " + std::to_string(stage) + ' ' +
             std::to_string(match));
}

void openLineupOf(KingWar::Stage stage, size_t match, int side) {
  openLineup(KingWar::matches(stage).at(match).players[side]);
}

}  // namespace

void openLineup(const std::string& player) {
  if (!player.empty()) openWindow("RankUIall/RankUIView_viewLineUp " + player);
}

std::string kingText(std::string_view name, std::initializer_list<std::string> values) {
  return Language::text("kingwar", name, values);
}

// A player whom findPlayer does not know gets "-" as head and an empty name, so whatever an
// earlier player left in the nodes is overwritten.
void showFighter(Node& root, const std::string& head, const std::string& name, const std::string& player) {
  const Record* known = findPlayer(player);
  fill(root, head, known ? known->text("icon_id") : "-");
  writeName(root, name, known ? known->text("name") : "", slotRoom);
}

KingWarLayer::KingWarLayer() : ScreenLayer("StrategyUIall/StrategyUIView_KingWar_01") {
  for (int match = 0; match < finalMatch; ++match)
    uimap.at(replays[match]).onTap([match] { openReplay(KingWar::Weekdays, match); });
  for (size_t match = 0; match < std::size(slots); ++match) {
    for (int side = 0; side < 2; ++side)
      uimap.at(std::string("Image_player_") + slots[match][side]).onTap([match, side] {
        openLineupOf(KingWar::Weekdays, match, side);
      });
  }
  // The stage is captured by value when the screen is built and compared with the current one at
  // each call.
  follow([this, stage = KingWar::stage()] { KingWar::stage() == stage ? show() : removeFromParent(); });
}

void KingWarLayer::show() {
  const std::vector<KingWar::Match>& matches = KingWar::matches(KingWar::Weekdays);
  // The index also picks the pair in slots, so there may be no more than seven matches.
  for (size_t i = 0; i < matches.size(); ++i) {
    for (int side = 0; side < 2; ++side) {
      const std::string slot = slots[i][side];
      showFighter(*uimap.root, "FileNode_player_" + slot + "_headIcon", "Text_player_" + slot + "_name_N",
                  matches[i].players[side]);
      // Nobody is dimmed before the match is fought. After it, if winner() equals players[1], side
      // 0 is dimmed and side 1 is not.
      const bool beaten = matches[i].fought() && matches[i].winner() != matches[i].players[side];
      dim(uimap.at("FileNode_player_" + slot + "_headIcon"), beaten);
    }
    if (i < finalMatch) uimap.at(replays[i]).setVisible(matches[i].fought());
  }
  // Exactly one of the two buttons shows: signing up while that is open and not yet done, the
  // war's information otherwise.
  const bool signingUp = KingWar::signUpOpen() && !KingWar::signedUp();
  uimap.at("Button_sign").setVisible(signingUp);
  uimap.at("Button_warInfo").setVisible(!signingUp);
  const Record* next = KingWar::nextRound();
  fill(*uimap.root, "Text_nextWarTime_N",
       next ? kingText("nextWar", {KingWar::timeOf(*next, "fought")}) : kingText("warsOver"));
  fill(*uimap.root, "Text_nextBetTime_N",
       next ? kingText("betTime", {KingWar::timeOf(*next, "from"), KingWar::timeOf(*next, "until")}) : "-");
}

KingWarFinalLayer::KingWarFinalLayer() : ScreenLayer("StrategyUIall/StrategyUIView_KingWar_02") {
  uimap.at("Button_video").onTap([] { openReplay(KingWar::Weekend, finalMatch); });
  for (int side = 0; side < 2; ++side)
    onPieceTap(uimap.at("FileNode_player_0" + std::to_string(side + 1)),
               [side] { openLineupOf(KingWar::Weekend, finalMatch, side); });
  follow([this, stage = KingWar::stage()] {
    // Leaves at once, so that nothing is drawn on a screen that has just been removed.
    if (KingWar::stage() != stage) return removeFromParent();
    // The final keeps its index 6 in the weekend's list too; at throws if the list is shorter.
    const KingWar::Match& match = KingWar::matches(KingWar::Weekend).at(finalMatch);
    showFighter(*uimap.root, "FileNode_player_01", "Text_playerName_01_N", match.players[0]);
    showFighter(*uimap.root, "FileNode_player_02", "Text_playerName_02_N", match.players[1]);
    showFighter(*uimap.root, "FileNode_winner", "Text_winnerName_N", match.winner());
    uimap.at("Button_video").setVisible(match.fought());
    // Before the semifinals nobody stands here yet.
    if (match.players[0].empty())
      for (const char* name : {"Text_playerName_01_N", "Text_playerName_02_N"})
        fill(*uimap.root, name, kingText("undecided"));
    // Replaces the winner's name that showFighter has just written to the same node, so it has to
    // come after that call.
    if (const Record* next = KingWar::nextRound(); next && !match.fought())
      fill(*uimap.root, "Text_winnerName_N",
           kingText("nextRound", {next->text("name"), KingWar::timeOf(*next, "fought")}));
  });
}

std::shared_ptr<UILayer> makeKingWar(const std::string&) {
  if (KingWar::stage() == KingWar::Weekend) return std::make_shared<KingWarFinalLayer>();
  return std::make_shared<KingWarLayer>();
}
