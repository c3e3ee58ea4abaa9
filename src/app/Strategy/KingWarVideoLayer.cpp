#include "app/Strategy/KingWarVideoLayer.h"

#include "app/Strategy/modes.h"
#include "game/Players.h"

namespace {

constexpr int leaders[] = {6004, 6001, 6013};

}  // namespace

KingWarVideoLayer::KingWarVideoLayer() : ScreenLayer("StrategyUIall/StrategyUIView_KingWar_video") {
  for (int fight = 0; fight < 3; ++fight)
    onPieceTap(uimap.at("FileNode_war_0" + std::to_string(fight + 1)), [this, fight] { choose(fight); });
  uimap.at("Button_confirm").onTap([this] {
    const std::vector<Record>& players = knownPlayers();
    const size_t first = 1 + 2 * static_cast<size_t>(fight_);
    BattleRecord battle = Battles::between(players.at(first), players.at(first + 1));
    battle.seed = fight_;
    replay(Battles::fightOut(battle).record);
  });
  choose(0);
}

void KingWarVideoLayer::choose(int fight) {
  fight_ = fight;
  for (int i = 0; i < 3; ++i)
    showHead(uimap.at("FileNode_war_0" + std::to_string(i + 1)), leaders[i], {.selected = i == fight});
}
