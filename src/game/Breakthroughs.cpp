#include "game/Breakthroughs.h"

#include <map>

#include "game/ConfigData.h"

std::vector<Reward> Breakthroughs::spentOn(const Record& servant) {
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
  const std::vector<Reward> back = spentOn(servant);
  if (back.empty()) return;
  servant.set("breakthrough", 0);
  giveRewards(back);
}
