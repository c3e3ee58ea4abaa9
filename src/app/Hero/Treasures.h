#pragma once

#include "app/Record.h"

// The treasure that some servants have of their own.
namespace Treasures {

int of(int servant);  // its item; 0 when there is none

// Offers the treasure to a servant that does not wear it yet.
void offer(Record& servant);

}  // namespace Treasures
