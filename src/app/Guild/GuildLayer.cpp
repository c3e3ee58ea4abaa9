#include "app/Guild/GuildLayer.h"

#include "app/Guild/DyGuild.h"
#include "app/KqEventCenter.h"
#include "app/Language.h"

GuildLayer::GuildLayer() : ScreenLayer("AssociationUIall/AssociationUIView") {
  updateContent();
}

void GuildLayer::onEnter() {
  ScreenLayer::onEnter();
  KqEventCenter::RegisterEvent(KqEvent::Guild, this, [this] { updateContent(); });
}

void GuildLayer::onExit() {
  KqEventCenter::RemoveEvent(KqEvent::Guild, this);
  ScreenLayer::onExit();
}

void GuildLayer::updateContent() {
  const DyGuild& guild = DyGuild::get();
  if (!guild.joined()) return close();
  fill(*uimap.root, "Text_associationName_N", guild.guild_info.text("name"));
  fill(*uimap.root, "Text_todayRank_N", Language::text("guild", "rank", {std::to_string(guild.rank())}));
  fill(*uimap.root, "Text_techPoint_N", guild.guild_info.text("tech_points"));
}
