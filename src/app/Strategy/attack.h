#pragma once

#include <memory>

#include "app/shared/UILayer.h"

// Sends the player's team against an attacker, or settles one who is far too weak without a fight.
void fightAttacker(int id);
void crushAttacker(int id);

// Tells of somebody who has just turned up.
std::shared_ptr<UILayer> attackerWindow(int id);
