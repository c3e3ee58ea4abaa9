/*
 * Answers by name how far the player has come. A name in the table of measures is worked out
 * afresh from guild, servants or chapters; another one is read from the player's record.
 */
#include "game/Progress.h"

#include <algorithm>
#include <map>

#include "game/DyGuild.h"
#include "game/Guilds.h"
#include "game/RoleData.h"
#include "game/Tollgates.h"

namespace {

constexpr int wellRefined = 10;

// The highest value among the servants, 0 when there are none.
int best(const char* value) {
  int most = 0;
  for (const Record& servant : RoleData::get().servants) most = std::max(most, servant.whole(value));
  return most;
}

const std::map<std::string, int (*)()> measures = {
    {"guild_contribution", [] { return Guilds::contributedToday(DyGuild::get().guild_info); }},
    {"guild_boss", [] { return DyGuild::get().guild_info.whole("boss"); }},
    {"servants", [] { return static_cast<int>(RoleData::get().servants.size()); }},
    {"servant_level", [] { return best("level"); }},
    {"grade", [] { return best("grade"); }},
    {"refined_treasures",
     [] {
       const Records& all = RoleData::get().servants;
       return static_cast<int>(std::count_if(all.begin(), all.end(), [](const Record& servant) {
         return servant.whole("refine") >= wellRefined;
       }));
     }},
    {"chapters",  // left behind
     [] {
       // When the chapter after the newest is open already, one is added.
       const int newest = Tollgates::newestChapter();
       return newest + Tollgates::isOpen(newest + 1);
     }},
};

}  // namespace

// A measure hides a value of the same name in the player's record. A name known to neither gives
// 0.
int progressIn(const std::string& what) {
  auto measure = measures.find(what);
  return measure == measures.end() ? RoleData::get().player_info.whole(what) : measure->second();
}
