#include "game/Relations.h"

#include <algorithm>

#include "game/Game.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Players.h"

namespace {

struct Known {
  std::string others[2] = {"10086018", ""};  // by kind
  std::vector<std::string> asked;
};

Known& known() {
  return Game::state<Known>();
}

}  // namespace

const std::string& Relations::with(Kind kind) {
  return known().others[kind];
}

void Relations::begin(Kind kind, const std::string& player_id) {
  known().others[kind] = player_id;
  changed();
}

void Relations::end(Kind kind) {
  begin(kind, "");
}

void Relations::apply(const Record& player) {
  const std::string& id = player.text("player_id");
  std::vector<std::string>& asked = known().asked;
  bool before = std::find(asked.begin(), asked.end(), id) != asked.end();
  const char* answer = &player == &knownPlayers().front() ? "self"
                       : before                           ? "appliedBefore"
                       : !with(Partner).empty()           ? "hasPartner"
                                                          : "applied";
  if (answer == std::string("applied")) asked.push_back(id), changed();
  Notices::say(Language::text("teacher", answer));
}

const std::vector<std::string>& Relations::applied() {
  return known().asked;
}
