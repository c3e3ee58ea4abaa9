#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// The stages of a chapter, and one of them in detail, where the player fights or sweeps it.
class ChallengeLayer : public ScreenLayer {
 public:
  explicit ChallengeLayer(const std::string& stage = "1");

  void back() override;  // from the detail to the list

 private:
  void showList();
  void showDetail(const Record& stage);
  void sweep(int times);
  void reset();

  const Record* stage_;  // the one in detail
  Layout detail_;
};
