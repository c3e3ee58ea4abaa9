#pragma once

#include <string_view>
#include <vector>

#include "app/Record.h"

// The player's tasks: rows of the table "tasks" and what has become of them in this session.
namespace Tasks {

enum class State { Claimable, Going, Claimed };

// Tasks of a kind: "achievement", "daily" or "epic".
std::vector<const Record*> ofKind(std::string_view kind);

State state(const Record& task);
int progress(const Record& task);  // up to what the task needs
bool rewardWaits();                // whether an achievement or daily task has one

void complete(const Record& task);  // without the rest of its progress
// Gives the rewards and tells the player of them.
void claim(const Record& task);

// "金币×5000" for "1 x5000".
std::string rewardText(const std::string& reward);

}  // namespace Tasks
