#pragma once

#include "app/Fight/FightLayer.h"

// Sends the player's team against `foe`, a servant, in a battle of the table "st_fight".
void duel(int fight, int foe, FightLayer::Ending ending);

// Shows a fight again; nothing is won.
void replay(int foe);
