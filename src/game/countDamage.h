#pragma once

// Enters what a battle has done to a boss or an attacker into the rankings.
void countDamage(long long damage);
