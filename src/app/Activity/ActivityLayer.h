#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// The activity centre: a list of activities on two tabs, and the page of the chosen one.
class ActivityLayer : public ScreenLayer {
 public:
  // The row of the table "st_activity" that opens first.
  explicit ActivityLayer(const std::string& activity = "1");

 private:
  void showTab(const std::string& tab, int chosen = 0);
  void choose(const Node* entry, const Record& activity);
};
