/*
 * Fills the panel on which a servant's breakthrough is raised, setting the bonuses at the present
 * level beside those one level up. The table row for the next level drives it: without such a row
 * the servant is at the top, and what concerns a next step is hidden. A tap hands the same record
 * to Breakthroughs::raise and shows the advance if that succeeds.
 */
#include "app/Hero/ServantPanels.h"
#include "app/Hero/Success.h"
#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/Rewards.h"
#include "game/Breakthroughs.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/words.h"

namespace {

constexpr int pips = 10;

void showGains(Node& panel, const std::string& when, int level) {
  const std::pair<const char*, Servants::Attribute> gains[] = {{"life", Servants::Life},
                                                               {"physicalDefend", Servants::PhysicalDefence},
                                                               {"magicalDefend", Servants::MagicDefence}};
  for (auto [name, which] : gains) {
    // Gains are totals from level 0 on, not steps: a gain of 20 per level reads +60 at level 3.
    fill(panel, "Text_" + when + '_' + name + "_N", "+" + std::to_string(level * Breakthroughs::gain[which]));
  }
}

}  // namespace

void showBreakthroughLevel(Node& numeral, const Record& servant) {
  fill(numeral, "",
       "UI/HeroUI/BreakthroughUI/BreakthroughUI_romaNumber_" + twoDigits(servant.whole("breakthrough")) +
           ".png");
  numeral.setSize({});  // that of its picture
}

void showBreakthrough(Node& panel, Record& servant) {
  const int level = servant.whole("breakthrough");
  const Record& next = ConfigData::get("st_breakthrough", level + 1);
  const bool highest = !next.has("id");
  const bool ready = RoleData::get().player_info.number("level") >= next.number("level");
  Layout map = KQutil::createMap(panel);
  fill(panel, "Text_servantName_N", itemRecord(servant.whole("id")).text("name"));
  fill(panel, "Text_breakthrough_N", Language::text("hero", "breakthrough", {std::to_string(level)}));
  showGains(panel, "current", level);
  // At the highest level these figures go beyond the table, and the loop below hides them.
  showGains(panel, "next", level + 1);
  fill(panel, "Text_02_N", Language::text("hero", highest ? "highest" : "nextGains"));
  for (const char* name : {"Text_06_N", "Text_07_N", "Text_08_N", "Text_next_life_N",
                           "Text_next_physicalDefend_N", "Text_next_magicalDefend_N", "Image_baseMap_11"})
    map.at(name).setVisible(!highest);
  fill(panel, "Text_promoteRequiredLevel_N",
       ready ? "-" : Language::text("hero", "breakthroughLevel", {next.text("level")}));
  for (int i = 1; i <= pips; ++i) map.at("Image_progress_" + twoDigits(i)).setVisible(ready && i <= level);
  for (const char* number : {"1", "2"}) {
    Node& icon = map.at("FileNode_require_0" + std::string(number));
    const Reward part = rewardOf(next.text("item" + std::string(number)));
    icon.setVisible(!highest);
    // At the top there is no part to show, so the icon stays hidden and unfilled.
    if (!highest)
      showItem(icon, part.item, {.amount = RoleData::get().amount(part.item), .needed = part.amount});
  }
  // The handler holds a reference, so the servant's record has to outlive this button.
  map.at("Button_breakOrUpgrade").onTap([&servant] {
    // Copied before the raise, since showAdvance takes the old state beside the new one.
    const Record before = servant;
    if (Breakthroughs::raise(servant)) showAdvance(before, servant);
  });
}
