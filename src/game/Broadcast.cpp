/*
 * Announces rare winnings to everybody. The player's own are passed in through `tell`, while
 * `live` makes up one for another player whenever a new period of twenty minutes has begun, so it
 * can be called as often as one likes.
 */
#include "game/Broadcast.h"

#include <ctime>

#include "game/ConfigData.h"
#include "game/Game.h"
#include "game/Items.h"
#include "game/Notices.h"
#include "game/Players.h"
#include "game/ServerTime.h"

namespace {

constexpr int rare = 7;      // quality
constexpr int every = 1200;  // seconds between the others' luck

struct Heard {
  // Starts in the running period, so that nobody is lucky the moment the game begins.
  std::time_t last = ServerTime::now() / every;
};

bool isRare(int id) {
  const Record& item = itemRecord(id);
  const std::string& kind = item.text("kind");
  return item.whole("quality") >= rare && (kind == "equip" || kind == "treasure" || item.has("career"));
}

void announce(const Record& player, int item) {
  Notices::tell({Notice::Kind::Broadcast, player.text("name"), item, {}});
}

}  // namespace

void Broadcast::tell(const std::vector<Reward>& won) {
  for (const Reward& reward : won) {
    if (isRare(reward.item)) announce(knownPlayers().front(), reward.item);
  }
}

void Broadcast::live() {
  std::time_t& last = Game::state<Heard>().last;
  const std::time_t now = ServerTime::now() / every;
  if (now == last) return;
  // Set before anything can return, so a period is tried once; periods that were missed are not
  // made up for.
  last = now;
  std::vector<int> things;
  for (const char* table : {"st_item", "st_servant"}) {
    for (const auto& [id, row] : ConfigData::table(table)) {
      if (isRare(id)) things.push_back(id);
    }
  }
  const std::vector<Record>& players = knownPlayers();
  if (things.empty() || players.size() < 2) return;
  const auto number = static_cast<size_t>(now);
  // The period alone decides, without chance. Entry 0 is the player and is left out: in period 7,
  // with 4 players and 10 things, player 1 + 35 % 3 = 3 gets thing 21 % 10 = 1.
  announce(players[1 + number * 5 % (players.size() - 1)], things[number * 3 % things.size()]);
}
