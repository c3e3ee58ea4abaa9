#pragma once

#include <vector>

#include "app/shared/ScreenLayer.h"

// The new player's handbook: chapters down the left side, each with its page and, where it has more of them,
// a button for each below its own.
class HandBookLayer : public ScreenLayer {
 public:
  HandBookLayer();

 private:
  void open(int chapter);
  void show(const Record& page);
  void listGrades();

  std::vector<NodePtr> subpages_;  // buttons of the open chapter
  NodePtr grades_ = std::make_shared<Node>();
};
