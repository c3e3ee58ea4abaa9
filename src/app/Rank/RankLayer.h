#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// The rankings: one list of players, or of their guilds, for each of the tabs.
class RankLayer : public ScreenLayer {
 public:
  // The tab of the ranking that opens first.
  explicit RankLayer(const std::string& tab = "CheckBox_daluandou");

 private:
  void show();
  void showPrizes(const char* button, const char* time);

  std::string tab_;
};
