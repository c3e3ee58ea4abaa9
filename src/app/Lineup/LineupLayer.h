#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// A team of the player's, which counts once it is saved: the chosen one or, for a mode that lies below, that
// of a number; 0 is the chosen one there too.
class LineupLayer : public ScreenLayer {
 public:
  explicit LineupLayer(const std::string& number = "");
  void back() override;

 private:
  enum class Tab { Master, Servant, Soul };

  void showTab(Tab tab);
  void show();
  void showCandidates();
  void showTeam();
  const Record& saved() const;
  bool changed() const;
  void chooseCandidate(int id);
  void choosePlace(int place);
  bool joins() const;
  void link();

  Record lineup_;  // not saved yet
  Tab tab_ = Tab::Servant;
  int place_ = 0;  // the chosen one; 0 for none
};
