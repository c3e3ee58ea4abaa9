/*
 * Runs a weekly knock-out of eight players in two stages, with bets, mails and a list of
 * champions. Rounds are caught up on demand: upToDate ends an old week, draws the players and
 * fights the rounds whose hour has passed. setUp lays out the seven matches of a stage, and
 * fightRound passes the winners on, mails the player and settles the bets. Rounds are numbered 0
 * to 5 over both stages, while the ids of their rows begin at 1.
 */
#include "game/KingWar.h"

#include <algorithm>
#include <map>
#include <numeric>
#include <utility>

#include "fight/Random.h"
#include "game/Battles.h"
#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Game.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Lineups.h"
#include "game/Mails.h"
#include "game/Notices.h"
#include "game/Players.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/words.h"

namespace {

constexpr int rounds = 3, entrants = 8;  // of each stage
constexpr int firstOf[] = {0, 4, 6, 7};  // match of each round, and the end
constexpr int mostDiamonds = 500;        // a round
constexpr int honourADiamond = 4;        // for a right guess
constexpr int firstWeek = 2918;          // of the war, as the calendar counts them

struct Bet {
  std::string player;
  int diamonds;
};

struct War {
  int week = 0;
  std::vector<KingWar::Match> matches[2];
  // Counted over both stages, so it is also the number of the next round: 4 means that the
  // weekdays and the weekend's first round are over.
  int fought = 0;  // rounds
  bool signedUp = false, drawn = false;
  std::vector<Bet> bets;  // in the next round
  // What outlasts the week.
  bool randomOrder = false;
  int best = 0;
  std::map<int, std::string> champions;  // by week
};

// The bare state, which may still be last week's. Whatever fightRound calls has to use this and
// not upToDate: fought is raised only at the round's end, so upToDate would begin the same round
// again.
War& war() {
  return Game::state<War>();
}

std::string say(std::string_view name, std::initializer_list<std::string> values = {}) {
  return Language::text("kingwar", name, values);
}

const std::string& self() {
  return RoleData::get().player_info.text("player_id");
}

std::string nameOf(const std::string& id) {
  const Record* player = findPlayer(id);
  return player ? player->text("name") : "";
}

// Hours since Monday began.
double hour(const Record& round, const char* when) {
  // Two words, the weekday from 1 and the hour: "5 20" gives 24 * 4 + 20 = 116. Anything shorter
  // counts as 0, the start of the week.
  const std::vector<std::string> time = words(round.text(when));
  return time.size() < 2 ? 0 : 24 * (wholeOf(time[0]) - 1) + wholeOf(time[1]);
}

double hourNow() {
  const ServerTime::Date now = ServerTime::getDate();
  return 24 * (now.weekday - 1) + now.hour + now.min / 60.0;
}

const Record& roundRow(int number) {
  return ConfigData::get("st_king_war", number + 1);
}

// The strongest of the server, and the player who has signed up for it.
std::vector<std::string> draw(bool withPlayer) {
  std::vector<const Record*> others;
  for (const Record& player : knownPlayers()) {
    if (player.text("player_id") != self()) others.push_back(&player);
  }
  std::stable_sort(others.begin(), others.end(), [](const Record* one, const Record* other) {
    return one->number("fight_power") > other->number("fight_power");
  });
  std::vector<std::string> all;
  if (withPlayer) all.push_back(self());
  for (const Record* player : others) {
    if (all.size() < entrants) all.push_back(player->text("player_id"));
  }
  // With fewer than eight players known, the places left over are empty strings.
  all.resize(entrants);
  return all;
}

template <class T>
void shuffle(std::vector<T>& all, int seed) {
  Random random(static_cast<std::uint64_t>(seed));
  for (size_t i = all.size(); i > 1; --i)
    std::swap(all[i - 1], all[static_cast<size_t>(random.below(static_cast<int>(i)))]);
}

void setUp(KingWar::Stage stage, std::vector<std::string> players) {
  // Twice the week plus the stage is a seed that no other week or stage has. The players come as a
  // copy, so each stage shuffles the same draw anew.
  shuffle(players, 2 * war().week + stage);
  std::vector<KingWar::Match>& matches = war().matches[stage];
  matches.clear();
  for (int round = 0; round < rounds; ++round) {
    for (int i = firstOf[round]; i < firstOf[round + 1]; ++i)
      matches.push_back({stage, i, roundRow(rounds * stage + round).whole("id"), {}, {}});
  }
  for (size_t i = 0; i < entrants; ++i) matches[i / 2].players[i % 2] = players[i];
}

// Three teams against three: who has none of that number sends the one that usually fights.
void fight(KingWar::Match& match, int seed) {
  const Record *one = findPlayer(match.players[0]), *other = findPlayer(match.players[1]);
  // The match then stays without fights, so its winner is empty and the next round gets an empty
  // name.
  if (!one || !other) return;
  const bool own = match.players[0] == self() || match.players[1] == self();
  std::vector<int> lineups = {1, 2, 3};
  if (war().randomOrder) shuffle(lineups, seed);
  BattleRecord battle;
  for (int lineup : lineups) {
    const int sent = Lineups::size(RoleData::get().lineup(lineup)) > 0 ? lineup : 0;
    if (own || match.fights.empty()) battle = Battles::between(*one, *other, sent);  // others have one team
    // The team's number goes into the seed, not its turn, so a shuffled order leaves each team's
    // seed as it was.
    battle.seed = seed + lineup;
    const BattleResult result = Battles::fightOut(battle);
    match.fights.push_back({result.won, Battles::keep(result.record)});
  }
}

void tellOwn(const KingWar::Match& match, int round) {
  const bool first = match.players[0] == self();
  if (!first && match.players[1] != self()) return;
  const bool won = match.winner() == self();
  // Losing in the first round gives 1, winning the final 1 + 2 + 1 = 4. The maximum carries over
  // from week to week.
  war().best = std::max(war().best, 1 + round + won);
  // The match holds the row's id already; roundRow would add one to it and take the row after.
  const Record& row = ConfigData::get("st_king_war", match.round);
  Mails::send(say("warTheme"), say("from"),
              say(won ? "warWon" : "warLost", {row.text("name"), nameOf(match.players[first])}),
              won ? rewardsOf(row) : std::vector<Reward>{});
}

void settle(const Bet& bet, const Record& round, const std::vector<std::string>& winners) {
  const bool won = std::find(winners.begin(), winners.end(), bet.player) != winners.end();
  std::vector<Reward> earned;
  // The stake was paid when the bet was made: 100 diamonds on a winner bring 400 honour, a wrong
  // guess only the mail.
  if (won) earned.push_back({KingWar::honour, honourADiamond * bet.diamonds});
  Mails::send(say("betTheme"), say("from"),
              say(won ? "betWon" : "betLost", {nameOf(bet.player), round.text("name")}), earned);
}

void fightRound(int number) {
  std::vector<KingWar::Match>& matches = war().matches[number / rounds];
  const int round = number % rounds;
  std::vector<std::string> winners;
  for (int i = firstOf[round]; i < firstOf[round + 1]; ++i) {
    KingWar::Match& match = matches[static_cast<size_t>(i)];
    // Match 5 of round 4 in week 2918 gives 2918450, to which fight adds the team's 1 to 3.
    // Matches lie ten apart and rounds a hundred, so no two fights share a seed.
    fight(match, 100 * (10 * war().week + number) + 10 * i);
    winners.push_back(match.winner());
    tellOwn(match, round);
    if (round == rounds - 1) continue;
    // Two neighbours feed one match: the winner of place 3 goes to 4 + 3 / 2 = 5 as its second
    // player, that of place 4 to 6 as the first.
    const int next = firstOf[round + 1] + (i - firstOf[round]) / 2;
    matches[static_cast<size_t>(next)].players[i % 2] = match.winner();
  }
  // Has to wait until all winners of the round are known. The bets leave the state before they are
  // settled, so the next round starts with none.
  for (const Bet& bet : std::exchange(war().bets, std::vector<Bet>{})) settle(bet, roundRow(number), winners);
  war().fought = number + 1;
  changed();
}

// Whoever asks for the war finds everything fought that should have been by then.
War& upToDate() {
  War& known = war();
  const int week = Calendar::number(Calendar::Renews::Week);
  // The old week is finished before the number changes, because the seeds and the champion's key
  // are taken from it. Week 0 has no matches yet, so there is nothing to finish.
  if (known.week != 0 && known.week != week) {
    while (known.fought < 2 * rounds) fightRound(known.fought);
    known.champions[known.week] = known.matches[KingWar::Weekend].back().winner();
  }
  if (known.week != week) {
    known.week = week;
    known.fought = 0;
    known.signedUp = known.drawn = false;
  }
  // Also happens after signUp, which clears the flag. Both stages get the same eight players.
  if (!known.drawn) {
    const std::vector<std::string> players = draw(known.signedUp);
    for (KingWar::Stage stage : {KingWar::Weekdays, KingWar::Weekend}) setUp(stage, players);
    known.drawn = true;
  }
  // Several rounds may have come due since the last call. They are fought in order, as each one
  // fills the places of the next.
  while (known.fought < 2 * rounds && hourNow() >= hour(roundRow(known.fought), "fought"))
    fightRound(known.fought);
  return known;
}

bool plays(const std::string& player, const Record& round) {
  for (const std::vector<KingWar::Match>& stage : upToDate().matches) {
    for (const KingWar::Match& match : stage)
      if (match.round == round.whole("id") && (match.players[0] == player || match.players[1] == player))
        return true;
  }
  return false;
}

}  // namespace

