/*
 * Finds a record by id among items first, then servants.
 */
#include "game/Items.h"

#include "game/ConfigData.h"

const Record& itemRecord(int id) {
  const Record& item = ConfigData::get("st_item", id);
  return item.has("id") ? item : ConfigData::get("st_servant", id);
}
