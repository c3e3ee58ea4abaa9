#pragma once

#include "app/Login/LoginScreen.h"

// Asks for the account and the password, and before the first login for consent to the agreement.
class LoginLayer : public LoginScreen {
 public:
  LoginLayer();
  void onEnter() override;

 private:
  void login();
};
