#pragma once

struct BattleEvent;

// For the rankings of the day: what the player does to attackers and bosses, and by curses in any battle.
void countDamage(long long damage);
void countCurse(const BattleEvent& event);
