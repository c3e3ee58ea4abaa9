#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// One mail: its text, and below a line what it holds.
class OpenedMailLayer : public ScreenLayer {
 public:
  explicit OpenedMailLayer(const std::string& id = "1");

 private:
  void showButtons();

  const int id_;
};
