#pragma once

#include <ctime>
#include <string>

// The server's clock. Until a server has told its time, the device's own.
namespace ServerTime {

struct Date {
  int year, month, day, hour, min, sec;
  int weekday;  // 1 Monday to 7 Sunday
};

Date getDate();
int leftOfDay();       // seconds until midnight
int daysOfWeekLeft();  // today being one of them
int daysOfMonth();     // from first to last
std::time_t now();
void setNow(std::time_t serverNow);
// From "2026-01-31 20:15"; throws std::invalid_argument when it is something else.
void setNow(const std::string& date);

// Seconds as "01:59:59".
std::string countdown(int seconds);

}  // namespace ServerTime
