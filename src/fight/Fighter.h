#pragma once

#include <optional>
#include <vector>

#include "fight/BattleRecords.h"
#include "fight/Skill.h"

struct SkillSlot {
  Skill skill;
  int level = 1;
  int ready = 0;  // first round in which it can be used again
};

// A unit as it stands in the battle.
struct Fighter {
  static constexpr int fullAnger = 1000;

  int side = 0;
  BattleUnit unit;
  int life = 0;
  int fullLife = 1;  // what the life bar counts as full
  int anger = 0;
  bool present = true;  // false until its debut
  bool asked = false;   // for its big skill, by the player

  SkillSlot normal;
  SkillSlot big;
  std::optional<SkillSlot> super;
  std::vector<SkillSlot> skills;

  bool standing() const { return present && life > 0; }
  void addAnger(int change);

  // For the bars, 0 to 100. Only a fallen fighter's life shows as 0.
  int lifePercent() const;
  int angerPercent() const;

  // A boss's life lies in strips, one over the other.
  int stripsLeft() const;
  int stripPercent() const;  // of the one on top
};
