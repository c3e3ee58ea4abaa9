/*
 * Keeps one list of players for the whole run, read from the table "ranks" on the first call, and
 * looks players up in it by their ID.
 */
#include "app/Players.h"

#include <algorithm>

#include "app/ConfigData.h"
#include "app/RoleData.h"

std::vector<Record>& knownPlayers() {
  static std::vector<Record> players = [] {
    std::vector<Record> rows;
    for (const auto& [id, player] : ConfigData::table("ranks")) rows.push_back(player);
    // The first row stands for the player and is written on each call, so there has to be one.
    if (rows.empty()) rows.emplace_back();
    return rows;
  }();
  for (const auto& [name, value] : RoleData::get().player_info) players.front().set(name, value);
  return players;
}

Record* findPlayer(const std::string& player_id) {
  std::vector<Record>& players = knownPlayers();
  auto found = std::find_if(players.begin(), players.end(),
                            [&](const Record& player) { return player.text("player_id") == player_id; });
  return found == players.end() ? nullptr : &*found;
}
