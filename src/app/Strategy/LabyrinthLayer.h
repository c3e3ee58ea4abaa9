#pragma once

#include "app/Strategy/LabyrinthScreen.h"
#include "game/Record.h"

class Armature;

// The way through one of the labyrinths.
class LabyrinthLayer : public LabyrinthScreen {
 public:
  explicit LabyrinthLayer(const std::string& labyrinth = "1");

 private:
  void showFork();
  void showTime();
  bool move(int way);
  void askDivination();
  void walkAlone(float seconds);

  const Record& labyrinth_;
  Armature* corridor_;
  bool asks_ = true;  // before a divination
  float wait_ = 0;    // seconds until the next move of its own
};
