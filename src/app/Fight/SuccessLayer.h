#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/Battles.h"

// The victory screen: what the player and the servants have earned, and how they grow by it.
class SuccessLayer : public ScreenLayer {
 public:
  SuccessLayer(const BattleResult& result, const Battles::Spoils& spoils);

 private:
  void showPlayer(const Battles::Spoils& spoils);
  void showServants(const Battles::Spoils& spoils);
  void showItems(const std::vector<Reward>& items);
};
