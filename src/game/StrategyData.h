#pragma once

#include "game/Game.h"

enum MapType { MAP_TYPE_NONE, MAP_TYPE_REMAINS };

// What the special modes tell the rest of the client.
struct StrategyData {
  static StrategyData& get() { return Game::state<StrategyData>(); }

  MapType map_type = MAP_TYPE_NONE;  // the map that is open
};
