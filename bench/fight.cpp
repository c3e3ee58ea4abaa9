/*
 * Plays whole battles of three samples, each sample for at least two seconds, stepping a fresh
 * BattleLogic until its result is no longer PASS, and prints the speed, the battles' length and
 * the share won.
 */
#include <chrono>
#include <cstdio>

#include "engine/FileUtils.h"
#include "fight/BattleLogic.h"
#include "fight/SampleBattle.h"

namespace {

void measure(const char* name, const SampleBattle& sample) {
  using Clock = std::chrono::steady_clock;
  const auto& [own, enemy] = sample;
  long steps = 0;
  int battles = 0;
  int wins = 0;
  const auto start = Clock::now();
  std::chrono::duration<double> taken{};
  // Time is read only between battles, so the last one is always finished, and at least one is
  // played, which keeps the divisions below from meeting zero.
  while (taken.count() < 2) {
    BattleLogic battle;
    battle.InitBattle(own.units, own.master, own.holySoul, enemy.units, enemy.master, enemy.holySoul,
                      FIGHTTYPE::AUTO, ++battles, FIGHTMODE::MODE1);
    FIGHTRESULT result = FIGHTRESULT::PASS;
    for (; result == FIGHTRESULT::PASS; ++steps) result = battle.Update();
    wins += result == FIGHTRESULT::WIN;
    taken = Clock::now() - start;
  }
  std::printf("%s: %.0f battles a second, %ld steps each, %d%% won\n", name, battles / taken.count(),
              steps / battles, static_cast<int>(100LL * wins / battles));
}

}  // namespace

int main() {
  addSearchPath("res/data");
  measure("boss sample", bossSample());
  measure("stage sample", stageSample());
  measure("raid sample", raidSample());
}
