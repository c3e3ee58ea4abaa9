#pragma once

#include "app/ScreenLayer.h"

// The mailbox.
class MailLayer : public ScreenLayer {
 public:
  MailLayer();

 private:
  void showMarks();
};
