/*
 * Replays the fights of one king war match. The constructor reads stage, match and fight from the
 * window's argument, keeps its own copy of the match and marks the first choice. Tapping a head
 * moves the choice through choose, and the confirm button plays the chosen fight if its battle is
 * still kept.
 */
#include "app/Strategy/KingWarVideoLayer.h"

#include <sstream>

#include "app/Fight/battle.h"
#include "app/Strategy/KingWarLayer.h"
#include "game/Notices.h"
#include "game/Players.h"

namespace {

constexpr int fights = 3;

std::string headNode(int fight) {
  return "FileNode_war_0" + std::to_string(fight + 1);
}

}  // namespace

KingWarVideoLayer::KingWarVideoLayer(const std::string& about)
    : ScreenLayer("StrategyUIall/StrategyUIView_KingWar_video") {
  std::istringstream numbers(about);
  size_t stage = 0, match = 0;
  // Numbers that are missing stay 0: "0 3" gives match 3 of the weekdays with its first fight
  // chosen, and an empty text gives the very first match.
  numbers >> stage >> match >> fight_;
  match_ = KingWar::matches(stage ? KingWar::Weekend : KingWar::Weekdays).at(match);
  for (int side = 0; side < 2; ++side) {
    const std::string label = "Text_player_0" + std::to_string(side + 1);
    const Record* player = findPlayer(match_.players[side]);
    writeName(*uimap.root, label + "_name_N", player ? player->text("name") : "");
    fill(*uimap.root, label + "_server_N", kingText("server"));
  }
  for (int fight = 0; fight < fights; ++fight)
    onPieceTap(uimap.at(headNode(fight)), [this, fight] { choose(fight); });
  uimap.at("Button_confirm").onTap([this] { play(); });
  choose(fight_);
}

// Each fight shows who has won it.
void KingWarVideoLayer::choose(int fight) {
  fight_ = fight;
  for (int i = 0; i < fights; ++i) {
    // Testing fought first keeps the unchecked index away from the fights of a match that has none
    // yet; the index is then 0, the first player.
    const bool second = match_.fought() && !match_.fights[static_cast<size_t>(i)].won;
    const Record* winner = findPlayer(match_.players[second]);
    // All heads are drawn again, so that the mark leaves the fight chosen before.
    showHead(uimap.at(headNode(i)), winner ? winner->whole("icon_id") : 0, {.selected = i == fight});
  }
}

void KingWarVideoLayer::play() const {
  if (!match_.fought()) return Notices::say(kingText("notFought"));
  // A battle that is no longer kept comes back as null and is answered with a notice.
  const BattleRecord* battle = Battles::kept(match_.fights.at(static_cast<size_t>(fight_)).battle);
  battle ? replay(*battle) : Notices::say(kingText("forgotten"));
}
