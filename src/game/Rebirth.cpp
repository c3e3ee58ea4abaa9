/*
 * Checks whether a servant has reached its limits and resets it in exchange for one more rebirth.
 * The function after works on a copy, so it can show the result beforehand, and begin stores that
 * same result.
 */
#include "game/Rebirth.h"

#include "game/Equipment.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/Servants.h"

namespace {

constexpr int neededLevel = 100, neededBreakthrough = 4, neededGrade = 14;

}  // namespace

std::array<bool, 4> Rebirth::requirements(const Record& servant) {
  return {servant.whole("stars") >= Servants::mostStars, servant.whole("level") >= neededLevel,
          servant.whole("breakthrough") >= neededBreakthrough,
          servant.whole("grade") > neededGrade ||
              (servant.whole("grade") == neededGrade && Equipment::complete(servant))};
}

bool Rebirth::possible(const Record& servant) {
  return requirements(servant) == std::array{true, true, true, true};
}

bool Rebirth::isLeft(const Record& servant) {
  if (servant.whole("reborn") < most) return true;
  Notices::say(Language::text("hero", "highestRebirth"));
  return false;
}

Record Rebirth::after(Record servant, bool perfect) {
  servant.add("reborn", 1);
  // A perfect rebirth only raises the count. Otherwise level, grade, experience and equipment are
  // reset too.
  if (perfect) return servant;
  for (const char* value : {"level", "grade"}) servant.set(value, 1);
  servant.remove("exp");
  for (int slot = 1; slot <= Equipment::slots; ++slot) servant.remove("slot" + std::to_string(slot));
  return servant;
}

bool Rebirth::begin(Record& servant, bool perfect) {
  // The payment stands last, so that diamonds are taken only when nothing else refuses. A rebirth
  // that is not perfect is free.
  if (!isLeft(servant) || !possible(servant) || (perfect && !pay({{Items::diamond, price}}))) return false;
  servant = after(servant, perfect);
  return true;
}
