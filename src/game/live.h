#pragma once

namespace Game {

// Lets the time that has passed and what the player has done take effect on everything. Whoever shows the
// game calls it before every frame. The rules stand below this one and never call it.
void live();

}  // namespace Game
