#pragma once

#include <ctime>
#include <deque>
#include <map>
#include <string>
#include <utility>

#include "fight/Random.h"
#include "game/Records.h"

// The field of the guild war and the teams that fight there, for `GuildWar` alone.
namespace GuildWarTeams {

constexpr int homes[] = {1, 5};                 // of the sides
constexpr int wonEffort = 20, lostEffort = 40;  // vitality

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
War& war();

const std::string& ownId();
bool isHome(int stronghold);

Record fighter(const Record& team, double percent);  // how it fights, stronger by so much
void tire(Record& team, int effort);                 // without vitality it goes home

// A team takes a stronghold, or fights the strongest who stands there.
enum class Advance { Beaten, OthersStand, Arrived };
Advance advance(Record& team, int stronghold);
void moveOther(int side, Random& random);  // one of the others advances where nobody of its side stands
void rest();                               // teams at home recover a point

}  // namespace GuildWarTeams
