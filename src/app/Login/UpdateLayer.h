#pragma once

#include "app/Login/LoginScreen.h"
#include "app/Login/ReadAhead.h"

// Shows how far the client has come with reading its data, then the login screen.
class UpdateLayer : public LoginScreen {
 public:
  UpdateLayer();
  void back() override {}

 private:
  bool read();

  ReadAhead data_;
};
