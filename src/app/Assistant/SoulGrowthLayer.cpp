#include "app/Assistant/SoulGrowthLayer.h"

#include <algorithm>

#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "game/ConfigData.h"
#include "game/HolySouls.h"
#include "game/KqEventCenter.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr float figureHeight = 290;
constexpr int gold = 1, curse = 30031;
constexpr int goldPerLevel = 3000, cursesPerLevel = 3;

std::string skillIcon(const Record& row) {
  return "UI/icon/jineng/" + row.text("icon") + ".png";
}

}  // namespace

SoulGrowthLayer::SoulGrowthLayer(const std::string& about)
    : ScreenLayer("AssistantUIall/AssistantUIView_grow"), soul_(HolySouls::find(std::stoi(about))) {
  const int id = soul_.whole("id");
  showFigure(uimap.at("Node_Armature"), id, figureHeight);
  fill(*uimap.root, "Text_name_N", itemRecord(id).text("name"));
  nodeAt(*uimap.root, "FileNode_attribute.Button_upgrade")->onTap([id] {
    openWindow("AssistantUIall/AssistantUIView_tactical_upgrade " + std::to_string(id));
  });
  nodeAt(*uimap.root, "FileNode_skill.Button_upgrade")->onTap([this] { addStar(); });
  follow([this] { refresh(); });
}

void SoulGrowthLayer::refresh() {
  fill(*uimap.root, "FileNode_star", soul_.text("stars"));
  showAttributes();
  showSkill();
  showTechnique();
}

void SoulGrowthLayer::showAttributes() {
  Node& panel = uimap.at("FileNode_attribute");
  const HolySouls::Attributes values = HolySouls::attributesOf(soul_);
  fill(panel, "Text_illustrate_N", itemRecord(soul_.whole("id")).text("text"));
  fill(
      panel, "Text_tacticalLevel_N",
      Language::text("soul", "soulLevel", {soul_.text("level"), std::to_string(HolySouls::levelCap(soul_))}));
  for (size_t i = 0; i < values.size(); ++i)
    fill(panel, "Text_attribute_0" + std::to_string(i + 1) + "_N", HolySouls::attributeLine(values, i, "："));
}

void SoulGrowthLayer::showSkill() {
  Node& panel = uimap.at("FileNode_skill");
  const Record& row = ConfigData::get("st_soul", soul_.whole("id"));
  const Record& skill = ConfigData::get("st_skill", row.whole("skill"));
  const Reward price = HolySouls::priceOfStar(soul_);
  const int owned = RoleData::get().amount(price.item);
  const bool all = soul_.whole("stars") >= HolySouls::mostStars;
  fill(panel, "LoadingBar_materialAmount", std::to_string(std::min(100, 100 * owned / price.amount)));
  fill(panel, "Text_materialAmount_N",
       std::to_string(owned) + (all ? "" : "/" + std::to_string(price.amount)));
  showPicture(*nodeAt(panel, "FileNode_skillIcon"), skillIcon(row));
  fill(panel, "Text_tip_01_N", Language::text("soul", "skill", {skill.text("name"), soul_.text("stars")}));
  fill(panel, "Text_skillIllustrate_N",
       skill.text("text") + ConfigData::get("st_skill", row.whole("begin")).text("text"));
}

void SoulGrowthLayer::showTechnique() {
  Node& panel = uimap.at("FileNode_tactical");
  const Record& technique = HolySouls::techniqueOf(soul_);
  const int level = HolySouls::techniqueLevel(technique);
  const std::vector<Reward> price = {{gold, goldPerLevel * level}, {curse, cursesPerLevel * level}};
  std::string effect = technique.text("effect");
  effect.replace(effect.find("{}"), 2, std::to_string(level));
  showPicture(*nodeAt(panel, "FileNode_tacticalIcon"), skillIcon(technique));
  fill(panel, "Text_tacticalName_N", technique.text("name"));
  fill(panel, "Text_tacticalDescribe_N", effect);
  fill(panel, "Text_tacticalIllustrate_N", technique.text("text"));
  fill(panel, "Text_level_N", Language::text("soul", "techniqueLevel", {std::to_string(level)}));
  fill(panel, "Text_curseAmount_N",
       Language::text("soul", "curses", {std::to_string(RoleData::get().amount(curse))}));
  fill(panel, "Image_material_02", itemPicture(curse));
  fill(panel, "Text_material_01_N", "x" + std::to_string(price[0].amount));
  fill(panel, "Text_material_02_N", "x" + std::to_string(price[1].amount));
  nodeAt(panel, "Button_strengthen")->onTap([&technique, price] {
    if (pay(price)) HolySouls::strengthen(technique);
  });
}

void SoulGrowthLayer::addStar() {
  const int stars = soul_.whole("stars");
  if (stars >= HolySouls::mostStars) return MoveMessage::show(Language::text("soul", "mostStars"));
  if (!pay({HolySouls::priceOfStar(soul_)})) return;
  soul_.set("stars", stars + 1);
  MoveMessage::show(
      Language::text("soul", "starsUp", {itemRecord(soul_.whole("id")).text("name"), soul_.text("stars")}));
}
