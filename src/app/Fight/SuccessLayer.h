#pragma once

#include <vector>

#include "app/shared/Rewards.h"
#include "app/shared/ScreenLayer.h"
#include "fight/Fighter.h"
#include "game/Record.h"

// Three while everyone of the own side stands, one less for each who has fallen, but never none.
int starsWon(const std::vector<Fighter>& fighters);

// Rewards as the values `items` of a fight.
std::string itemsOf(const std::vector<Reward>& rewards);

// The victory screen. Hands the player what the fight brings in.
class SuccessLayer : public ScreenLayer {
 public:
  // A fight of the table "st_fight", and how those who fought it have come through.
  SuccessLayer(const Record& fight, const std::vector<Fighter>& fighters);

 private:
  void trainPlayer(double exp);
  void trainServants(const std::vector<Fighter>& fighters, double exp);
  void earn(const std::string& items);
};
