#pragma once

#include "app/ScreenLayer.h"

// The mailbox.
class MailLayer : public ScreenLayer {
 public:
  MailLayer();

  void onEnter() override;
  void onExit() override;

 private:
  void showMarks();
};
