/*
 * Draws servants and things by chance, pays for them and hands them to the player at once. draw()
 * settles the price first, then picks by the kind of summons, and at the end credits the souls,
 * deeds and broadcast for what came. The limited list changes by the number of the week, and the
 * player's choice from it is kept in the player's record.
 */
#include "game/Summons.h"

#include <algorithm>
#include <iterator>
#include <stdexcept>

#include "game/Activities.h"
#include "game/Broadcast.h"
#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/ServerTime.h"
#include "game/luck.h"
#include "game/words.h"

namespace {

constexpr const char *freeOne = "free summons", *choice = "limited_servant";
constexpr int servantChance = 120;   // in a thousand
constexpr int featuredChance = 750;  // that it is the servant of this week
constexpr int fragmentsForServant = 10;
constexpr int bestQuality = 7;

// Any of that class, 0 for any class. The better ones come more rarely.
int somebody(int career) {
  // A servant lies in the hat 8 - quality times: quality 7 once, quality 5 three times. One of
  // quality 8 would not be in it at all. Rows without a class are left out, even when any class
  // will do.
  std::vector<int> hat;
  for (const auto& [id, servant] : ConfigData::table("st_servant")) {
    const int own = servant.whole("career");
    if (own && (!career || own == career))
      hat.insert(hat.end(), bestQuality + 1 - servant.whole("quality"), id);
  }
  if (hat.empty()) throw std::runtime_error("st_servant has nobody of class " + std::to_string(career));
  return hat[static_cast<size_t>(luck().below(static_cast<int>(hat.size())))];
}

// Every row of the table is equally likely, and only its "reward1" counts.
Reward something() {
  const ConfigData::Table& lots = ConfigData::table("st_lot");
  return rewardOf(
      std::next(lots.begin(), luck().below(static_cast<int>(lots.size())))->second.text("reward1"));
}

// Adds the servant at once, so a second copy within the same ten already comes as fragments.
Summons::Summoned receive(int servant) {
  if (Servants::find(servant)) {
    const int fragment = Servants::fragmentOf(servant);
    RoleData::get().gain(fragment, fragmentsForServant);
    return {{fragment, fragmentsForServant}, servant, true};
  }
  Servants::add(servant);
  return {{servant}, servant};
}

// Among ten is always a servant.
std::vector<Summons::Summoned> several(int times) {
  std::vector<Summons::Summoned> drawn;
  bool servant = false;
  for (int left = times; left > 0; --left) {
    // The last of several draws is forced to be a servant if none came before. A single draw has
    // no such promise.
    if (luck().chance(servantChance) || (times > 1 && left == 1 && !servant)) {
      // Of a thousand free draws about 120 bring a servant: 90 the featured one and 30 anybody,
      // who may be the featured one too.
      drawn.push_back(receive(luck().chance(featuredChance) ? Activities::featuredServant() : somebody(0)));
      servant = true;
    } else {
      drawn.push_back({something()});
      RoleData::get().gain(drawn.back().reward.item, drawn.back().reward.amount);
    }
  }
  return drawn;
}

}  // namespace

std::vector<Reward> Summons::priceOf(Kind kind) {
  std::vector<Reward> price = rewardsOf(ConfigData::get("st_call", kind), "price");
  if (price.empty()) throw std::runtime_error("st_call has no price for " + std::to_string(kind));
  return price;
}

// draw() counts the free one under the same name, which ends it for the day.
bool Summons::isFree(Kind kind) {
  return kind == One && !Calendar::done(freeOne);
}

std::vector<Summons::Summoned> Summons::draw(Kind kind) {
  // Read even for a free summons, so a missing price throws before anything is counted or given.
  const std::vector<Reward> price = priceOf(kind);
  if (isFree(kind)) {
    Calendar::count(freeOne);
  } else if (!pay(price)) {
    return {};
  }
  std::vector<Summoned> drawn;
  switch (kind) {
    case OfClass: drawn = {receive(somebody(careerOfToday()))}; break;
    case OfServant:
      drawn = {receive(chosen())};
      // The deed grows by the amount of the price, not by one for each summons.
      for (const Reward& material : price) Deeds::did("summon point", material.amount);
      break;
    case One: drawn = several(1); break;
    case Ten: drawn = several(10); break;
  }
  // Ten draws bring 20 * 10 = 200 souls and count as ten deeds.
  const int times = static_cast<int>(drawn.size());
  RoleData::get().gain(soul, souls * times);
  Deeds::did("summon", times);
  std::vector<Reward> won;
  for (const Summoned& one : drawn) won.push_back(one.reward);
  Broadcast::tell(won);
  return drawn;
}

int Summons::careerOfToday() {
  return ServerTime::getDate().weekday;
}

std::vector<int> Summons::limited() {
  const ConfigData::Table& weeks = ConfigData::table("st_limited");
  // After the last row the first comes again: with 4 rows, week 9 takes the row at index 1.
  const int week = Calendar::number(Calendar::Renews::Week) % static_cast<int>(weeks.size());
  std::vector<int> servants;
  for (const std::string& id : words(std::next(weeks.begin(), week)->second.text("servants")))
    servants.push_back(wholeOf(id));
  return servants;
}

int Summons::chosen() {
  const std::vector<int> all = limited();
  if (all.empty()) return 0;
  // The choice may date from an earlier week. If it is not on the present list the first servant
  // there stands in, and the stored choice stays as it is.
  const int wanted = RoleData::get().player_info.whole(choice);
  return std::find(all.begin(), all.end(), wanted) == all.end() ? all.front() : wanted;
}

void Summons::choose(int servant) {
  RoleData::get().player_info.set(choice, servant);
}

int Summons::secondsLeft() {
  constexpr int secondsADay = 86400, daysAWeek = 7;
  // The rest of today and the whole days after it up to day 7: on weekday 5 with an hour left,
  // 3600 + 2 * 86400 = 176400.
  return ServerTime::leftOfDay() + (daysAWeek - ServerTime::getDate().weekday) * secondsADay;
}
