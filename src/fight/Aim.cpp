/*
 * Picks the fighters a skill is aimed at. It collects those standing on the wanted side, then
 * narrows them to a row, a column or one fighter. The pointers lead into the caller's fighters and
 * hold only while that vector isn't resized.
 */
#include "fight/Aim.h"

#include <algorithm>
#include <cstdlib>
#include <tuple>

namespace {

// Ids count from 1, three to a row: id 5 is in row 1, column 1.
int row(const Fighter& fighter) {
  return (fighter.unit.id - 1) / 3;
}
int column(const Fighter& fighter) {
  return (fighter.unit.id - 1) % 3;
}

}  // namespace

std::vector<Fighter*> aim(std::vector<Fighter>& fighters, Fighter& user, Skill::Target target,
                          Random& random) {
  using enum Skill::Target;
  if (target == Self) return {&user};

  const bool friendly = target == Friend || target == Friends;
  std::vector<Fighter*> all;
  all.reserve(6);
  for (Fighter& fighter : fighters)
    if (fighter.standing() && (fighter.side == user.side) == friendly) all.push_back(&fighter);
  // Must come before the picks below, which take an element of the list and so need at least one.
  if (all.empty() || target == Foes || target == Friends) return all;

  const auto least = [&](auto measure) {
    return *std::min_element(all.begin(), all.end(),
                             [&](auto* a, auto* b) { return measure(*a) < measure(*b); });
  };
  const auto nearest = [&] {
    return least([&](const Fighter& foe) {
      // The row counts first, then the distance in columns, then the id: for a user in column 1,
      // ids 1 and 3 tie and 1 wins.
      return std::tuple(row(foe), std::abs(column(foe) - column(user)), foe.unit.id);
    });
  };
  const auto keep = [&](auto wanted) {
    std::erase_if(all, [&](const Fighter* foe) { return !wanted(*foe); });
    return all;
  };

  switch (target) {
    case Row: return keep([front = row(*nearest())](const Fighter& foe) { return row(foe) == front; });
    case BackRow: {
      // Negating the row makes the rearmost occupied one the least.
      const int back = row(*least([](const Fighter& foe) { return -row(foe); }));
      return keep([back](const Fighter& foe) { return row(foe) == back; });
    }
    case Column: return keep([line = column(*nearest())](const Fighter& foe) { return column(foe) == line; });
    case Weakest: return {least([](const Fighter& foe) { return foe.life; })};
    case Friend: return {least([](const Fighter& fighter) { return fighter.lifePercent(); })};
    case Any: return {all[random.below(static_cast<int>(all.size()))]};
    default: return {nearest()};
  }
}
