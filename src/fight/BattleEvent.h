#pragma once

#include <string>

struct Seat {
  static constexpr int master = 7;
  static constexpr int holySoul = 8;

  int side = 0;   // 0 the own side, 1 the enemy's
  int place = 0;  // a unit's position, or one of the two above
};

struct BattleEvent {
  enum class Kind {
    Round,  // `amount` is its number
    Enter,  // `amount` is the scene to show
    Skill,  // begins; its hits follow
    Hit,
    Dodge,
    Heal,
    Fall,
    Over,
  };

  Kind kind = Kind::Round;
  Seat actor{};
  Seat target{};  // where a skill begins, the servant whose strength it uses
  int skill_id = 0;
  int amount = 0;
  bool critical = false;
  bool blocked = false;
  int life = 0;  // the target's, afterwards
  int anger = 0;
  int combo = 0;  // hits that the actor's side has landed in a row
};

// For the battle log.
std::string toText(const BattleEvent& event);
std::string toText(Seat seat);
