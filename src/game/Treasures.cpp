/*
 * Finds the treasure belonging to a servant and lets the servant wear and improve it. What is worn
 * and how far it has been improved is kept in the servant's record, while an unworn treasure is an
 * item of the player's bag. Each improvement checks its limit, then charges, and raises the level
 * just when the payment succeeds.
 */
#include "game/Treasures.h"

#include "game/ConfigData.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"

namespace {

constexpr int goldPerLevel = 2000, diamondsPerLevel = 2;
constexpr int feather = 30008, stone = 30007;  // that refining takes

}  // namespace

int Treasures::of(int servant) {
  // Goes through the items in the table's order and stops at the first match.
  for (const auto& [id, item] : ConfigData::table("st_item")) {
    if (item.text("kind") == "treasure" && item.whole("servant") == servant) return id;
  }
  return 0;
}

bool Treasures::has(int item) {
  return itemRecord(item).text("kind") == "treasure" && (RoleData::get().amount(item) > 0 || worn(item));
}

bool Treasures::worn(int item) {
  // An item counts as worn when the servant it belongs to is found and wears a treasure.
  const Record* servant = Servants::find(itemRecord(item).whole("servant"));
  return servant && worn(*servant);
}

bool Treasures::worn(const Record& servant) {
  return servant.has("treasure");
}

void Treasures::wear(Record& servant) {
  const int treasure = of(servant.whole("id"));
  // Tested before the item is taken, or a second one would be used up for nothing.
  if (worn(servant) || RoleData::get().amount(treasure) < 1) return;
  RoleData::get().gain(treasure, -1);
  servant.set("treasure", "yes");
}

Reward Treasures::strengthenPrice(int level, bool inDiamonds) {
  // The price grows by one step a level: from level 4 to 5 it is 10000 gold or 10 diamonds.
  if (inDiamonds) return {Items::diamond, diamondsPerLevel * (level + 1)};
  return {Items::gold, goldPerLevel * (level + 1)};
}

void Treasures::strengthen(Record& servant, bool forDiamonds) {
  const int level = servant.whole("strengthen");
  // The servant's own level is the limit, so a servant on level 30 cannot go past 30 here.
  if (level >= servant.whole("level")) return Notices::say(Language::text("hero", "treasureCapped"));
  if (pay({strengthenPrice(level, forDiamonds)})) servant.set("strengthen", level + 1);
}

std::vector<Reward> Treasures::refinePrice(int level) {
  // The first refinement takes 10 feathers and 2 stones, the twentieth 200 and 40.
  return {{feather, 10 * (level + 1)}, {stone, 2 * (level + 1)}};
}

void Treasures::refine(Record& servant) {
  const int level = servant.whole("refine");
  if (level >= mostRefines) return Notices::say(Language::text("hero", "mostRefines"));
  if (pay(refinePrice(level))) servant.set("refine", level + 1);
}
