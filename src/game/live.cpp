/*
 * Compares the game's change counter and the clock with what the last call saw, and runs upkeep in
 * three tiers: the team after a change, the rules of time once a second, and the dojo's collection
 * once a minute. Clock keeps both marks between calls.
 */
#include "game/live.h"

#include <ctime>
#include <utility>

#include "game/Activities.h"
#include "game/Attackers.h"
#include "game/Broadcast.h"
#include "game/Chats.h"
#include "game/Deeds.h"
#include "game/Dojo.h"
#include "game/Game.h"
#include "game/Goals.h"
#include "game/GuildDungeon.h"
#include "game/GuildWar.h"
#include "game/Guilds.h"
#include "game/Invasion.h"
#include "game/KingWar.h"
#include "game/Labyrinths.h"
#include "game/Melee.h"
#include "game/MonthCards.h"
#include "game/Promotion.h"
#include "game/Rankings.h"
#include "game/Record.h"
#include "game/Relations.h"
#include "game/RemainsData.h"
#include "game/Ring.h"
#include "game/ServerTime.h"
#include "game/SevenDays.h"
#include "game/Stocks.h"
#include "game/Team.h"

namespace {

struct Clock {
  std::time_t second = 0;
  unsigned long changes = 0;  // when the team was last shown
};

}  // namespace

void Game::live() {
  if (Game::state<Clock>().changes != changes()) {
    showTeam();
    Promotion::keep();
    // Read after the two calls above, so that changes they make themselves do not start another
    // round in the next frame.
    Game::state<Clock>().changes = changes();
  }
  const std::time_t now = ServerTime::now();
  const std::time_t last = std::exchange(Game::state<Clock>().second, now);
  // The stored second starts at 0, so the first call passes this check and the one for minutes.
  if (now == last) return;
  Stocks::recover();
  Attackers::leave();
  MonthCards::passDays();
  Activities::sendMails();
  SevenDays::close();
  Goals::sendUnclaimed();
  Melee::pay();
  Rankings::award();
  Melee::beginSeason();
  Chats::live();
  Ring::live();
  Broadcast::live();
  Relations::live();
  Invasion::live();
  KingWar::live();
  Labyrinths::live();
  RemainsData::get().live();
  Guilds::live();
  GuildDungeon::live();
  GuildWar::live();
  if (!Deeds::today("login")) Deeds::did("login");
  // Compares whole minutes: from second 119 to 120 the quotient goes from 1 to 2, and the rest
  // runs.
  if (now / 60 == last / 60) return;
  Dojo::collect();
  changed();  // hours, days and events begin and end with a minute
}