const std::string& KingWar::Match::winner() const {
  static const std::string nobody;
  if (!fought()) return nobody;
  const auto won = std::count_if(fights.begin(), fights.end(), [](const Fight& one) { return one.won; });
  // More than half is needed: with two of three fights, 4 > 3, the first player wins; with one, 2
  // < 3, the second.
  return players[2 * static_cast<size_t>(won) > fights.size() ? 0 : 1];
}

KingWar::Stage KingWar::stage() {
  return ServerTime::getDate().weekday > 5 ? Weekend : Weekdays;
}

const std::vector<KingWar::Match>& KingWar::matches(Stage stage) {
  return upToDate().matches[stage];
}

std::vector<const KingWar::Match*> KingWar::ownMatches() {
  // The pointers lead into the war's own state and are void after the next draw, when setUp clears
  // the matches.
  std::vector<const Match*> own;
  for (Stage stage : {Weekdays, Weekend}) {
    for (const Match& match : matches(stage)) {
      if (match.fought() && (match.players[0] == self() || match.players[1] == self()))
        own.insert(own.begin(), &match);
    }
  }
  return own;
}

const Record* KingWar::nextRound() {
  const int next = upToDate().fought;
  return next < 2 * rounds ? &roundRow(next) : nullptr;
}

const Record* KingWar::bettingRound() {
  const Record* next = nextRound();
  return next && hourNow() >= hour(*next, "from") && hourNow() < hour(*next, "until") ? next : nullptr;
}

