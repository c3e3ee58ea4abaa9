/*
 * Puts the current notice in a text field of limited length and, on confirmation, writes the
 * edited text to guild_info and closes; only that button stores anything.
 */
#include "app/Guild/GuildNoticeLayer.h"

#include "engine/nodes/TextInput.h"
#include "game/DyGuild.h"

GuildNoticeLayer::GuildNoticeLayer() : ScreenLayer("AssociationUIall/AssociationUIView_announcementEdit") {
  auto& input = uimap.at<TextInput>("TextField_input_N");
  input.set({"max", "120"});  // what the announcement's box holds
  input.set({"limit", "on"});
  input.setText(DyGuild::get().guild_info.text("notice"));
  uimap.at("Button_confirm").onTap([this, &input] {
    DyGuild::get().guild_info.set("notice", input.text());
    close();
  });
}
