#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/KingWar.h"

// Shows one of a match's three fights again. It is about a stage, a match and the fight that is chosen first,
// each counted from 0.
class KingWarVideoLayer : public ScreenLayer {
 public:
  explicit KingWarVideoLayer(const std::string& about = "");

 private:
  void choose(int fight);
  void play() const;

  KingWar::Match match_;
  int fight_ = 0;
};
