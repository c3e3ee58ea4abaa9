#pragma once

#include "app/shared/ScreenLayer.h"

// The player's own account. Windows that it opens are its children and go with it.
class RoleInfoLayer : public ScreenLayer {
 public:
  RoleInfoLayer();

  void onEnter() override;
  void onExit() override;
  void place() override;
  void back() override;

 private:
  void open(const char* window);
  void clipPortrait();
  void updateContent();
};
