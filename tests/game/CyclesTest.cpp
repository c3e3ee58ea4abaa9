/*
 * Puts a price in gold on exchanges that a player can repeat and checks that none of them gives
 * back more than it takes, save for rounding. trades() gathers them as Trade values, from the
 * config tables where the terms are written down and from played summons and a fight where they
 * are not. Both sides are measured by worthOf(), so the result rests on the prices of
 * Stores::worth. The played ones move the clock and change the player.
 */
#include <algorithm>
#include <string>
#include <vector>

#include "game/Attackers.h"
#include "game/Cheats.h"
#include "game/ConfigData.h"
#include "game/Dial.h"
#include "game/Items.h"
#include "game/Rewards.h"
#include "game/Smelting.h"
#include "game/Stores.h"
#include "game/Summons.h"
#include "game/Tollgates.h"
#include "tests/game/Rules.h"

namespace {

double worthOf(const std::vector<Reward>& rewards) {
  double sum = 0;
  for (const Reward& reward : rewards) sum += 1.0 * reward.amount * Stores::worth(reward.item);
  return sum;
}

// What one gives away and gets for it, in gold.
struct Trade {
  std::string name;
  double given, gained;
};

// Starts from the price of the product itself, so the result never exceeds it, and lowers it to
// the cheapest equipment of at least the row's quality.
double cheapestToSmelt(const Record& row) {
  double least = Stores::worth(row.whole("item"));
  for (const auto& [id, item] : ConfigData::table("st_item")) {
    if (item.text("kind") == "equip" && item.whole("quality") >= row.whole("quality"))
      least = std::min<double>(least, Stores::worth(id));
  }
  return least;
}

// A summons a day. Whoever is known already comes as fragments.
Trade summonsOfWeeks(Summons::Kind kind) {
  constexpr int days = 30 * 7;
  Cheats::giveAllServants("1", "1");
  Trade trade = {"summons " + std::to_string(kind), 0, 0};
  for (int day = 0; day < days; ++day) {
    ServerTime::setNow(ServerTime::now() + 86400);
    const std::vector<Reward> price = Summons::priceOf(kind);
    // The price is handed over just before the draw, so the draw does not depend on what the
    // player owns.
    giveRewards(price);
    trade.given += worthOf(price);
    for (const Summons::Summoned& one : Summons::draw(kind))
      trade.gained += worthOf({one.reward, {Summons::soul, Summons::souls}});
  }
  return trade;
}

// One more fight against an attacker, whom the strongest player beats at once.
Trade attack() {
  constexpr int trophy = 39912;
  RoleData::get().player_info.set("level", 100);
  Attackers::refresh();
  const int id = Attackers::all().front().whole("id");
  const int life = Attackers::battle(id).enemy.units.front().attr[ATTRTYPE::HP];
  return {"an attacker", worthOf({{Items::diamond, Attackers::diamondPrice}}),
          worthOf({{trophy, Attackers::settle(id, life, "0").trophies}})};
}

// All that can be done without a limit; the limited summons takes badges, of which each day brings a few.
std::vector<Trade> trades() {
  std::vector<Trade> all;
  // Each choice of a box is a trade of its own, so the best one is measured and not an average.
  for (const auto& [id, box] : ConfigData::table("st_item")) {
    for (const Reward& choice : rewardsOf(box, "choice"))
      all.push_back({box.text("name"), 1.0 * Stores::worth(id), worthOf({choice})});
  }
  for (const auto& [id, row] : ConfigData::table("st_compound"))
    all.push_back({itemRecord(id).text("name"), row.whole("gold") + worthOf(rewardsOf(row, "part")),
                   1.0 * Stores::worth(id)});
  for (const auto& [id, row] : ConfigData::table("st_smelt"))
    all.push_back({"smelting " + row.text("item"), Smelting::slots * cheapestToSmelt(row),
                   1.0 * Stores::worth(row.whole("item"))});
  // stoi stops after the leading number, so only the first drop counts, once for each of the
  // stage's tries.
  for (const auto& [id, stage] : Tollgates::stages()) {
    if (Tollgates::isHidden(stage))
      all.push_back({stage.text("name"), worthOf({{Items::diamond, Tollgates::triesPrice}}),
                     worthOf({{std::stoi(stage.text("drops")), stage.whole("tries")}})});
  }
  // The mean win is weighted: slots of weight 1 and 3 worth 100 and 20 gold give 160 / 4 = 40 a
  // turn, 400 for ten.
  double turns = 0, won = 0;
  for (const auto& [id, slot] : ConfigData::table("st_dial")) {
    turns += slot.whole("weight");
    won += slot.whole("weight") * worthOf(rewardsOf(slot));
  }
  all.insert(all.end(), {summonsOfWeeks(Summons::OfClass), summonsOfWeeks(Summons::Ten), attack()});
  all.push_back({"ten turns of the dial", worthOf({{Items::diamond, Dial::price(10)}}), 10 * won / turns});
  return all;
}

}  // namespace

TEST_F(Rules, NothingThatCanBeRepeatedPaysForItself) {
  // A trade for 100 gold may bring up to 125; one that takes nothing may bring nothing.
  constexpr double rounding = 1.25;  // of prices
  for (const Trade& trade : trades()) EXPECT_LE(trade.gained, rounding * trade.given) << trade.name;
  for (const auto& [id, stage] : Tollgates::stages()) {
    for (const Reward& drop : Tollgates::win(stage, 1, 100))
      EXPECT_FALSE(itemRecord(drop.item).has("power")) << stage.text("name") << " gives stamina back";
  }
}
