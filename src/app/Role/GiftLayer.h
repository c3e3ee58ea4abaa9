#pragma once

#include "app/shared/ScreenLayer.h"

class TextInput;

// Takes a gift code.
class GiftLayer : public ScreenLayer {
 public:
  GiftLayer();

 private:
  void confirm();

  TextInput* code_;
};
