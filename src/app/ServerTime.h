#pragma once

#include <ctime>

// The server's clock. Until a server has told its time, the device's own.
namespace ServerTime {

struct Date {
  int year, month, day, hour, min, sec;
  int weekday;  // 1 Monday to 7 Sunday
};

Date getDate();
std::time_t now();
void setNow(std::time_t serverNow);

}  // namespace ServerTime
