/*
 * Works out one hit or one healing from the attributes of the fighters and the level of the skill.
 * Neither fighter is changed; applying the result is left to the caller. strike() settles dodge,
 * block and critical hit in that order, each with a draw from the same Random, so another order or
 * an added draw changes every battle fought from a given seed. The damage then passes through its
 * factors in whole numbers, each step rounding down.
 */
#include "fight/Strike.h"

#include <algorithm>
#include <cstdint>

namespace {

constexpr std::int64_t mostDamage = 999'999'999;  // what the damage counters can show

// Level attributes weigh against each other in thousandths.
bool happens(int base, int level, int against, int most, Random& random) {
  // A level of 200 against 100 on a base of 50 gives 150 in a thousand; most keeps high levels
  // from making it certain.
  return random.chance(std::clamp(base + level - against, 0, most));
}

std::int64_t powerOf(const SkillSlot& slot) {
  return slot.skill.power + (slot.level - 1LL) * slot.skill.growth;
}

bool isPhysical(const Fighter& attacker, const Skill& skill) {
  const Attributes& attr = attacker.unit.attr;
  return skill.kind == Skill::Kind::Physical ||
         (skill.kind != Skill::Kind::Magic && attr[ATTRTYPE::WULI_ATTACK] >= attr[ATTRTYPE::MOFA_ATTACK]);
}

}  // namespace

Strike strike(const Fighter& attacker, const Fighter& target, const SkillSlot& slot, int combo,
              FIGHTMODE mode, Random& random) {
  using enum ATTRTYPE;
  const Attributes& own = attacker.unit.attr;
  const Attributes& foe = target.unit.attr;

  Strike result;
  result.dodged = happens(50, foe[SHANGBI_LEVEL], own[MINGZHONG_LEVEL], 600, random);
  // A dodge leaves the damage at 0 and uses one draw instead of three.
  if (result.dodged) return result;
  result.blocked = happens(80, foe[GEDANG_LEVEL], own[VIOLEVEL], 600, random);
  result.critical = happens(120, own[BAOJI_LEVEL], foe[RENGXING_TENACITY], 800, random);

  const bool physical = isPhysical(attacker, slot.skill);
  const std::int64_t attack = std::max(1, own[physical ? WULI_ATTACK : MOFA_ATTACK]);
  const std::int64_t defence = foe[physical ? WULI_DEFEND : MOFA_DEFEND];

  std::int64_t bonus = 100;  // percent
  bonus += physical ? own[STR_ED] - foe[STR_HR] : own[ATS_ED] - foe[ATS_HR];
  if (mode == FIGHTMODE::MODE2) bonus += own[PVP_HURTADDON] - foe[PVP_HURTREDUCE];
  // Turns percent into thousandths: 120 percent and 50 thousandths more make 1250.
  bonus = 10 * bonus + own[HURT_ADDON_RATE] - foe[HURT_REDUCE_RATE];

  // Defence equal to the attack halves the damage: 300 against 300 gives 150. The attack is at
  // least 1, so that attack and defence both at 0 do not divide by zero.
  std::int64_t damage = attack * attack / (attack + defence);
  damage = damage * powerOf(slot) / 100;
  damage = damage * std::clamp<std::int64_t>(bonus, 200, 5000) / 1000;
  damage = damage * comboPower(combo) / 100;
  if (result.critical)
    damage = damage * std::clamp(150 + own[BAOJIHURT_ADDON_RATE] - foe[RANGXING_RATE], 110, 500) / 100;
  if (result.blocked) damage /= 2;
  // Even a blocked hit by the weakest attacker does 1; 0 is left to the dodge.
  result.damage = static_cast<int>(std::clamp<std::int64_t>(damage, 1, mostDamage));
  return result;
}

int healing(const Fighter& healer, const SkillSlot& slot) {
  const Attributes& attr = healer.unit.attr;
  const std::int64_t attack = std::max(attr[ATTRTYPE::WULI_ATTACK], attr[ATTRTYPE::MOFA_ATTACK]);
  const std::int64_t amount = attack * powerOf(slot) / 100;
  return static_cast<int>(std::min(mostDamage, amount * std::min(1000, 100 + attr[ATTRTYPE::CUREUP]) / 100));
}

int comboPower(int combo) {
  return 100 + std::min(combo, 50);
}
