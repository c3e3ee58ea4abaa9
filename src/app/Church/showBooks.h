#pragma once

#include "engine/Node.h"

// The church's handbooks, one for each class of servants. Every servant of the class that has come far enough
// opens a level.

// Fills the page of the church hall. `career` is the class that is chosen there.
void showBooks(Node& page, int& career);
