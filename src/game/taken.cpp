/*
 * Keeps a count for each table row in Calendar, under a name made of both, such as "gift_codes 3".
 * Reading and adding must build the same name, so all three functions get it from one helper.
 */
#include "game/taken.h"

#include "game/Calendar.h"
#include "game/ConfigData.h"

namespace {

std::string name(const std::string& table, int row) {
  return table + ' ' + std::to_string(row);
}

}  // namespace

int taken(const std::string& table, int row) {
  return Calendar::done(name(table, row));
}

int takenIn(const std::string& table, int row, int period) {
  return Calendar::doneIn(name(table, row), period);
}

void take(const std::string& table, int row, int times) {
  Calendar::count(name(table, row), times, Calendar::renewsAs(ConfigData::get(table, row).text("renews")));
}
