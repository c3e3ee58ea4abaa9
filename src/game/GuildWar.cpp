#include "game/GuildWar.h"

#include <algorithm>
#include <cmath>
#include <ctime>
#include <deque>
#include <map>
#include <utility>

#include "fight/Random.h"
#include "game/Battles.h"
#include "game/Chats.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/DyGuild.h"
#include "game/Game.h"
#include "game/GuildTech.h"
#include "game/Guilds.h"
#include "game/Language.h"
#include "game/Mails.h"
#include "game/Notices.h"
#include "game/Players.h"
#include "game/Rankings.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/Strength.h"
#include "game/Team.h"

namespace {

using GuildWar::Foes;
using GuildWar::Own;
using GuildWar::Side;

constexpr int begins = 20, minutes = 60;  // o'clock, and how long it lasts
constexpr int homes[] = {1, 5};           // of the sides
constexpr int moveEvery = 120;            // seconds between the moves of the others, one on each side
constexpr int firstPoints = 12, pointEvery = 300, vitalityEvery = 60;  // seconds
constexpr int wonEffort = 20, lostEffort = 40;                         // vitality
constexpr int wonScore = 30, lostScore = 10, takenScore = 20;
constexpr int weakerBonus = 10;
constexpr int spellLasts = 300;                       // seconds
constexpr double strengthOfTeams[] = {1, 0.85, 0.7};  // the others' first, second and third

struct War {
  std::time_t start = 0;
  int guild = 0, foes = 0;  // ids
  Records teams{};
  std::map<int, int> holders{};        // sides, by stronghold
  std::map<std::string, int> score{};  // by player
  std::time_t lived = 0;               // how far the others have moved
  int spent = 0;                       // action points
  bool signedUp = false;
  struct Spell {
    int percent = 0;
    std::time_t until = 0;
  };
  std::map<std::pair<int, int>, Spell> spells{};  // by stronghold and side
  std::map<int, std::time_t> ready{};             // when a skill can be cast again
  std::deque<Record> news{};
};

War& war() {
  return Game::state<War>();
}

void tell(const char* text, std::initializer_list<std::string> values = {}) {
  Notices::say(Language::text("guild", text, values));
}

std::time_t endOf(const War& war) {
  return war.start + minutes * 60;
}

// The war that runs or is the next to come.
std::time_t nextStart() {
  const std::time_t now = ServerTime::now();
  for (int days = 0;; ++days) {
    std::tm date = {};
    localtime_r(&now, &date);
    date.tm_mday += days;
    date.tm_hour = begins;
    date.tm_min = date.tm_sec = 0;
    date.tm_isdst = -1;
    const std::time_t start = std::mktime(&date);
    if ((date.tm_wday == 2 || date.tm_wday == 4) && now < start + minutes * 60) return start;
  }
}

const std::string& ownId() {
  return RoleData::get().player_info.text("player_id");
}

const Record& guildOf(int side) {
  static const Record none;
  const Record* guild = Guilds::all().find(side == Own ? war().guild : war().foes);
  return guild ? *guild : none;
}

double strengthOf(const Record& guild) {
  double power = 0;
  for (const Record* member : Guilds::membersOf(guild.text("name"))) power += member->number("fight_power");
  return power;
}

// The guild that comes closest in strength.
int closestGuild(const Record& own) {
  int closest = 0;
  double least = 0;
  for (const Record& guild : Guilds::all()) {
    const double distance = std::abs(strengthOf(guild) - strengthOf(own));
    if (&guild == &own || strengthOf(guild) == 0 || (closest && distance >= least)) continue;
    closest = guild.whole("id");
    least = distance;
  }
  return closest;
}

bool isHome(int stronghold) {
  return ConfigData::get("st_guild_war", stronghold).has("home");
}

void begin(std::time_t start) {
  War& war = ::war();
  const Record& guild = DyGuild::get().guild_info;
  war = {.start = start, .guild = guild.whole("id"), .lived = start, .news = std::move(war.news)};
  war.foes = closestGuild(guild);
  for (const auto& [id, place] : ConfigData::table("st_guild_war")) war.holders[id] = place.whole("side");
  for (Side side : {Own, Foes}) {
    auto guarded = war.holders.begin();
    for (const Record* member : Guilds::membersOf(guildOf(side).text("name"))) {
      for (int number = 1; number <= GuildWar::teamsEach; ++number) {
        Record team;
        team.set("id", static_cast<double>(war.teams.size()) + 1);
        team.set("side", side);
        team.set("player", member->text("player_id"));
        team.set("number", number);
        team.set("vitality", GuildWar::mostVitality);
        team.set("place", homes[side]);
        // The first team of everybody else guards what is theirs.
        while (guarded != war.holders.end() && (guarded->second != side || isHome(guarded->first))) ++guarded;
        if (number == 1 && member->text("player_id") != ownId() && guarded != war.holders.end())
          team.set("place", (guarded++)->first);
        war.teams.add(std::move(team));
      }
    }
  }
}

int spell(int stronghold, int side) {
  const War::Spell& spell = war().spells[{stronghold, side}];
  return spell.until > ServerTime::now() ? spell.percent : 0;
}

// How a team fights at a stronghold.
Record fighter(const Record& team, double percent) {
  Record player;
  if (const Record* known = findPlayer(team.text("player"))) player = *known;
  const double own = strengthOfTeams[std::clamp(team.whole("number"), 1, GuildWar::teamsEach) - 1];
  player.set("fight_power", std::round(player.number("fight_power") * own * (100 + percent) / 100));
  return player;
}

bool wins(const Record& attacker, const Record& defender, int stronghold) {
  const auto percent = [&](const Record& team) {
    const int side = team.whole("side");
    return GuildWar::bonus(static_cast<Side>(side)) + spell(stronghold, side);
  };
  BattleRecord battle =
      Battles::between(fighter(attacker, percent(attacker)), fighter(defender, percent(defender)));
  for (auto [team, side] : {std::pair(&attacker, &battle.own), {&defender, &battle.enemy}}) {
    if (team->text("player") != ownId()) continue;
    BattleSide lineup = ownTeam(team->whole("number"), 0, percent(*team));
    side->units = std::move(lineup.units);
    side->master = lineup.master;
    side->holySoul = lineup.holySoul;
  }
  return Battles::fightOut(battle).won;
}

void goHome(Record& team) {
  team.set("place", homes[team.whole("side")]);
}

// A team without vitality goes home, and its player hears of it.
void tire(Record& team, int effort) {
  const int spent = std::min(effort, team.whole("vitality"));
  team.add("vitality", -spent);
  if (team.whole("vitality") > 0) return;
  goHome(team);
  if (team.text("player") != ownId()) return;
  Record news;
  news.set("team", team.text("number"));
  news.set("vitality", spent);
  war().news.push_back(std::move(news));
}

Record* defender(int stronghold, int side) {
  Record* strongest = nullptr;
  for (Record& team : war().teams) {
    if (team.whole("place") == stronghold && team.whole("side") != side &&
        (!strongest || team.whole("vitality") > strongest->whole("vitality")))
      strongest = &team;
  }
  return strongest;
}

bool duel(Record& attacker, Record& defender, int stronghold) {
  const bool won = wins(attacker, defender, stronghold);
  war().score[attacker.text("player")] += won ? wonScore : lostScore;
  war().score[defender.text("player")] += won ? lostScore : wonScore;
  for (const Record* team : {&attacker, &defender})
    if (team->text("player") == ownId()) Deeds::did("guild war");
  if (attacker.text("player") == ownId()) {
    Record news;
    news.set("duel", attacker.text("number"));
    news.set("player", defender.text("player"));
    news.set("won", won);
    war().news.push_back(std::move(news));
  }
  goHome(won ? defender : attacker);
  tire(attacker, won ? wonEffort : lostEffort);
  tire(defender, won ? lostEffort : wonEffort);
  return won;
}

enum class Advance { Beaten, OthersStand, Arrived };

// One team after the other has to be beaten before somebody else comes in.
Advance advance(Record& team, int stronghold) {
  const int side = team.whole("side");
  Record* other = defender(stronghold, side);
  if (other && !duel(team, *other, stronghold)) return Advance::Beaten;
  if (team.whole("vitality") == 0) return Advance::Beaten;
  if (defender(stronghold, side)) return Advance::OthersStand;
  if (std::exchange(war().holders[stronghold], side) != side) {
    const std::string &player = team.text("player"),
                      &place = ConfigData::get("st_guild_war", stronghold).text("name");
    war().score[player] += takenScore;
    if (player != ownId()) Chats::hear("war", player, Language::text("guild", "taken", {place}));
  }
  team.set("place", stronghold);
  return Advance::Arrived;
}

// One of the others goes where nobody of its side stands.
void moveOther(int side, Random& random) {
  std::vector<Record*> ready;
  for (Record& team : war().teams) {
    if (team.whole("side") == side && team.text("player") != ownId() && team.whole("place") == homes[side] &&
        team.whole("vitality") > lostEffort)
      ready.push_back(&team);
  }
  std::vector<int> goals;
  for (const auto& [place, holder] : war().holders) {
    if (!isHome(place) && (holder != side || !defender(place, 1 - side))) goals.push_back(place);
  }
  const auto any = [&](const auto& list) {
    return list[static_cast<size_t>(random.below(static_cast<int>(list.size())))];
  };
  if (!ready.empty() && !goals.empty()) advance(*any(ready), any(goals));
}

// At home teams recover, a point at a time.
void rest() {
  for (Record& team : war().teams) {
    const int vitality = team.whole("vitality");
    if (team.whole("place") == homes[team.whole("side")] && vitality < GuildWar::mostVitality)
      team.set("vitality", vitality + 1);
  }
}

std::string heldBy(int side) {
  std::string names;
  for (const auto& [place, holder] : war().holders) {
    if (holder == side && !isHome(place))
      names += (names.empty() ? "" : "、") + ConfigData::get("st_guild_war", place).text("name");
  }
  const std::string& guild = guildOf(side).text("name");
  return names.empty() ? Language::text("guild", "heldNothing", {guild})
                       : Language::text("guild", "held", {guild, names});
}

void settle() {
  War& war = ::war();
  char date[32];
  std::tm local = {};
  const std::time_t end = endOf(war);
  localtime_r(&end, &local);
  std::strftime(date, sizeof date, "%Y.%m.%d   %H:%M", &local);
  std::string report = std::string(date) + '\n' + heldBy(Own) + '\n' + heldBy(Foes);
  war.news.clear();
  Record& news = war.news.emplace_back();
  news.set("report", report);
  if (!war.signedUp) return;
  std::map<int, int> won;  // amounts by item
  const auto add = [&won](const Record& row) {
    for (const Reward& reward : rewardsOf(row)) won[reward.item] += reward.amount;
  };
  for (const auto& [place, holder] : war.holders) {
    if (holder == Own) add(ConfigData::get("st_guild_war", place));
  }
  const std::vector<GuildWar::Score> ranking = GuildWar::ranking();
  const auto own = std::find_if(ranking.begin(), ranking.end(), [](const GuildWar::Score& one) {
    return one.player->text("player_id") == ownId();
  });
  const int place = static_cast<int>(own - ranking.begin()) + 1;
  if (own != ranking.end() && own->points) add(Rankings::prizeOf("guild war", place));
  std::vector<Reward> rewards;
  for (auto [item, amount] : won) rewards.push_back({item, amount});
  Mails::send(Language::text("guild", "warMail"), guildOf(Own).text("name"),
              report + '\n' + Language::text("guild", "warPlace", {std::to_string(place)}), rewards);
  news.set("report", report + '\n' + Language::text("guild", "warMailed"));
}

}  // namespace

