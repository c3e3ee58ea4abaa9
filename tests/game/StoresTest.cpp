/*
 * Checks what the stores show, what they let the player buy, and how their prices fit with what
 * the bag pays. Goods are records of the st_goods table, handed out by pointer, so the tests
 * recognise them by address. A refresh changes the shelves but not the count of what was bought
 * today; midnight renews both that count and the refreshes.
 */
#include "game/Stores.h"

#include <algorithm>

#include "game/Bag.h"
#include "game/ConfigData.h"
#include "game/Items.h"
#include "game/Rewards.h"
#include "game/Servants.h"
#include "game/Treasures.h"
#include "game/Vip.h"
#include "tests/game/Rules.h"

namespace {

// Leaves out goods marked always, as those stay on the shelf through a refresh.
bool share(const std::vector<const Record*>& one, const std::vector<const Record*>& other) {
  return std::any_of(one.begin(), one.end(), [&](const Record* goods) {
    return !goods->has("always") && std::find(other.begin(), other.end(), goods) != other.end();
  });
}

// The shelf must not be empty.
const Record& first(int store) {
  return *Stores::goods(store, 0).front();
}

}  // namespace

TEST_F(Rules, ARefreshBringsOtherGoodsInEveryStore) {
  // Refreshes are limited by the day, and the loops need one for each shelf of each store.
  player().vip_info.set("vip_level", 15);
  for (int store = 1; store <= Stores::count; ++store) {
    for (int shelf = 0; shelf < Stores::shelves; ++shelf) {
      const std::vector<const Record*> before = Stores::goods(store, shelf);
      ASSERT_FALSE(before.empty());
      player().gain(Stores::refreshItem, 1);
      ASSERT_TRUE(Stores::refresh(store));
      EXPECT_FALSE(share(before, Stores::goods(store, shelf))) << store << ' ' << shelf;
      EXPECT_TRUE(Stores::offers(1, Stores::refreshItem));
    }
  }
}

TEST_F(Rules, WhatAStoreSellsADayEndsAtMidnightAndNotWithARefresh) {
  const Record& grass = first(1);  // which never leaves the shelf
  player().player_info.set("gold", 1e6);
  const int most = vip().whole("power"), owned = player().amount(30010);
  // One above the day's limit is refused as a whole; the amounts below show that nothing was sold
  // or paid for it.
  EXPECT_FALSE(Stores::buy(1, grass, most + 1));
  EXPECT_TRUE(Stores::buy(1, grass, most));
  EXPECT_EQ(player().amount(30010), owned + most);
  EXPECT_EQ(player().amount(Items::gold), 1000000 - most * Stores::price(1, grass));
  ASSERT_TRUE(Stores::refresh(1));
  EXPECT_EQ(&first(1), &grass);
  // The refresh brought other goods, but the limit is still used up.
  EXPECT_FALSE(Stores::buy(1, grass, 1));

  const int refreshes = Stores::refreshesADay();
  EXPECT_EQ(Stores::refreshesLeft(), refreshes - 1);
  setClock("2026-03-04 00:00");
  EXPECT_EQ(Stores::refreshesLeft(), refreshes);
  EXPECT_TRUE(Stores::buy(1, grass, 1));
  player().player_info.set("gold", 0);
  EXPECT_FALSE(Stores::buy(1, grass, 1));
}

TEST_F(Rules, NothingSellsForMoreThanItCosts) {
  for (const auto& [id, item] : ConfigData::table("st_item")) {
    if (!Stores::worth(id)) continue;
    EXPECT_GT(Stores::worth(id), Bag::priceOf(id)) << item.text("name");
    for (const auto& [row, goods] : ConfigData::table("st_goods")) {
      if (goods.whole("item") != id) continue;
      // A pack costs as much as its pieces: 5 at a worth of 100 make 500.
      EXPECT_EQ(goods.whole("price"), goods.whole("amount") * Stores::worth(id)) << row;
    }
  }
}

TEST_F(Rules, NoStoreSellsATreasureThatThePlayerHas) {
  for (int goods : {64, 67}) {  // one lies in the bag, a servant wears the other
    const Record& treasure = ConfigData::get("st_goods", goods);
    // The player can pay, so a refusal below is not for want of money.
    ASSERT_GE(player().amount(Stores::currency(7)), Stores::price(7, treasure));
    EXPECT_FALSE(Stores::buy(7, treasure, 1));
  }
}

TEST_F(Rules, ATreasureIsForItsServantBeforeItIsForSale) {
  EXPECT_EQ(Bag::priceOf(16004), 0);
  // Once the servant wears its treasure, the one in the bag gets a price.
  Treasures::wear(*Servants::find(6004));
  EXPECT_GT(Bag::priceOf(16004), 0);
}

TEST_F(Rules, NothingIsSoldForMoreThanCanBeCounted) {
  constexpr int blade = 10018, many = 100'000;
  player().gain(blade, many);
  const double gold = player().player_info.number("gold"), price = itemRecord(blade).number("price");
  const int owned = player().amount(blade);
  Bag::sell(blade, many);
  // Fewer may go than were asked for. Whatever left the bag must be paid in full, with no gold
  // lost at an upper limit.
  const int sold = owned - player().amount(blade);
  EXPECT_GT(sold, 0);
  EXPECT_EQ(player().player_info.number("gold"), gold + price * sold);
}
