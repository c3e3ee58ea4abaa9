/*
 * Derives each store's shelves from the day and the number of refreshes instead of saving them.
 * goods() shuffles a store's rows by a seed of the day and shows a window of them, which refresh()
 * moves on by counting one more. buy() checks, charges, counts and delivers in that order, and
 * left() reads its counts back. worth() gives a common measure in gold for items and currencies.
 */
#include "game/Stores.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "fight/Random.h"
#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/GuildTech.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/Treasures.h"
#include "game/Vip.h"
#include "game/words.h"

namespace {

constexpr int guildStore = 6;
constexpr size_t places = 8;  // on a shelf

const Record& storeRow(int store) {
  return ConfigData::get("st_store", store);
}

bool soldIn(int store, const Record& goods) {
  const std::vector<std::string> stores = words(goods.text("stores"));
  return std::find(stores.begin(), stores.end(), std::to_string(store)) != stores.end();
}

std::string refreshesOf(int store) {
  return "store refresh " + std::to_string(store);
}

std::string purchases(int store, const Record& goods) {
  // The store is part of the name, so the same goods have a limit of their own in each store.
  return "store " + std::to_string(store) + " goods " + goods.text("id");
}

// Returns false so that a caller can tell the player and give up in one statement.
bool refuse(const char* reason, const std::string& value = "") {
  Notices::say(Language::text("store", reason, {value}));
  return false;
}

}  // namespace

int Stores::currency(int store) {
  return storeRow(store).whole("currency");
}

int Stores::shelfOf(int item) {
  const std::string& kind = itemRecord(item).text("kind");
  // What is neither prop nor fragment goes to the shelf for equipment.
  return kind == "prop" ? 0 : kind == "servantFragment" ? 2 : 1;
}

// Half of what a store has lies on the shelf, so that a refresh can bring nothing but others.
std::vector<const Record*> Stores::goods(int store, int shelf) {
  std::vector<const Record*> always, turning;
  for (const auto& [id, row] : ConfigData::table("st_goods")) {
    if (!soldIn(store, row) || shelfOf(row.whole("item")) != shelf) continue;
    if (store == guildStore && !GuildTech::sells(row.whole("item"))) continue;
    (row.has("always") ? always : turning).push_back(&row);
  }
  const int today = Calendar::number(Calendar::Renews::Day);
  // Each day, store and shelf has its own seed: day 5, store 2, shelf 1 give (50 + 2) * 3 + 1 =
  // 157. Refreshes stay out of it, since they must move along one unchanged order.
  Random random(static_cast<std::uint64_t>((today * count + store) * shelves + shelf));
  // Shuffles from the end, swapping each place with one at or before it.
  for (size_t i = turning.size(); i > 1; --i)
    std::swap(turning[i - 1], turning[static_cast<size_t>(random.below(static_cast<int>(i)))]);
  // At most half of the turning rows, and no more than the constant ones leave room for. With 2
  // constant and 10 turning rows, min(6, 5) = 5 are shown.
  const size_t shown = std::min(places - always.size(), turning.size() / 2);
  const size_t first = shown * static_cast<size_t>(Calendar::done(refreshesOf(store)));
  // Those 5 begin at 0, after one refresh at 5, and after two at 0 again, as the index wraps
  // round.
  for (size_t i = 0; i < shown; ++i) always.push_back(turning[(first + i) % turning.size()]);
  return always;
}

bool Stores::offers(int store, int item) {
  for (int shelf = 0; shelf < shelves; ++shelf) {
    for (const Record* row : goods(store, shelf)) {
      if (row->whole("item") == item) return true;
    }
  }
  return false;
}

int Stores::price(int store, const Record& goods) {
  // The table's price is in gold: 1000 gold in a currency worth 300 are 3.33, rounded to 3.
  // Nothing costs less than 1.
  return std::max(1, static_cast<int>(std::lround(goods.number("price") / storeRow(store).number("worth"))));
}

int Stores::left(int store, const Record& goods) {
  const std::string& word = goods.text("limit");
  // The limit may be the name of a column in the VIP row, whose number then holds; otherwise it is
  // a number itself.
  const int limit = vip().has(word) ? vip().whole(word) : goods.whole("limit");
  return std::max(0, limit - Calendar::done(purchases(store, goods)));
}

bool Stores::locked(const Record& goods) {
  return vipLevel() < goods.whole("vip");
}

bool Stores::buy(int store, const Record& goods, int times) {
  if (locked(goods)) return refuse("vip", goods.text("vip"));
  if (Treasures::has(goods.whole("item"))) return refuse("hasTreasure");
  if (times < 1 || times > left(store, goods)) return refuse("soldOut");
  // The last check, because it takes the price; what is refused above costs nothing.
  if (!pay({{currency(store), times * price(store, goods)}})) return false;
  Calendar::count(purchases(store, goods), times);
  giveRewards({{goods.whole("item"), times * goods.whole("amount")}});
  return true;
}

int Stores::refreshesADay() {
  return vip().whole("refresh");
}

int Stores::refreshesLeft() {
  int used = 0;
  // All stores draw on one daily allowance.
  for (int store = 1; store <= count; ++store) used += Calendar::done(refreshesOf(store));
  return std::max(0, refreshesADay() - used);
}

bool Stores::refresh(int store) {
  if (refreshesLeft() == 0) return refuse("noRefreshes");
  if (!pay({{refreshItem, 1}})) return false;
  // This count is what shifts the window in goods(), so it is raised only once the item has been
  // paid.
  Calendar::count(refreshesOf(store));
  return true;
}

int Stores::worth(int item) {
  for (const auto& [id, row] : ConfigData::table("st_goods")) {
    // The first row that sells the item decides: 1000 gold for 10 pieces are 100 each, rounded
    // down. A missing amount counts as one.
    if (row.whole("item") == item) return row.whole("price") / std::max(1, row.whole("amount"));
  }
  // Items that are not sold may still be a currency, with its worth in the store's row.
  for (const auto& [id, store] : ConfigData::table("st_store")) {
    if (store.whole("currency") == item) return store.whole("worth");
  }
  return 0;
}
