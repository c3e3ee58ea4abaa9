/*
 * Ties a Conversation to the list, field and button of its layout and shows the talk with the
 * player of the given id.
 */
#include "app/Teacher/TeacherChatLayer.h"

TeacherChatLayer::TeacherChatLayer(const std::string& player_id)
    : ScreenLayer("GeneralUIall/GeneralUIView_teacher/GeneralUIView_teacher_chat"),
      talk_(uimap.at<ScrollView>("ScrollView_chatList"), uimap.at<TextInput>("TextField_inputID"),
            uimap.at("Button_send")) {
  uimap.at("Text_send_N").set({"ink", "255 255 255"});
  follow([this, player_id] { talk_.show(player_id); });
}
