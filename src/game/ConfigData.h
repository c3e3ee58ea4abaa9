#pragma once

#include <map>
#include <string>

#include "game/Record.h"

// The configuration tables: files of the data folder named "st_" and a name, with one record a row, found by
// its id.
namespace ConfigData {

using Table = std::map<int, Record>;

const Table& table(const std::string& name);          // empty when there is none
const Record& get(const std::string& table, int id);  // an empty record when there is none

}  // namespace ConfigData
