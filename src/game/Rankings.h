#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Record.h"

// The rankings of the table "st_ranking": everybody by one of their values, the best first. Every window that
// shows a ranking asks here, and so do the prizes that come by mail when its day or week ends.
namespace Rankings {

struct Entry {
  const Record* player;  // of a guild its leader
  double value;
  bool own;  // the player's, or the player's guild's
};
std::vector<Entry> by(const std::string& value);
// Where the player stands, or the player's guild; 0 when not ranked.
int ownPlace(const std::vector<Entry>& ranking);

// What a ranking gives every "day" or "week", or as an "event" at the week's end: a list of the table
// "st_prize", empty when there is none.
const std::string& prizeList(const std::string& value, const char* time);
// Its rows, one for so many places down to `last`.
std::vector<const Record*> prizes(std::string_view list);
const Record& prizeOf(std::string_view list, int place);  // empty when there is none
std::string placesOf(const Record& prize);                // as "4-10"

void award();  // sends what has been won since it was called last

}  // namespace Rankings
