/*
 * Works on team records, whose fields "place1" to "place6" hold servant ids and whose "link" holds
 * the number of the place where the master's partner stands. Deploying changes the record it is
 * given, which may be a draft; saving writes it to the role data once its servants have been taken
 * out of the other teams. A servant thus ends up in one team at a time.
 */
#include "game/Lineups.h"

#include <utility>
#include <vector>

#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"

namespace {

std::string placeName(int place) {
  return "place" + std::to_string(place);
}

}  // namespace

int Lineups::at(const Record& lineup, int place) {
  return lineup.whole(placeName(place));
}

// Servant 0 is answered with 0 at once, as it would otherwise match the first empty place.
int Lineups::placeOf(const Record& lineup, int servant) {
  for (int place = 1; servant && place <= places; ++place) {
    if (at(lineup, place) == servant) return place;
  }
  return 0;
}

int Lineups::size(const Record& lineup) {
  int count = 0;
  for (int place = 1; place <= places; ++place) count += at(lineup, place) != 0;
  return count;
}

int Lineups::leader(const Record& lineup) {
  for (int place = 1; place <= places; ++place) {
    if (const int servant = at(lineup, place)) return servant;
  }
  return 0;
}

void Lineups::deploy(Record& lineup, int servant, int place) {
  // The partner is remembered as a servant, because "link" is a place and whoever stands there may
  // change below.
  const int before = placeOf(lineup, servant), partner = at(lineup, lineup.whole("link"));
  for (int free = 1; !before && !place; ++free) {
    if (free > places || !at(lineup, free)) place = free;
  }
  if (before) {
    // With servant 7 at place 2 and 9 at place 5, asking for 7 at 5 puts 9 at 2. Without another
    // place asked for, the old place is emptied.
    lineup.set(placeName(before), place && place != before ? at(lineup, place) : 0);
    // Taking an occupied place replaces a servant and leaves the size as it is, so the limit
    // concerns empty places alone.
    if (place && place != before) lineup.set(placeName(place), servant);
  } else if (!at(lineup, place) && size(lineup) == mostServants) {
    return Notices::say(Language::text("lineup", "full", {std::to_string(mostServants)}));
  } else {
    lineup.set(placeName(place), servant);
  }
  // The link follows the partner to its new place, and becomes 0 when it has left the team.
  lineup.set("link", placeOf(lineup, partner));
}

bool Lineups::save(const Record& lineup) {
  if (!size(lineup)) {
    Notices::say(Language::text("lineup", "empty"));
    return false;
  }
  // The changed teams are gathered as copies first, so that a refusal halfway leaves all teams as
  // they were.
  std::vector<Record> others;
  for (const Record& team : RoleData::get().lineups) {
    if (team.whole("id") == lineup.whole("id")) continue;
    Record other = team;
    // Deploying a servant who is already there, with no place named, takes it out.
    for (int place = 1; place <= places; ++place)
      if (placeOf(lineup, at(other, place))) deploy(other, at(other, place));
    // An unchanged size means that the two teams share nobody.
    if (size(other) == size(team)) continue;
    if (!size(other)) {
      Notices::say(Language::text("lineup", "lastOne", {team.text("id")}));
      return false;
    }
    others.push_back(std::move(other));
  }
  for (const Record& other : others) RoleData::get().lineup(other.whole("id")) = other;
  RoleData::get().lineup(lineup.whole("id")) = lineup;
  Notices::say(Language::text("lineup", others.empty() ? "saved" : "savedFromOthers"));
  return true;
}

void Lineups::choose(int lineup) {
  RoleData::get().player_info.set("chosen_lineup", lineup);
  Notices::say(Language::text("soul", "lineupChosen", {std::to_string(lineup)}));
}
