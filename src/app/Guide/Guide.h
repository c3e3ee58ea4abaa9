#pragma once

#include <array>

#include "engine/Layout.h"
#include "engine/nodes/Panel.h"
#include "game/Record.h"

// Leads a new player from one control to the next, which is then the only one that can be touched. The steps
// are the table "guide"; the settings of the device remember how far they have been followed.
class Guide : public Node {
 public:
  static bool isDue();

  Guide();

 private:
  class Opening;

  void follow(float seconds);
  void findWay();  // for a player who has gone elsewhere
  void show(const Record& step, const Node& control);
  void reach(int step);
  void end();

  int step_;
  float astray_ = 0;  // seconds
  std::array<Panel*, 4> shades_;
  Opening* opening_;
  Layout marks_;
  std::array<Layout, 2> bubbles_;  // with the figure on the left and on the right
  NodePtr skip_;
};
