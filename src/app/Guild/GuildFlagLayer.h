#pragma once

#include <functional>
#include <string>

#include "app/shared/ScreenLayer.h"

// Lets the player choose one of the ten flags.
class GuildFlagLayer : public ScreenLayer {
 public:
  explicit GuildFlagLayer(int flag = 1, std::function<void(int flag)> chosen = {});

  static std::string picture(int flag);

 private:
  void choose(size_t place);

  size_t place_ = 0;
};
