#pragma once

#include <string>
#include <vector>

#include "game/Record.h"

// The king war of every week: eight players of this server meet in three rounds until Friday, and once more
// at the weekend. A match is three fights between their three teams. Players are known by their IDs.
namespace KingWar {

constexpr int honour = 39913;  // the item that matches and guesses bring

enum Stage { Weekdays, Weekend };
Stage stage();  // of today

struct Match {
  struct Fight {
    bool won;    // by the first player
    int battle;  // see Battles::kept
  };
  Stage stage;
  int place;               // among the stage's matches
  int round;               // a row of the table "st_king_war"
  std::string players[2];  // empty until they are known
  std::vector<Fight> fights;

  bool fought() const { return !fights.empty(); }
  const std::string& winner() const;  // empty until it is fought
};
// The four first ones, the two of their winners and the final.
const std::vector<Match>& matches(Stage stage);
std::vector<const Match*> ownMatches();  // those that were fought, the latest first

// The round that is fought next in this week, and the one on which bets are taken now; null for none.
const Record* nextRound();
const Record* bettingRound();
std::string timeOf(const Record& round, const char* when);  // "from", "until" or "fought"

// The player signs up until the first bets are taken.
bool signUpOpen();
bool signedUp();
void signUp();
// Whether the three teams take the field in any order.
bool randomOrder();
void changeOrder();

// Bets on who wins a match of the round are in diamonds, and settled after it.
constexpr int betStep = 50;
int betLeft();                             // how much more the player can set in this round
int staked();                              // by the player, on everybody in this round
int allStakes(const std::string& player);  // by everybody
bool bet(const std::string& player, int diamonds);

int best();  // the player's best result: 0 none, 1 one of the last eight, up to 4 for the champion

struct Champion {
  int edition;
  std::string player;
};
std::vector<Champion> champions(int count);  // the latest first

void live();

}  // namespace KingWar
