#pragma once

#include "engine/Node.h"
#include "game/Record.h"

// What the tabs of the master screen show and do. `master` is the player's own, or one without stars.

void showAffinity(Node& panel, const Record& master);
void showMasterSkill(Node& panel, const Record& master);
void showCurses(Node& panel, Record& master, int chosen = 0);
void showDresses(Node& panel, Record& master, int chosen = 1);
