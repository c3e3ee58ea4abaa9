#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"

// The talk with the student or the partner.
class TeacherChatLayer : public ScreenLayer {
 public:
  explicit TeacherChatLayer(const std::string& player_id = "10086018");
};
