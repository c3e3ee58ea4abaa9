#pragma once

#include <map>
#include <string_view>

#include "game/Record.h"

// The configuration tables: files of the data folder named "st_" and a name, with one record a row, found by
// its id.
namespace ConfigData {

using Table = std::map<int, Record>;

const Table& table(std::string_view name);          // throws where no copy is any good
const Record& get(std::string_view table, int id);  // an empty record when there is none

}  // namespace ConfigData
