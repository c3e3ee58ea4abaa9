/*
 * Raises a servant by one row of the breakthrough table at a time, and can undo all of it for a
 * full return of the items. The servant's record holds only the level reached, so the cost is
 * added up again from the rows up to it.
 */
#include "game/Breakthroughs.h"

#include <map>

#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"

bool Breakthroughs::raise(Record& servant) {
  const Record& next = ConfigData::get("st_breakthrough", servant.whole("breakthrough") + 1);
  // A row without an ID means that the table ends here.
  if (!next.has("id")) {
    Notices::say(Language::text("hero", "highestBreakthrough"));
  } else if (RoleData::get().player_info.number("level") < next.number("level")) {
    Notices::say(Language::text("hero", "breakthroughLevel", {next.text("level")}));
  } else if (pay({rewardOf(next.text("item1")), rewardOf(next.text("item2"))})) {
    servant.set("breakthrough", next.whole("id"));
    return true;
  }
  return false;
}

std::vector<Reward> Breakthroughs::spentOn(const Record& servant) {
  // Levels may ask for the same item, so amounts are joined: 5 at one level and 10 at the next
  // become a single reward of 15.
  std::map<int, int> spent;
  for (int level = 1; level <= servant.whole("breakthrough"); ++level) {
    for (const Reward& part : rewardsOf(ConfigData::get("st_breakthrough", level), "item"))
      spent[part.item] += part.amount;
  }
  std::vector<Reward> all;
  for (auto [item, amount] : spent) all.push_back({item, amount});
  return all;
}

void Breakthroughs::takeBack(Record& servant) {
  // Has to come before the level is set to 0, from which nothing could be counted any more.
  const std::vector<Reward> back = spentOn(servant);
  if (back.empty()) return;
  servant.set("breakthrough", 0);
  giveRewards(back);
}
