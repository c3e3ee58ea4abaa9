#include "app/Teacher/TeacherChatLayer.h"

#include "app/shared/Chats.h"
#include "engine/nodes/TextInput.h"

TeacherChatLayer::TeacherChatLayer(const std::string& player_id)
    : ScreenLayer("GeneralUIall/GeneralUIView_teacher/GeneralUIView_teacher_chat") {
  Chats::open(player_id, uimap.at<ScrollView>("ScrollView_chatList"),
              uimap.at<TextInput>("TextField_inputID"), uimap.at("Button_send"));
}
