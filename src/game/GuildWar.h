#pragma once

#include <string>
#include <vector>

#include "game/Records.h"

// The war of the player's guild against another one, on Tuesdays and Thursdays. Everybody on both sides has
// three teams that take the strongholds of the table "st_guild_war" and hold them against whoever comes.
namespace GuildWar {

constexpr int teamsEach = 3;
constexpr int cost = 2;  // action points for sending a team out
constexpr int mostVitality = 100;

enum Side { Own, Foes };

bool running();
int secondsLeft();  // until it ends or, before that, until it begins
bool signedUp();
void signUp();

const Record& foes();  // the other guild
// What the weaker guild's teams gain, in percent; 0 for the stronger one.
int bonus(Side side);
Side holder(int stronghold);

// A team has its "side", "number", whose it is ("player"), its "vitality" and the "place" where it stands.
std::vector<const Record*> teamsAt(int stronghold);
const Record& team(int number);  // the player's
int pointsLeft();                // action points
int powerOf(const Record& team);

// A team of the player's goes to a stronghold and fights whoever stands there.
void send(int number, int stronghold);

int secondsToCast(const Record& skill);
bool canCast(const Record& skill);  // otherwise says why not
bool cast(const Record& skill, int stronghold);

// Hands out, one by one, what the player should see: the "duel" of a team with another "player", "won" or
// not, unless it has just held its place; a "team" that has gone home after it has spent its last "vitality";
// what is "said" of a team that was sent; the "report" of a war. Empty when there is nothing new.
Record nextNews();

struct Score {
  const Record* player;
  int points;
};
std::vector<Score> ranking();

void live();

}  // namespace GuildWar
