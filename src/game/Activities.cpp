/*
 * Decides which rows of "st_activity" a tab shows and what happens when the player claims one. The
 * columns that a row has, such as "meals", "vip", "price" or "resets", decide what it demands and
 * does. claim() lets meets() check the demands, which also takes the price and resets the tries,
 * then notes the claim and gives the rewards. Claims of meals are counted in the Calendar under
 * the hour of the meal, the others are noted with take(). The weekly share, the featured servant,
 * the red packets and the mails for levels stand beside this path.
 */
#include "game/Activities.h"

#include <algorithm>
#include <cstdio>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Game.h"
#include "game/Goals.h"
#include "game/Language.h"
#include "game/Mails.h"
#include "game/MonthCards.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/SignIn.h"
#include "game/Tollgates.h"
#include "game/Vip.h"
#include "game/luck.h"
#include "game/taken.h"
#include "game/words.h"

namespace {

using Calendar::Renews;

constexpr int mealHours = 2;
constexpr int featuredQuality = 6;    // from which on a servant is announced
constexpr int redPacketChance = 100;  // in a thousand fights
constexpr int levelReward = 6;        // the activity whose rewards come by mail
constexpr const char* share = "share";

// The level up to which sendMails() has looked. It begins with the level that the player has when
// this is constructed, so levels reached before then bring no mail.
struct Reached {
  int level = RoleData::get().player_info.whole("level");
};

// Returns false so that a check can tell its reason and fail in one statement.
bool refuse(const std::string& reason) {
  Notices::say(reason);
  return false;
}

std::string text(const char* name, const std::string& value = "") {
  return Language::text("activity", name, {value});
}

// The hour at which the meal that is served now began; 0 between the meals.
int mealNow(const Record& activity) {
  const int hour = ServerTime::getDate().hour;
  for (const std::string& meal : words(activity.text("meals"))) {
    const int begins = wholeOf(meal);
    // A meal at 12 is served in the hours 12 and 13, and no longer at 14.
    if (hour >= begins && hour < begins + mealHours) return begins;
  }
  return 0;
}

std::string mealName(const Record& activity) {
  // Each meal has a count of its own, such as "meal 12". Between the meals the name is "meal 0",
  // which claim() does not reach because meets() refuses a closed activity.
  return "meal " + std::to_string(mealNow(activity));
}

bool hasBothMonthCards() {
  return std::all_of(MonthCards::cards.begin(), MonthCards::cards.end(),
                     [](const MonthCards::Card& card) { return MonthCards::daysLeft(card) > 0; });
}

// Gives the day's fights in the hidden stages back; false when none has been fought.
bool resetTries() {
  bool fought = false;
  for (int chapter = 0; chapter < Tollgates::chapters(); ++chapter) {
    for (const Record* stage : Tollgates::ofChapter(chapter)) {
      if (Tollgates::triesLeft(*stage) >= stage->whole("tries")) continue;
      Tollgates::resetTries(*stage);
      fought = true;
    }
  }
  return fought;
}

// The first demand that fails ends the check. The price stands after the meal, vip, card, charge
// and share checks, so that a failure of those costs nothing.
bool meets(const Record& activity) {
  if (Activities::closed(activity)) return refuse(text("noMeal"));
  if (vipLevel() < activity.whole("vip")) return refuse(text("vipNeeded", activity.text("vip")));
  if (activity.has("cards") && !hasBothMonthCards()) return refuse(text("bothCards"));
  if (activity.has("charge") && !Deeds::today("recharge")) return refuse(text("chargeFirst"));
  if (activity.has("shared") && !Activities::shared()) return false;
  if (activity.has("price") && !pay({rewardOf(activity.text("price"))})) return false;
  // The tries are given back here, as a part of the check; claim() has only to report it.
  return !activity.has("resets") || resetTries() || refuse(Language::text("tollgate", "triesLeft"));
}

bool inSeason(const Record& activity) {
  const std::vector<std::string> months = words(activity.text("months"));
  // No months means the whole year. Months are compared as text, so July has to stand in the table
  // as 7 and not as 07.
  return months.empty() ||
         std::find(months.begin(), months.end(), std::to_string(ServerTime::getDate().month)) != months.end();
}

// Nothing comes back, and everything has been taken.
bool usedUp(const Record& activity) {
  if (activity.has("renews")) return false;
  if (activity.has("signs"))
    return SignIn::done(SignIn::Page::Newcomer) == SignIn::days(SignIn::Page::Newcomer);
  const std::vector<const Record*> goals = Goals::ofPage(activity.text("page"));
  // all_of is true for an empty list, so without the first test an activity that has no goals
  // would vanish from its tab.
  return !goals.empty() &&
         std::all_of(goals.begin(), goals.end(), [](const Record* goal) { return Goals::left(*goal) == 0; });
}

// How many days an event lasts, and how many of them have passed.
std::pair<int, int> daysOf(const Record& event) {
  const ServerTime::Date date = ServerTime::getDate();
  switch (Calendar::renewsAs(event.text("renews"))) {
    // On weekday 3 two days have passed, so daysLeft() gives 5, today included.
    case Renews::Week: return {7, date.weekday - 1};
    case Renews::Month: return {ServerTime::daysOfMonth(), date.day - 1};
    default: return {1, 0};
  }
}

// Days after that on which the computer's time began.
std::string dateOf(int day) {
  const std::time_t moment = static_cast<std::time_t>(day) * 86400;
  std::tm date = {};
  // The moment is midnight in UTC; read as local time it would fall on the day before in zones
  // west of it.
  gmtime_r(&moment, &date);
  char text[16];
  std::strftime(text, sizeof text, "%Y.%m.%d", &date);
  return text;
}

}  // namespace

