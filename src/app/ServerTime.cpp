/*
 * Stores the server's clock as an offset, so it runs on between calls of setNow(). If the server
 * says 1060 when the device says 1000, then 1010 on the device means 1070.
 */
#include "app/ServerTime.h"

namespace {

std::time_t ahead = 0;  // seconds of the server's clock before the device's

}  // namespace

std::time_t ServerTime::now() {
  return std::time(nullptr) + ahead;
}

void ServerTime::setNow(std::time_t serverNow) {
  ahead = serverNow - std::time(nullptr);
}

ServerTime::Date ServerTime::getDate() {
  std::time_t moment = now();
  std::tm local = {};
  // The date is that of the device's time zone. The struct counts years from 1900, months from 0
  // and Sunday as 0, hence the corrections below.
  localtime_r(&moment, &local);
  return {local.tm_year + 1900,
          local.tm_mon + 1,
          local.tm_mday,
          local.tm_hour,
          local.tm_min,
          local.tm_sec,
          local.tm_wday == 0 ? 7 : local.tm_wday};
}
