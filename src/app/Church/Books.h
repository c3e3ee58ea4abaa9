#pragma once

#include "engine/Node.h"

// The church's handbooks, one for each class of servants. Every servant of the class that has come far enough
// opens a level.

int bookBonus();  // what they add to all servants, in percent

// Fills the page of the church hall.
void showBooks(Node& page, int career = 1);
