#pragma once

#include <functional>

#include "app/shared/ScreenLayer.h"

// The end-user agreement. Leaving it without an answer refuses.
class AgreementLayer : public ScreenLayer {
 public:
  explicit AgreementLayer(std::function<void(bool agreed)> answer = {});
  void back() override { end(false); }

 private:
  void end(bool agreed);

  std::function<void(bool agreed)> answer_;
};
