/*
 * Lists the damage done to one boss, a row for each entry of Invasion::ranking, and builds the
 * list again whenever followed data changes. The boss comes as text, because windows are opened by
 * a name with its argument behind it.
 */
#include "app/Strategy/DamageRankLayer.h"

#include "app/shared/growList.h"
#include "game/ConfigData.h"
#include "game/Invasion.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr float step = 88;  // from row to row

}  // namespace

DamageRankLayer::DamageRankLayer(const std::string& boss)
    : ScreenLayer("StrategyUIall/StrategyUIView_Invade_damageList") {
  follow([this, &row = ConfigData::get("st_invasion", std::atoi(boss.c_str()))] {
    const std::vector<Invasion::Damage> all = Invasion::ranking(row);
    auto& list = uimap.at<ScrollView>("ScrollView_rewardList");
    growList(list, "StrategyUIall/StrategyUIView_Invade_damageList_item", all.size(), step,
             [&](Node& tile, size_t i) {
               const Invasion::Damage& entry = all[i];
               // 0 stands for the player, whose data isn't in "st_invader".
               const Record& player =
                   entry.who == 0 ? RoleData::get().player_info : ConfigData::get("st_invader", entry.who);
               fill(tile, "Image_headIcon", headPicture(player.whole("icon_id"), "touxiangRound"));
               writeName(tile, "Text_name_N", player.text("name"));
               fill(tile, "Text_level_N", "Lv." + player.text("level"));
               // The first entry sets the full length of the bars, so the ranking must start with
               // the highest damage: 300 after a first of 1200 fills a quarter. With no entries
               // there is no row to fill, and front() isn't reached.
               fillBar(tile, "LoadingBar_damage", entry.damage, all.front().damage);
               fill(tile, "AtlasLabel_damage", std::to_string(static_cast<long long>(entry.damage)));
               fill(tile, "AtlasLabel_coin", std::to_string(entry.trophies));
               tile.at("Image_word_killerReward").setVisible(entry.killer);
             });
    if (all.empty()) sayEmpty(list, Language::text("invasion", "noDamage"));
  });
}
