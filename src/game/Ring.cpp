/*
 * Runs the stakes on both sides: challenges by others that the player takes up, and the one that
 * the player posts. Gold leaves the player in takeUp or post, and settle pays the winner double or
 * nothing, so settle has to follow a paid stake. For a challenge by another, the caller fights
 * between takeUp and settle; for the player's own, live does both. live has to be called
 * repeatedly, as it compares the clock with stored times. All of it shares one Stakes object held
 * by Game.
 */
#include "game/Ring.h"

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <utility>

#include "game/Battles.h"
#include "game/Calendar.h"
#include "game/Chats.h"
#include "game/ConfigData.h"
#include "game/Game.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Players.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/words.h"

namespace {

constexpr int acceptedAfter = 60;      // seconds
constexpr int challengeEvery = 14400;  // seconds between the others' new ones
constexpr size_t mostChallenges = 5;   // on the list
constexpr size_t remembered = 20;      // fights
constexpr size_t rivals = 6;           // who dare to fight the player
constexpr double evenMatch = 1.15;     // times the fight power, where either side wins every second fight
constexpr int takersADay = 3;          // of the player's challenges
constexpr const char* takers = "ring takers";

// The list starts with the rows of the table "ring"; addChallenge adds to it later.
struct Stakes {
  Stakes() {
    for (const auto& [id, challenge] : ConfigData::table("ring")) challenges.add(challenge);
  }
  Records challenges, fights;
  int posted = 0;
  std::time_t since = 0;
  // Starts at the current period, so the first new challenge comes when the next period begins,
  // not at once.
  std::time_t last = ServerTime::now() / challengeEvery;
  // Raised before use, so the first is 1001. Challenges and fights draw from the same counter.
  int id = 1000;  // of the newest challenge or fight
};

Stakes& stakes() {
  return Game::state<Stakes>();
}

// One of those who are about as strong.
const Record& rival(std::time_t number) {
  // The first entry gives the measure and stays out of the sorting below.
  const std::vector<Record>& players = knownPlayers();
  const double power = evenMatch * players.front().number("fight_power");
  // Distance from the even match: for a fight power of 1000 the target is 1150, so 1100 at 50 away
  // comes before 1250 at 100 away.
  const auto apart = [power](const Record* one) { return std::abs(one->number("fight_power") - power); };
  std::vector<const Record*> all;
  for (const Record& one : players) all.push_back(&one);
  std::stable_sort(all.begin() + 1, all.end(),
                   [&](const Record* one, const Record* other) { return apart(one) < apart(other); });
  // With more than six entries this picks one of the places 1 to 6, the closest in strength. A
  // shorter list gives its last entry, which is the first one itself if nobody else is known.
  return *all[all.size() > rivals ? 1 + static_cast<size_t>(number) % rivals : all.size() - 1];
}

// The number decides rival, stake and text alike, so the same number brings the same kind of
// challenge.
void addChallenge(std::time_t number) {
  Record challenge;
  challenge.set("id", ++stakes().id);
  challenge.set("player", rival(number).text("player_id"));
  // From 5000 to 40000 in steps of 5000: number 10 leaves 2, which makes 3 steps or 15000.
  challenge.set("stake", Ring::stakeStep * static_cast<double>(1 + number % 8));
  challenge.set("text", Chats::phrase("ring", number));
  stakes().challenges.add(std::move(challenge));
}

}  // namespace

const Records& Ring::challenges() {
  return stakes().challenges;
}

// The challenge is gone afterwards, so the caller must have noted its player and stake for settle.
bool Ring::takeUp(int id) {
  const Record* challenge = stakes().challenges.find(id);
  if (!challenge || !pay({{Items::gold, challenge->whole("stake")}})) return false;
  stakes().challenges.remove(id);
  return true;
}

// Expects the player's stake to have been paid already, so a lost fight takes nothing more.
void Ring::settle(const std::string& player, int stake, const BattleResult& result,
                  const std::string& message) {
  Record fight;
  fight.set("id", ++stakes().id);
  fight.set("player", player);
  fight.set("stake", stake);
  if (result.won) fight.set("won", 1);
  fight.set("battle", Battles::keep(result.record));
  stakes().fights.addFirst(std::move(fight));
  Records& fights = stakes().fights;
  // The latest stands first, so index 20 is the oldest of 21.
  if (fights.size() > remembered) fights.remove(fights[remembered].whole("id"));
  if (result.won) {
    // The player's own stake and the other's: 5000 put in brings back 10000, a gain of 5000.
    giveRewards({{Items::gold, 2 * stake}}, message);
  } else if (!message.empty()) {
    Notices::say(message);
  }
}

int Ring::posted() {
  return stakes().posted;
}

void Ring::post(int stake, const std::string& shout) {
  if (stakes().posted) return;
  if (Calendar::done(takers) >= takersADay) return Notices::say(Language::text("chat", "noTakers"));
  // Payment is tried last, so a player who may not speak keeps the gold.
  if (!Chats::maySpeak("world") || !pay({{Items::gold, stake}})) return;
  stakes().posted = stake;
  stakes().since = ServerTime::now();
  Chats::say("world", Language::text("chat", "challenge", {std::to_string(stake), trimmed(shout)}));
  Notices::say(Language::text("chat", "posted"));
}

void Ring::cancel() {
  // Clearing the stake while reading it means that a second call returns no gold.
  if (const int stake = std::exchange(stakes().posted, 0)) {
    RoleData::get().change("gold", stake);
    Notices::say(Language::text("chat", "returned"));
  }
}

const Records& Ring::fights() {
  return stakes().fights;
}

void Ring::live() {
  const std::time_t now = ServerTime::now();
  // Otherwise a start time in the future would keep takers away until the clock caught up.
  stakes().since = std::min(stakes().since, now);  // the clock may have been set back
  if (stakes().posted && now >= stakes().since + acceptedAfter) {
    // Counted when somebody comes, so a challenge that was cancelled uses up none of the day's
    // takers.
    Calendar::count(takers);
    const Record& player = rival(now);
    const BattleResult result = Battles::fightOut(Battles::againstPlayer(player));
    // The challenge is closed before the fight is settled, which lets the player post the next
    // one.
    const int stake = std::exchange(stakes().posted, 0);
    const char* text = result.won ? "ringWon" : "ringLost";
    settle(player.text("player_id"), stake, result,
           Language::text("chat", text, {player.text("name"), std::to_string(stake)}));
  }
  // Periods are compared by number. However many have passed since the last call, at most one
  // challenge is added.
  if (now / challengeEvery == stakes().last) return;
  stakes().last = now / challengeEvery;
  if (stakes().challenges.size() < mostChallenges) addChallenge(stakes().last);
}
