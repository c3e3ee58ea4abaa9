/*
 * Tracks which of the current grade's pieces a servant wears. A worn slot is just a mark in the
 * servant's record, and the piece itself follows from the grade. Wearing therefore moves a piece
 * from the bag into a mark, and advancing drops the marks and thereby asks for the next grade's
 * pieces.
 */
#include "game/Equipment.h"

#include "game/Compounding.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

std::string slotName(int slot) {
  return "slot" + std::to_string(slot);
}

}  // namespace

int Equipment::item(const Record& servant, int slot) {
  return Servants::listed(Servants::gradeOf(servant), "equipment", slot);
}

Equipment::State Equipment::state(const Record& servant, int slot) {
  // The first case that holds counts: a piece in the bag is offered for wearing before its parts
  // are looked at.
  if (servant.has(slotName(slot))) return State::Worn;
  const int piece = item(servant, slot);
  if (RoleData::get().amount(piece) > 0) return State::Wearable;
  return Compounding::hasParts(piece) ? State::Compoundable : State::Missing;
}

bool Equipment::complete(const Record& servant) {
  for (int slot = 1; slot <= slots; ++slot) {
    if (!servant.has(slotName(slot))) return false;
  }
  return true;
}

bool Equipment::mayAdvance(const Record& servant) {
  // Past the highest grade get answers an empty record, which has no "id".
  return complete(servant) && ConfigData::get("st_grade", servant.whole("grade") + 1).has("id");
}

void Equipment::wear(Record& servant, int slot) {
  // Does not look whether the piece is there; wearAll asks state first.
  servant.set(slotName(slot), "yes");
  RoleData::get().gain(item(servant, slot), -1);
}

bool Equipment::wearAll(Record& servant) {
  bool worn = false;
  for (int slot = 1; slot <= slots; ++slot) {
    // Asked anew for each slot, since wear empties the bag: a single piece that fits two slots
    // goes to the first.
    if (state(servant, slot) != State::Wearable) continue;
    wear(servant, slot);
    worn = true;
  }
  return worn;
}

bool Equipment::advance(Record& servant) {
  const int next = Servants::gradeOf(servant).whole("id") + 1;
  if (!ConfigData::get("st_grade", next).has("id")) {
    Notices::say(Language::text("hero", "highestGrade"));
    return false;
  }
  servant.set("grade", next);
  // Marks that stayed would count as the new grade's pieces.
  for (int slot = 1; slot <= slots; ++slot) servant.remove(slotName(slot));
  return true;
}
