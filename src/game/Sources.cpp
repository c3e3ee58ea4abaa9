/*
 * Collects the ways to an item from three places: what it can be put together from, the stages
 * that drop it, and the rows of "st_source". Such a row either names its items outright or points
 * to another table that is searched for the item. Each way is given the window it leads to and the
 * reason why it is closed, if there is one. At the end the open ways are moved to the front.
 */
#include "game/Sources.h"

#include <algorithm>

#include "game/ConfigData.h"
#include "game/DyGuild.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Modes.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Stores.h"
#include "game/Tollgates.h"
#include "game/words.h"

namespace {

// Compares whole words, so that item 12 is not found in a list that holds 112.
bool lists(const std::string& list, const std::string& word) {
  const std::vector<std::string> all = words(list);
  return std::find(all.begin(), all.end(), word) != all.end();
}

bool lists(const std::string& items, int item) {
  return lists(items, std::to_string(item));
}

bool handsOut(const Record& row, int item) {
  return std::any_of(row.begin(), row.end(), [item](const auto& value) {
    // Rewards may be spread over several columns, so each one whose name begins with "reward" is
    // searched.
    return (value.first == "item" || value.first.starts_with("reward")) && lists(value.second, item);
  });
}

bool counts(const Record& row, const std::vector<std::string>& only) {
  // No word lets each row count, one word asks for that column, and two ask for a value in it:
  // "stores 3" keeps the rows whose "stores" list 3.
  return only.empty() || (only.size() == 1 ? row.has(only[0]) : lists(row.text(only[0]), only[1]));
}

// The item's own list comes first and spares the search. Otherwise one fitting row of the table is
// enough.
bool gives(const Record& source, int item) {
  if (lists(source.text("items"), item)) return true;
  if (!source.has("table")) return false;
  const std::vector<std::string> only = words(source.text("only"));
  const std::string& column = source.text("column");
  const Record& record = itemRecord(item);
  const bool ofSomebody = record.text("kind") == "servantFragment";
  const ConfigData::Table& rows = ConfigData::table(source.text("table"));
  return std::any_of(rows.begin(), rows.end(), [&](const auto& row) {
    if (!counts(row.second, only)) return false;
    if (column.empty()) return handsOut(row.second, item);
    // A named column holds a servant, not an item, so only a fragment can match it, by the servant
    // that it makes.
    return ofSomebody && row.second.text(column) == record.text("makes");
  });
}

// Special modes open one after the other, a guild's halls to its members.
std::string closed(const std::string& window) {
  // Membership is asked first; a guild window passes on to the check of the modes only for a
  // member.
  if (window.starts_with("AssociationUIall/") && !DyGuild::get().joined())
    return Language::text("chat", "noGuild");
  return Modes::closed(window);
}

Source wayOf(const Record& row, int item) {
  const std::string& window = row.text("window");
  Source way = {row.text("name"), row.text("text"), closed(window), window, row.whole("icon")};
  const std::vector<std::string> only = words(row.text("only"));
  // Rows limited to one store, as "stores 3", lead to the item there. If it is not on sale today
  // the text says so, but the way still counts as open.
  if (only.size() == 2 && only[0] == "stores") {
    way.window += " " + std::to_string(item);  // begins with its shelf
    // A store does not have everything on its shelves each day.
    if (!Stores::offers(wholeOf(only[1]), item)) way.text = Language::text("store", "later");
  }
  return way;
}

void addStages(std::vector<Source>& sources, int item) {
  // From the last chapter back to the first, so later chapters come first among the stages. Stages
  // that are still closed are listed too, with their reason.
  for (int chapter = Tollgates::chapters() - 1; chapter >= 0; --chapter) {
    for (const Record* stage : Tollgates::ofChapter(chapter)) {
      if (!lists(stage->text("drops"), item)) continue;
      // The window is followed by the stage's id, and the stage itself stands in for an icon,
      // which is 0.
      sources.push_back({stage->text("name"), Language::text("tips", "costs", {stage->text("power")}),
                         Tollgates::closed(*stage), "TollgateUIall/Tollgate_tiaozhanUI " + stage->text("id"),
                         0, stage});
    }
  }
}

void addCompounding(std::vector<Source>& sources, int item) {
  // Without a first part there is no recipe. With one, that part lends the way its picture.
  if (const Record& compound = ConfigData::get("st_compound", item); compound.has("part1"))
    sources.push_back({Language::text("tips", "compounding"), Language::text("tips", "compoundOf"), "",
                       "HeroUIall/HeroUIView_compound " + std::to_string(item),
                       rewardOf(compound.text("part1")).item});
  const int fragment = Servants::fragmentOf(item);
  // Zero means that no fragments make this item.
  if (fragment == 0) return;
  const int owned = RoleData::get().amount(fragment), needed = itemRecord(fragment).whole("needed");
  // With enough fragments the way leads to the bag, where they lie; with too few it leads on to
  // the ways to the fragment itself.
  sources.push_back({itemRecord(fragment).text("name"),
                     Language::text("tips", "compound", {std::to_string(owned), std::to_string(needed)}), "",
                     owned >= needed ? "BagUIall/BagUIView fragment" : "ItemEarn " + std::to_string(fragment),
                     fragment});
}

}  // namespace

std::vector<Source> sourcesOf(int item) {
  std::vector<Source> sources;
  addCompounding(sources, item);
  addStages(sources, item);
  for (const auto& [id, row] : ConfigData::table("st_source")) {
    if (gives(row, item)) sources.push_back(wayOf(row, item));
  }
  // Stable, so that within the open and the closed ways the order above remains: compounding,
  // stages, then the table.
  std::stable_partition(sources.begin(), sources.end(),
                        [](const Source& source) { return source.closed.empty(); });
  return sources;
}
