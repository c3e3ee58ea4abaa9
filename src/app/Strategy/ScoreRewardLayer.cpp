#include "app/Strategy/ScoreRewardLayer.h"

#include "app/Strategy/modes.h"
#include "app/shared/growList.h"
#include "game/ConfigData.h"
#include "game/RoleData.h"

namespace {

constexpr float step = 66;  // from row to row

const ScoreRewardLayer::Parts attackers = {"StrategyUIall/StrategyUIView_Assault_rewardView",
                                           "ScrollView",
                                           "Assault_rewardView_item",
                                           "Text_todayTotalIntegral_N",
                                           "Text_integral_N",
                                           "ProjectNode_item",
                                           "attacker_score"};
const ScoreRewardLayer::Parts invasion = {"StrategyUIall/StrategyUIView_Invade_rewardList",
                                          "ScrollView_rewardList",
                                          "Invade_rewardList_item",
                                          "Text_score_N",
                                          "Text_totalHurt_N",
                                          "FileNode_reward",
                                          "invasion_score"};

}  // namespace

AssaultRewardLayer::AssaultRewardLayer() : ScoreRewardLayer(attackers) {}
InvadeRewardLayer::InvadeRewardLayer() : ScoreRewardLayer(invasion) {}

ScoreRewardLayer::ScoreRewardLayer(const Parts& parts) : ScreenLayer(parts.layout), parts_(parts) {
  showTiers();
}

void ScoreRewardLayer::showTiers() {
  Record& player = RoleData::get().player_info;
  std::vector<const Record*> tiers;
  for (const auto& [id, tier] : ConfigData::table("st_score_reward")) {
    if (tier.text("score") == parts_.score) tiers.push_back(&tier);
  }
  growList(uimap.at<ScrollView>(parts_.list), std::string("StrategyUIall/StrategyUIView_") + parts_.row,
           tiers.size(), step, [&](Node& row, size_t i) {
             const Record& tier = *tiers[i];
             Reward reward = rewardOf(tier.text("reward"));
             std::string claimed = "claimed" + tier.text("id");
             bool reached = player.number(parts_.score) >= tier.number("needed");
             fill(row, parts_.needed, tier.text("needed"));
             fill(row, parts_.icon, tier.text("reward"));
             fill(row, "Text_goldCoin", "X" + std::to_string(reward.amount));
             row.find("Image_baseMap_02")->setVisible(player.has(claimed));
             row.find("Button_get")->setVisible(reached && !player.has(claimed));
             row.find("Button_get")->onTap([=, this, &player, &row] {
               player.set(claimed, 1);
               row.find("Button_get")->setVisible(false);
               row.find("Image_baseMap_02")->setVisible(true);
               giveRewards({reward});
             });
           });
}
