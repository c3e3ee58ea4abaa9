/*
 * Plays one sample battle from start to result without a player, logging cool-downs after each
 * step and printing the statistics at the end.
 */
#include "fight/Driver.h"

#include <fstream>
#include <iostream>
#include <stdexcept>

#include "fight/BattleData.h"
#include "fight/BattleLogic.h"
#include "fight/SampleBattle.h"

namespace {

const char* toText(FIGHTRESULT result) {
  switch (result) {
    case FIGHTRESULT::PASS: return "PASS";
    case FIGHTRESULT::WIN: return "WIN";
    case FIGHTRESULT::LOSE: return "LOSE";
  }
  return "";
}

}  // namespace

void runSampleBattle() {
  battleData();  // before it leaves a file
  BattleLogic battle;
  const auto [own, enemy] = bossSample();
  // Switched on before `InitBattle`, whose opening line would otherwise be missing from the log.
  battle.LogSwitch("", "a.txt");
  battle.InitBattle(own.units, own.master, own.holySoul, enemy.units, {}, {}, FIGHTTYPE::AUTO, 355,
                    FIGHTMODE::MODE1);

  FIGHTRESULT result = FIGHTRESULT::PASS;
  // Ends for certain, as the battle is lost once its rounds run out.
  while (result == FIGHTRESULT::PASS) {
    result = battle.Update();
    for (const SkillCD& entry : battle.GetAllSkillCD(5)) {
      FightLog("cds  skill_id = " + std::to_string(entry.skill_id));
      FightLog("cds  skill_cd = " + std::to_string(entry.skill_cd));
    }
  }
  std::cout << "result = " << toText(result) << '\n';
  battle.PrintStatNum();

  std::ofstream file("1.txt");
  file << battle.GetAllLog();
  // Closing flushes what is still buffered, so the test below also notices a write that fails only
  // then.
  file.close();
  if (!file) throw std::runtime_error("1.txt: cannot be written");
}
