/*
 * Swaps the values of one kind between two servants' records, field by field. Both directions are
 * checked before the first write, so a refusal leaves both records as they were. The check itself
 * tells the player the reason, and as the second one is skipped after a failure, there is one
 * notice at most.
 */
#include "game/Exchange.h"

#include <algorithm>
#include <string>
#include <vector>

#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Runes.h"
#include "game/Treasures.h"

namespace {

using Exchange::Of;

// A servant's values that change sides.
std::vector<std::string> valuesOf(Of what) {
  if (what == Of::Treasures) return {"strengthen", "refine"};
  std::vector<std::string> names;
  // Two names for each rune, such as "rune1" and "growth1".
  for (int rune = 1; rune <= Runes::count; ++rune)
    for (const char* value : {"rune", "growth"}) names.push_back(value + std::to_string(rune));
  return names;
}

// The big rune goes by the small ones, which come along.
int highest(const Record& servant, Of what) {
  if (what == Of::Treasures) return servant.whole("strengthen");
  int most = 0;
  for (int rune = 1; rune < Runes::big; ++rune) most = std::max(most, Runes::level(servant, rune));
  return most;
}

// A level equal to the servant's own still passes: at level 30 it may take 30, but not 31.
bool mayTake(const Record& servant, const Record& from, Of what) {
  const std::string& name = itemRecord(servant.whole("id")).text("name");
  if (what == Of::Treasures && !Treasures::worn(servant)) {
    Notices::say(Language::text("church", "noTreasure", {name}));
  } else if (highest(from, what) > servant.whole("level")) {
    Notices::say(Language::text("church", "levelTooLow", {name, servant.text("level")}));
  } else {
    return true;
  }
  return false;
}

}  // namespace

bool Exchange::exchange(Record& one, Record& other, Of what) {
  if (!mayTake(one, other, what) || !mayTake(other, one, what)) return false;
  for (const std::string& name : valuesOf(what)) {
    // Kept aside because the next line overwrites it.
    const int value = one.whole(name);
    one.set(name, other.whole(name));
    other.set(name, value);
  }
  Notices::say(Language::text("church", "exchanged"));
  return true;
}
