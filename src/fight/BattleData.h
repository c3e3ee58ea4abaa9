#pragma once

#include <set>
#include <string>
#include <unordered_map>

#include "fight/Skill.h"

// The skills of the game.
class BattleData {
 public:
  static BattleData& shared();

  // Replaces all skills by those of a file. Throws with file, line and cause, and then keeps the old ones.
  void load(const std::string& path);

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
