#include "app/Guild/WarRankLayer.h"

#include <algorithm>

#include "app/Guild/GuildWarLayer.h"
#include "app/shared/growList.h"
#include "game/DyGuild.h"
#include "game/Language.h"

namespace {

constexpr float rowStep = 87;
constexpr int powerToScore = 70;
constexpr int coins[] = {500, 400, 300, 200};  // of the places; the last amount goes to all others

}  // namespace

WarRankLayer::WarRankLayer() : ScreenLayer("AssociationUIall/AssociationUIView_fight_rank") {
  std::vector<Record*> players = DyGuild::get().members();
  for (Record* foe : membersOf(GuildWarLayer::foes)) players.push_back(foe);
  std::stable_sort(players.begin(), players.end(), [](const Record* a, const Record* b) {
    return a->number("fight_power") > b->number("fight_power");
  });
  growList(uimap.at<ScrollView>("ScrollView_list"), "AssociationUIall/AssociationUIView_fight_rank_item",
           players.size(), rowStep, [&](Node& row, size_t i) {
             const Record& player = *players[i];
             int coin = coins[std::min(i, std::size(coins) - 1)];
             std::string score = std::to_string(player.whole("fight_power") / powerToScore);
             fill(row, "Image_headIcon", headPicture(player.whole("icon_id"), "touxiangRound"));
             writeName(row, "Text_playerName_N", player.text("name"));
             fill(row, "Text_associationName_N", Language::text("guild", "side", {player.text("guild")}));
             fill(row, "Text_score_N", Language::text("guild", "score", {score}));
             fill(row, "Text_rank_N", std::to_string(i + 1));
             fill(row, "FileNode_reward_01", "39911 x" + std::to_string(coin));
             fill(row, "FileNode_reward_02", "2 x" + std::to_string(coin / 2));
             fill(row, "FileNode_reward_03", "30005 x" + std::to_string(coin / 100));
           });
}
