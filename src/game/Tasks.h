#pragma once

#include <string_view>
#include <vector>

#include "game/Record.h"
#include "game/Rewards.h"

// The player's tasks: rows of the table "tasks" and what has become of them in this session.
namespace Tasks {

enum class State { Claimable, Going, Claimed };

// Tasks of a kind, as "achievement" or "daily".
std::vector<const Record*> ofKind(std::string_view kind);

State state(const Record& task);
int progress(const Record& task);  // up to what the task needs
bool rewardWaits();                // whether an achievement or daily task has one

// Whether the player may pay for the rest of an epic mission today; says so otherwise.
bool canComplete();
void complete(const Record& mission);  // takes its "diamonds"
// Gives the rewards and tells the player of them.
void claim(const Record& task);

}  // namespace Tasks
