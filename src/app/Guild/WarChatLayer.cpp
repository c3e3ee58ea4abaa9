/*
 * Two boxes switch one conversation between the war channel and the guild channel: a tap stores
 * the channel and redraws, and the followed refresh redraws from that same stored value.
 */
#include "app/Guild/WarChatLayer.h"

#include "engine/nodes/CheckBox.h"
#include "game/Language.h"

WarChatLayer::WarChatLayer()
    : ScreenLayer("AssociationUIall/AssociationUIView_fight_chat"),
      talk_(uimap.at<ScrollView>("ScrollView"), uimap.at<TextInput>("TextField_typeIn"),
            uimap.at("Button_send")) {
  uimap.at<TextInput>("TextField_typeIn").setPlaceholder(Language::text("chat", "free"));
  for (auto [box, channel] : {std::pair("CheckBox_world", "war"), {"CheckBox_association", "guild"}}) {
    // The channel is copied into the handler, which runs long after the loop's pair is gone.
    uimap.at(box).onTap([this, channel = channel] {
      channel_ = channel;
      show();
    });
  }
  follow([this] { show(); });
}

void WarChatLayer::show() {
  uimap.at<CheckBox>("CheckBox_world").setSelected(channel_ == "war");
  uimap.at<CheckBox>("CheckBox_association").setSelected(channel_ == "guild");
  talk_.show(channel_);
}
