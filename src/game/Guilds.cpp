/*
 * Keeps the guilds of the server with their levels, their members' contributions and the player's
 * pending requests to join. Known starts from the tables and then changes with the game. What the
 * player contributes through credit() and the others through letOthersWork() ends in earn(), which
 * raises levels, while the day's income is counted apart in Calendar. live() has to be called
 * again and again: it answers requests that have waited long enough and makes up for the hours
 * that have passed.
 */
#include "game/Guilds.h"

#include <algorithm>
#include <ctime>
#include <map>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/DyGuild.h"
#include "game/Game.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Players.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/words.h"

namespace {

constexpr int highestLevel = 20, expALevel = 1250;
constexpr int answerAfter = 60;  // seconds
constexpr std::time_t hour = 3600;

constexpr const char* works[] = {"stamina", "arena", "dungeon"};
constexpr int othersWork[] = {6, 12, 12};  // levels for each point that they contribute in an hour

std::string incomeOf(const Record& guild) {
  return "guild income " + guild.text("id");
}

struct Known {
  Known() {
    for (const auto& [id, row] : ConfigData::table("guilds")) {
      Record& guild = all.add(row);
      last = std::max(last, id);
      Calendar::count(incomeOf(guild), row.whole("today"));
      for (const Record* member : Guilds::membersOf(guild.text("name"))) {
        // The words go with works by position: stamina, arena, dungeon. Missing ones are left out
        // and further ones ignored.
        const std::vector<std::string> amounts = words(member->text("contribution"));
        for (size_t i = 0; i < std::min(std::size(works), amounts.size()); ++i)
          guild.set(std::string(works[i]) + ' ' + member->text("player_id"), amounts[i]);
      }
    }
  }
  Records all;
  int last = 0;                      // id, also of those that are no more
  std::map<int, std::time_t> asked;  // when, by guild
  std::time_t hours = ServerTime::now() / hour;
};

Known& known() {
  return Game::state<Known>();
}

void earn(Record& guild, const std::string& player, const std::string& by, int amount) {
  guild.add(by + ' ' + player, amount);
  guild.add("exp", amount);
  // One gain can bring several levels, each at a higher price. At level 1 with 4000, 1250 go for
  // level 2 and 2500 for level 3, which leaves 250. At the highest level exp just piles up.
  while (guild.whole("level") < highestLevel && guild.whole("exp") >= Guilds::expNeeded(guild)) {
    guild.add("exp", -Guilds::expNeeded(guild));
    guild.add("level", 1);
  }
}

// The others are as busy at every hour.
void letOthersWork(int hours) {
  // Only the hours since midnight belong to today's income: when 10 have passed and it is 3
  // o'clock, 3 count.
  const int today = std::min(hours, ServerTime::getDate().hour);
  for (Record& guild : known().all) {
    int income = 0;
    for (const Record* member : Guilds::membersOf(guild.text("name"))) {
      // membersOf() points into knownPlayers(), so the address is enough to tell the first of
      // them, the player, whose own work comes through credit().
      if (member == &knownPlayers().front()) continue;
      for (size_t i = 0; i < std::size(works); ++i) {
        // Whole division: a member of level 30 brings 5, 2 and 2 points an hour, one below level 6
        // none.
        const int amount = member->whole("level") / othersWork[i];
        earn(guild, member->text("player_id"), works[i], hours * amount);
        income += amount;
      }
      guild.add("tech_points", hours);
    }
    Calendar::count(incomeOf(guild), today * income);
  }
}

bool full(const Record& guild) {
  return static_cast<int>(Guilds::membersOf(guild.text("name")).size()) >= Guilds::mostMembers(guild);
}

// Nobody wants to take in who is weaker than all of them.
bool wouldTake(const Record& guild, int level) {
  // A guild without members takes nobody, since any_of() then finds none.
  const std::vector<Record*> members = Guilds::membersOf(guild.text("name"));
  return !full(guild) && std::any_of(members.begin(), members.end(), [level](const Record* member) {
    return member->whole("level") <= level;
  });
}

void enter(const Record& guild) {
  DyGuild::get().join(guild);
  Notices::say(Language::text("guild", "joined", {guild.text("name")}));
}

void answerRequests() {
  std::map<int, std::time_t>& asked = known().asked;
  for (auto request = asked.begin(); request != asked.end();) {
    const auto [id, at] = *request;
    // A negative wait, after the clock went back, counts as over, so that no request hangs on a
    // time in the future.
    if (const std::time_t waited = ServerTime::now() - at; waited >= 0 && waited < answerAfter) {
      ++request;
      continue;
    }
    request = asked.erase(request);
    changed();
    const Record* guild = known().all.find(id);
    if (!guild) continue;
    if (wouldTake(*guild, RoleData::get().player_info.whole("level"))) return enter(*guild);
    Notices::say(Language::text("guild", "refused", {guild->text("name")}));
  }
}

}  // namespace

