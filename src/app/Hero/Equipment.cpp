/*
 * Keeps what a servant wears as numbered slot fields in the servant's own record, while the grade
 * decides which piece a slot takes. wear() moves a piece from the player's stock into a slot, and
 * advance() raises the grade and empties the slots for the next set. Both raise the Servants event
 * once the record is changed.
 */
#include "app/Hero/Equipment.h"

#include "app/ConfigData.h"
#include "app/Hero/Servants.h"
#include "app/Hero/Success.h"
#include "app/KqEventCenter.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/RoleData.h"

namespace {

std::string slotName(int slot) {
  return "slot" + std::to_string(slot);
}

}  // namespace

int Equipment::item(const Record& servant, int slot) {
  return Servants::listed(Servants::gradeOf(servant), "equipment", slot);
}

Equipment::State Equipment::state(const Record& servant, int slot) {
  // Checked before the stock, since wear() has already taken a worn piece out of it.
  if (servant.has(slotName(slot))) return State::Worn;
  const RoleData& player = RoleData::get();
  int piece = item(servant, slot), fragment = Servants::fragmentOf(piece);
  if (player.amount(piece) > 0) return State::Wearable;
  // A fragment of 0 means that the piece has none, and the lookup is skipped.
  bool enough = fragment && player.amount(fragment) >= ConfigData::get("st_item", fragment).whole("needed");
  return enough ? State::Compoundable : State::Missing;
}

bool Equipment::complete(const Record& servant) {
  for (int slot = 1; slot <= slots; ++slot) {
    if (!servant.has(slotName(slot))) return false;
  }
  return true;
}

void Equipment::wear(Record& servant, int slot) {
  // Nothing is checked here, so the caller has to make sure that the slot is Wearable.
  servant.set(slotName(slot), "yes");
  RoleData::get().gain(item(servant, slot), -1);
  KqEventCenter::raise(KqEvent::Servants);
}

bool Equipment::wearAll(Record& servant) {
  bool worn = false;
  for (int slot = 1; slot <= slots; ++slot) {
    // The state is read anew for each slot because wear() lowers the stock: if two slots want the
    // same piece and one is in stock, the first gets it.
    if (state(servant, slot) != State::Wearable) continue;
    wear(servant, slot);
    worn = true;
  }
  return worn;
}

void Equipment::advance(Record& servant) {
  int next = Servants::gradeOf(servant).whole("id") + 1;
  if (!ConfigData::get("st_grade", next).has("id"))
    return MoveMessage::show(Language::text("hero", "highestGrade"));
  Record before = servant;
  servant.set("grade", next);
  for (int slot = 1; slot <= slots; ++slot) servant.remove(slotName(slot));
  KqEventCenter::raise(KqEvent::Servants);
  showAdvance(before, servant);
}
