#pragma once

#include "app/shared/ScreenLayer.h"

class TextInput;

// Sets up a test battle for developers: a tap on a place opens the editor of who stands there.
class BattleTestLayer : public ScreenLayer {
 public:
  BattleTestLayer();
  void place() override;

 private:
  void showPlaces();
  bool takeSeed();  // the typed one
  void fight();

  TextInput* seed_;
};
