#include "app/Guild/WarChatLayer.h"

#include "app/shared/Chats.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/TextInput.h"
#include "game/Language.h"

WarChatLayer::WarChatLayer() : ScreenLayer("AssociationUIall/AssociationUIView_fight_chat") {
  uimap.at<TextInput>("TextField_typeIn").setPlaceholder(Language::text("chat", "free"));
  uimap.at("CheckBox_world").onTap([this] { show("war"); });
  uimap.at("CheckBox_association").onTap([this] { show("guild"); });
  show("war");
}

void WarChatLayer::show(const std::string& channel) {
  uimap.at<CheckBox>("CheckBox_world").setSelected(channel == "war");
  uimap.at<CheckBox>("CheckBox_association").setSelected(channel == "guild");
  Chats::open(channel, uimap.at<ScrollView>("ScrollView"), uimap.at<TextInput>("TextField_typeIn"),
              uimap.at("Button_send"));
}