std::vector<const Record*> Activities::ofTab(const std::string& tab) {
  std::vector<const Record*> activities;
  for (const auto& [id, activity] : ConfigData::table("st_activity")) {
    if (activity.text("tab") == tab && inSeason(activity) && !usedUp(activity))
      activities.push_back(&activity);
  }
  return activities;
}

int Activities::daysLeft(const Record& event) {
  const auto [days, passed] = daysOf(event);
  return days - passed;
}

std::string Activities::datesOf(const Record& event) {
  const auto [days, passed] = daysOf(event);
  // On weekday 3 a weekly event runs from two days ago to four days ahead.
  const int first = Calendar::number(Renews::Day) - passed;
  return dateOf(first) + "-" + dateOf(first + days - 1);
}

bool Activities::closed(const Record& activity) {
  return activity.has("meals") && !mealNow(activity);
}

bool Activities::claimed(const Record& activity) {
  if (activity.has("meals")) return Calendar::done(mealName(activity)) > 0;
  return taken("st_activity", activity.whole("id")) > 0;
}

void Activities::claim(const Record& activity) {
  // The order counts: meets() already takes the price, so asking it first would charge again for
  // something that has been claimed. A repeated claim ends without a notice.
  if (claimed(activity) || !meets(activity)) return;
  if (activity.has("meals")) {
    Calendar::count(mealName(activity));
  } else {
    take("st_activity", activity.whole("id"));
  }
  if (activity.has("resets")) return Notices::say(text("triesReset"));
  const std::vector<Reward> rewards = rewardsOf(activity);
  // A row without rewards is only reported as bought, by its name.
  rewards.empty() ? Notices::say(text("bought", activity.text("name"))) : giveRewards(rewards);
}

bool Activities::shared() {
  // The :: reaches the constant above; a plain share would mean the function Activities::share
  // here.
  return Calendar::done(::share) > 0;
}

void Activities::share() {
  if (!shared()) Calendar::count(::share, 1, Renews::Week);
}

int Activities::featuredServant() {
  std::vector<int> best;
  for (const auto& [id, servant] : ConfigData::table("st_servant")) {
    if (servant.has("career") && servant.whole("quality") >= featuredQuality) best.push_back(id);
  }
  if (best.empty()) return 0;
  // The number of the week walks through the candidates in turn: with 5 of them, week 12 picks the
  // one at index 2. A servant added to the table can therefore change who is featured in the
  // current week.
  return best[static_cast<size_t>(Calendar::number(Renews::Week)) % best.size()];
}

int Activities::redPackets(int fights) {
  int found = 0;
  // chance() counts as 0 or 1 here, so ten fights bring one packet on average.
  for (int i = 0; i < fights; ++i) found += luck().chance(redPacketChance);
  return found;
}

void Activities::sendMails() {
  const Record& levels = ConfigData::get("st_activity", levelReward);
  // A reference, so that the assignment at the end reaches the kept state and the same level is
  // not rewarded twice.
  int& before = Game::state<Reached>().level;
  const int now = RoleData::get().player_info.whole("level");
  for (const std::string& level : words(levels.text("levels"))) {
    // Several levels can be passed at once: with "10 20 30" in the table, going from 9 to 21 sends
    // the mails for 10 and 20.
    if (const int reached = wholeOf(level); reached > before && reached <= now)
      Mails::send(levels.text("name"), Language::text("main", "system"), text("levelMail", level),
                  rewardsOf(levels));
  }
  before = now;
}
