/*
 * Lists the steps of the guild's daily contribution with their rewards, under the total reached
 * today. The total comes from Guilds and the steps are the tasks of kind "guild"; a refresh reads
 * both again. A row shows what its step needs and its three rewards, and leaves the claiming to
 * showClaim.
 */
#include "app/Guild/GuildRewardsLayer.h"

#include "app/shared/growList.h"
#include "app/shared/showClaim.h"
#include "game/DyGuild.h"
#include "game/Guilds.h"
#include "game/Language.h"

namespace {

constexpr float rowStep = 74;

}  // namespace

GuildRewardsLayer::GuildRewardsLayer() : ScreenLayer("AssociationUIall/AssociationUIView_attributeReward") {
  follow([this] { updateContent(); });
}

void GuildRewardsLayer::updateContent() {
  const int today = Guilds::contributedToday(DyGuild::get().guild_info);
  fill(*uimap.root, "Text_attribute_N", Language::text("guild", "contribution", {std::to_string(today)}));
  // Holds pointers to the records, so the rows are filled from the task data itself and not from
  // copies.
  const std::vector<const Record*> steps = Tasks::ofKind("guild");
  growList(uimap.at<ScrollView>("ScrollView"), "AssociationUIall/AssociationUIView_attributeReward_item",
           steps.size(), rowStep, [&](Node& row, size_t i) {
             const Record& step = *steps[i];
             fill(row, "Text_attribute_N", step.text("need"));
             fill(row, "ProjectNode_reward_01", step.text("reward1"));
             fill(row, "ProjectNode_reward_02", step.text("reward2"));
             fill(row, "ProjectNode_reward_03", step.text("reward3"));
             showClaim(row, step);
           });
}
