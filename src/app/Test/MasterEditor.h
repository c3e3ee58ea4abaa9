#pragma once

#include "app/shared/ScreenLayer.h"

// Edits the master of a side of the test battle.
class MasterEditor : public ScreenLayer {
 public:
  explicit MasterEditor(const std::string& slot = "7");  // 17 for the other side
  void onEnter() override { UILayer::onEnter(); }        // its own cover lets the places show

 private:
  void confirm();
  const std::string& typed(const char* input);

  int side_;
};
