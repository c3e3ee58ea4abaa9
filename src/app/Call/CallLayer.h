#pragma once

#include <vector>

#include "app/shared/ScreenLayer.h"

// The summon screen. Its three cards lie over one another: the one in the middle can be used, a tap on
// another brings that one there.
class CallLayer : public ScreenLayer {
 public:
  // The card that lies in the middle first.
  explicit CallLayer(const std::string& chosen = "ProjectNode_magicCall");

 private:
  void bringForward(size_t chosen);
  void show();

  std::vector<Node*> cards_;
  std::vector<Vec2> places_;  // from the left
};
