#pragma once

#include <cstddef>

enum class ATTRTYPE {
  HP,
  VIOLEVEL,  // breaks blocks
  SPEED,
  SECOND_ACTION,  // further strikes of the normal skill in one turn
  ANGER,          // percent more anger from every gain
  WULI_ATTACK,
  MOFA_ATTACK,
  WULI_DEFEND,
  MOFA_DEFEND,
  BAOJI_LEVEL,
  BAOJIHURT_ADDON_RATE,
  MINGZHONG_LEVEL,
  SHANGBI_LEVEL,
  GEDANG_LEVEL,
  RANGXING_RATE,     // percent off a critical hit's extra damage
  HURT_ADDON_RATE,   // thousandths more damage dealt
  HURT_REDUCE_RATE,  // thousandths less damage taken
  RECOVERY,          // life regained at the start of each turn
  SUPERSKILL_RATE,
  PVP_HURTADDON,
  PVP_HURTREDUCE,
  CUREUP,
  RENGXING_TENACITY,  // wards off critical hits
  STR_ED,             // percent more physical damage dealt
  STR_HR,             // percent less physical damage taken
  ATS_ED,             // percent more magic damage dealt
  ATS_HR,             // percent less magic damage taken
};
constexpr std::size_t attrTypeCount = static_cast<std::size_t>(ATTRTYPE::ATS_HR) + 1;

enum class FIGHTTYPE {
  AUTO,    // both sides release their skills themselves
  MANUAL,  // the player releases the own side's big skills and curse
};

enum class FIGHTMODE {
  MODE1,  // against the game's own foes
  MODE2,  // against another player's team
};

enum class FIGHTRESULT { PASS, WIN, LOSE };
