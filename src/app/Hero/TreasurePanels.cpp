/*
 * Fills the panels for a servant's treasure: its summary, its strengthening and its refining. Each
 * function reads the current levels from the record, writes the texts and sets tap handlers that
 * pass changes on to Treasures or open a description or a replay. The handlers keep a reference to
 * the record, so it must outlive the panel, and the texts show the levels as they were at the
 * call.
 */
#include <algorithm>

#include "app/Fight/battle.h"
#include "app/Hero/ServantPanels.h"
#include "app/Hero/TreasureWindows.h"
#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/Rewards.h"
#include "engine/nodes/CheckBox.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Treasures.h"

namespace {

void showLevels(Node& panel, int level) {
  fill(panel, "Text_before_strengthenLevel_01", Language::text("hero", "level", {std::to_string(level)}));
  fill(panel, "Text_before_strengthenLevel_02",
       Language::text("hero", "nextLevel", {std::to_string(level + 1)}));
}

}  // namespace

// Expects a servant that has a treasure, since its id is looked up in st_item directly.
void showTreasure(Node& panel, Record& servant) {
  const Record& treasure = ConfigData::get("st_item", Treasures::of(servant.whole("id")));
  fill(panel, "Image_BJicon", treasure.text("icon"));
  panel.at("Image_BJicon").onTap([&servant] { describeTreasure(servant); });
  panel.at("Button_trials").onTap([&servant] { replay(Battles::fightOut(Battles::tryOut(servant)).record); });
  fill(panel, "Text_name", treasure.text("name"));
  // Each strengthening level adds one point to the base rate: level 5 shows rate + 5 percent.
  fill(panel, "Text_tip_number_N", "+" + std::to_string(Treasures::rate + servant.whole("strengthen")) + "%");
  fill(panel, "Text_strengthenLevel_N", std::to_string(servant.whole("strengthen")));
  fill(panel, "Text_refineLevel_N", std::to_string(servant.whole("refine")));
}

void showStrengthening(Node& panel, Record& servant) {
  const int level = servant.whole("strengthen");
  showLevels(panel, level);
  // The first pass fills the lines for the present level, the second those for the next. At level
  // 4 the gains are 4 and then 5 times strengthenGain.
  for (int next : {0, 1}) {
    showTreasureGains(panel, next ? "Text_after_0" : "Text_before_0",
                      Language::text("hero", "superSkill", {std::to_string(Treasures::rate + level + next)}),
                      (level + next) * Treasures::strengthenGain, "");
  }
  int row = 0;
  for (const Treasures::Milestone& milestone : Treasures::milestones) {
    const std::string number = "0" + std::to_string(++row) + "_N";
    fill(panel, "Text_" + number, Language::text("hero", "milestone", {std::to_string(milestone.level)}));
    // Milestones count attributes from 0, the language keys from 1, so attribute 0 reads the text
    // attribute1.
    fill(panel, "Text_addition_" + number,
         Language::text("hero", "attribute" + std::to_string(milestone.attribute + 1)) + "+" +
             std::to_string(milestone.percent) + "%");
  }
  // The cap shown is the servant's level, but not less than the level already reached:
  // strengthened to 12 at servant level 10, it shows 12.
  fill(panel, "Text_04_N",
       Language::text("hero", "strengthenCap", {std::to_string(std::max(level, servant.whole("level")))}));

  // Turning one side into a std::string compares the characters; two bare pointers would compare
  // addresses.
  for (const char* currency : {"gold", "diamond"})
    fill(panel, std::string("Text_cost_") + currency + "_N",
         std::to_string(Treasures::strengthenPrice(level, currency == std::string("diamond")).amount));
  Layout map = KQutil::createMap(panel);
  auto &inGold = map.at<CheckBox>("CheckBox_goldCoin"), &inDiamonds = map.at<CheckBox>("CheckBox_diamond");
  // Sets both boxes every time, so they act as a pair of which one stays chosen, even when the
  // chosen one is tapped again.
  auto choose = [&inGold, &inDiamonds](bool diamonds) {
    inGold.setSelected(!diamonds);
    inDiamonds.setSelected(diamonds);
  };
  inGold.onTap([choose] { choose(false); });
  inDiamonds.onTap([choose] { choose(true); });
  // The box is read at the tap, not when the panel is filled, so the latest choice of currency
  // counts.
  map.at("Button_strengthen").onTap([&servant, &inDiamonds] {
    Treasures::strengthen(servant, inDiamonds.selected());
  });
}

void showRefining(Node& panel, Record& servant) {
  const int level = servant.whole("refine");
  const bool highest = level >= Treasures::mostRefines;
  showLevels(panel, level);
  for (int next : {0, 1}) {
    const int gain = (level + next) * Treasures::refineGain;
    showTreasureGains(panel, next ? "Text_after_0" : "Text_before_0",
                      Language::text("hero", "attribute1") + "+" + std::to_string(gain) + "%", gain, "%");
  }
  // Has to follow showLevels and the loop above, which have already written a next level that does
  // not exist at the top; these lines overwrite it.
  if (highest) {
    fill(panel, "Text_before_strengthenLevel_02", Language::text("hero", "highest"));
    for (const char* gain : {"Text_after_01_N", "Text_after_02_N", "Text_after_03_N"}) fill(panel, gain, "-");
  }
  const std::vector<Reward> price = Treasures::refinePrice(level);
  // The price entries go to the icons in order, entry 0 to ProjectNode_item_01, each with the
  // amount owned against the amount needed. At the highest level the icons are hidden.
  for (size_t i = 0; i < price.size(); ++i) {
    Node& icon = panel.at("ProjectNode_item_0" + std::to_string(i + 1));
    icon.setVisible(!highest);
    showItem(icon, price[i].item,
             {.amount = RoleData::get().amount(price[i].item), .needed = price[i].amount});
  }
  panel.at("Button_refine").onTap([&servant] { Treasures::refine(servant); });
}