bool GuildWar::running() {
  const std::time_t now = ServerTime::now();
  return war().foes && now >= war().start && now < endOf(war());
}

int GuildWar::secondsLeft() {
  return static_cast<int>(
      std::max<std::time_t>(0, (running() ? endOf(war()) : war().start) - ServerTime::now()));
}

bool GuildWar::signedUp() {
  return war().signedUp;
}

void GuildWar::signUp() {
  const std::time_t now = ServerTime::now();
  std::tm today = {}, day = {};
  localtime_r(&now, &today);
  localtime_r(&war().start, &day);
  if (!war().foes || today.tm_yday != day.tm_yday) return tell("noWar");
  war().signedUp = true;
  changed();
  tell("signedUp");
}

const Record& GuildWar::foes() {
  return guildOf(Foes);
}

int GuildWar::bonus(Side side) {
  return strengthOf(guildOf(side)) < strengthOf(guildOf(side == Own ? Foes : Own)) ? weakerBonus : 0;
}

GuildWar::Side GuildWar::holder(int stronghold) {
  return static_cast<Side>(war().holders[stronghold]);
}

std::vector<const Record*> GuildWar::teamsAt(int stronghold) {
  std::vector<const Record*> found;
  for (const Record& team : war().teams) {
    if (team.whole("place") == stronghold) found.push_back(&team);
  }
  return found;
}

