#pragma once

#include <string>

#include "app/shared/Conversation.h"
#include "app/shared/ScreenLayer.h"

// The talk with the teacher, the student or the partner.
class TeacherChatLayer : public ScreenLayer {
 public:
  explicit TeacherChatLayer(const std::string& player_id = "10086018");

 private:
  Conversation talk_;
};
