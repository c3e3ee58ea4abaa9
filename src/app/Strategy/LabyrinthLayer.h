#pragma once

#include "app/Strategy/LabyrinthScreen.h"

// A walk through a labyrinth: at every fork one way leads on. Each move costs a die, whose points are the
// steps, and endurance for each step.
class LabyrinthLayer : public LabyrinthScreen {
 public:
  LabyrinthLayer();

 private:
  void showFork();
  void move(int way);
  void arrive(bool right, int steps);
  void askDivination();
  void divine();
  void walkAlone(float seconds);

  int right_ = 0;   // the way that leads on
  int steps_ = 0;   // from the entrance
  float wait_ = 0;  // seconds until the next move of its own
  double left_;     // seconds until the labyrinth closes
};
