#include "app/Strategy/DamageRankLayer.h"

#include <algorithm>

#include "app/shared/growList.h"
#include "game/ConfigData.h"
#include "game/RoleData.h"

namespace {

constexpr float step = 88;  // from row to row
constexpr int damageOfCoin = 600;

}  // namespace

DamageRankLayer::DamageRankLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Invade_damageList") {
  std::vector<Record> players = {RoleData::get().player_info};
  players[0].set("damage", players[0].number("invasion_score"));
  for (const auto& [id, player] : ConfigData::table("st_invader")) players.push_back(player);
  std::sort(players.begin(), players.end(),
            [](const Record& a, const Record& b) { return a.number("damage") > b.number("damage"); });
  growList(uimap.at<ScrollView>("ScrollView_rewardList"),
           "StrategyUIall/StrategyUIView_Invade_damageList_item", players.size(), step,
           [&](Node& row, size_t i) {
             int damage = players[i].whole("damage");
             fill(row, "Image_headIcon", headPicture(players[i].whole("icon_id"), "touxiangRound"));
             writeName(row, "Text_name_N", players[i].text("name"));
             fill(row, "Text_level_N", "Lv." + players[i].text("level"));
             fill(row, "LoadingBar_damage", std::to_string(100.0 * damage / players[0].number("damage")));
             fill(row, "AtlasLabel_damage", std::to_string(damage));
             fill(row, "AtlasLabel_coin", std::to_string(damage / damageOfCoin));
             row.find("Image_word_killerReward")->setVisible(i == 0);
           });
}
