#include "game/Ring.h"

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <utility>

#include "game/Battles.h"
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

constexpr int acceptedAfter = 60;     // seconds
constexpr int challengeEvery = 900;   // seconds between the others' new ones
constexpr size_t mostChallenges = 5;  // on the list
constexpr size_t remembered = 20;     // fights
constexpr int levelsApart = 10;       // between those who dare to fight one another

struct Stakes {
  Stakes() {
    for (const auto& [id, challenge] : ConfigData::table("ring")) challenges.add(challenge);
  }
  Records challenges, fights;
  int posted = 0;
  std::time_t since = 0;
  std::time_t last = ServerTime::now() / challengeEvery;
  int id = 1000;  // of the newest challenge or fight
};

Stakes& stakes() {
  return Game::state<Stakes>();
}

// Somebody who is about as strong; the same number always means the same one.
const Record& rival(std::time_t number) {
  const std::vector<Record>& players = knownPlayers();
  const int level = players.front().whole("level");
  std::vector<const Record*> near;
  for (size_t i = 1; i < players.size(); ++i) {
    if (std::abs(players[i].whole("level") - level) <= levelsApart) near.push_back(&players[i]);
  }
  return near.empty() ? players.back() : *near[static_cast<size_t>(number) % near.size()];
}

void addChallenge(std::time_t number) {
  Record challenge;
  challenge.set("id", ++stakes().id);
  challenge.set("player", rival(number).text("player_id"));
  challenge.set("stake", Ring::stakeStep * static_cast<double>(1 + number % 8));
  challenge.set("text", Chats::phrase("ring", number));
  stakes().challenges.add(std::move(challenge));
}

}  // namespace

const Records& Ring::challenges() {
  return stakes().challenges;
}

bool Ring::takeUp(int id) {
  const Record* challenge = stakes().challenges.find(id);
  if (!challenge || !pay({{Items::gold, challenge->whole("stake")}})) return false;
  stakes().challenges.remove(id);
  return true;
}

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
  if (fights.size() > remembered) fights.remove(fights[remembered].whole("id"));
  if (result.won) {
    giveRewards({{Items::gold, 2 * stake}}, message);
  } else if (!message.empty()) {
    Notices::say(message);
  }
}

int Ring::posted() {
  return stakes().posted;
}

void Ring::post(int stake, const std::string& shout) {
  if (stakes().posted || !pay({{Items::gold, stake}})) return;
  stakes().posted = stake;
  stakes().since = ServerTime::now();
  Chats::hear("world", "", Language::text("chat", "challenge", {std::to_string(stake), trimmed(shout)}));
  Notices::say(Language::text("chat", "posted"));
}

void Ring::cancel() {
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
  stakes().since = std::min(stakes().since, now);  // the clock may have been set back
  if (stakes().posted && now >= stakes().since + acceptedAfter) {
    const Record& player = rival(now);
    const BattleResult result = Battles::fightOut(Battles::againstPlayer(player));
    const int stake = std::exchange(stakes().posted, 0);
    const char* text = result.won ? "ringWon" : "ringLost";
    settle(player.text("player_id"), stake, result,
           Language::text("chat", text, {player.text("name"), std::to_string(stake)}));
  }
  if (now / challengeEvery == stakes().last) return;
  stakes().last = now / challengeEvery;
  if (stakes().challenges.size() < mostChallenges) addChallenge(stakes().last);
}
