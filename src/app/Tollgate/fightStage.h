#pragma once

#include "game/Record.h"

// Sends the player's team into a stage of the table "st_tollgate", if it can go there.
void fightStage(const Record& stage);
