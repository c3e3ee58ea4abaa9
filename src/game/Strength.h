#pragma once

#include <array>
#include <string>
#include <vector>

#include "fight/BattleRecords.h"
#include "game/Record.h"

// The one account of what makes a servant strong. Its panel, the fight power and the units of a battle all
// come from the same sum, so whatever is to make a servant stronger has to stand here.
namespace Strength {

struct Gain {
  std::string source;  // as the player reads it
  Attributes adds{};
  Attributes percent{};  // of what the servant is by itself
  bool own = false;      // belongs to what it is by itself
};
using Gains = std::vector<Gain>;

// What a servant has grown to, whoever's it is.
Gains grown(const Record& servant);
// All that one of the player's servants gains. Who stands in the line-up has more by its master and its soul.
Gains of(const Record& servant, const Record& lineup);
Gains of(const Record& servant);  // with the line-up that the player has chosen

Attributes sum(const Gains& gains);

// The six that windows show, as "attribute1" and so on of the texts "hero".
inline constexpr std::array shown = {ATTRTYPE::HP,          ATTRTYPE::WULI_ATTACK, ATTRTYPE::MOFA_ATTACK,
                                     ATTRTYPE::WULI_DEFEND, ATTRTYPE::MOFA_DEFEND, ATTRTYPE::BAOJI_LEVEL};

// The fight power of attributes, of a servant with its skills, and of a whole line-up.
int powerOf(const Attributes& attributes);
int powerOf(const Record& servant, const Attributes& sum);
int powerOf(const Record& servant, const Record& lineup);
int powerOf(const Record& servant);
int powerOfTeam(const Record& lineup);

}  // namespace Strength
