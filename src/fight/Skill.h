#pragma once

struct Skill {
  enum class Kind {
    Attack,  // physical or magic, whichever its user is better at
    Physical,
    Magic,
    Heal,
  };
  enum class Target {
    Nearest,
    Row,      // of the nearest foe
    Column,   // of the nearest foe
    BackRow,  // the rearmost row that still stands
    Weakest,
    Any,  // drawn anew for every hit
    Foes,
    Self,
    Friend,  // the one worst off
    Friends,
  };

  int id = 0;
  Kind kind = Kind::Attack;
  Target target = Target::Nearest;
  int power = 100;   // percent of the user's attack
  int growth = 1;    // percent more for each level above the first
  int hits = 1;      // on each target
  int cooldown = 3;  // rounds from one use to the next
  int anger = 0;     // given to each target, or taken from it
};
