/*
 * Moves the teams of both guilds between the strongholds of the guild war and settles their duels.
 * advance() is the centre: it picks the strongest opponent at the place, lets duel() decide, and
 * changes the holder only when nobody is left to resist. duel() gives out score, sends the loser
 * home and takes vitality from both through tire(). All this works on the one War from the game
 * state, where news for the player is queued as well.
 */
#include "game/GuildWarTeams.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "game/Battles.h"
#include "game/Chats.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Game.h"
#include "game/GuildWar.h"
#include "game/Language.h"
#include "game/Players.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/Team.h"

namespace {

using namespace GuildWarTeams;

constexpr int wonScore = 30, lostScore = 10, takenScore = 20;
constexpr double strengthOfTeams[] = {1, 0.85, 0.7};  // the others' first, second and third

int spell(int stronghold, int side) {
  const War::Spell& spell = war().spells[{stronghold, side}];
  return spell.until > ServerTime::now() ? spell.percent : 0;
}

// Both sides start as a fighter scaled by the guild's bonus plus a running spell, so 10 and 15
// make 25 percent. A side that belongs to the player then gets the real lineup of that team in
// place of what Battles::between() has made.
bool wins(const Record& attacker, const Record& defender, int stronghold) {
  const auto percent = [&](const Record& team) {
    const int side = team.whole("side");
    return GuildWar::bonus(static_cast<GuildWar::Side>(side)) + spell(stronghold, side);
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

// The argument is the side that attacks, so teams of the other one are looked at. Equal vitality
// leaves the earlier in the list; null means that nobody stands there.
Record* defender(int stronghold, int side) {
  Record* strongest = nullptr;
  for (Record& team : war().teams) {
    if (team.whole("place") == stronghold && team.whole("side") != side &&
        (!strongest || team.whole("vitality") > strongest->whole("vitality")))
      strongest = &team;
  }
  return strongest;
}

void tellDuel(const Record& own, const Record& other, bool won) {
  Record news;
  news.set("duel", own.text("number"));
  news.set("player", other.text("player"));
  news.set("won", won);
  war().news.push_back(std::move(news));
}

bool duel(Record& attacker, Record& defender, int stronghold) {
  const bool won = wins(attacker, defender, stronghold);
  war().score[attacker.text("player")] += won ? wonScore : lostScore;
  war().score[defender.text("player")] += won ? lostScore : wonScore;
  for (const Record* team : {&attacker, &defender})
    if (team->text("player") == ownId()) Deeds::did("guild war");
  if (attacker.text("player") == ownId()) tellDuel(attacker, defender, won);
  if (defender.text("player") == ownId() && won) tellDuel(defender, attacker, false);
  goHome(won ? defender : attacker);
  tire(attacker, won ? wonEffort : lostEffort);
  tire(defender, won ? lostEffort : wonEffort);
  return won;
}

}  // namespace

GuildWarTeams::War& GuildWarTeams::war() {
  return Game::state<War>();
}

const std::string& GuildWarTeams::ownId() {
  return RoleData::get().player_info.text("player_id");
}

bool GuildWarTeams::isHome(int stronghold) {
  return ConfigData::get("st_guild_war", stronghold).has("home");
}

// Works on a copy, so the known player keeps the true fight power. With 10000, the second team and
// 20 percent it becomes 10000 * 0.85 * 120 / 100 = 10200.
Record GuildWarTeams::fighter(const Record& team, double percent) {
  Record player;
  if (const Record* known = findPlayer(team.text("player"))) player = *known;
  const double own = strengthOfTeams[std::clamp(team.whole("number"), 1, GuildWar::teamsEach) - 1];
  player.set("fight_power", std::round(player.number("fight_power") * own * (100 + percent) / 100));
  return player;
}

void GuildWarTeams::tire(Record& team, int effort) {
  // Vitality ends at 0 and not below: with 25 left, an effort of 40 spends 25, and the news tells
  // these 25.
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

// One team after the other has to be beaten before somebody else comes in.
GuildWarTeams::Advance GuildWarTeams::advance(Record& team, int stronghold) {
  const int side = team.whole("side");
  Record* other = defender(stronghold, side);
  if (other && !duel(team, *other, stronghold)) return Advance::Beaten;
  // A win can cost the last vitality: a team that came with 20 wins, drops to 0 and is already
  // home, so it must not take the place.
  if (team.whole("vitality") == 0) return Advance::Beaten;
  if (defender(stronghold, side)) return Advance::OthersStand;
  // Points and the chat message come only with a change of holder; moving into a place that its
  // side already holds brings neither.
  if (std::exchange(war().holders[stronghold], side) != side) {
    const std::string &player = team.text("player"),
                      &place = ConfigData::get("st_guild_war", stronghold).text("name");
    war().score[player] += takenScore;
    if (player != ownId()) Chats::hear("war", player, Language::text("guild", "taken", {place}));
  }
  team.set("place", stronghold);
  return Advance::Arrived;
}

void GuildWarTeams::moveOther(int side, Random& random) {
  std::vector<Record*> ready;
  for (Record& team : war().teams) {
    // More than 40 is needed, so that even a lost duel leaves a point.
    if (team.whole("side") == side && team.text("player") != ownId() && team.whole("place") == homes[side] &&
        team.whole("vitality") > lostEffort)
      ready.push_back(&team);
  }
  std::vector<int> goals;
  for (const auto& [place, holder] : war().holders) {
    // Given the opposite side, defender() finds a team of this one. A place that the side holds is
    // thus a goal only while none of its teams stands there.
    if (!isHome(place) && (holder != side || !defender(place, 1 - side))) goals.push_back(place);
  }
  const auto any = [&](const auto& list) {
    return list[static_cast<size_t>(random.below(static_cast<int>(list.size())))];
  };
  if (!ready.empty() && !goals.empty()) advance(*any(ready), any(goals));
}

void GuildWarTeams::rest() {
  for (Record& team : war().teams) {
    const int vitality = team.whole("vitality");
    if (team.whole("place") == homes[team.whole("side")] && vitality < GuildWar::mostVitality)
      team.set("vitality", vitality + 1);
  }
}
