/*
 * Tells which outfits a servant can have, owns and wears. The servant's record holds "outfit" for
 * the one worn and a field "outfit" plus id for each one made; a row without a servant belongs to
 * everybody.
 */
#include "game/Outfits.h"

#include "game/ConfigData.h"

namespace {

constexpr int silk = 30078, silkNeeded = 20;

bool everybodys(const Record& outfit) {
  return !outfit.has("servant");
}

}  // namespace

std::vector<const Record*> Outfits::of(int servant) {
  std::vector<const Record*> found;
  for (const auto& [id, outfit] : ConfigData::table("st_outfit")) {
    if (everybodys(outfit) || outfit.whole("servant") == servant) found.push_back(&outfit);
  }
  return found;
}

bool Outfits::owns(const Record& servant, const Record& outfit) {
  return everybodys(outfit) || servant.has("outfit" + outfit.text("id"));
}

bool Outfits::wears(const Record& servant, const Record& outfit) {
  // Until one has been chosen, the servant wears everybody's.
  return servant.has("outfit") ? servant.text("outfit") == outfit.text("id") : everybodys(outfit);
}

Reward Outfits::price() {
  return {silk, silkNeeded};
}

void Outfits::choose(Record& servant, const Record& outfit) {
  if (owns(servant, outfit)) return servant.set("outfit", outfit.text("id"));
  // Paying only has it made; a second call puts it on.
  if (pay({price()})) servant.set("outfit" + outfit.text("id"), "yes");
}
