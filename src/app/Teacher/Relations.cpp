/*
 * Keeps one related player's id for each kind, and the ids the player has applied to, all in
 * memory. begin overwrites the id of its kind and end empties it, so an empty string means no
 * relation.
 */
#include "app/Teacher/Relations.h"

#include <algorithm>

#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/Players.h"

namespace {

std::string others[] = {"10086018", ""};  // by kind
std::vector<std::string> asked;

}  // namespace

const std::string& Relations::with(Kind kind) {
  return others[kind];
}

void Relations::begin(Kind kind, const std::string& player_id) {
  others[kind] = player_id;
}

void Relations::end(Kind kind) {
  others[kind].clear();
}

void Relations::apply(const Record& player) {
  const std::string& id = player.text("player_id");
  bool before = std::find(asked.begin(), asked.end(), id) != asked.end();
  // The first case that fits wins. The player is recognised by the record's address, so a copy of
  // the record would not count as "self".
  const char* answer = &player == &knownPlayers().front() ? "self"
                       : before                           ? "appliedBefore"
                       : !others[Partner].empty()         ? "hasPartner"
                                                          : "applied";
  // Only this answer adds an id, which keeps the list free of duplicates.
  if (answer == std::string("applied")) asked.push_back(id);
  MoveMessage::show(Language::text("teacher", answer));
}

const std::vector<std::string>& Relations::applied() {
  return asked;
}
