/*
 * Lists the reward tiers of one score and lets the player claim those that are reached. The base
 * class does the work for both modes: each subclass passes a Parts with its layout names and score
 * name, and adds only the text for the current score. Refreshing goes through follow, with the
 * base's show registered first.
 */
#include "app/Strategy/ScoreRewardLayer.h"

#include "app/Strategy/modes.h"
#include "app/shared/growList.h"
#include "game/Attackers.h"
#include "game/ConfigData.h"
#include "game/Invasion.h"
#include "game/Language.h"
#include "game/ScoreRewards.h"

namespace {

constexpr float step = 64;  // from row to row

// The strings stand in the order of the fields in Parts. The layer keeps only a reference to this
// object, so it has to outlive every layer, as a constant at namespace scope does.
const ScoreRewardLayer::Parts attackers = {"StrategyUIall/StrategyUIView_Assault_rewardView",
                                           "ScrollView",
                                           "Assault_rewardView_item",
                                           "Text_integral_N",
                                           "ProjectNode_item",
                                           "attacker_score"};
const ScoreRewardLayer::Parts invasion = {"StrategyUIall/StrategyUIView_Invade_rewardList",
                                          "ScrollView_rewardList",
                                          "Invade_rewardList_item",
                                          "Text_totalHurt_N",
                                          "FileNode_reward",
                                          "invasion_score"};

}  // namespace

AssaultRewardLayer::AssaultRewardLayer() : ScoreRewardLayer(attackers) {
  follow([this] { fill(*uimap.root, "Text_todayTotalIntegral_N", std::to_string(Attackers::score())); });
}

InvadeRewardLayer::InvadeRewardLayer() : ScoreRewardLayer(invasion) {
  follow([this] {
    fill(*uimap.root, "Text_score_N",
         Language::text("invasion", "score", {std::to_string(Invasion::score())}));
  });
}

ScoreRewardLayer::ScoreRewardLayer(const Parts& parts) : ScreenLayer(parts.layout), parts_(parts) {
  follow([this] { show(); });
}

void ScoreRewardLayer::show() {
  std::vector<const Record*> tiers;
  for (const auto& [id, tier] : ConfigData::table("st_score_reward")) {
    // The table holds the tiers of both scores. Pointers to its records are kept, not copies, so
    // the records must stay in place.
    if (tier.text("score") == parts_.score) tiers.push_back(&tier);
  }
  growList(uimap.at<ScrollView>(parts_.list), std::string("StrategyUIall/StrategyUIView_") + parts_.row,
           tiers.size(), step, [&](Node& row, size_t i) {
             const Record& tier = *tiers[i];
             const Reward reward = rewardOf(tier.text("reward"));
             const bool claimed = ScoreRewards::claimed(tier);
             fill(row, parts_.needed, tier.text("needed"));
             fill(row, parts_.icon, tier.text("reward"));
             fill(row, "Text_goldCoin", "X" + std::to_string(reward.amount));
             row.at("Image_baseMap_02").setVisible(claimed);
             // An unreached tier shows neither button nor mark, a reached one the button, a
             // claimed one only the mark.
             row.at("Button_get").setVisible(ScoreRewards::reached(tier) && !claimed);
             // tier refers to the table's record, not to the local list, so the tap can use it
             // after show has returned.
             row.at("Button_get").onTap([&tier] { ScoreRewards::claim(tier); });
           });
}
