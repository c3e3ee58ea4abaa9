/*
 * Leads the player through labyrinths fork by fork, and sells what is needed on the way. A walk is
 * kept under the labyrinth's id from enter until the next morning, even when it is over, so each
 * labyrinth can be begun once a morning. walkIn gives only walks that still go on, and the
 * functions for moving, divining and chests depend on it. go spends a die and endurance, then
 * closes a wrong way or leads to a new fork or the exit.
 */
#include "game/Labyrinths.h"

#include <algorithm>
#include <ctime>
#include <map>

#include "game/Calendar.h"
#include "game/Deeds.h"
#include "game/Game.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/Stores.h"
#include "game/luck.h"
#include "game/taken.h"

namespace {

constexpr Labyrinths::Supply supplies[] = {{Labyrinths::endurance, 80, 20}, {Labyrinths::die, 20, 5}};
constexpr int morningHour = 5;
constexpr const char* rest = "labyrinth supply";

struct Walk {
  std::time_t until = 0;
  int steps = 0;  // from the entrance
  int right = 0;  // the way that leads on
  bool closed[Labyrinths::ways] = {};
  bool divined = false, chest = false, over = false;
};

struct Walks {
  int morning = 0;
  std::map<int, Walk> all;  // those begun since 5:00
};

std::map<int, Walk>& walks() {
  Walks& known = Game::state<Walks>();
  // A new morning throws all walks away, so pointers from walkIn must not be kept between calls.
  if (const int morning = Calendar::number(Calendar::Renews::Morning); known.morning != morning)
    known = {morning, {}};
  return known.all;
}

// Null where the player is not on the way.
Walk* walkIn(const Record& labyrinth) {
  const auto found = walks().find(labyrinth.whole("id"));
  if (found == walks().end()) return nullptr;
  return found->second.over || found->second.until <= ServerTime::now() ? nullptr : &found->second;
}

void say(std::string_view name, std::initializer_list<std::string> values = {}) {
  Notices::say(Language::text("labyrinth", name, values));
}

void comeToFork(Walk& walk) {
  walk.right = luck().below(Labyrinths::ways);
  std::fill(std::begin(walk.closed), std::end(walk.closed), false);
  walk.divined = false;
}

int inDiamonds(Reward goods) {
  // Whole diamonds, rounded down but at least 1: 25 pieces worth 3 each, with a diamond worth 10,
  // make 7. The inner maximum prevents a division by zero.
  return std::max(1, goods.amount * Stores::worth(goods.item) / std::max(1, Stores::worth(Items::diamond)));
}

int untilMorning() {
  const ServerTime::Date now = ServerTime::getDate();
  // Negative or 0 from 5:00 on, when the next morning is tomorrow's: 22:00 gives -61200 + 86400 =
  // 25200, seven hours.
  const int seconds = 3600 * (morningHour - now.hour) - 60 * now.min - now.sec;
  return seconds > 0 ? seconds : seconds + 86400;
}

}  // namespace

Labyrinths::State Labyrinths::state(const Record& labyrinth) {
  if (!walks().contains(labyrinth.whole("id"))) return New;
  return walkIn(labyrinth) ? Begun : Over;
}

int Labyrinths::secondsLeft(const Record& labyrinth) {
  switch (state(labyrinth)) {
    case New: return 60 * labyrinth.whole("minutes");
    case Begun: return static_cast<int>(walkIn(labyrinth)->until - ServerTime::now());
    default: return untilMorning();
  }
}

bool Labyrinths::enter(const Record& labyrinth) {
  if (state(labyrinth) == Over) {
    say("over");
    return false;
  }
  // Coming back neither restarts the clock nor changes the fork.
  if (walkIn(labyrinth)) return true;
  Walk& walk = walks()[labyrinth.whole("id")];
  walk.until = ServerTime::now() + 60 * labyrinth.whole("minutes");
  comeToFork(walk);
  changed();
  return true;
}

