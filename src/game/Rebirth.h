#pragma once

#include <array>

#include "game/Record.h"

// A servant that has come as far as it can begins anew, stronger than before.
namespace Rebirth {

constexpr int price = 500;  // diamonds, for keeping level, grade and equipment
constexpr int most = 10;    // times

// Stars, level, breakthrough, and grade with all equipment.
std::array<bool, 4> requirements(const Record& servant);
bool possible(const Record& servant);

// Whether it may begin anew once more; otherwise says that it may not.
bool isLeft(const Record& servant);

// What it will be like afterwards.
Record after(Record servant, bool perfect);
// The requirements are the window's to show.
bool begin(Record& servant, bool perfect);

}  // namespace Rebirth
