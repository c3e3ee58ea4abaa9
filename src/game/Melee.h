#pragma once

#include "fight/BattleResult.h"
#include "game/Records.h"

// The melee: the player fights others for points. What these have reached pays at 21:00 after a day with a
// fight, the place among all at the season's end, which is the week's.
namespace Melee {

constexpr int triesADay = 5;

int triesLeft();
int place();
const Record& prize();  // that the season's end brings for this place

// Whoever is nearest in points among those who have not been met lately; null when nobody is left.
const Record* findOpponent();

// The player's fights, the latest first: the opponent's name, level and so on, "attack" where the player has
// attacked, the "change" of the points, and the number of the "battle".
const Records& records();

void begin();  // takes a try
// Answers the change of the player's points; the opponent's change by as much.
int settle(const Record& opponent, const BattleResult& result);

// The row of the table "st_melee_reward" that the next evening pays, or the first one to be reached.
const Record& reward();
void pay();          // sends what the last evening has brought
void beginSeason();  // every week, with the points that everybody had at first

}  // namespace Melee
