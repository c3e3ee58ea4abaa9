/*
 * Runs the war between the player's guild and the one closest to it in strength, on the single
 * state behind war(). live() drives it: it sets up the next war, steps through the time since its
 * last call, settles a war that is over and sets up another. The player's orders, signing up,
 * sending teams and casting, check that state and write to it, mostly telling why they refuse.
 * What happens is queued as news, which nextNews() hands out one by one.
 */
#include "game/GuildWar.h"

#include <algorithm>
#include <cmath>
#include <ctime>
#include <map>
#include <utility>

#include "fight/Random.h"
#include "game/ConfigData.h"
#include "game/DyGuild.h"
#include "game/Game.h"
#include "game/GuildTech.h"
#include "game/GuildWarTeams.h"
#include "game/Guilds.h"
#include "game/Language.h"
#include "game/Mails.h"
#include "game/Notices.h"
#include "game/Rankings.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/Strength.h"
#include "game/Team.h"

namespace {

using namespace GuildWarTeams;
using GuildWar::Foes;
using GuildWar::Own;
using GuildWar::Side;

constexpr int begins = 20, minutes = 60;  // o'clock, and how long it lasts
constexpr int moveEvery = 120;            // seconds between the moves of the others, one on each side
constexpr int firstPoints = 12, pointEvery = 300, vitalityEvery = 60;  // seconds
constexpr int weakerBonus = 10;
constexpr int spellLasts = 300;  // seconds
constexpr size_t named = 3;      // in a war's mail, of those with most points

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
    // Filled anew on each round, because mktime() below rewrites the whole date.
    std::tm date = {};
    localtime_r(&now, &date);
    // May run past the end of the month; mktime() turns such a day into the right date.
    date.tm_mday += days;
    date.tm_hour = begins;
    date.tm_min = date.tm_sec = 0;
    // Lets the library find out whether summer time applies on that day.
    date.tm_isdst = -1;
    const std::time_t start = std::mktime(&date);
    // The weekday can be read only now that mktime() has set it. It counts from Sunday as 0, so
    // wars fall on Tuesday and Thursday. At 20:30 on a Tuesday this still answers the war that
    // runs; from 21:00 on it goes on to Thursday.
    if ((date.tm_wday == 2 || date.tm_wday == 4) && now < start + minutes * 60) return start;
  }
}

// A guild that is not found gives an empty record, so callers need not check for null.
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
  // An id of 0 stands for no opponent. It remains when no other guild has any strength, and
  // running() then stays false.
  int closest = 0;
  double least = 0;
  for (const Record& guild : Guilds::all()) {
    const double distance = std::abs(strengthOf(guild) - strengthOf(own));
    // The own guild is told by its address, so the caller has to pass the record in Guilds::all()
    // and not a copy. With a strength of 500, a guild of 400 is preferred to one of 650, as 100 is
    // less than 150. At equal distance the earlier guild stays.
    if (&guild == &own || strengthOf(guild) == 0 || (closest && distance >= least)) continue;
    closest = guild.whole("id");
    least = distance;
  }
  return closest;
}

