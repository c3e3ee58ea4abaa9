#pragma once

#include "app/Login/LoginScreen.h"
#include "game/Record.h"

// Shows the server that the player is about to enter.
class EnterLayer : public LoginScreen {
 public:
  EnterLayer();
  void back() override { goTo("LoginUIall/LoginUIView"); }

 private:
  void show(const Record& server);
  void enter();

  Record server_;
};
