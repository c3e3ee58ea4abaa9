/*
 * Reads a table's XML file into a map from id to record through loadModule, and looks single rows
 * up in it. A missing table file or an empty "st_" table is an error, while a missing row is not.
 */
#include "game/ConfigData.h"

#include "engine/DataFile.h"
#include "engine/Modules.h"

const ConfigData::Table& ConfigData::table(std::string_view name) {
  return *loadModule<Table>(std::string(name), [](const std::string& name) {
    auto table = std::make_shared<Table>();
    readDataFile(name + ".xml", [&](const pugi::xml_node& root) {
      // Rows left by a copy that failed halfway would otherwise be reported as duplicates.
      table->clear();
      for (const pugi::xml_node& row : root.children()) {
        if (!table->try_emplace(row.attribute("id").as_int(), row).second)
          tellFault(row, std::string("there is another row ") + row.attribute("id").value());
      }
      // Lists such as the gift codes may be empty.
      if (table->empty() && name.starts_with("st_")) throw std::runtime_error("the table has no rows");
    });
    return table;
  });
}

const Record& ConfigData::get(std::string_view name, int id) {
  // Static, so that the returned reference stays valid after the call.
  static const Record none;
  const Table& rows = table(name);
  auto row = rows.find(id);
  return row == rows.end() ? none : row->second;
}
