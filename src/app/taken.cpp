/*
 * Counts per table and row; a pair first asked for starts at 0.
 */
#include "app/taken.h"

#include <map>

int& taken(const std::string& table, int row) {
  static std::map<std::pair<std::string, int>, int> all;
  return all[{table, row}];
}
