/*
 * Lets stocks grow without a timer. A "_since" value beside each stock holds the moment from which
 * the current wait runs; recover() turns the time passed since then into units and moves that
 * moment on. secondsToNext() only reads it, so recover() has to run first for an up-to-date
 * answer.
 */
#include "game/Stocks.h"

#include <algorithm>
#include <string_view>

#include "game/RoleData.h"
#include "game/ServerTime.h"

namespace {

struct Stock {
  const char* name;
  int seconds;  // until one more is there
  int most;     // 0 where the player has a most of their own, as "power_max"
};
constexpr Stock stocks[] = {{"power", 360, 0}, {"magic_diamonds", 3600, 5}};

Record& player() {
  return RoleData::get().player_info;
}

std::string since(const Stock& stock) {
  return std::string(stock.name) + "_since";
}

int mostOf(const Stock& stock) {
  return stock.most ? stock.most : player().whole(std::string(stock.name) + "_max");
}

}  // namespace

void Stocks::recover() {
  const auto now = static_cast<double>(ServerTime::now());
  for (const Stock& stock : stocks) {
    const int missing = mostOf(stock) - player().whole(stock.name);
    if (missing <= 0) {
      // A full stock does not wait. The first call after something is spent starts a new wait, so
      // time spent full is not credited.
      player().remove(since(stock));
      continue;
    }
    if (!player().has(since(stock)) || player().number(since(stock)) > now)  // the clock has been set back
      player().set(since(stock), now);
    const double began = player().number(since(stock));
    const int grown = static_cast<int>((now - began) / stock.seconds);
    if (grown <= 0) continue;
    player().add(stock.name, std::min(grown, missing));
    // Moves on by whole units and keeps the rest: after 800 seconds at 360 each, two units are
    // added and 80 seconds already count for the third.
    player().set(since(stock), began + grown * stock.seconds);
  }
}

int Stocks::secondsToNext(const char* name) {
  for (const Stock& stock : stocks) {
    // No moment noted means a full stock, which ends in 0, as does an unknown name.
    if (std::string_view(stock.name) != name || !player().has(since(stock))) continue;
    const double end = player().number(since(stock)) + stock.seconds;
    // Stays at 0 when the wait is over but recover() has not yet added the unit.
    return std::max(0, static_cast<int>(end - static_cast<double>(ServerTime::now())));
  }
  return 0;
}
