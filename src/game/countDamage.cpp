#include "game/countDamage.h"

#include <algorithm>

#include "game/Deeds.h"

namespace {

int whole(long long damage) {
  return static_cast<int>(std::min<long long>(damage, 1'000'000'000));
}

}  // namespace

void countDamage(long long damage) {
  Deeds::did("damage", whole(damage));
  const int better = whole(damage) - Deeds::today("best damage");
  if (better > 0) Deeds::did("best damage", better);
}