void begin(std::time_t start) {
  War& war = GuildWarTeams::war();
  const Record& guild = DyGuild::get().guild_info;
  // Fields not named here fall back to their defaults, which drops what the last war left. The
  // news is carried over, since the report of the last war may not have been read yet.
  war = {.start = start, .guild = guild.whole("id"), .lived = start, .news = std::move(war.news)};
  // Must be set before the teams are made, as guildOf() finds the other side through it.
  war.foes = closestGuild(guild);
  for (const auto& [id, place] : ConfigData::table("st_guild_war")) war.holders[id] = place.whole("side");
  for (Side side : {Own, Foes}) {
    // Each side goes through the strongholds once from the start, and the iterator moves on with
    // each guard, so no two teams guard the same one. When the strongholds run out, the remaining
    // first teams stay at home, as do all the player's teams.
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

// Homes are left out, as a side that holds nothing else is reported as holding nothing.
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

std::string best(const std::vector<GuildWar::Score>& ranking) {
  std::string names;
  // A ranking shorter than three is listed whole.
  for (size_t i = 0; i < std::min(named, ranking.size()); ++i)
    names += (i ? "、" : "") + ranking[i].player->text("name") + ' ' + std::to_string(ranking[i].points);
  return Language::text("guild", "warBest", {names});
}

void settle() {
  War& war = GuildWarTeams::war();
  char date[32];
  std::tm local = {};
  // The report bears the time the war ended, which may be long before the player comes back and
  // this runs.
  const std::time_t end = endOf(war);
  localtime_r(&end, &local);
  std::strftime(date, sizeof date, "%Y.%m.%d   %H:%M", &local);
  std::string report = std::string(date) + '\n' + heldBy(Own) + '\n' + heldBy(Foes);
  // What was not read of the fighting gives way to the report.
  war.news.clear();
  // The reference is used again at the end, so nothing may be removed from the news in between.
  Record& news = war.news.emplace_back();
  news.set("report", report);
  // Without signing up there is the report, but no mail and no rewards.
  if (!war.signedUp) return;
  // Several strongholds may bring the same item; summed up, it takes one entry in the mail.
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
  // A place in the ranking earns its prize only with points, since members without any are ranked
  // too.
  if (own != ranking.end() && own->points) add(Rankings::prizeOf("guild war", place));
  std::vector<Reward> rewards;
  for (auto [item, amount] : won) rewards.push_back({item, amount});
  Mails::send(
      Language::text("guild", "warMail"), guildOf(Own).text("name"),
      report + '\n' + best(ranking) + '\n' + Language::text("guild", "warPlace", {std::to_string(place)}),
      rewards);
  news.set("report", report + '\n' + Language::text("guild", "warMailed"));
}

}  // namespace

bool GuildWar::running() {
  const std::time_t now = ServerTime::now();
  // The end itself no longer counts, so at 21:00 sharp the war is over.
  return war().foes && now >= war().start && now < endOf(war());
}

int GuildWar::secondsLeft() {
  // Counts down to the end while the war runs, and to its start before that.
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
  // Signing up is possible on the day of the war, before it begins as well as while it runs.
  if (!war().foes || today.tm_yday != day.tm_yday) return tell("noWar");
  war().signedUp = true;
  changed();
  tell("signedUp");
}

const Record& GuildWar::foes() {
  return guildOf(Foes);
}

int GuildWar::bonus(Side side) {
  // Only the strictly weaker side gets it; at equal strength neither does.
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
  // Held within the war's length, so nothing is added before the start or after the end. After 25
  // minutes 1500 / 300 = 5 points have joined the first 12, making 17 less what was spent.
  const auto passed = std::clamp<std::time_t>(ServerTime::now() - war().start, 0, minutes * 60);
  return firstPoints + static_cast<int>(passed / pointEvery) - war().spent;
}

int GuildWar::powerOf(const Record& team) {
  // The player's own teams are measured by their present lineup, so changes to it show at once.
  return team.text("player") == ownId() ? Strength::powerOfTeam(RoleData::get().lineup(team.whole("number")))
                                        : fighter(team, 0).whole("fight_power");
}

void GuildWar::send(int number, int stronghold) {
  const std::string& place = ConfigData::get("st_guild_war", stronghold).text("name");
  const std::string name = std::to_string(number);
  // team() answers a const record, so the one to change is looked up again by its id.
  Record* team = war().teams.find(GuildWar::team(number).whole("id"));
  if (!running() || !team) return tell("noWar");
  if (!signedUp()) return tell("notSignedUp");
  if (isHome(stronghold)) return;
  if (team->whole("place") == stronghold) return tell("alreadyThere", {name, place});
  if (ownTeam(number).units.empty()) return tell("noTeam", {name});
  if (team->whole("vitality") < wonEffort) return tell("tired", {name});
  if (pointsLeft() < cost) return tell("noPoints");
  // Charged once all checks have passed but before the outcome is known, so a beaten team has cost
  // its points too.
  war().spent += cost;
  const Advance advanced = advance(*team, stronghold);
  // A defeat adds no news here; otherwise the news tells whether the team got in or met more
  // defenders.
  if (advanced != Advance::Beaten)
    war().news.emplace_back().set("said", advanced == Advance::Arrived
                                              ? Language::text("guild", "sent", {name, place})
                                              : Language::text("guild", "moreThere", {place}));
  changed();
}

int GuildWar::secondsToCast(const Record& skill) {
  // Once the time has passed the answer is 0 and does not turn negative.
  return static_cast<int>(std::max<std::time_t>(0, war().ready[skill.whole("id")] - ServerTime::now()));
}

bool GuildWar::canCast(const Record& skill) {
  // Members who may not lead are refused silently; the other obstacles are told, the first one
  // that applies.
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
  // The wait begins with the cast, even when no team stands there to be touched.
  war().ready[skill.whole("id")] = now + skill.whole("cd");
  const int amount = skill.whole("step") * GuildTech::level(skill);
  const std::string& kind = skill.text("kind");
  // With a step of 5 on level 3 the own side gains 15, or the foes get -15. A new spell on the
  // same place and side replaces the old one and its end.
  if (kind == "stronger") war().spells[{stronghold, Own}] = {amount, now + spellLasts};
  if (kind == "weaker") war().spells[{stronghold, Foes}] = {-amount, now + spellLasts};
  // A strike on a home leaves its teams this much, while elsewhere it may take all they have. A
  // team of 20 struck for 30 in a stronghold loses 20, as the loss is held between 0 and the
  // amount.
  const int spared = isHome(stronghold) ? lostEffort + 1 : 0;  // to set out once more
  for (Record& team : war().teams) {
    if (team.whole("place") != stronghold) continue;
    if (kind == "strike" && team.whole("side") == Foes)
      tire(team, std::clamp(team.whole("vitality") - spared, 0, amount));
    if (kind == "heal" && team.whole("side") == Own)
      team.set("vitality", std::min(mostVitality, team.whole("vitality") + amount));
  }
  tell("cast", {skill.text("name")});
  changed();
  return true;
}

Record GuildWar::nextNews() {
  std::deque<Record>& news = war().news;
  // An empty record tells the caller that there is no more news.
  if (news.empty()) return {};
  Record next = std::move(news.front());
  news.pop_front();
  return next;
}

// Takes in the members of both guilds, including those who have no points yet. The sort is stable,
// so among equal points the own guild's members come first, in the order of their guild.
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
  War& war = GuildWarTeams::war();
  // After a change of guild the old state is cleared entirely, so begin() finds no news of the
  // former guild to carry over.
  if (war.guild != own.guild_info.whole("id")) war = {}, begin(nextStart());
  // Steps never go beyond the end of the war, however late the call comes.
  const std::time_t now = ServerTime::now(), until = std::min(now, endOf(war));
  // A step is taken when its minute is over: called after five minutes away, this makes five
  // steps. lived remembers how far the war has been played, so no minute is played twice.
  for (; war.foes && war.lived + vitalityEvery <= until; war.lived += vitalityEvery) {
    rest();
    const std::time_t passed = war.lived - war.start;
    // The others move on every second step, at 0, 120, 240 seconds and so on; at 60 there is just
    // the rest.
    if (passed % moveEvery) continue;
    // Seeded with the time of the step, so its draws do not depend on when the step is caught up
    // with.
    Random random(static_cast<std::uint64_t>(war.lived));
    for (int side : {Own, Foes}) moveOther(side, random);
  }
  // Has to come before begin(), which replaces the teams and holders that the report and rewards
  // are taken from.
  if (now >= endOf(war) && war.foes) settle();
  // Once a war has ended, nextStart() gives a later time than its start. The new war then takes
  // its place at once, which is why settle() runs a single time for each war.
  if (const std::time_t next = nextStart(); next != war.start) begin(next);
}
