/*
 * Holds the player's values and lists, filled from "player.xml" when the object is made. Other
 * code changes goods through gain, which passes currencies on to change and guild points to
 * DyGuild and keeps the rest in items. amount chooses by the same rules, so both have to be
 * altered together. Nothing here writes back to the file.
 */
#include "game/RoleData.h"

#include <algorithm>
#include <utility>

#include "engine/DataFile.h"
#include "game/Deeds.h"
#include "game/DyGuild.h"
#include "game/Game.h"
#include "game/Growth.h"
#include "game/Items.h"
#include "game/Notices.h"

RoleData& RoleData::get() {
  return Game::state<RoleData>();
}

RoleData::RoleData() {
  readDataFile("player.xml", [this](const pugi::xml_node& root) {
    // The root element's own values are the player's; the lists come from its child elements by
    // name.
    player_info = Record(root);
    vip_info = Record(root.child("vip"));
    const std::pair<const char*, Records*> lists[] = {
        {"item", &items}, {"servant", &servants},   {"master", &masters}, {"soul", &souls},
        {"dojo", &dojo},  {"tollgate", &tollgates}, {"lineup", &lineups}};
    for (auto [name, list] : lists) {
      list->clear();
      for (const pugi::xml_node& element : root.children(name)) list->add(Record(element));
    }
  });
}

Record& RoleData::lineup(int number) {
  // Number 0 stands for the chosen lineup, and 1 steps in when none is chosen.
  return lineups.of(number ? number : std::max(1, player_info.whole("chosen_lineup")));
}

bool RoleData::change(const std::string& currency, double amount) {
  const double left = player_info.number(currency) + amount;
  // Checked before anything is set, so a refused change leaves the value and the deeds alone.
  if (left < 0) return false;
  player_info.set(currency, left);
  // Only spending counts as a deed, passed on as a positive number.
  if (currency == "diamond" && amount < 0) Deeds::did("spend", static_cast<int>(-amount));
  if (currency == "power" && amount < 0) Deeds::did("stamina", static_cast<int>(-amount));
  return true;
}

void RoleData::gain(int item, int amount) {
  if (const char* currency = currencyOf(item)) {
    // The answer is dropped: taking more of a currency than there is changes nothing. Callers
    // check first, as pay does.
    change(currency, amount);
    return;
  }
  // Without a guild the points are kept among the items like anything else.
  if (item == Items::techPoint && DyGuild::get().joined())
    return DyGuild::get().guild_info.add("tech_points", amount);
  Record& owned = items.of(item);
  owned.add("amount", amount);
  // Used-up items leave the list, and amount answers 0 for them.
  if (owned.number("amount") <= 0) items.remove(item);
}

void RoleData::learn(double exp) {
  const int before = player_info.whole("level");
  train(player_info, exp);
  const int now = player_info.whole("level");
  // Several levels gained at once make one notice, with the old and the new level.
  if (now > before) Notices::tell({Notice::Kind::Level, "", now, {}, before});
}

const char* RoleData::currencyOf(int item) {
  static constexpr const char* currencies[] = {"gold", "diamond", "power"};
  // Item ids 1 to 3 index the array in its order, so 2 is "diamond".
  return item >= 1 && item <= 3 ? currencies[item - 1] : nullptr;
}

int RoleData::amount(int item) const {
  if (const char* currency = currencyOf(item)) return player_info.whole(currency);
  if (item == Items::techPoint && DyGuild::get().joined())
    return DyGuild::get().guild_info.whole("tech_points");
  const Record* owned = items.find(item);
  return owned ? owned->whole("amount") : 0;
}
