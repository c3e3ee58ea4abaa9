#pragma once

#include <vector>

#include "app/shared/ScreenLayer.h"

// The player's fights in the melee, the latest first: the opponent's name, level and icon_id, whether the
// player has attacked, and the change of the score.
std::vector<Record>& meleeRecords();

// Lists them.
class MeleeRecordLayer : public ScreenLayer {
 public:
  MeleeRecordLayer();
};
