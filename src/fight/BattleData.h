#pragma once

#include <memory>
#include <pugixml.hpp>
#include <set>
#include <unordered_map>

#include "fight/Skill.h"

// The figures of the table "st_skill", whose names and descriptions are for the windows.
class BattleData {
 public:
  explicit BattleData(const pugi::xml_node& root);

  // An id that the table lacks is a plain attack.
  Skill skill(int id) const;

 private:
  std::unordered_map<int, Skill> skills_;
  mutable std::set<int> missing_;  // reported already
};

std::shared_ptr<const BattleData> battleData();
