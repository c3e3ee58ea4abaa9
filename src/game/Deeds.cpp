/*
 * Counts each deed three times in Calendar: for good, for the day and for the week. The functions
 * here build the counters' names through counter, which also sees to it that the sample player's
 * earlier deeds are counted first.
 */
#include "game/Deeds.h"

#include "engine/DataFile.h"
#include "game/Game.h"
#include "game/Guilds.h"

namespace {

// What the sample player did before, in all and on the day on which the game begins.
struct Before {
  // Writes to Calendar directly: did would ask for this same state while it is still being built,
  // and would credit the guild too.
  Before() {
    readDataFile("player.xml", [](const pugi::xml_node& player) {
      for (const pugi::xml_node& deed : player.children("deed")) {
        const std::string what = deed.attribute("name").value();
        Calendar::count("did " + what, deed.attribute("times").as_int(), Calendar::Renews::Never);
        // Day and week both start from "today": times 40 and today 3 give 40, 3 and 3.
        for (const auto& [period, renews] :
             {std::pair(" today", Calendar::Renews::Day), {" this week", Calendar::Renews::Week}})
          Calendar::count("did " + what + period, deed.attribute("today").as_int(), renews);
      }
    });
  }
};

// For " today" and "summon" this is "did summon today"; the constructor above must spell the names
// alike.
std::string counter(const char* period, const std::string& what) {
  Game::state<Before>();
  return "did " + what + period;
}

}  // namespace

void Deeds::did(const std::string& what, int times) {
  Calendar::count(counter("", what), times, Calendar::Renews::Never);
  Calendar::count(counter(" today", what), times, Calendar::Renews::Day);
  Calendar::count(counter(" this week", what), times, Calendar::Renews::Week);
  Guilds::credit(what, times);
}

int Deeds::ever(const std::string& what) {
  return Calendar::done(counter("", what));
}

int Deeds::today(const std::string& what) {
  return Calendar::done(counter(" today", what));
}

int Deeds::thisWeek(const std::string& what) {
  return Calendar::done(counter(" this week", what));
}

// Whatever is not Day is looked up among the weeks.
int Deeds::during(const std::string& what, Calendar::Renews renews, int period) {
  return Calendar::doneIn(counter(renews == Calendar::Renews::Day ? " today" : " this week", what), period);
}
