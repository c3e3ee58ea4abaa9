#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// The player's team. What is changed here counts in battles once it is saved.
class LineupLayer : public ScreenLayer {
 public:
  LineupLayer();

 private:
  enum class Tab { Master, Servant, Soul };

  void showTab(Tab tab);
  void showTeam();
  void chooseCandidate(int id);
  void choosePlace(int place);
  void link();
  void save();

  Record lineup_;  // not saved yet
  Tab tab_ = Tab::Servant;
  int place_ = 0;  // the chosen one; 0 for none
};
