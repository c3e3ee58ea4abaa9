#pragma once

#include <memory>

#include "app/shared/UILayer.h"

// Sends the player's team against an attacker, or crushes one who is far too weak. Without a magic diamond it
// asks whether to buy one.
void attack(int id, bool crush = false);
void askForDiamond();

// Tells of somebody who has just turned up.
std::shared_ptr<UILayer> attackerWindow(int id);
