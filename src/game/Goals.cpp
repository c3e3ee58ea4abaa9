#include "game/Goals.h"

#include <algorithm>

#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Progress.h"
#include "game/Rewards.h"
#include "game/ServerTime.h"
#include "game/Vip.h"
#include "game/taken.h"

namespace {

const char* measure(const Record& goal) {
  return goal.has("level") ? "level" : goal.has("grade") ? "grade" : "charge";
}

}  // namespace

std::vector<const Record*> Goals::ofPage(const std::string& page) {
  std::vector<const Record*> goals;
  for (const auto& [id, goal] : ConfigData::table("st_goal")) {
    if (goal.text("page") == page) goals.push_back(&goal);
  }
  return goals;
}

int Goals::left(const Record& goal) {
  return std::max(0, std::max(1, goal.whole("limit")) - taken("st_goal", goal.whole("id")));
}

int Goals::needed(const Record& goal) {
  return goal.whole(measure(goal));
}

int Goals::reached(const Record& goal) {
  if (!goal.has("charge")) return progressIn(measure(goal));
  if (goal.has("day")) return rechargedOn(goal.whole("day"));
  return goal.text("renews") == "day" ? Deeds::today("recharge") : Deeds::thisWeek("recharge");
}

int Goals::daysUntil(const Record& goal) {
  return goal.has("day") ? goal.whole("day") - ServerTime::getDate().weekday : 0;
}

void Goals::claim(const Record& goal) {
  if (left(goal) == 0) return;
  if (goal.has("fund") && !taken("st_activity", goal.whole("fund")))
    return Notices::say(Language::text("activity", "fundFirst"));
  if (reached(goal) < needed(goal)) return Notices::say(Language::text("common", "level_not_get"));
  if (goal.has("price") && !pay({rewardOf(goal.text("price"))})) return;
  take("st_goal", goal.whole("id"));
  giveRewards(rewardsOf(goal));
}
