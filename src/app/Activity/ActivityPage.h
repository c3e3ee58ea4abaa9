#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// The page of an activity, a row of the table "st_activity": a screen of its own, but for its place.
class ActivityPage : public ScreenLayer {
 public:
  explicit ActivityPage(const Record& activity);

  void place() override {}

 private:
  void show();

  const Record& activity_;
};
