/*
 * Keeps the level of each technology in the guild's record, under a name made from the row's id.
 * Prices, effects, the guild level needed, welfare and the store's shelves all follow from that
 * level and the row. raise() is what lifts a level here, one at a time. Glory, welfare and shelves
 * are each read from the first row of their page.
 */
#include "game/GuildTech.h"

#include <algorithm>
#include <cmath>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/DyGuild.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/words.h"

namespace {

constexpr int levelsOfColour = 10;
constexpr int welfareUntil = 60;  // level of the member
constexpr const char* welfareCount = "guild welfare";

void tell(const char* text, std::initializer_list<std::string> values = {}) {
  Notices::say(Language::text("guild", text, values));
}

std::string levelOf(const Record& tech) {
  return "tech" + tech.text("id");
}

}  // namespace

std::vector<const Record*> GuildTech::ofPage(int page) {
  std::vector<const Record*> found;
  for (const auto& [id, tech] : ConfigData::table("st_guild_tech")) {
    if (tech.whole("page") == page) found.push_back(&tech);
  }
  // Callers take front() without asking, so an empty page has to answer with a row.
  if (found.empty()) found.push_back(&ConfigData::get("st_guild_tech", 0));
  return found;
}

int GuildTech::level(const Record& tech) {
  return DyGuild::get().guild_info.whole(levelOf(tech));
}

bool GuildTech::complete(const Record& tech) {
  return level(tech) >= tech.whole("most");
}

int GuildTech::guildLevelNeeded(const Record& tech) {
  // If a guild level allows 2 levels, going from 4 to 5 needs 5 / 2 rounded up, guild level 3. The
  // lower bound keeps a row without that number from dividing by zero.
  return static_cast<int>(std::ceil((level(tech) + 1) / std::max(tech.number("allows"), 0.1)));
}

int GuildTech::price(const Record& tech, const char* currency) {
  // The first two levels both cost the plain price; going on from level 5 costs five times as
  // much.
  return tech.whole(currency) * std::max(1, level(tech));
}

std::string GuildTech::effect(const Record& skill, int level) {
  std::string text = skill.text("text");
  size_t gap = text.find("{}");
  // The first gap alone is filled: a step of 3 on level 4 puts 12 there.
  return gap == std::string::npos ? text : text.replace(gap, 2, std::to_string(skill.whole("step") * level));
}

std::string GuildTech::nameAndLevel(const Record& tech) {
  return Language::text("guild", "techLevel", {tech.text("name"), std::to_string(level(tech))});
}

// All conditions are checked before paying, and the level rises only after the payment went
// through. Members who may not lead are turned away without a notice.
void GuildTech::raise(const Record& tech, const char* currency) {
  const DyGuild guild = DyGuild::get();
  if (!guild.mayLead()) return;
  if (complete(tech)) return tell("techComplete");
  const int needed = guildLevelNeeded(tech);
  if (guild.guild_info.whole("level") < needed) return tell("techNeeds", {std::to_string(needed)});
  // Made a string so that the text is compared and not the pointer.
  const bool diamonds = currency == std::string("diamond");
  const int cost = price(tech, currency);
  // Missing points get a notice of their own here; a lack of diamonds is left to pay().
  if (!diamonds && guild.guild_info.whole("tech_points") < cost) return tell("techShort");
  if (!pay({{diamonds ? Items::diamond : Items::techPoint, cost}})) return;
  guild.guild_info.add(levelOf(tech), 1);
  Deeds::did("guild tech");
  tell("techRaised", {tech.text("name"), std::to_string(level(tech))});
}

std::vector<std::string> GuildTech::gains() {
  const Record& tech = *ofPage(glory).front();
  std::vector<std::string> gains;
  int left = level(tech);
  for (const std::string& attribute : words(tech.text("gains"))) {
    // Colours fill up one after the other: level 25 over three colours gives 10, 10 and 5 percent,
    // and one after them would show 0.
    const int part = std::min(left, levelsOfColour);
    gains.push_back(attribute + " +" + std::to_string(part) + '%');
    left -= part;
  }
  return gains;
}

std::vector<Reward> GuildTech::welfareAt(int level) {
  // Level 5 gives 37500 gold and 2 of the item; on level 1 the half would round down to 0, so one
  // is granted.
  return {{Items::gold, 7500 * level}, {30005, std::max(1, level / 2)}};
}

bool GuildTech::welfareTaken() {
  return Calendar::done(welfareCount) > 0;
}

void GuildTech::takeWelfare() {
  if (RoleData::get().player_info.whole("level") >= welfareUntil) return tell("tooHigh");
  const int reached = level(*ofPage(welfare).front());
  // Nothing to take and already taken both end silently, before anything is counted.
  if (reached == 0 || welfareTaken()) return;
  Calendar::count(welfareCount);
  giveRewards(welfareAt(reached));
}

int GuildTech::opensAt(int item) {
  const std::vector<std::string> items = words(ofPage(shelves).front()->text("items"));
  const auto place = std::find(items.begin(), items.end(), std::to_string(item));
  // The order of the list is the order of opening: its third item needs level 3. An item not
  // listed gives 0, which sells() lets through on any level.
  return place == items.end() ? 0 : static_cast<int>(place - items.begin()) + 1;
}

bool GuildTech::sells(int item) {
  return opensAt(item) <= level(*ofPage(shelves).front());
}
