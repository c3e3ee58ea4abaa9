#pragma once

#include <functional>

#include "app/shared/ScreenLayer.h"

// Gives developers whatever a feature needs to be tried.
class CheatLayer : public ScreenLayer {
 public:
  CheatLayer();
  void place() override;

 private:
  const std::string& typed(const std::string& input);   // what stands in "TextField_" and that name
  const std::string& needed(const std::string& input);  // throws, as the cheats do, where nothing does
  bool selected(const std::string& box);
  void does(const char* button, std::function<void()> cheat);
  void changeServant();
  void listServants();
};