Records& Guilds::all() {
  return known().all;
}

Record* Guilds::find(const std::string& name) {
  auto found = std::find_if(all().begin(), all().end(),
                            [&](const Record& guild) { return guild.text("name") == name; });
  return name.empty() || found == all().end() ? nullptr : &*found;
}

Record& Guilds::found(const std::string& name, int flag) {
  // Counts on from the highest id so far, so the id of a guild that is gone is not given out
  // again.
  Record& guild = all().of(++known().last);
  guild.set("name", name);
  guild.set("flag", flag);
  for (const char* first : {"level", "invasion"}) guild.set(first, 1);
  for (const char* none : {"exp", "tech_points"}) guild.set(none, 0.0);
  guild.set("auto", 20);
  return guild;
}

std::vector<Record*> Guilds::membersOf(const std::string& guild) {
  std::vector<Record*> members;
  if (guild.empty()) return members;
  for (Record& player : knownPlayers()) {
    if (player.text("guild") == guild) members.push_back(&player);
  }
  return members;
}

int Guilds::mostMembers(const Record& guild) {
  // Five more places with each fourth level: 20 at level 3, 25 at level 4, 45 at level 20.
  return 20 + guild.whole("level") / 4 * 5;
}

int Guilds::expNeeded(const Record& guild) {
  return expALevel * guild.whole("level");
}

int Guilds::contribution(const Record& guild, const std::string& player, const std::string& by) {
  return guild.whole(by + ' ' + player);
}

int Guilds::contribution(const Record& guild, const std::string& player) {
  int sum = 0;
  for (const char* work : works) sum += contribution(guild, player, work);
  return sum;
}

int Guilds::contributedToday(const Record& guild) {
  return Calendar::done(incomeOf(guild));
}

void Guilds::credit(const std::string& deed, int times) {
  const RoleData& role = RoleData::get();
  for (const auto& [id, row] : ConfigData::table("st_guild_work")) {
    if (row.text("deed") != deed) continue;
    Record* guild = find(role.player_info.text("guild"));
    if (!guild) return;
    if (const int amount = times * row.whole("contribution")) {
      earn(*guild, role.player_info.text("player_id"), row.text("by"), amount);
      Calendar::count(incomeOf(*guild), amount);
    }
    // The deeds must already be counted in Deeds::today(). The points are the difference of two
    // capped sums: with 3 points each, at most 10, and 2 deeds that make it 4, min(10, 12) -
    // min(10, 6) gives 4.
    const int done = Deeds::today(deed), most = row.whole("most");
    const auto pointsFor = [&](int count) { return std::min(most, count * row.whole("points")); };
    if (const int points = pointsFor(done) - pointsFor(done - times)) guild->add("tech_points", points);
  }
}

bool Guilds::asked(int guild) {
  return known().asked.contains(guild);
}

void Guilds::ask(int id) {
  const Record* guild = all().find(id);
  if (!guild || DyGuild::get().joined()) return;
  if (full(*guild)) return Notices::say(Language::text("guild", "full"));
  if (guild->whole("auto_on") && RoleData::get().player_info.whole("level") >= guild->whole("auto"))
    return enter(*guild);
  // Asking again starts the wait anew.
  known().asked[id] = ServerTime::now();
  changed();
  Notices::say(Language::text("guild", "asked"));
}

void Guilds::withdraw(int guild) {
  if (known().asked.erase(guild)) changed();
}

void Guilds::withdrawAll() {
  known().asked.clear();
  changed();
}

void Guilds::live() {
  answerRequests();
  DyGuild::get().live();
  // Full hours of the clock are compared, not the time since the last call. When the clock went
  // back, only the mark moves; a long absence is made up for by at most 8760 hours.
  const std::time_t now = ServerTime::now() / hour, passed = now - known().hours;
  if (passed == 0) return;
  known().hours = now;
  if (passed > 0) letOthersWork(static_cast<int>(std::min<std::time_t>(passed, 24 * 365)));
}
