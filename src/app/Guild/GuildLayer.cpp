#include "app/Guild/GuildLayer.h"

#include "app/Guild/DyGuild.h"
#include "app/Language.h"

GuildLayer::GuildLayer() : ScreenLayer("AssociationUIall/AssociationUIView") {
  follow(KqEvent::Guild, [this] { updateContent(); });
  updateContent();
}

void GuildLayer::updateContent() {
  const DyGuild& guild = DyGuild::get();
  if (!guild.joined()) return close();
  fill(*uimap.root, "Text_associationName_N", guild.guild_info.text("name"));
  fill(*uimap.root, "Text_todayRank_N", Language::text("guild", "rank", {std::to_string(guild.rank())}));
  fill(*uimap.root, "Text_techPoint_N", guild.guild_info.text("tech_points"));
}
