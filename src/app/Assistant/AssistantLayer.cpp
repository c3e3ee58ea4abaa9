#include "app/Assistant/AssistantLayer.h"

#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/ScrollView.h"
#include "game/ConfigData.h"
#include "game/HolySouls.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr float figureHeight = 170;

const Record& goalOf(const Record& soul) {
  return ConfigData::get("st_soul", soul.whole("id"));
}

}  // namespace

AssistantLayer::AssistantLayer() : ScreenLayer("AssistantUIall/AssistantUIView") {
  const Records& souls = RoleData::get().souls;
  growList(uimap.at<ScrollView>("ScrollView_assistantList"),
           "AssistantUIall/AssistantUIView_tactical_headIcon", souls.size(), 0, [&](Node& icon, size_t i) {
             const int id = souls[i].whole("id");
             showItem(*icon.child("FileNode_headIcon"), id);
             nodeAt(icon, "FileNode_headIcon.Image_baseMap")->onTap([this, id] { choose(id); });
           });
  uimap.at("Button_viewAssistant").onTap([this] {
    openWindow("AssistantUIall/AssistantUIView_grow " + std::to_string(chosen_));
  });
  uimap.at("Button_viewAttribute").onTap([this] { tellBonuses(); });
  showBonuses();
  follow([this] {
    showBonuses();
    choose(chosen_);
  });
  choose(souls.front().whole("id"));
}

void AssistantLayer::choose(int id) {
  chosen_ = id;
  const Records& souls = RoleData::get().souls;
  for (const char* list : {"ScrollView_assistantList", "ScrollView_additionList"}) {
    for (size_t i = 0; i < souls.size(); ++i)
      uimap.at(list).children()[i]->child("Image_select")->setVisible(souls[i].whole("id") == id);
  }

  const Record &soul = HolySouls::find(id), &somebody = itemRecord(id);
  const HolySouls::Attributes values = HolySouls::attributesOf(soul);
  Node& root = *uimap.root;
  showFigure(uimap.at("Node_armature"), id, figureHeight);
  fill(root, "FileNode_star", soul.text("stars"));
  fill(root, "Text_level_01_N", Language::text("soul", "shortLevel", {soul.text("level")}));
  fill(root, "Text_name_N", Language::text("soul", "name", {somebody.text("name")}));
  fill(root, "Text_starLevel_N", Language::text("soul", "stars", {soul.text("stars")}));
  fill(root, "Text_level_02_N",
       Language::text("soul", "level", {soul.text("level"), std::to_string(HolySouls::levelCap(soul))}));
  fill(root, "Text_tip_01_N", Language::text("soul", "power", {std::to_string(HolySouls::powerOf(soul))}));
  for (size_t i = 0; i < values.size(); ++i)
    fill(root, "Text_attribute_0" + std::to_string(i + 1) + "_N", HolySouls::attributeLine(values, i, "："));
  fill(root, "Text_usedLineUp_N",
       Language::text("soul", "technique", {HolySouls::techniqueOf(soul).text("name")}));
  fill(root, "Text_illustrate_N", somebody.text("text"));
}

void AssistantLayer::showBonuses() {
  const Records& souls = RoleData::get().souls;
  growList(uimap.at<ScrollView>("ScrollView_additionList"), "AssistantUIall/AssistantUIView_additionItem",
           souls.size(), 0, [&](Node& row, size_t i) {
             const int id = souls[i].whole("id");
             const Record& goal = goalOf(souls[i]);
             showItem(*row.child("FileNode_icon"), id);
             fill(row, "Text_tip_N",
                  Language::text("soul", "goal",
                                 {itemRecord(id).text("name"), goal.text("goal"), goal.text("bonus")}));
             row.child("Image_lock")->setVisible(!HolySouls::bonusReached(souls[i]));
             row.child("Image_baseMap_01")->onTap([this, id] { choose(id); });
           });
}

void AssistantLayer::tellBonuses() const {
  std::string all;
  for (const Record& soul : RoleData::get().souls) {
    if (HolySouls::bonusReached(soul)) all += (all.empty() ? "" : "，") + goalOf(soul).text("bonus");
  }
  MoveMessage::show(all.empty() ? Language::text("soul", "noBonus")
                                : Language::text("soul", "bonuses", {all}));
}
