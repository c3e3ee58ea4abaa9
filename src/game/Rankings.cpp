/*
 * Builds rankings from the known players and turns the player's place into prizes. The entries are
 * made unsorted, with the player's own one marked, then cleared of low values and sorted, so that
 * a place is simply a position in the list. Other players' deeds are estimated from the time of
 * day or week, while the player's come from the counts in Deeds. The function award remembers the
 * date of its last call and mails the prizes for that date once a later day has begun.
 */
#include "game/Rankings.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <utility>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Game.h"
#include "game/Language.h"
#include "game/Mails.h"
#include "game/Players.h"
#include "game/ServerTime.h"

namespace {

using Calendar::Renews;
using Rankings::Entry;

constexpr double day = 86400;  // seconds

const Record& rankingBy(const std::string& value) {
  const ConfigData::Table& all = ConfigData::table("st_ranking");
  auto found = std::find_if(all.begin(), all.end(),
                            [&](const auto& row) { return row.second.text("value") == value; });
  // A value without a ranking falls back on row 0 of the table.
  return found == all.end() ? ConfigData::get("st_ranking", 0) : found->second;
}

// How much of the running day or week has passed. The others are as busy at every hour.
double shareOver(Renews period) {
  const double today = 1 - ServerTime::leftOfDay() / day;
  // On a Wednesday at noon the week's share is (3 - 1 + 0.5) / 7, about 0.36.
  return period == Renews::Day ? today : (ServerTime::getDate().weekday - 1 + today) / 7;
}

// When somebody strikes the best blow of a day, as its share: everybody has an hour of their own.
double hourOfBest(const Record& player) {
  constexpr double golden = 0.618;  // spreads any number of players over the day
  // Only the fraction is kept: ID 2 gives 1.236 and so 0.236 of the day, about 5:40 in the
  // morning.
  return std::fmod(golden * player.whole("id"), 1);
}

void sort(std::vector<Entry>& entries) {
  // Whoever has less than 1 is not ranked at all, which later shows as place 0.
  std::erase_if(entries, [](const Entry& entry) { return entry.value < 1; });
  // Equal values keep the order in which the entries were made.
  std::stable_sort(entries.begin(), entries.end(),
                   [](const Entry& a, const Entry& b) { return a.value > b.value; });
}

std::vector<Entry> guilds() {
  std::map<std::string, Entry> guilds;
  for (const Record& player : knownPlayers()) {
    if (player.text("guild").empty()) continue;
    // The first member met stands for the guild until the leader turns up; later members find the
    // entry there and only add their power.
    Entry& guild = guilds.try_emplace(player.text("guild"), Entry{&player, 0, false}).first->second;
    guild.value += player.number("fight_power");
    guild.own |= &player == &knownPlayers().front();
    if (player.text("post") == "leader") guild.player = &player;
  }
  std::vector<Entry> entries;
  for (const auto& [name, guild] : guilds) entries.push_back(guild);
  return entries;
}

// A new Date is the present one, so by passes an empty one, and the first call of award finds no
// day that has ended.
struct Date {
  int day = Calendar::number(Renews::Day), week = Calendar::number(Renews::Week);
};

// As they were on that day.
std::vector<Entry> entriesOf(const Record& ranking, const Date& date) {
  const std::string& value = ranking.text("value");
  std::vector<Entry> entries;
  if (value == "guild_power") {
    entries = guilds();
  } else {
    const Renews renews = Calendar::renewsAs(ranking.text("renews"));
    const int period = renews == Renews::Day ? date.day : date.week;
    const bool counts = ranking.has("deed");
    // Only deeds of the running period grow with the clock. A period that is over, or a value that
    // is no deed, counts in full.
    const double share = counts && period == Calendar::number(renews) ? shareOver(renews) : 1;
    const double step = std::max(1, ranking.whole("step"));
    for (const Record& player : knownPlayers()) {
      // A best blow is there entirely or not yet; sums grow evenly.
      const double reached = ranking.has("best") ? share >= hourOfBest(player) : share;
      // With a value of 1000, half the time gone and a step of 300, this is 300 * floor(500 / 300)
      // = 300.
      entries.push_back({&player, step * std::floor(reached * player.number(value) / step), false});
    }
    // The player is the first known one, so this must happen before sorting moves the entries.
    entries.front().own = true;
    if (counts) entries.front().value = Deeds::during(ranking.text("deed"), renews, period);
  }
  sort(entries);
  return entries;
}

// The prizes of all rankings that name a list for this time, in one mail.
void send(const char* time, const Date& date) {
  std::string places;
  std::vector<Reward> won;
  for (const auto& [id, ranking] : ConfigData::table("st_ranking")) {
    if (!ranking.has(time)) continue;
    const int place = Rankings::ownPlace(entriesOf(ranking, date));
    const Record& prize = Rankings::prizeOf(ranking.text(time), place);
    // Without a place, or behind the last prize, prizeOf gives an empty record, which has no ID.
    if (!prize.has("id")) continue;
    places +=
        Language::text("rank", "won", {Language::text("rank", ranking.text("value")), std::to_string(place)});
    const std::vector<Reward> rewards = rewardsOf(prize);
    won.insert(won.end(), rewards.begin(), rewards.end());
  }
  if (won.empty()) return;
  Mails::send(Language::text("rank", time), Language::text("rank", "sender"),
              Language::text("rank", "mail", {places}), won);
}

}  // namespace

std::vector<Entry> Rankings::by(const std::string& value) {
  return entriesOf(rankingBy(value), {});
}

int Rankings::ownPlace(const std::vector<Entry>& ranking) {
  auto own = std::find_if(ranking.begin(), ranking.end(), [](const Entry& entry) { return entry.own; });
  return own == ranking.end() ? 0 : static_cast<int>(own - ranking.begin()) + 1;
}

const std::string& Rankings::prizeList(const std::string& value, const char* time) {
  return rankingBy(value).text(time);
}

std::vector<const Record*> Rankings::prizes(std::string_view list) {
  std::vector<const Record*> prizes;
  for (const auto& [id, prize] : ConfigData::table("st_prize")) {
    if (prize.text("list") == list) prizes.push_back(&prize);
  }
  return prizes;
}

const Record& Rankings::prizeOf(std::string_view list, int place) {
  // Static, because callers get a reference to it.
  static const Record none;
  if (place == 0) return none;
  for (const Record* prize : prizes(list)) {
    // Needs the rows of a list in ascending order of "last". With 1, 3 and 10, place 5 gets the
    // third row and place 11 nothing.
    if (place <= prize->whole("last")) return *prize;
  }
  return none;
}

std::string Rankings::placesOf(const Record& prize) {
  int first = 1;
  for (const Record* other : prizes(prize.text("list"))) {
    // Compares addresses, so the prize must be the table's own row and not a copy. For "last"
    // values of 1, 3 and 10 the results are "1", "2-3" and "4-10".
    if (other == &prize) break;
    first = other->whole("last") + 1;
  }
  return first == prize.whole("last") ? prize.text("last") : std::to_string(first) + '-' + prize.text("last");
}

void Rankings::award() {
  Date& last = Game::state<Date>();
  const Date now;
  // Nothing is sent on the same day or after the clock was set back. After several days away only
  // the day of the last call is awarded.
  if (now.day <= last.day) return;
  send("day", last);
  if (now.week > last.week) {
    for (const char* prizes : {"week", "event"}) send(prizes, last);
  }
  // Moves on only after the mails, which still need the old date.
  last = now;
}
