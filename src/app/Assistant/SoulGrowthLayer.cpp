/*
 * Opens on one soul, whose id comes as text, and redraws its attributes, skill and technique
 * through follow(). The figure and the name are set once, since they depend on the id alone.
 * Handlers and refreshes keep the id and look the soul up anew each time, so they hold no pointer
 * to a record between calls. Raising the level is left to a window of its own, while stars and
 * technique are raised from here.
 */
#include "app/Assistant/SoulGrowthLayer.h"

#include <algorithm>

#include "app/shared/Windows.h"
#include "game/ConfigData.h"
#include "game/HolySouls.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/words.h"

namespace {

constexpr float figureHeight = 290;

std::string skillIcon(const Record& row) {
  return "UI/icon/jineng/" + row.text("icon") + ".png";
}

}  // namespace

SoulGrowthLayer::SoulGrowthLayer(const std::string& about)
    : ScreenLayer("AssistantUIall/AssistantUIView_grow") {
  const int id = wholeOf(about);
  showFigure(uimap.at("Node_Armature"), id, figureHeight);
  fill(*uimap.root, "Text_name_N", itemRecord(id).text("name"));
  uimap.at("FileNode_attribute.Button_upgrade").onTap([id] {
    openWindow("AssistantUIall/AssistantUIView_tactical_upgrade " + std::to_string(id));
  });
  uimap.at("FileNode_skill.Button_upgrade").onTap([id] {
    // A soul that the player does not own is passed over, so the tap then does nothing.
    if (Record* soul = HolySouls::find(id)) HolySouls::addStar(*soul);
  });
  follow([this, id] {
    const Record* soul = HolySouls::find(id);
    // Without the soul the three panels stay as they are; only the figure and the name set above
    // are shown.
    if (!soul) return;
    fill(*uimap.root, "FileNode_star", soul->text("stars"));
    showAttributes(*soul);
    showSkill(*soul);
    showTechnique(*soul);
  });
}

void SoulGrowthLayer::showAttributes(const Record& soul) {
  Node& panel = uimap.at("FileNode_attribute");
  const HolySouls::Attributes values = HolySouls::attributesOf(soul);
  fill(panel, "Text_illustrate_N", itemRecord(soul.whole("id")).text("text"));
  fill(panel, "Text_tacticalLevel_N",
       Language::text("soul", "soulLevel", {soul.text("level"), std::to_string(HolySouls::levelCap(soul))}));
  for (size_t i = 0; i < values.size(); ++i)
    fill(panel, "Text_attribute_0" + std::to_string(i + 1) + "_N", HolySouls::attributeLine(values, i, "："));
}

void SoulGrowthLayer::showSkill(const Record& soul) {
  Node& panel = uimap.at("FileNode_skill");
  const Record& row = ConfigData::get("st_soul", soul.whole("id"));
  const Record& skill = ConfigData::get("st_skill", row.whole("skill"));
  const Reward price = HolySouls::priceOfStar(soul);
  const int owned = RoleData::get().amount(price.item);
  // At the most stars the bar gets a need of 0 and the text says so instead of counting. Below
  // that, 12 owned of 30 needed reads 12/30.
  const bool all = soul.whole("stars") >= HolySouls::mostStars;
  fillBar(panel, "LoadingBar_materialAmount", owned, all ? 0 : price.amount);
  fill(
      panel, "Text_materialAmount_N",
      all ? Language::text("soul", "mostStars") : std::to_string(owned) + "/" + std::to_string(price.amount));
  fill(panel, "Image_upStarMaterialIcon", itemPicture(price.item));
  showPicture(panel.at("FileNode_skillIcon"), skillIcon(row));
  fill(panel, "Text_tip_01_N", Language::text("soul", "skill", {skill.text("name"), soul.text("stars")}));
  // The description joins two skills: the soul's own and the one that its row names under begin.
  fill(panel, "Text_skillIllustrate_N",
       skill.text("text") + ConfigData::get("st_skill", row.whole("begin")).text("text"));
}

void SoulGrowthLayer::showTechnique(const Record& soul) {
  Node& panel = uimap.at("FileNode_tactical");
  const Record& technique = HolySouls::techniqueOf(soul);
  const int level = HolySouls::techniqueLevel(technique);
  const bool highest = level >= HolySouls::mostTechniqueLevels;
  const std::vector<Reward> price = HolySouls::priceOfTechnique(level);
  showPicture(panel.at("FileNode_tacticalIcon"), skillIcon(technique));
  fill(panel, "Text_tacticalName_N", technique.text("name"));
  fill(panel, "Text_tacticalDescribe_N", HolySouls::techniqueEffect(technique));
  fill(panel, "Text_tacticalIllustrate_N", technique.text("text"));
  fill(panel, "Text_level_N", Language::text("soul", "techniqueLevel", {std::to_string(level)}));
  // The second price entry is read at any level, even the highest, so priceOfTechnique must give
  // at least two entries there too.
  fill(panel, "Text_curseAmount_N",
       Language::text("soul", "curses", {std::to_string(RoleData::get().amount(price[1].item))}));
  for (size_t i = 0; i < price.size(); ++i) {
    const std::string number = "0" + std::to_string(i + 1);
    // At the highest level there is nothing left to pay, so both nodes of each material get "-"
    // and the heading below is hidden.
    fill(panel, "Image_material_" + number, highest ? "-" : itemPicture(price[i].item));
    fill(panel, "Text_material_" + number + "_N", highest ? "-" : "x" + std::to_string(price[i].amount));
  }
  panel.at("Text_consume_N").setVisible(!highest);
  // The handler keeps a reference to the technique after this method returns, so techniqueOf must
  // answer with a record that lasts, not a temporary. Each refresh sets the handler again, for the
  // technique that the soul then carries.
  panel.at("Button_strengthen").onTap([&technique] { HolySouls::strengthen(technique); });
}
