#pragma once

#include "fight/Fighter.h"
#include "fight/Random.h"

struct Strike {
  int damage = 0;
  bool dodged = false;
  bool blocked = false;
  bool critical = false;
};

// `combo` is the number of hits that the attacker's side has landed in a row.
Strike strike(const Fighter& attacker, const Fighter& target, const SkillSlot& slot, int combo,
              FIGHTMODE mode, Random& random);

int healing(const Fighter& healer, const SkillSlot& slot);

// Percent of the damage that a hit does after so many in a row.
int comboPower(int combo);
