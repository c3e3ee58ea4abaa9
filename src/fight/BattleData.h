#pragma once

#include <set>
#include <string>
#include <unordered_map>

#include "fight/Skill.h"

// The skills of the game.
class BattleData {
 public:
  static BattleData& shared();

  // Replaces all skills by those of "skills.xml". Throws when it has no sound copy, and then keeps the old ones.
  void load();

  // An id that the data lacks is a plain attack.
  Skill skill(int id);
  const SkillText& text(int id) const;

 private:
  struct Entry {
    Skill skill;
    SkillText text;
  };

  std::unordered_map<int, Entry> entries_;
  std::set<int> missing_;  // reported already
};
