#pragma once

#include "app/shared/ScreenLayer.h"

// The activity centre: a list of activities on two tabs, and the page of the chosen one.
class ActivityLayer : public ScreenLayer {
 public:
  ActivityLayer();

 private:
  void showTab(const std::string& tab);
  void choose(const Node* entry, const Record& activity);
};
