#pragma once

#include <string>

#include "engine/Node.h"

// Cards that tell what something is while the player holds it. One shows at a time, beside what is held.
void showItemTip(int item, const Node& held);
void tellSkillWhileHeld(Node& icon, const std::string& name, const std::string& text);
void hideTip();

// A line of advice over the screen; it goes by itself.
void showTip(const std::string& text);

// A reward with its amount and description, until the next tap.
void showRewardTip(int item, int amount);
