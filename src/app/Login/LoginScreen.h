#pragma once

#include <string>

#include "app/shared/UILayer.h"

// A step of the way in: its layout over the login background. One step takes the place of the other; popups
// and the health advisory lie over them.
class LoginScreen : public UILayer {
 public:
  void place() override;
  bool undisturbed() const override { return true; }

 protected:
  explicit LoginScreen(const std::string& path);
  void goTo(const std::string& path);

 private:
  Node* background_ = nullptr;  // where the layout does not bring its own
};