const Record& GuildWar::team(int number) {
  static const Record none;
  for (const Record& team : war().teams) {
    if (team.whole("number") == number && team.text("player") == ownId()) return team;
  }
  return none;
}

int GuildWar::pointsLeft() {
  const auto passed = std::clamp<std::time_t>(ServerTime::now() - war().start, 0, minutes * 60);
  return firstPoints + static_cast<int>(passed / pointEvery) - war().spent;
}

int GuildWar::powerOf(const Record& team) {
  return team.text("player") == ownId() ? Strength::powerOfTeam(RoleData::get().lineup(team.whole("number")))
                                        : fighter(team, 0).whole("fight_power");
}

void GuildWar::send(int number, int stronghold) {
  const std::string& place = ConfigData::get("st_guild_war", stronghold).text("name");
  const std::string name = std::to_string(number);
  Record* team = war().teams.find(GuildWar::team(number).whole("id"));
  if (!running() || !team) return tell("noWar");
  if (!signedUp()) return tell("notSignedUp");
  if (isHome(stronghold)) return;
  if (team->whole("place") == stronghold) return tell("alreadyThere", {name, place});
  if (ownTeam(number).units.empty()) return tell("noTeam", {name});
  if (team->whole("vitality") < wonEffort) return tell("tired", {name});
  if (pointsLeft() < cost) return tell("noPoints");
  war().spent += cost;
  const Advance advanced = advance(*team, stronghold);
  if (advanced == Advance::Arrived) tell("sent", {name, place});
  if (advanced == Advance::OthersStand) tell("moreThere", {place});
  changed();
}