// A wrong way ends at a portal, which leads back to the fork.
Labyrinths::Move Labyrinths::go(const Record& labyrinth, int way) {
  Walk* walk = walkIn(labyrinth);
  const char* refused = !walk ? "closed" : walk->closed[way] ? "knownDeadEnd" : nullptr;
  if (refused) say(refused);
  // Checked before the throw, because the result of the payment below isn't looked at. The way is
  // used as an index and has to lie below the number of ways.
  if (refused || !canPay({{die}, {endurance}})) return Refused;
  const int points = 1 + luck().below(6);
  // The throw may exceed the endurance that is left: with 2 left and a 5 thrown, 2 are paid and
  // the right way still counts 5 steps. A wrong way costs the same.
  pay({{die}, {endurance, std::min(points, RoleData::get().amount(endurance))}});
  // A chest left unopened is lost with the next throw.
  walk->chest = false;
  changed();
  if (way != walk->right) {
    walk->closed[way] = true;
    say("deadEnd");
    return DeadEnd;
  }
  walk->steps += points;
  Deeds::did("labyrinth step", points);
  const int left = labyrinth.whole("steps") - walk->steps;
  // The exit needs no exact throw: of 40 steps, 38 and a 5 are enough.
  if (left <= 0) {
    walk->over = true;
    giveRewards(rewardsOf(labyrinth), Language::text("labyrinth", "exitFound"));
    return Exit;
  }
  comeToFork(*walk);
  // A chance in percent: 30 succeeds for the numbers 0 to 29.
  walk->chest = luck().below(100) < labyrinth.whole("chest");
  say("walked", {std::to_string(points), std::to_string(left)});
  return Further;
}

bool Labyrinths::closed(const Record& labyrinth, int way) {
  const Walk* walk = walkIn(labyrinth);
  return walk && (walk->closed[way] || (walk->divined && way != walk->right));
}

bool Labyrinths::divined(const Record& labyrinth) {
  const Walk* walk = walkIn(labyrinth);
  return walk && walk->divined;
}

bool Labyrinths::divine(const Record& labyrinth) {
  Walk* walk = walkIn(labyrinth);
  // Pays only if there is something to learn. The answer lasts until comeToFork, so also through
  // wrong ways at this fork.
  if (!walk || walk->divined || !pay({{Items::diamond, divinationPrice}})) return false;
  walk->divined = true;
  changed();
  return true;
}

bool Labyrinths::hasChest(const Record& labyrinth) {
  const Walk* walk = walkIn(labyrinth);
  return walk && walk->chest;
}

void Labyrinths::openChest(const Record& labyrinth, bool inPassing) {
  if (!hasChest(labyrinth)) return;
  // Cleared before the rewards are given, so that one chest pays once.
  walkIn(labyrinth)->chest = false;
  const std::vector<Reward> found = rewardsOf(labyrinth, "chest");
  inPassing ? giveInPassing(found) : giveRewards(found);
}

int Labyrinths::offersLeft(const Record& labyrinth) {
  return labyrinth.whole("limit") - taken("st_labyrinth", labyrinth.whole("id"));
}

int Labyrinths::offerPrice(const Record& labyrinth) {
  // Half its worth, rounded down but never free: 7 becomes 3, and 1 stays 1.
  return std::max(1, inDiamonds(rewardOf(labyrinth.text("offer"))) / 2);
}

void Labyrinths::buyOffer(const Record& labyrinth) {
  if (offersLeft(labyrinth) <= 0) return say("soldOut");
  if (!pay({{Items::diamond, offerPrice(labyrinth)}})) return;
  take("st_labyrinth", labyrinth.whole("id"));
  giveRewards({rewardOf(labyrinth.text("offer"))});
}

const Labyrinths::Supply& Labyrinths::supply(int item) {
  return item == endurance ? supplies[0] : supplies[1];
}

// Twice what the stores take when they have it.
int Labyrinths::priceOf(const Supply& supply) {
  return 2 * inDiamonds({supply.item, supply.amount});
}

void Labyrinths::buySupply(int item) {
  const Supply& sold = supply(item);
  if (pay({{Items::diamond, priceOf(sold)}})) giveRewards({{item, sold.amount}});
}

void Labyrinths::live() {
  if (Calendar::done(rest) > 0) return;
  // Counted until the next morning, so later calls return at once.
  Calendar::count(rest, 1, Calendar::Renews::Morning);
  // Fills up and doesn't add: with 80 as the morning's amount, somebody with 50 gains 30 and
  // somebody with 95 nothing.
  for (const Supply& supply : supplies)
    RoleData::get().gain(supply.item, std::max(0, supply.morning - RoleData::get().amount(supply.item)));
}
