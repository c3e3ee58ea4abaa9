/*
 * Runs the daily invasion of a guild's land. What is left of a foe's life is a field of the
 * guild's record, so wounds last from one fight to the next. A fight goes through enter(), which
 * counts the try, battle(), which starts from the stored life, and settle(), which writes the new
 * one. live() is meant to be called again and again: it changes the day, lets the other members
 * beat elites as the hours pass and mails the rewards at closing time.
 */
#include "game/GuildDungeon.h"

#include <algorithm>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/DyGuild.h"
#include "game/Game.h"
#include "game/Guilds.h"
#include "game/Language.h"
#include "game/Mails.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"

namespace {

constexpr int opens = 10, closes = 22;  // o'clock; then the rewards are sent
constexpr int levelsAnInvasion = 6;     // of the foes
constexpr const char* tryCount = "guild dungeon";
const std::string dead = "0";

bool openAt(int hour) {
  return hour >= opens && hour < closes;
}

struct Today {
  int day = Calendar::number(Calendar::Renews::Day);
  // A game begun at 15:00 on day 100 starts with 99 here, so the rewards of day 100 are still to
  // come. Begun at 23:00 it starts with 100, and nothing is sent for the evening it missed.
  int rewarded = ServerTime::getDate().hour < closes ? day - 1 : day;  // the last day that was
};

std::string lifeOf(const Record& foe) {
  return "life" + foe.text("id");
}

bool fallenIn(const Record& guild, const Record& foe) {
  // An empty text means that the foe is unhurt, which must not be taken for fallen.
  const std::string& life = guild.text(lifeOf(foe));
  return !life.empty() && !Battles::anyoneLeft(life);
}

using Foes = std::vector<const Record*>;

Foes elites() {
  Foes found;
  for (const auto& [id, foe] : ConfigData::table("st_guild_foe")) {
    if (foe.text("kind") == "elite") found.push_back(&foe);
  }
  return found;
}

// Every other member beats one of the elites in the course of the day.
void letOthersFight(Record& guild, double partOfDay) {
  // One less, for the player, who fights in person. A guild without members would give -1, which
  // the bound below turns into 0 before it becomes a size.
  const auto others = static_cast<double>(Guilds::membersOf(guild.text("name")).size()) - 1;
  const Foes all = elites();
  const size_t beaten = std::min(all.size(), static_cast<size_t>(std::max(0.0, others * partOfDay)));
  // With 9 members and half the day gone, the first 4 elites of the table have to be down. Those
  // already fallen count among them, so calling this again at the same hour changes nothing.
  for (size_t i = 0; i < beaten; ++i) {
    if (!fallenIn(guild, *all[i])) guild.set(lifeOf(*all[i]), dead);
  }
}

// For each elite that the guild has beaten, to all its members.
void sendRewards(const Record& guild, const Foes& beaten) {
  if (beaten.empty()) return;
  std::vector<Reward> rewards;
  for (const Record* elite : beaten) {
    const std::vector<Reward> more = rewardsOf(*elite);
    rewards.insert(rewards.end(), more.begin(), more.end());
  }
  Mails::send(Language::text("guild", "eliteMail"), guild.text("name"),
              Language::text("guild", "eliteText", {std::to_string(beaten.size())}), rewards);
}

bool rewardsSent() {
  const Today& today = Game::state<Today>();
  return today.rewarded >= today.day;
}

void beginDay(Record& guild) {
  for (const auto& [id, foe] : ConfigData::table("st_guild_foe")) {
    // The boss has to be judged before its life is removed, as without one it would count as
    // unhurt.
    if (foe.text("kind") == "boss" && fallenIn(guild, foe)) guild.add("invasion", 1);
    guild.remove(lifeOf(foe));
  }
}

}  // namespace

int GuildDungeon::level() {
  return DyGuild::get().guild_info.whole("invasion");
}

int GuildDungeon::triesLeft() {
  return std::max(0, tries - Calendar::done(tryCount));
}

bool GuildDungeon::fallen(const Record& foe) {
  return fallenIn(DyGuild::get().guild_info, foe);
}

bool GuildDungeon::enter(const Record& foe) {
  // The first problem that applies is the one told, and no try is counted for it.
  const char* problem = !openAt(ServerTime::getDate().hour) ? "dungeonClosed"
                        : fallen(foe)                       ? "defeated"
                        : triesLeft() == 0                  ? "noAttempts"
                                                            : nullptr;
  if (problem) {
    Notices::say(Language::text("guild", problem));
    return false;
  }
  Calendar::count(tryCount);
  return true;
}

BattleRecord GuildDungeon::battle(const Record& foe) {
  Record row = foe;
  // A third invasion brings foes of level 18.
  row.set("level", levelsAnInvasion * level());
  row.set("life", DyGuild::get().guild_info.text(lifeOf(foe)));
  return Battles::against(row);
}

// The late reward must be decided before the life is written, since a foe marked dead would count
// as fallen already. A foe that others felled during the fight keeps its state, yet a win still
// brings its gold.
int GuildDungeon::settle(const Record& foe, const BattleResult& result) {
  Record& guild = DyGuild::get().guild_info;
  Deeds::did("guild dungeon");
  // Whoever began before the end may win after it.
  if (result.won && foe.text("kind") == "elite" && !fallen(foe) && rewardsSent()) sendRewards(guild, {&foe});
  // There are always more of the soldiers.
  if (foe.text("kind") != "soldier" && !fallen(foe))
    guild.set(lifeOf(foe), result.won ? dead : Battles::lifeLeft(result));
  if (!result.won) return 0;
  // Keeps the highest level at which the boss was beaten.
  if (foe.text("kind") == "boss") guild.set("boss", std::max(guild.whole("boss"), level()));
  RoleData::get().change("gold", foe.whole("gold"));
  return foe.whole("gold");
}

void GuildDungeon::live() {
  Today& today = Game::state<Today>();
  const int day = Calendar::number(Calendar::Renews::Day);
  const ServerTime::Date date = ServerTime::getDate();
  const DyGuild own = DyGuild::get();
  // Does its work once a day: the day is marked as rewarded even when the player has no guild.
  const auto close = [&] {
    if (rewardsSent()) return;
    if (own.joined()) {
      // The whole day is over, so the others finish their share before the beaten elites are
      // gathered.
      letOthersFight(own.guild_info, 1);
      Foes beaten = elites();
      std::erase_if(beaten, [&](const Record* elite) { return !fallenIn(own.guild_info, *elite); });
      sendRewards(own.guild_info, beaten);
    }
    today.rewarded = today.day;
  };
  if (day != today.day) {
    // Closing comes before beginDay(), which wipes the lives that the rewards are counted from. If
    // the clock was set back, the day changes without rewards.
    if (day > today.day) close();
    for (Record& guild : Guilds::all()) beginDay(guild);
    today.day = day;
  }
  if (date.hour >= closes) return close();
  // At 16:00 half of the twelve hours has passed, which gives 0.5.
  if (own.joined() && openAt(date.hour))
    letOthersFight(own.guild_info, (date.hour - opens + date.min / 60.0) / (closes - opens));
}