std::string KingWar::timeOf(const Record& round, const char* when) {
  const std::vector<std::string> time = words(round.text(when));
  const std::vector<std::string> days = words(say("weekdays"));
  const size_t day = time.size() < 2 ? 0 : static_cast<size_t>(wholeOf(time[0]));
  return day < 1 || day > days.size() ? "" : say("time", {days[day - 1], time[1]});
}

bool KingWar::signUpOpen() {
  return hourNow() < hour(roundRow(0), "from");
}

bool KingWar::signedUp() {
  return upToDate().signedUp;
}

void KingWar::signUp() {
  if (signedUp()) return Notices::say(say("alreadySigned"));
  if (!signUpOpen()) return Notices::say(say("signUpClosed"));
  war().signedUp = true;
  // Makes the next upToDate draw again, now with the player among the eight. Bets on the first
  // round open at the hour when signing up ends, so none of them refers to the old draw.
  war().drawn = false;
  changed();
  Notices::say(say("signedUp"));
}

bool KingWar::randomOrder() {
  return war().randomOrder;
}

void KingWar::changeOrder() {
  war().randomOrder = !war().randomOrder;
  changed();
  Notices::say(say(war().randomOrder ? "random" : "inOrder"));
}

int KingWar::staked() {
  const std::vector<Bet>& bets = upToDate().bets;
  return std::accumulate(bets.begin(), bets.end(), 0,
                         [](int sum, const Bet& bet) { return sum + bet.diamonds; });
}

int KingWar::betLeft() {
  return mostDiamonds - staked();
}

// The others trust in strength.
int KingWar::allStakes(const std::string& player) {
  const Record* known = findPlayer(player);
  // Steps of 5000: a strength of 23000 gives 50 * 4 = 200, one below 5000 nothing.
  int sum = known ? betStep * (known->whole("fight_power") / 5000) : 0;
  for (const Bet& bet : upToDate().bets) sum += bet.player == player ? bet.diamonds : 0;
  return sum;
}

bool KingWar::bet(const std::string& player, int diamonds) {
  const Record* round = bettingRound();
  const char* refused = !round                   ? "noBets"
                        : !plays(player, *round) ? "betOut"
                        : diamonds > betLeft()   ? "betFull"
                                                 : nullptr;
  if (refused) Notices::say(say(refused));
  // Paying comes last, so a refused bet costs nothing and an unpaid one isn't noted.
  if (refused || !pay({{Items::diamond, diamonds}})) return false;
  war().bets.push_back({player, diamonds});
  changed();
  Notices::say(say("betSet", {std::to_string(diamonds)}));
  return true;
}

int KingWar::best() {
  upToDate();
  return war().best;
}

// Those of the time before this session were won by one of the strongest.
std::vector<KingWar::Champion> KingWar::champions(int count) {
  const War& known = upToDate();
  std::vector<Champion> all;
  const std::vector<Match>& weekend = known.matches[Weekend];
  for (int week = known.week; week >= firstWeek && static_cast<int>(all.size()) < count; --week) {
    // This week's winner is read from the final, as upToDate stores a champion only once the week
    // is over. A week without an entry takes a place from 1 to 7 in the present order of strength:
    // week 2920 gives 1 + 14600 % 7 = 6. That name isn't stored and can change with the players'
    // strength.
    const auto won = known.champions.find(week);
    std::string player = week == known.week             ? weekend.back().winner()
                         : won != known.champions.end() ? won->second
                                                        : draw(false)[static_cast<size_t>(1 + week * 5 % 7)];
    // Empty while this week's final is still to come; the list then begins with an earlier week.
    if (!player.empty()) all.push_back({week - firstWeek + 1, std::move(player)});
  }
  return all;
}

// Others' matches wait until somebody asks for them.
void KingWar::live() {
  if (war().signedUp || !war().bets.empty()) upToDate();
}
