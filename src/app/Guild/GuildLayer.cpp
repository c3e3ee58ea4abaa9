/*
 * Shows the guild's name, flag, rank and tech points, refilled through follow. A refresh first
 * checks that the player is still in a guild and otherwise closes the window before a label is
 * touched.
 */
#include "app/Guild/GuildLayer.h"

#include "app/Guild/GuildFlagLayer.h"
#include "game/DyGuild.h"
#include "game/Language.h"

GuildLayer::GuildLayer() : ScreenLayer("AssociationUIall/AssociationUIView") {
  follow([this] { updateContent(); });
}

void GuildLayer::updateContent() {
  const DyGuild& guild = DyGuild::get();
  if (!guild.joined()) return close();
  writeName(*uimap.root, "Text_associationName_N", guild.guild_info.text("name"));
  fill(*uimap.root, "Flag.Image_associationIcon", GuildFlagLayer::picture(guild.guild_info.whole("flag")));
  fill(*uimap.root, "Text_todayRank_N", Language::text("guild", "rank", {std::to_string(guild.rank())}));
  fill(*uimap.root, "Text_techPoint_N", guild.guild_info.text("tech_points"));
}
