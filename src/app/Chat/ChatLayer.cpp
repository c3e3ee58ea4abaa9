/*
 * Switches between the world's, the guild's and the private chat, and keeps the player's settings
 * for comments. channel_ decides everything: choose() changes it, and show() sets tabs, visible
 * parts and conversation from it. World and guild share talk_, while private_ has a page of its
 * own.
 */
#include "app/Chat/ChatLayer.h"

#include "app/shared/MoveMessage.h"
#include "app/shared/Settings.h"
#include "app/shared/showComments.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/Meters.h"
#include "game/Chats.h"
#include "game/DyGuild.h"
#include "game/Language.h"

ChatLayer::ChatLayer()
    : ScreenLayer("ChatUIall/ChatUIView"),
      private_(uimap.at("FileNode_privateChat")),
      talk_(uimap.at<ScrollView>("ScrollView"), uimap.at<TextInput>("TextField_typeIn"),
            uimap.at("Button_send")) {
  auto& guild = uimap.at<CheckBox>("CheckBox_association");
  // The tab stays open to taps even without a guild, so that choose() can tell the player why it
  // does not work.
  guild.setEnabled(true);
  guild.setColour({255, 255, 255});
  uimap.at("CheckBox_world").onTap([this] { choose("world"); });
  guild.onTap([this] { choose("guild"); });
  uimap.at("CheckBox_privateChat").onTap([this] { choose("private"); });
  // Unread private messages take precedence over the world channel at the start.
  if (!Chats::unread().empty()) channel_ = "private";
  wireComments();
  // Keeps the countdown in the input field current between redraws.
  animate([this](float) {
    showWait();
    return true;
  });
  follow([this] { show(); });
}

void ChatLayer::choose(const std::string& channel) {
  if (channel == "guild" && !DyGuild::get().joined()) {
    MoveMessage::show(Language::text("chat", "noGuild"));
  } else {
    channel_ = channel;
  }
  // Also needed after a refusal: the tap has already switched the guild's box, and show() sets the
  // boxes back to match channel_.
  show();
}

void ChatLayer::show() {
  // The player may leave the guild while its channel is open; the chat then falls back to the
  // world.
  if (channel_ == "guild" && !DyGuild::get().joined()) channel_ = "world";
  const bool alone = channel_ == "private";
  uimap.at<CheckBox>("CheckBox_world").setSelected(channel_ == "world");
  uimap.at<CheckBox>("CheckBox_association").setSelected(channel_ == "guild");
  uimap.at<CheckBox>("CheckBox_privateChat").setSelected(alone);
  uimap.at("FileNode_privateChat").setVisible(alone);
  for (const char* part : {"ScrollView", "TextField_typeIn", "Button_send", "Button_arena"})
    uimap.at(part).setVisible(!alone);
  showWait();
  alone ? private_.show() : talk_.show(channel_);
}

void ChatLayer::showWait() {
  // Zero seconds means the player may write, and the usual hint returns.
  const int left = Chats::secondsToWait(channel_);
  uimap.at<TextInput>("TextField_typeIn")
      .setPlaceholder(left ? Language::text("chat", "wait", {std::to_string(left)})
                           : Language::text("chat", "free"));
}

// Lines that cross the screen, if the player wants them.
void ChatLayer::wireComments() {
  auto& box = uimap.at<CheckBox>("CheckBox_danmu");
  box.setSelected(Settings::text(commentsSetting) == "on");
  // The box has already switched when this runs, so selected() is the new state. It is stored at
  // once, unlike the transparency, which waits for onExit().
  box.onTap([&box] { Settings::set(commentsSetting, box.selected() ? "on" : "off"); });
  auto& slider = uimap.at<Slider>("Slider");
  slider.setPercent(static_cast<float>(commentsTransparency()));
  slider.onTap([this] { showTransparency(); });
  // Fills in the number for the stored value, before the slider is first moved.
  showTransparency();
}

void ChatLayer::showTransparency() {
  const int percent = static_cast<int>(uimap.at<Slider>("Slider").percent());
  fill(*uimap.root, "Text_transparency", std::to_string(percent) + "%");
}

// Stores the transparency once on leaving instead of at every move of the slider, cut to a whole
// percent.
void ChatLayer::onExit() {
  ScreenLayer::onExit();
  Settings::set(transparencySetting, std::to_string(static_cast<int>(uimap.at<Slider>("Slider").percent())));
}
