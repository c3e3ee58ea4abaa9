/*
 * Offers two separate changes: a new name at the price shown, and a new flag picked in a
 * GuildFlagLayer. The chosen flag is written into guild_info, and the function given to follow
 * draws the picture from there.
 */
#include "app/Guild/GuildNameLayer.h"

#include "app/Guild/GuildFlagLayer.h"
#include "app/Guild/limitGuildName.h"
#include "app/shared/Windows.h"
#include "engine/nodes/TextInput.h"
#include "game/DyGuild.h"
#include "game/words.h"

GuildNameLayer::GuildNameLayer() : ScreenLayer("AssociationUIall/AssociationUIView_join_changeName") {
  fill(*uimap.root, "Text_diamondConsume_N", std::to_string(DyGuild::namePrice));
  limitGuildName(uimap.at<TextInput>("TextField_input"));
  uimap.at("Button_changeName").onTap([this] { rename(); });
  uimap.at("Button_changeFlag").onTap([] {
    openWindow(std::make_shared<GuildFlagLayer>(DyGuild::get().guild_info.whole("flag"), [](int chosen) {
      DyGuild::get().guild_info.set("flag", chosen);
    }));
  });
  follow([this] {
    fill(*uimap.root, "Image_baseMap_associationIcon",
         GuildFlagLayer::picture(DyGuild::get().guild_info.whole("flag")));
  });
}

void GuildNameLayer::rename() {
  // The window closes only if the rename is accepted; otherwise it stays open with the typed text.
  if (DyGuild::get().rename(trimmed(uimap.at<TextInput>("TextField_input").text()))) close();
}
