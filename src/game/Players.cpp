#include "game/Players.h"

#include <algorithm>

#include "game/ConfigData.h"
#include "game/Game.h"
#include "game/RoleData.h"
#include "game/Vip.h"

namespace {

struct Known {
  Known() {
    for (const auto& [id, player] : ConfigData::table("ranks")) players.push_back(player);
    if (players.empty()) players.emplace_back();
  }
  std::vector<Record> players;
};

}  // namespace

std::vector<Record>& knownPlayers() {
  std::vector<Record>& players = Game::state<Known>().players;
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
