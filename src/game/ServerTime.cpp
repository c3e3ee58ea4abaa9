/*
 * Keeps the server's time as one offset from the device's clock, so that time runs on by itself
 * once it has been told. Both forms of setNow end in writing that offset, and the calendar
 * functions read it back through now(). They split the moment in the device's time zone, so their
 * midnight and weekday are local ones.
 */
#include "game/ServerTime.h"

#include <cstdio>
#include <stdexcept>

#include "engine/Clock.h"

namespace {

std::time_t ahead = 0;  // seconds of the server's clock before the device's

}  // namespace

std::time_t ServerTime::now() {
  return Clock::date() + ahead;
}

void ServerTime::setNow(std::time_t serverNow) {
  ahead = serverNow - Clock::date();
}

ServerTime::Date ServerTime::getDate() {
  std::time_t moment = now();
  std::tm local = {};
  localtime_r(&moment, &local);
  return {local.tm_year + 1900,
          local.tm_mon + 1,
          local.tm_mday,
          local.tm_hour,
          local.tm_min,
          local.tm_sec,
          local.tm_wday == 0 ? 7 : local.tm_wday};
}

int ServerTime::leftOfDay() {
  Date date = getDate();
  // At 23:59:30 this is (1 * 60 - 59) * 60 - 30 = 30; at midnight itself it is 86400, not 0.
  return ((24 - date.hour) * 60 - date.min) * 60 - date.sec;
}

int ServerTime::daysOfWeekLeft() {
  return 8 - getDate().weekday;
}

int ServerTime::daysOfMonth() {
  const Date date = getDate();
  const bool leap = date.year % 4 == 0 && (date.year % 100 != 0 || date.year % 400 == 0);
  constexpr int days[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
  return days[date.month - 1] + (leap && date.month == 2);
}

void ServerTime::setNow(const std::string& date) {
  std::tm local = {};
  const char* end = strptime(date.c_str(), "%Y-%m-%d %H:%M", &local);
  // strptime stops at the first character that does not fit, so anything left after the minutes is
  // refused too.
  if (!end || *end) throw std::invalid_argument('"' + date + "\" is not a time as 2026-01-31 20:15");
  // Lets mktime find out whether summer time applies; the 0 from above would claim that it does
  // not.
  local.tm_isdst = -1;
  setNow(std::mktime(&local));
}

// Hours do not wrap at a day: 90061 seconds give "25:01:01".
std::string ServerTime::countdown(int seconds) {
  char text[32];
  std::snprintf(text, sizeof text, "%02d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
  return text;
}
