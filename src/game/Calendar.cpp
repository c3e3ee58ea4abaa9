/*
 * Counts how often things were done within a day, week or other period. Nothing is reset when a
 * period ends: each count holds the number of its period, and `done` takes it as 0 once that
 * number is no longer the current one. The count of the period before is kept beside it, and moves
 * there when `count` is first called in a new one.
 */
#include "game/Calendar.h"

#include <algorithm>
#include <ctime>
#include <limits>
#include <map>

#include "engine/DataFile.h"
#include "game/Game.h"
#include "game/Record.h"
#include "game/ServerTime.h"

namespace {

constexpr int secondsADay = 86400, morning = 5 * 3600, evening = 21 * 3600;
constexpr int firstMonday = 4;  // days after that on which the computer's time began

struct Count {
  int times = 0;
  Calendar::Renews renews = Calendar::Renews::Day;
  int period = 0;  // in which it was counted
  int before = 0;  // in the one before
};

struct Counts {
  // What the sample player has done when the game begins.
  Counts() {
    readDataFile("player.xml", [this](const pugi::xml_node& player) {
      for (const pugi::xml_node& count : player.children("count")) {
        // The sample's counts are dated to the running period, so they hold until it ends.
        const Calendar::Renews renews = Calendar::renewsAs(count.attribute("renews").value());
        all[count.attribute("of").value()] = {count.attribute("times").as_int(), renews,
                                              Calendar::number(renews)};
      }
    });
  }
  std::map<std::string, Count> all;
};

std::map<std::string, Count>& counts() {
  return Game::state<Counts>().all;
}

}  // namespace

Calendar::Renews Calendar::renewsAs(const std::string& word) {
  return word == "day"       ? Renews::Day
         : word == "morning" ? Renews::Morning
         : word == "evening" ? Renews::Evening
         : word == "week"    ? Renews::Week
         : word == "month"   ? Renews::Month
                             : Renews::Never;
}

int Calendar::number(Renews period) {
  std::time_t moment = ServerTime::now();
  // Moving the clock back lets the day change at 5:00: 4:59 still belongs to the day before.
  if (period == Renews::Morning) moment -= morning;
  if (period == Renews::Evening) moment -= evening;
  std::tm local = {};
  localtime_r(&moment, &local);
  // Months follow each other without a gap over the new year: December of year 123 is 1487, the
  // next January 1488.
  if (period == Renews::Month) return 12 * local.tm_year + local.tm_mon;
  // Reading the local time as if it were UTC makes the days change at local midnight.
  const int day = static_cast<int>(timegm(&local) / secondsADay);
  switch (period) {
    case Renews::Never: return 0;
    // Days 4 to 10 are week 0, and day 11, a Monday, begins week 1.
    case Renews::Week: return (day - firstMonday) / 7;
    default: return day;
  }
}

int Calendar::done(const std::string& what) {
  auto known = counts().find(what);
  if (known == counts().end() || known->second.period != number(known->second.renews)) return 0;
  return known->second.times;
}

int Calendar::doneIn(const std::string& what, int period) {
  auto known = counts().find(what);
  if (known == counts().end()) return 0;
  const Count& count = known->second;
  // With 3 times in period 100 and 2 before, 100 gives 3, 99 gives 2 and any other number 0.
  return count.period == period ? count.times : count.period - 1 == period ? count.before : 0;
}

void Calendar::count(const std::string& what, int times, Renews renews) {
  using Int = std::numeric_limits<int>;
  const int now = number(renews);
  // Added up in a wider type and then cut to what an int holds, so that a huge amount cannot
  // overflow.
  const auto sum = std::clamp<long long>(0LL + done(what) + times, Int::min(), Int::max());
  // `done` and `doneIn` read the old entry before it is replaced. After 4 times yesterday, the
  // first one today stores 1 with 4 before; after a longer pause, 0 before.
  counts()[what] = {static_cast<int>(sum), renews, now, doneIn(what, now - 1)};
  changed();
}

void Calendar::forget(const std::string& what) {
  if (counts().erase(what)) changed();
}
