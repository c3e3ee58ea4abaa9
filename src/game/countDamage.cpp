/*
 * Adds damage and curse amounts to the day's tallies in Deeds, and keeps the day's best single
 * amount beside each sum. Tallies only take additions here, so a new best goes in as its lead over
 * the old one: after 500, a hit of 700 adds 200.
 */
#include "game/countDamage.h"

#include <algorithm>

#include "fight/BattleEvent.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"

void countDamage(long long damage) {
  // Capped at a billion before narrowing, so that the amount fits an int.
  const int done = static_cast<int>(std::min<long long>(damage, 1'000'000'000));
  Deeds::did("damage", done);
  if (const int better = done - Deeds::today("best damage"); better > 0) Deeds::did("best damage", better);
}

void countCurse(const BattleEvent& event) {
  const ConfigData::Table& curses = ConfigData::table("st_curse");
  if (event.actor.side != 0 || event.actor.place != Seat::master || event.amount <= 0) return;
  if (std::none_of(curses.begin(), curses.end(),
                   [&](const auto& curse) { return curse.second.whole("skill") == event.skill_id; }))
    return;
  Deeds::did("curse", event.amount);
  if (const int better = event.amount - Deeds::today("best curse"); better > 0)
    Deeds::did("best curse", better);
}
