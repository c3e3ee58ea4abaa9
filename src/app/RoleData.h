#pragma once

#include <string>
#include <vector>

#include "app/Record.h"

// The player's own data. Without a server it is the sample player of "player.xml"; what is changed stays for
// the session.
class RoleData {
 public:
  static RoleData& get();

  Record player_info;  // player_id, icon_id, name, level, vip, exp, gold, diamond, power, power_max ...
  std::vector<Record> items;      // id, amount
  std::vector<Record> servants;   // id, level, stars ...
  std::vector<Record> masters;    // id, level, stars ...
  std::vector<Record> souls;      // holy souls: id, level, stars, skill
  std::vector<Record> dojo;       // places to train: grade, servant, and for how many minutes already
  std::vector<Record> tollgates;  // stages by their id: stars, and the day's fights there as "fought"
  // The team: master, soul, who stands at "place1" to "place6", and as "link" whose place the master shares.
  Record lineup;

  // Spends or earns a currency and tells the windows; false, and nothing is changed, when there is too little
  // of it.
  bool change(const std::string& currency, double amount);
  // Hands the player an item of the table "st_item", which may be a currency, or takes it away, and tells the
  // windows.
  void gain(int item, int amount);
  int amount(int item) const;  // how many the player owns
  // The player's value that an item stands for: "gold", "diamond" or "power"; null for all other items.
  static const char* currencyOf(int item);

 private:
  RoleData();
};
