/*
 * Keeps the list of all known players in the game state, with the player as its first entry. Each
 * access lets the others grow with the days and refreshes the first entry from the player info.
 * Callers get the list itself, so what they set in other fields, such as points, stays.
 */
#include "game/Players.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Game.h"
#include "game/RoleData.h"
#include "game/Vip.h"

namespace {

constexpr double growth = 0.045;  // of the others' strength in a day
constexpr int daysALevel = 2;
constexpr const char* strengths[] = {"fight_power", "servant_power", "damage",
                                     "best_damage", "curse",         "best_curse"};

struct Known {
  Known() {
    for (const auto& [id, player] : ConfigData::table("ranks")) players.push_back(player);
    // There must be a first entry, as `knownPlayers` writes the player into it.
    if (players.empty()) players.emplace_back();
  }
  void grow() {
    const int today = Calendar::number(Calendar::Renews::Day);
    // The work is done once a day, however often the list is asked for.
    if (std::exchange(grown, today) == today) return;
    const int days = std::max(0, today - begun);
    // Growth is linear: after 10 days a strength of 1010 is 1.45 times as much, rounded down to
    // 1464, and the level has risen by 5.
    const double by = 1 + growth * days;
    const int highest = static_cast<int>(ConfigData::table("st_player_level_config").size());
    for (Record& player : players) {
      // Starts from the table's values each time, so neither growth nor rounding piles up from day
      // to day.
      const Record& first = ConfigData::get("ranks", player.whole("id"));
      if (first.has("level"))
        player.set("level", std::min(highest, first.whole("level") + days / daysALevel));
      for (const char* strength : strengths)
        if (first.has(strength)) player.set(strength, std::floor(by * first.number(strength)));
    }
  }

  std::vector<Record> players;
  int begun = Calendar::number(Calendar::Renews::Day), grown = begun;  // days
};

}  // namespace

std::vector<Record>& knownPlayers() {
  Known& known = Game::state<Known>();
  known.grow();
  std::vector<Record>& players = known.players;
  // Comes after growing, and so overwrites what that has done to the player's own entry.
  for (const auto& [name, value] : RoleData::get().player_info) players.front().set(name, value);
  players.front().set("vip", vipLevel());
  return players;
}

Record* findPlayer(const std::string& player_id) {
  std::vector<Record>& players = knownPlayers();
  auto found = std::find_if(players.begin(), players.end(),
                            [&](const Record& player) { return player.text("player_id") == player_id; });
  return found == players.end() ? nullptr : &*found;
}
