/*
 * Measures the player against rows of the table "st_goal" and hands out their rewards. Goals of
 * recharging look at what was recharged within the goal's current period, the others at the
 * player's present progress. claim() goes through the same conditions as ready(), but adds the
 * price and the notices. sendUnclaimed() remembers the last day and week it saw, and once one is
 * over it mails what was reached in it but not claimed.
 */
#include "game/Goals.h"

#include <algorithm>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Game.h"
#include "game/Language.h"
#include "game/Mails.h"
#include "game/Notices.h"
#include "game/Progress.h"
#include "game/Recharge.h"
#include "game/Rewards.h"
#include "game/ServerTime.h"
#include "game/taken.h"

namespace {

const char* measure(const Record& goal) {
  // The first field found decides: a row with both a level and a grade is measured by its level.
  return goal.has("level") ? "level" : goal.has("grade") ? "grade" : "charge";
}

int periodOf(const Record& goal) {
  return Calendar::number(Calendar::renewsAs(goal.text("renews")));
}

int rechargedIn(int period, const Record& goal) {
  if (goal.has("day")) return Recharge::onDay(goal.whole("day"), period);
  return Deeds::during("recharge", Calendar::renewsAs(goal.text("renews")), period);
}

bool funded(const Record& goal) {
  // A goal without a fund is open to everybody.
  return !goal.has("fund") || taken("st_activity", goal.whole("fund"));
}

struct Periods {
  int day = Calendar::number(Calendar::Renews::Day), week = Calendar::number(Calendar::Renews::Week);
};

}  // namespace

std::vector<const Record*> Goals::ofPage(const std::string& page) {
  std::vector<const Record*> goals;
  for (const auto& [id, goal] : ConfigData::table("st_goal")) {
    if (goal.text("page") == page) goals.push_back(&goal);
  }
  return goals;
}

int Goals::left(const Record& goal) {
  // A limit below 1 counts as one claim, and the outer bound keeps the answer from going negative.
  return std::max(0, std::max(1, goal.whole("limit")) - taken("st_goal", goal.whole("id")));
}

int Goals::needed(const Record& goal) {
  return goal.whole(measure(goal));
}

int Goals::reached(const Record& goal) {
  return goal.has("charge") ? rechargedIn(periodOf(goal), goal) : progressIn(measure(goal));
}

int Goals::daysUntil(const Record& goal) {
  return goal.has("day") ? goal.whole("day") - ServerTime::getDate().weekday : 0;
}

bool Goals::ready(const Record& goal) {
  return left(goal) > 0 && funded(goal) && reached(goal) >= needed(goal);
}

void Goals::claim(const Record& goal) {
  if (left(goal) == 0) return;
  if (!funded(goal)) return Notices::say(Language::text("activity", "fundFirst"));
  if (reached(goal) < needed(goal)) return Notices::say(Language::text("common", "level_not_get"));
  // Paying comes last of the conditions, so a failure before it costs nothing, and a failed
  // payment leaves the goal unclaimed.
  if (goal.has("price") && !pay({rewardOf(goal.text("price"))})) return;
  take("st_goal", goal.whole("id"));
  giveRewards(rewardsOf(goal));
}

void Goals::sendUnclaimed() {
  Periods& last = Game::state<Periods>();
  // On the first call the state is made with the present periods, so no goal counts as over yet.
  const Periods before = last, now;
  last = {std::max(last.day, now.day),
          std::max(last.week, now.week)};  // once, even when the clock is set back
  std::vector<Reward> earned;
  for (const auto& [id, goal] : ConfigData::table("st_goal")) {
    const int period = goal.text("renews") == "day" ? before.day : before.week;
    // If the last call saw day 100 and it is now day 101, a daily goal is checked for day 100. A
    // period equal to the present one still runs and can be claimed by hand; one claimed in its
    // time is not paid again.
    if (!goal.has("charge") || period >= periodOf(goal) || takenIn("st_goal", id, period)) continue;
    if (rechargedIn(period, goal) < needed(goal)) continue;
    const std::vector<Reward> rewards = rewardsOf(goal);
    earned.insert(earned.end(), rewards.begin(), rewards.end());
  }
  // Everything earned goes into a single mail, and none is sent without rewards.
  if (earned.empty()) return;
  Mails::send(Language::text("activity", "recharged"), Language::text("main", "system"),
              Language::text("activity", "rechargedOver"), earned);
}