int GuildWar::secondsToCast(const Record& skill) {
  return static_cast<int>(std::max<std::time_t>(0, war().ready[skill.whole("id")] - ServerTime::now()));
}

bool GuildWar::canCast(const Record& skill) {
  if (!DyGuild::get().mayLead()) return false;
  const char* problem = !running()                     ? "noWar"
                        : GuildTech::level(skill) == 0 ? "notLearned"
                        : secondsToCast(skill) > 0     ? "cooling"
                                                       : nullptr;
  if (problem) tell(problem);
  return !problem;
}

bool GuildWar::cast(const Record& skill, int stronghold) {
  if (!canCast(skill)) return false;
  const std::time_t now = ServerTime::now();
  war().ready[skill.whole("id")] = now + skill.whole("cd");
  const int amount = skill.whole("step") * GuildTech::level(skill);
  const std::string& kind = skill.text("kind");
  if (kind == "stronger") war().spells[{stronghold, Own}] = {amount, now + spellLasts};
  if (kind == "weaker") war().spells[{stronghold, Foes}] = {-amount, now + spellLasts};
  for (Record& team : war().teams) {
    if (team.whole("place") != stronghold) continue;
    if (kind == "strike" && team.whole("side") == Foes) tire(team, amount);
    if (kind == "heal" && team.whole("side") == Own)
      team.set("vitality", std::min(mostVitality, team.whole("vitality") + amount));
  }
  tell("cast", {skill.text("name")});
  changed();
  return true;
}

Record GuildWar::nextNews() {
  std::deque<Record>& news = war().news;
  if (news.empty()) return {};
  Record next = std::move(news.front());
  news.pop_front();
  return next;
}

std::vector<GuildWar::Score> GuildWar::ranking() {
  std::vector<Score> ranking;
  for (int side : {Own, Foes}) {
    for (const Record* member : Guilds::membersOf(guildOf(side).text("name")))
      ranking.push_back({member, war().score[member->text("player_id")]});
  }
  std::stable_sort(ranking.begin(), ranking.end(),
                   [](const Score& a, const Score& b) { return a.points > b.points; });
  return ranking;
}

void GuildWar::live() {
  const DyGuild own = DyGuild::get();
  if (!own.joined()) return;
  War& war = ::war();
  if (war.guild != own.guild_info.whole("id")) war = {}, begin(nextStart());
  const std::time_t now = ServerTime::now(), until = std::min(now, endOf(war));
  for (; war.foes && war.lived + vitalityEvery <= until; war.lived += vitalityEvery) {
    rest();
    const std::time_t passed = war.lived - war.start;
    if (passed % moveEvery) continue;
    Random random(static_cast<std::uint64_t>(war.lived));
    for (int side : {Own, Foes}) moveOther(side, random);
  }
  if (now >= endOf(war) && war.foes) settle();
  if (const std::time_t next = nextStart(); next != war.start) begin(next);
}
