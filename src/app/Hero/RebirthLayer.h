#pragma once

#include "app/shared/ScreenLayer.h"

// Lets a servant that has come to its highest star begin anew, stronger than before.
class RebirthLayer : public ScreenLayer {
 public:
  explicit RebirthLayer(const std::string& about = "6004");  // the servant's id

 private:
  void choose(bool perfect);
  void begin();

  Record& servant_;
  bool perfect_ = true;  // keeps level and grade, for diamonds
};
