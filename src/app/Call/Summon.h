#pragma once

#include <functional>
#include <vector>

#include "app/shared/Rewards.h"

// Summoning: who or what comes, and how the player receives it.
namespace Summon {

// A servant or one of the lots of the table "st_lot"; among ten is always a servant.
std::vector<Reward> draw(int times);
Reward servantOf(int career);  // any of that class, 0 for any class

// What a summons of the table "st_call" takes.
std::vector<Reward> priceOf(int call);

// Hands out what was drawn and shows it, new servants first. A servant whom the player has brings fragments.
// `again` draws once more, at that price in diamonds; without it the window does not offer to.
void receive(std::vector<Reward> drawn, int diamonds = 0, const std::function<void()>& again = {});

}  // namespace Summon
