#pragma once

#include "app/ScreenLayer.h"

class TextInput;

// Exchanges a gift code for its rewards, once a player.
class GiftLayer : public ScreenLayer {
 public:
  GiftLayer();

 private:
  void confirm();

  TextInput* code_;
};
