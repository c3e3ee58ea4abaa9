#pragma once

#include <string>
#include <vector>

#include "app/shared/Rewards.h"
#include "engine/Node.h"

// Short notices over the current screen: they rise, stay for a moment and fade.
namespace MoveMessage {

void show(const std::string& text);
// Tells of a new level, and what the player gets a number of levels later.
void showLevel(int oldLevel, int newLevel, int levelsLeft = 0, const std::vector<Reward>& rewards = {});
bool showsLevel();  // while that stays
// Any other notice, laid out about its own centre.
void show(const NodePtr& notice, float seconds);
float timeToRead(const std::string& text);  // seconds

}  // namespace MoveMessage
