/*
 * Declares a list screen whose rows are filled by showMails().
 */
#pragma once

#include "app/shared/ScreenLayer.h"

// The mailbox.
class MailLayer : public ScreenLayer {
 public:
  MailLayer();

 private:
  void showMails();
};
