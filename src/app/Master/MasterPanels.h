#pragma once

#include "engine/Node.h"

// What the tabs of the master screen show and do. `master` may be one that the player does not have.

void showAffinity(Node& panel, int master);
void showMasterSkill(Node& panel, int master);
void showCurses(Node& panel, int master, int& chosen);
void showDresses(Node& panel, int master, int& chosen);
