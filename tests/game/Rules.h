#pragma once

#include "engine/Clock.h"
#include "game/Game.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/live.h"
#include "tests/FreshClient.h"

// The game of the sample player at noon, without a window.
class Rules : public FreshClient {
 protected:
  Rules() {
    Clock::stop();  // no second passes by itself
    addSearchPath("res/data");
    setClock("2026-03-03 12:00");  // a Tuesday
  }
  ~Rules() override { Clock::run(); }

  static void setClock(const std::string& time) {
    ServerTime::setNow(time);
    Game::live();
  }
  static RoleData& player() { return RoleData::get(); }
};
