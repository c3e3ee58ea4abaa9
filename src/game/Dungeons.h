#pragma once

#include "fight/BattleResult.h"
#include "game/Battles.h"
#include "game/Records.h"

// The dungeons that can be fought a few times a day: the legends' one for their fragments, the classes'
// battlefields that change with the day, and the gold battlefield, where damage counts.
namespace Dungeons {

enum Kind { Legend, Class, Gold };

int tries(Kind kind);  // a day
int triesLeft(Kind kind);
bool canFight(Kind kind);  // otherwise says so

// Rows of "st_legend", and of "st_class_battle" for a class of servants who are weak there.
BattleRecord legend(const Record& row);
BattleRecord ofClass(const Record& row, int career);
BattleRecord gold();

// Settle a battle, also one that was lost.
Battles::Spoils endLegend(const Record& row, const BattleResult& result);
Battles::Spoils endClass(const Record& row, const BattleResult& result);
// Answers the gold that the damage brings.
int endGold(long long damage);

constexpr int entries = 2;             // of the classes' battlefields a day
int careerOn(int weekday, int entry);  // counted from 1
bool isOpen(int career);               // today; otherwise says so

// The gold battlefield's best damage and that of the day, which opens the rows of "st_gold_battle".
int bestDamage();
int damageToday();
bool claimed(const Record& step);
void claim(const Record& step);

}  // namespace Dungeons
