#pragma once

#include "app/shared/ScreenLayer.h"

// The rewards for what a mode's score has reached: rows of the table "st_score_reward".
class ScoreRewardLayer : public ScreenLayer {
 public:
  // The names that the layouts of the two modes have for the same parts.
  struct Parts {
    const char *layout, *list, *row, *needed, *icon;
    const char* score;  // its name in the table
  };

  explicit ScoreRewardLayer(const Parts& parts);

 private:
  void show();

  const Parts& parts_;
};

class AssaultRewardLayer : public ScoreRewardLayer {
 public:
  AssaultRewardLayer();
};

class InvadeRewardLayer : public ScoreRewardLayer {
 public:
  InvadeRewardLayer();
};
