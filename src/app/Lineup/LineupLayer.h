#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// One of the player's numbered teams, or the one that fights. What is changed here counts once it is saved.
class LineupLayer : public ScreenLayer {
 public:
  explicit LineupLayer(const std::string& number = "");

 private:
  enum class Tab { Master, Servant, Soul };

  void showTab(Tab tab);
  void showTeam();
  void chooseCandidate(int id);
  void choosePlace(int place);
  void link();
  int placeOf(int servant) const;  // 0 for nobody and who is not in the team
  void save();

  Record lineup_;  // not saved yet
  Tab tab_ = Tab::Servant;
  int place_ = 0;  // the chosen one; 0 for none
};
