#pragma once

#include <functional>

#include "app/shared/UILayer.h"

// Lies over everything while the game server is out of reach.
class ConnectLayer : public UILayer {
 public:
  ConnectLayer(std::function<void()> reconnect, std::function<void()> logInAgain);
  void back() override {}

  // The buttons stay away at first while an attempt is under way.
  void offerChoice(bool offer);

 private:
  float waited_ = 0;  // seconds
};
