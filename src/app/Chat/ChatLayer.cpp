#include "app/Chat/ChatLayer.h"

#include <ctime>

#include "app/shared/Chats.h"
#include "app/shared/MoveMessage.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/Meters.h"
#include "engine/nodes/TextInput.h"
#include "game/DyGuild.h"
#include "game/Language.h"
#include "game/ServerTime.h"

namespace {

constexpr int pause = 10;  // seconds between two lines to the world

std::time_t freeAt = 0;

std::string waitText() {
  std::time_t left = freeAt - ServerTime::now();
  return left > 0 ? Language::text("chat", "wait", {std::to_string(left)}) : Language::text("chat", "free");
}

bool maySpeakToWorld() {
  if (freeAt > ServerTime::now()) {
    MoveMessage::show(waitText());
    return false;
  }
  freeAt = ServerTime::now() + pause;
  return true;
}

}  // namespace

ChatLayer::ChatLayer() : ScreenLayer("ChatUIall/ChatUIView"), private_(uimap.at("FileNode_privateChat")) {
  auto& guild = uimap.at<CheckBox>("CheckBox_association");
  guild.setEnabled(true);
  guild.setColour({255, 255, 255});
  uimap.at("CheckBox_world").onTap([this] { show("world"); });
  guild.onTap([this] { show("guild"); });
  uimap.at("CheckBox_privateChat").onTap([this] { show("private"); });
  uimap.at("Slider").onTap([this] {
    int percent = static_cast<int>(uimap.at<Slider>("Slider").percent());
    fill(*uimap.root, "Text_transparency", std::to_string(percent) + "%");
  });
  animate([this](float) {
    showWait();
    return true;
  });
  show("world");
}

void ChatLayer::show(const std::string& channel) {
  if (channel == "guild" && !DyGuild::get().joined()) {
    MoveMessage::show(Language::text("chat", "noGuild"));
  } else {
    channel_ = channel;
  }
  bool alone = channel_ == "private";
  uimap.at<CheckBox>("CheckBox_world").setSelected(channel_ == "world");
  uimap.at<CheckBox>("CheckBox_association").setSelected(channel_ == "guild");
  uimap.at<CheckBox>("CheckBox_privateChat").setSelected(alone);
  uimap.at("FileNode_privateChat").setVisible(alone);
  for (const char* part : {"ScrollView", "TextField_typeIn", "Button_send", "Button_arena"})
    uimap.at(part).setVisible(!alone);
  showWait();
  if (alone) return;
  Chats::open(channel_, uimap.at<ScrollView>("ScrollView"), uimap.at<TextInput>("TextField_typeIn"),
              uimap.at("Button_send"), channel_ == "world" ? maySpeakToWorld : std::function<bool()>());
}

void ChatLayer::showWait() {
  uimap.at<TextInput>("TextField_typeIn")
      .setPlaceholder(channel_ == "world" ? waitText() : Language::text("chat", "free"));
}
