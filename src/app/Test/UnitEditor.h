#pragma once

#include "app/shared/ScreenLayer.h"

class TextInput;

// Edits who stands at a place of the test battle, value by value as the battle knows it.
class UnitEditor : public ScreenLayer {
 public:
  explicit UnitEditor(const std::string& slot = "1");  // 1 to 6, of the other side 11 to 16

 private:
  void confirm();

  int side_, place_;
  std::map<std::string, TextInput*> inputs_;  // by the value's name
};
