#pragma once

#include <string>

#include "game/Records.h"

// The player's own data. Without a server it is the sample player of "player.xml"; what is changed stays for
// the session.
class RoleData {
 public:
  static RoleData& get();
  RoleData();

  Record player_info;  // player_id, icon_id, name, level, vip, exp, gold, diamond, power, power_max ...
  Records items;       // id, amount
  Records servants;    // id, level, stars ...
  Records masters;     // id, level, stars ...
  Records souls;       // holy souls: id, level, stars, skill
  Records dojo;        // places to train: grade, servant, and since when
  Records tollgates;   // stages by their id: stars
  // The numbered teams: master, soul, who stands at "place1" to "place6", and as "link" whose place the
  // master shares.
  Records lineups;

  // The one of that number; without one that which the player has chosen to fight with.
  Record& lineup(int number = 0);

  // Spends or earns a currency; false, and nothing is changed, when there is too little of it.
  bool change(const std::string& currency, double amount);
  // Hands the player an item of the table "st_item", which may be a currency, or takes it away.
  void gain(int item, int amount);
  int amount(int item) const;  // how many the player owns
  // Experience for the player, who rises with it and is told so.
  void learn(double exp);
  // The player's value that an item stands for: "gold", "diamond" or "power"; null for all other items.
  static const char* currencyOf(int item);
};
