#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "fight/FightTypes.h"

// What a side brings into a battle.

struct SkillPair {
  int skill_id = 0;
  int skill_level = 1;
};

class Attributes {
 public:
  int& operator[](ATTRTYPE type) { return values_.at(static_cast<std::size_t>(type)); }
  int operator[](ATTRTYPE type) const { return values_.at(static_cast<std::size_t>(type)); }

  auto begin() { return values_.begin(); }
  auto end() { return values_.end(); }

 private:
  std::array<int, attrTypeCount> values_{};
};

struct BattleUnit {
  struct Exeunt {
    int scene = 0;  // shown as the unit comes on
    int debut = 0;  // round in which it comes on
  };
  struct Boss {
    int boss_hp_strip = 1;
  };

  int id = 0;  // line-up position: 1 to 3 the front row, 4 to 6 the one behind it
  std::optional<int> static_id;
  int level = 1;
  int career = 1;
  int cur_hp = 0;  // may exceed HP
  int cur_anger = 0;
  Attributes attr;
  SkillPair normal_skill;
  SkillPair s_skill;
  std::optional<SkillPair> f_skill;
  std::vector<SkillPair> skills;  // a pair held twice is two skills, each with its own cool-down
  std::optional<Exeunt> exeunt;
  std::optional<Boss> boss;
};

struct BattleMaster {
  int link = 0;  // position of the servant that lends the master its strength
  SkillPair normal_skill;
  SkillPair curse;
};

struct BattleHolySoul {
  int skill_id = 0;
  int skill_level = 1;
  int begin_skill_id = 0;
  int begin_skill_level = 1;
};

struct BattleSide {
  std::vector<BattleUnit> units;
  std::optional<BattleMaster> master{};
  std::optional<BattleHolySoul> holySoul{};
  std::string name{};  // whose side it is, as the player reads it
  int icon_id = 0;     // whose head stands for it; 0 takes one of the units
  int master_id = 0;   // who leads it; 0 nobody
};

// What the player told the own side while it fought.
struct BattleOrder {
  enum class Kind { BigSkill, Curse, Automatic, ByHand };

  int step = 0;  // of the battle, before which it was given
  Kind kind = Kind::BigSkill;
  int place = 0;  // of the unit whose big skill was asked for
};

// All that a battle depends on: the same record gives the same battle.
struct BattleRecord {
  BattleSide own;
  BattleSide enemy;
  FIGHTTYPE type = FIGHTTYPE::MANUAL;
  FIGHTMODE mode = FIGHTMODE::MODE1;
  int seed = 0;
  int field = 1;  // what the place looks like, a row of the table "st_fight"
  std::vector<BattleOrder> orders{};
};
