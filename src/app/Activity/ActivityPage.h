#pragma once

#include "app/ScreenLayer.h"

// The page of an activity, a row of the table "st_activity": a screen of its own, but for its place.
class ActivityPage : public ScreenLayer {
 public:
  explicit ActivityPage(const Record& activity);

  void place() override {}

 private:
  int& claimed() const;  // how often
  void showClaim();
  void claim();

  const Record& activity_;
};
