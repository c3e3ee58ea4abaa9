#include "app/Hero/ServantPanels.h"
#include "app/Hero/Treasures.h"
#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/Rewards.h"
#include "engine/nodes/CheckBox.h"
#include "game/ConfigData.h"
#include "game/KqEventCenter.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

constexpr int gold = 1, diamond = 2;
constexpr int goldPerLevel = 2000, diamondsPerLevel = 2;
constexpr int feather = 30008, stone = 30007;  // that refining takes

void showLevels(Node& panel, int level) {
  fill(panel, "Text_before_strengthenLevel_01", Language::text("hero", "level", {std::to_string(level)}));
  fill(panel, "Text_before_strengthenLevel_02",
       Language::text("hero", "nextLevel", {std::to_string(level + 1)}));
}

void strengthen(Record& servant, Reward price) {
  const int level = servant.whole("strengthen");
  if (level >= servant.whole("level")) return MoveMessage::show(Language::text("hero", "treasureCapped"));
  if (!pay({price})) return;
  servant.set("strengthen", level + 1);
}

}  // namespace

void showTreasure(Node& panel, Record& servant) {
  const Record& treasure = ConfigData::get("st_item", Servants::treasureOf(servant.whole("id")));
  fill(panel, "Image_BJicon", treasure.text("icon"));
  nodeAt(panel, "Image_BJicon")->onTap([&servant] { Treasures::describe(servant); });
  fill(panel, "Text_name", treasure.text("name"));
  fill(panel, "Text_tip_number_N", "+" + std::to_string(servant.whole("strengthen")) + "%");
  fill(panel, "Text_strengthenLevel_N", std::to_string(servant.whole("strengthen")));
  fill(panel, "Text_refineLevel_N", std::to_string(servant.whole("refine")));
}

void showStrengthening(Node& panel, Record& servant) {
  const int level = servant.whole("strengthen");
  showLevels(panel, level);
  for (int next : {0, 1}) {
    Treasures::showGains(panel, next ? "Text_after_0" : "Text_before_0",
                         Language::text("hero", "superSkill", {std::to_string(level + next)}),
                         (level + next) * Servants::strengthenGain, "");
  }
  int row = 0;
  for (const Servants::Milestone& milestone : Servants::milestones) {
    const std::string number = "0" + std::to_string(++row) + "_N";
    fill(panel, "Text_" + number, Language::text("hero", "milestone", {std::to_string(milestone.level)}));
    fill(panel, "Text_addition_" + number,
         Language::text("hero", "attribute" + std::to_string(milestone.attribute + 1)) + "+" +
             std::to_string(milestone.percent) + "%");
  }
  fill(panel, "Text_04_N", Language::text("hero", "strengthenCap", {servant.text("level")}));

  const Reward prices[] = {{gold, goldPerLevel * (level + 1)}, {diamond, diamondsPerLevel * (level + 1)}};
  fill(panel, "Text_cost_gold_N", std::to_string(prices[0].amount));
  fill(panel, "Text_cost_diamond_N", std::to_string(prices[1].amount));
  Layout map = KQutil::createMap(panel);
  auto &inGold = map.at<CheckBox>("CheckBox_goldCoin"), &inDiamonds = map.at<CheckBox>("CheckBox_diamond");
  auto choose = [&inGold, &inDiamonds](bool diamonds) {
    inGold.setSelected(!diamonds);
    inDiamonds.setSelected(diamonds);
  };
  inGold.onTap([choose] { choose(false); });
  inDiamonds.onTap([choose] { choose(true); });
  map.at("Button_strengthen").onTap([&servant, &inDiamonds, price = std::to_array(prices)] {
    strengthen(servant, price[inDiamonds.selected()]);
  });
}

void showRefining(Node& panel, Record& servant) {
  const int level = servant.whole("refine");
  showLevels(panel, level);
  for (int next : {0, 1}) {
    const int gain = (level + next) * Servants::refineGain;
    Treasures::showGains(panel, next ? "Text_after_0" : "Text_before_0",
                         Language::text("hero", "attribute1") + "+" + std::to_string(gain) + "%", gain, "%");
  }
  const std::vector<Reward> price = {{feather, 10 * (level + 1)}, {stone, 2 * (level + 1)}};
  for (size_t i = 0; i < price.size(); ++i) {
    showItem(*nodeAt(panel, "ProjectNode_item_0" + std::to_string(i + 1)), price[i].item,
             {.amount = RoleData::get().amount(price[i].item), .needed = price[i].amount});
  }
  nodeAt(panel, "Button_refine")->onTap([&servant, level, price] {
    if (!pay(price)) return;
    servant.set("refine", level + 1);
  });
}
