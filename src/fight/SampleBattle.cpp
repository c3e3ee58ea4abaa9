/*
 * Builds the line-ups of three battles from fixed numbers. sampleUnit() fills in a complete unit,
 * and stageUnit() starts from that and replaces what differs, so a changed default in the former
 * can reach all three battles. bossSample() alters its units by hand afterwards, while
 * raidSample() takes its own side whole from stageSample(). Nothing is kept between calls: each
 * one builds its units anew.
 */
#include "fight/SampleBattle.h"

namespace {

// Filled by position in the braces below, so the order of the fields counts: {10000, 25, 1, 1, 44,
// 17, 20, 48} runs from 10000 hp and speed 25 to magic defence 48. Two swapped fields would still
// compile.
struct Strength {
  int hp;
  int speed;
  int secondAction;
  int anger;
  int physicalAttack;
  int magicAttack;
  int physicalDefence;
  int magicDefence;
};

BattleUnit sampleUnit(int id, const Strength& strength) {
  using enum ATTRTYPE;
  BattleUnit unit;
  unit.id = id;
  unit.level = 10;
  unit.career = 1;
  unit.cur_hp = 10000;
  unit.cur_anger = 100;
  unit.normal_skill = {601201, 1};
  unit.s_skill = {601304, 1};
  unit.f_skill = {600501, 1};
  unit.skills = {{603103, 1}, {603103, 1}};

  unit.attr[HP] = strength.hp;
  unit.attr[SPEED] = strength.speed;
  unit.attr[SECOND_ACTION] = strength.secondAction;
  unit.attr[ANGER] = strength.anger;
  unit.attr[WULI_ATTACK] = strength.physicalAttack;
  unit.attr[MOFA_ATTACK] = strength.magicAttack;
  unit.attr[WULI_DEFEND] = strength.physicalDefence;
  unit.attr[MOFA_DEFEND] = strength.magicDefence;
  // In strike() most of these meet their counterpart on the other side and cancel out: the chance
  // to dodge stays at 50 + 1 - 1 thousandths.
  for (ATTRTYPE type : {VIOLEVEL, BAOJI_LEVEL, BAOJIHURT_ADDON_RATE, MINGZHONG_LEVEL, SHANGBI_LEVEL,
                        GEDANG_LEVEL, RANGXING_RATE, HURT_ADDON_RATE, HURT_REDUCE_RATE, RECOVERY})
    unit.attr[type] = 1;
  unit.attr[SUPERSKILL_RATE] = 50;
  unit.attr[CUREUP] = 100;
  return unit;
}

// A servant whose skills are those of its class.
BattleUnit stageUnit(int id, int servant, int career, int hp, int speed, int attack, int defence,
                     std::vector<SkillPair> skills) {
  // The larger attack decides whether a skill of kind Attack strikes physically or by magic. A
  // mage with attack 380 gets 126 physical and 380 magic; the other classes get it the other way
  // round.
  const bool mage = career == 5;
  BattleUnit unit = sampleUnit(
      id, {hp, speed, 0, 0, mage ? attack / 3 : attack, mage ? attack : attack / 3, defence, defence});
  unit.static_id = servant;
  unit.career = career;
  // Otherwise the 10000 from sampleUnit() would stay, whatever hp says.
  unit.cur_hp = hp;
  // The class sits in the thousands of the id: class 4 gets 604201 here and 604301 below.
  unit.normal_skill = {600201 + 1000 * career, 1};
  unit.s_skill = {600301 + 1000 * career, 1};
  unit.f_skill.reset();
  unit.skills = std::move(skills);
  // healing() adds this to 100 percent, so these units heal at their plain power, where the 100
  // from sampleUnit() would double it.
  unit.attr[ATTRTYPE::CUREUP] = 0;
  unit.attr[ATTRTYPE::RECOVERY] = 0;
  return unit;
}

}  // namespace

SampleBattle bossSample() {
  BattleUnit own = sampleUnit(5, {10000, 25, 1, 1, 44, 17, 20, 48});
  own.skills = {{601202, 1}, {603103, 1}};

  // With 1000 magic against 30 physical attack, its skills of kind Attack count as magic.
  BattleUnit late = sampleUnit(1, {10000, 20, 0, 8, 30, 1000, 20, 18});
  late.static_id = 1001;
  late.f_skill = {603103, 1};
  late.skills.clear();
  late.exeunt = {.scene = 1, .debut = 3};

  BattleUnit boss = sampleUnit(6, {500, 18, 0, 1, 45, 19, 23, 47});
  boss.cur_anger = 500;
  boss.boss = {.boss_hp_strip = 30};

  return {
      .own = {.units = {own},
              .master = BattleMaster{.link = 5, .normal_skill = {601202, 1}, .curse = {601201, 1}},
              .holySoul = BattleHolySoul{603103, 1, 1001, 1}},
      .enemy = {.units = {late, sampleUnit(2, {10000, 18, 0, 1, 41, 26, 5, 41}),
                          sampleUnit(3, {10000, 25, 1, 1, 42, 22, 15, 42}),
                          sampleUnit(4, {10000, 18, 0, 1, 43, 20, 18, 49}), boss},
                .master = {},
                .holySoul = {}},
  };
}

SampleBattle stageSample() {
  return {
      .own = {.units = {stageUnit(1, 6016, 4, 4200, 16, 260, 260, {{604101, 1}}),
                        stageUnit(2, 6004, 1, 3400, 22, 330, 200, {{601101, 1}}),
                        stageUnit(4, 6013, 5, 2400, 20, 380, 130, {{605101, 1}, {600401, 1}}),
                        stageUnit(5, 6009, 2, 2900, 18, 330, 160, {{602101, 1}}),
                        stageUnit(6, 6007, 3, 2500, 27, 350, 130, {{603101, 1}})},
              .master = BattleMaster{.link = 4, .normal_skill = {605201, 1}, .curse = {600601, 1}},
              .holySoul = BattleHolySoul{600402, 1, 1001, 1}},
      .enemy = {.units = {stageUnit(1, 6011, 7, 4800, 15, 380, 200, {{607101, 1}}),
                          stageUnit(2, 6024, 2, 4400, 19, 360, 200, {{602101, 1}}),
                          stageUnit(3, 6015, 1, 4400, 21, 360, 200, {{601101, 1}}),
                          stageUnit(4, 6006, 6, 3000, 26, 380, 130, {{606101, 1}}),
                          stageUnit(6, 6012, 3, 3000, 23, 380, 130, {{603101, 1}})},
                .master = {},
                .holySoul = {}},
  };
}

// Two foes of the stage return with less strength: 6011 has 3600 life instead of 4800, and 6024
// has 3400 instead of 4400. A change to the own side in stageSample() changes this battle as well.
SampleBattle raidSample() {
  BattleUnit boss = stageUnit(5, 6001, 7, 15000, 20, 420, 220, {{607101, 1}});
  boss.boss = {.boss_hp_strip = 15};
  return {
      .own = stageSample().own,
      .enemy = {.units = {stageUnit(1, 6011, 7, 3600, 15, 300, 200, {{607101, 1}}),
                          stageUnit(3, 6024, 2, 3400, 19, 300, 200, {{602101, 1}}), boss},
                .master = {},
                .holySoul = {}},
  };
}
