/*
 * Holds anger between 0 and fullAnger and turns life and anger into whole numbers for the bars,
 * with life rounded up so that a small rest still shows.
 */
#include "fight/Fighter.h"

#include <algorithm>
#include <cstdint>

namespace {

std::int64_t roundedUp(std::int64_t value, std::int64_t divisor) {
  return (value + divisor - 1) / divisor;
}

std::int64_t strips(const Fighter& fighter) {
  return fighter.unit.boss ? std::clamp(fighter.unit.boss->boss_hp_strip, 1, 999) : 1;
}

}  // namespace

void Fighter::addAnger(int change) {
  if (change > 0)
    change = static_cast<int>(
        std::min<std::int64_t>(fullAnger, change * (100LL + unit.attr[ATTRTYPE::ANGER]) / 100));
  anger = std::clamp(anger + change, 0, fullAnger);
}

int Fighter::lifePercent() const {
  return static_cast<int>(roundedUp(100LL * life, fullLife));
}

int Fighter::angerPercent() const {
  return 100 * anger / fullAnger;
}

int Fighter::stripsLeft() const {
  return static_cast<int>(roundedUp(strips(*this) * life, fullLife));
}

int Fighter::stripPercent() const {
  // Without this a fallen fighter would show 100, because no strips left would make top equal to
  // fullLife.
  if (life == 0) return 0;
  // With 30 strips and 490 of 500 life, 14700 / 500 rounds up to 30 strips, and the top one holds
  // 14700 - 29 * 500 = 200, which is 40 percent.
  const std::int64_t top = strips(*this) * life - (stripsLeft() - 1LL) * fullLife;
  return static_cast<int>(roundedUp(100 * top, fullLife));
}
