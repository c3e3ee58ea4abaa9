/*
 * Keeps the one player of the program, filled from "player.xml" at the first call of get().
 * Currencies live as values in player_info, other belongings as records in items; gain() and
 * amount() use currencyOf() to tell which of the two an id means. Changes made through change()
 * and gain() raise an event, which writing to the public fields does not.
 */
#include "app/RoleData.h"

#include <algorithm>

#include "app/ConfigData.h"
#include "app/KqEventCenter.h"
#include "engine/DataFile.h"

RoleData& RoleData::get() {
  static RoleData data;
  return data;
}

RoleData::RoleData() {
  tryDataFile("player.xml", [this](const pugi::xml_node& root) {
    player_info = Record(root);
    items.clear();
    servants.clear();
    masters.clear();
    // Has to come before the loops that fill the lists: growing past the reserved room would move
    // the records and leave references to them dangling.
    for (std::vector<Record>* all : {&servants, &masters})
      all->reserve(ConfigData::table("st_servant").size());  // windows hold on to the records
    souls.clear();
    dojo.clear();
    tollgates.clear();
    for (const pugi::xml_node& item : root.children("item")) items.emplace_back(item);
    for (const pugi::xml_node& servant : root.children("servant")) servants.emplace_back(servant);
    for (const pugi::xml_node& master : root.children("master")) masters.emplace_back(master);
    for (const pugi::xml_node& soul : root.children("soul")) souls.emplace_back(soul);
    for (const pugi::xml_node& place : root.children("dojo")) dojo.emplace_back(place);
    for (const pugi::xml_node& stage : root.children("tollgate")) tollgates.emplace_back(stage);
    lineup = Record(root.child("lineup"));
  });
}

bool RoleData::change(const std::string& currency, double amount) {
  double left = player_info.number(currency) + amount;
  // With 50 gold, an amount of -50 leaves 0 and passes, while -60 is refused before anything is
  // stored or raised.
  if (left < 0) return false;
  player_info.set(currency, left);
  KqEventCenter::raise(KqEvent::Currency);
  return true;
}

void RoleData::gain(int item, int amount) {
  // A currency never gets a record in items. A loss larger than the balance leaves it as it was,
  // since change() refuses it.
  if (const char* currency = currencyOf(item)) {
    change(currency, amount);
    return;
  }
  auto owned =
      std::find_if(items.begin(), items.end(), [&](const Record& r) { return r.whole("id") == item; });
  if (owned == items.end()) {
    // The insertion makes the old iterator invalid, so the one that emplace returns takes its
    // place.
    owned = items.emplace(owned);
    owned->set("id", item);
  }
  owned->set("amount", owned->number("amount") + amount);
  // A record that falls to zero or below is dropped: with 3 owned, both -3 and -5 remove it.
  if (owned->number("amount") <= 0) items.erase(owned);
  KqEventCenter::raise(KqEvent::Items);
}

const char* RoleData::currencyOf(int item) {
  static constexpr const char* currencies[] = {"gold", "diamond", "power"};
  // Ids count from 1 and the array from 0, so item 2 is "diamond".
  return item >= 1 && item <= 3 ? currencies[item - 1] : nullptr;
}

int RoleData::amount(int item) const {
  if (const char* currency = currencyOf(item)) return player_info.whole(currency);
  auto owned =
      std::find_if(items.begin(), items.end(), [&](const Record& r) { return r.whole("id") == item; });
  return owned == items.end() ? 0 : owned->whole("amount");
}
