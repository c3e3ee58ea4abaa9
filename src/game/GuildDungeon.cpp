#include "game/GuildDungeon.h"

#include <algorithm>
#include <map>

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
constexpr int firstLevel = 30;          // of the foes, before the first invasion
constexpr const char* tryCount = "guild dungeon";
const std::string dead = "0";

bool openAt(int hour) {
  return hour >= opens && hour < closes;
}

struct Today {
  int day = Calendar::number(Calendar::Renews::Day);
  bool rewarded = ServerTime::getDate().hour >= closes;
};

std::string lifeOf(const Record& foe) {
  return "life" + foe.text("id");
}

bool fallenIn(const Record& guild, const Record& foe) {
  const std::string& life = guild.text(lifeOf(foe));
  return !life.empty() && !Battles::anyoneLeft(life);
}

std::vector<const Record*> elites() {
  std::vector<const Record*> found;
  for (const auto& [id, foe] : ConfigData::table("st_guild_foe")) {
    if (foe.text("kind") == "elite") found.push_back(&foe);
  }
  return found;
}

// Every other member beats one of the elites in the course of the day.
void letOthersFight(Record& guild, double partOfDay) {
  const auto others = static_cast<double>(Guilds::membersOf(guild.text("name")).size()) - 1;
  const std::vector<const Record*> all = elites();
  const size_t beaten = std::min(all.size(), static_cast<size_t>(std::max(0.0, others * partOfDay)));
  for (size_t i = 0; i < beaten; ++i) {
    if (!fallenIn(guild, *all[i])) guild.set(lifeOf(*all[i]), dead);
  }
}

// For each elite that the guild has beaten, to all its members.
void sendRewards(const Record& guild) {
  std::map<int, int> won;  // amounts by item
  int beaten = 0;
  for (const Record* elite : elites()) {
    if (!fallenIn(guild, *elite)) continue;
    ++beaten;
    for (const Reward& reward : rewardsOf(*elite)) won[reward.item] += reward.amount;
  }
  if (!beaten) return;
  std::vector<Reward> rewards;
  for (auto [item, amount] : won) rewards.push_back({item, amount});
  Mails::send(Language::text("guild", "eliteMail"), guild.text("name"),
              Language::text("guild", "eliteText", {std::to_string(beaten)}), rewards);
}

void beginDay(Record& guild) {
  for (const auto& [id, foe] : ConfigData::table("st_guild_foe")) {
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
  row.set("level", firstLevel + level());
  row.set("life", DyGuild::get().guild_info.text(lifeOf(foe)));
  return Battles::against(row);
}

int GuildDungeon::settle(const Record& foe, const BattleResult& result) {
  Record& guild = DyGuild::get().guild_info;
  Deeds::did("guild dungeon");
  // There are always more of the soldiers.
  if (foe.text("kind") != "soldier" && !fallen(foe))
    guild.set(lifeOf(foe), result.won ? dead : Battles::lifeLeft(result));
  if (!result.won) return 0;
  if (foe.text("kind") == "boss") guild.set("boss", std::max(guild.whole("boss"), level()));
  RoleData::get().change("gold", foe.whole("gold"));
  return foe.whole("gold");
}

void GuildDungeon::live() {
  Today& today = Game::state<Today>();
  const Today now;
  const ServerTime::Date date = ServerTime::getDate();
  const DyGuild own = DyGuild::get();
  const auto close = [&] {
    if (own.joined()) letOthersFight(own.guild_info, 1), sendRewards(own.guild_info);
    today.rewarded = true;
  };
  if (now.day != today.day) {
    if (!today.rewarded && now.day > today.day) close();
    for (Record& guild : Guilds::all()) beginDay(guild);
    today = {now.day, false};
  }
  if (!own.joined()) return;
  if (date.hour >= closes && !today.rewarded) return close();
  if (openAt(date.hour))
    letOthersFight(own.guild_info, (date.hour - opens + date.min / 60.0) / (closes - opens));
}
