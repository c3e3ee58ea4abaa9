#include "game/GuildTech.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/DyGuild.h"
#include "game/Game.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/RoleData.h"

namespace {

struct Raised {
  std::map<int, int> levels;  // by tech
};

int& raised(const Record& tech) {
  return Game::state<Raised>().levels[tech.whole("id")];
}

void tell(const char* text, std::initializer_list<std::string> values = {}) {
  Notices::say(Language::text("guild", text, values));
}

}  // namespace

std::vector<const Record*> GuildTech::ofPage(int page) {
  std::vector<const Record*> found;
  for (const auto& [id, tech] : ConfigData::table("st_guild_tech")) {
    if (tech.whole("page") == page) found.push_back(&tech);
  }
  if (found.empty()) found.push_back(&ConfigData::get("st_guild_tech", 0));
  return found;
}

int GuildTech::level(const Record& tech) {
  return tech.whole("level") + raised(tech);
}

int GuildTech::guildLevelNeeded(const Record& tech) {
  return static_cast<int>(std::ceil((level(tech) + 1) / std::max(tech.number("allows"), 0.1)));
}

int GuildTech::price(const Record& tech, const char* currency) {
  return tech.whole(currency) * level(tech);
}

std::string GuildTech::effect(const Record& skill, int level) {
  std::string text = skill.text("text");
  size_t gap = text.find("{}");
  return gap == std::string::npos ? text : text.replace(gap, 2, std::to_string(skill.whole("step") * level));
}

std::string GuildTech::nameAndLevel(const Record& tech) {
  return Language::text("guild", "techLevel", {tech.text("name"), std::to_string(level(tech))});
}

void GuildTech::raise(const Record& tech, const char* currency) {
  DyGuild& guild = DyGuild::get();
  if (RoleData::get().player_info.text("post") == "member") return tell("noRight");
  int needed = guildLevelNeeded(tech), cost = price(tech, currency);
  if (guild.guild_info.whole("level") < needed) return tell("techNeeds", {std::to_string(needed)});
  if (currency == std::string("diamond")) {
    if (!pay({{Items::diamond, cost}})) return;
  } else {
    int left = guild.guild_info.whole("tech_points") - cost;
    if (left < 0) return tell("techShort");
    guild.set("tech_points", std::to_string(left));
  }
  ++raised(tech);
  Deeds::did("guild tech");
  tell("techRaised", {tech.text("name"), std::to_string(level(tech))});
}
