#pragma once

#include "engine/Fonts.h"
#include "engine/Images.h"

// What nodes draw with. The program makes one before it shows or measures anything.
class Resources {
 public:
  explicit Resources(Graphics* graphics) : images(graphics), fonts(images) { current_ = this; }
  ~Resources() { current_ = nullptr; }
  Resources(const Resources&) = delete;
  Resources& operator=(const Resources&) = delete;

  static Resources& get() { return *current_; }

  Images images;
  Fonts fonts;

 private:
  static inline Resources* current_ = nullptr;
};
