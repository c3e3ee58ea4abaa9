/*
 * Shows the chosen holy soul in detail beside lists of all souls, their bonuses and the player's
 * lineups. The member chosen_ ties the parts together: a tap in either soul list sets it and calls
 * changed(), and the function given to follow() then redraws all four parts. Owned and missing
 * souls share the same nodes and buttons, so HolySouls::find(chosen_) decides again and again what
 * is written and what a tap does.
 */
#include "app/Assistant/AssistantLayer.h"

#include "app/shared/Alert.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/ScrollView.h"
#include "game/ConfigData.h"
#include "game/HolySouls.h"
#include "game/Language.h"
#include "game/Lineups.h"
#include "game/RoleData.h"

namespace {

constexpr float figureHeight = 170, lineupStep = 44;
constexpr Colour chosenInk = {255, 214, 92}, missingShade = {110, 110, 110};

const Record& goalOf(int soul) {
  return ConfigData::get("st_soul", soul);
}

// Expects a complete soul record, be it owned or made by newcomer(). Attribute i goes to the node
// numbered i + 1, so the first fills Text_attribute_01_N; the fixed 0 in the name suits up to nine
// attributes.
void showValues(Node& root, const Record& soul) {
  const HolySouls::Attributes values = HolySouls::attributesOf(soul);
  fill(root, "Text_level_01_N", Language::text("soul", "shortLevel", {soul.text("level")}));
  fill(root, "Text_starLevel_N", Language::text("soul", "stars", {soul.text("stars")}));
  fill(root, "Text_level_02_N",
       Language::text("soul", "level", {soul.text("level"), std::to_string(HolySouls::levelCap(soul))}));
  fill(root, "Text_tip_01_N", Language::text("soul", "power", {std::to_string(HolySouls::powerOf(soul))}));
  for (size_t i = 0; i < values.size(); ++i)
    fill(root, "Text_attribute_0" + std::to_string(i + 1) + "_N", HolySouls::attributeLine(values, i, "："));
}

}  // namespace

AssistantLayer::AssistantLayer() : ScreenLayer("AssistantUIall/AssistantUIView") {
  const int deployed = RoleData::get().lineup().whole("soul");
  // Starts with the soul of the current lineup if the player owns it, otherwise with the first of
  // all souls. That list must not be empty, since front() needs an element.
  chosen_ = HolySouls::find(deployed) ? deployed : HolySouls::all().front();
  uimap.at("Button_viewAssistant").onTap([this] { view(); });
  uimap.at("Button_viewAttribute").onTap([] { tellBonuses(); });
  uimap.at("Button_lineUp").onTap([this] {
    Node& lineups = uimap.at("ScrollView_tacticalSelect");
    lineups.setVisible(!lineups.visible());
  });
  uimap.at("Button_up").onTap([this] {
    // One button serves both cases, and ownership is checked at the tap, so a soul summoned a
    // moment ago is deployed by the next tap.
    HolySouls::find(chosen_) ? HolySouls::deploy(chosen_) : HolySouls::summon(chosen_);
  });
  follow([this] {
    showSouls();
    showBonuses();
    showLineups();
    showChosen();
  });
}

// Draws nothing itself: the marks in both soul lists and the details depend on chosen_, so the
// whole screen is refreshed through changed().
void AssistantLayer::choose(int id) {
  chosen_ = id;
  ::changed();
}

void AssistantLayer::showChosen() {
  Node& root = *uimap.root;
  // The figure is replaced only when another soul is chosen, so other refreshes leave it standing.
  // As shown_ starts at 0, the first run sets the figure up.
  if (shown_ != chosen_) showFigure(uimap.at("Node_armature"), chosen_, figureHeight);
  shown_ = chosen_;
  const Record* own = HolySouls::find(chosen_);
  // A missing soul is shown with the values of a newcomer, so the lines below need no second path.
  // The record is a copy; changing it would not touch the player's soul.
  const Record soul = own ? *own : HolySouls::newcomer(chosen_);
  const Reward price = HolySouls::priceOf(chosen_);
  showValues(root, soul);
  fill(root, "FileNode_star", own ? soul.text("stars") : "-");
  fill(root, "Text_amount_N",
       own ? "-"
           : Language::text(
                 "soul", "fragments",
                 {std::to_string(RoleData::get().amount(price.item)), std::to_string(price.amount)}));
  // Has to follow showValues, which has just written the newcomer's level into this same label.
  if (!own) fill(root, "Text_level_01_N", Language::text("soul", "missing"));
  fill(root, "Text_name_N", Language::text("soul", "name", {itemRecord(chosen_).text("name")}));
  fill(root, "Text_usedLineUp_N",
       Language::text("soul", "technique", {HolySouls::techniqueOf(soul).text("name")}));
  fill(root, "Text_illustrate_N", itemRecord(chosen_).text("text"));
  const bool deployed = RoleData::get().lineup().whole("soul") == chosen_;
  // Being deployed is tested first, then ownership: a soul in the lineup reads isDeployed, another
  // owned one deploy, and a missing one summon.
  fill(root, "Text_up_N", Language::text("soul", deployed ? "isDeployed" : own ? "deploy" : "summon"));
  fill(root, "Text_viewAssistant_N", Language::text("soul", own ? "view" : "getFragments"));
}

void AssistantLayer::showSouls() {
  const std::vector<int> souls = HolySouls::all();
  growList(uimap.at<ScrollView>("ScrollView_assistantList"),
           "AssistantUIall/AssistantUIView_tactical_headIcon", souls.size(), 0, [&](Node& icon, size_t i) {
             const int id = souls[i];
             showItem(icon.at("FileNode_headIcon"), id);
             icon.at("FileNode_headIcon").setColour(HolySouls::find(id) ? Colour{} : missingShade);
             icon.at("Image_select").setVisible(id == chosen_);
             // The id is copied into the handler because the list of souls is local and gone by
             // the time of a tap.
             icon.at("FileNode_headIcon.Image_baseMap").onTap([this, id] { choose(id); });
           });
}

void AssistantLayer::showBonuses() {
  const std::vector<int> souls = HolySouls::all();
  growList(uimap.at<ScrollView>("ScrollView_additionList"), "AssistantUIall/AssistantUIView_additionItem",
           souls.size(), 0, [&](Node& row, size_t i) {
             const int id = souls[i];
             const Record* own = HolySouls::find(id);
             const Record& goal = goalOf(id);
             showItem(row.at("FileNode_icon"), id);
             fill(row, "Text_tip_N",
                  Language::text("soul", "goal",
                                 {itemRecord(id).text("name"), goal.text("goal"), goal.text("bonus")}));
             // The test for a missing soul comes first and keeps the null pointer from being
             // dereferenced. An owned soul stays locked until its bonus is reached.
             row.at("Image_lock").setVisible(!own || !HolySouls::bonusReached(*own));
             row.at("Image_select").setVisible(id == chosen_);
             row.at("Image_baseMap_01").onTap([this, id] { choose(id); });
           });
}

// The player's teams; the chosen one fights.
void AssistantLayer::showLineups() {
  const Records& lineups = RoleData::get().lineups;
  const int chosen = RoleData::get().lineup().whole("id");
  growList(uimap.at<ScrollView>("ScrollView_tacticalSelect"),
           "AssistantUIall/AssistantUIView_additionItem_select", lineups.size(), lineupStep,
           [&](Node& row, size_t i) {
             const int id = lineups[i].whole("id");
             fill(row, "Text_tacticalNumber_N", Language::text("soul", "lineup", {std::to_string(id)}));
             row.at("Text_tacticalNumber_N").setColour(id == chosen ? chosenInk : Colour{});
             row.at("Image_baseMap_01").onTap([this, id] {
               Lineups::choose(id);
               // Choosing a lineup also folds the list away; Button_lineUp opens it again.
               uimap.at("ScrollView_tacticalSelect").setVisible(false);
             });
           });
}

// The window's name and its argument are parted by a space. An owned soul opens its growth screen
// with its own id, a missing one ItemEarn with the id of the item that it costs, in line with the
// two button texts in showChosen.
void AssistantLayer::view() {
  openWindow(HolySouls::find(chosen_) ? "AssistantUIall/AssistantUIView_grow " + std::to_string(chosen_)
                                      : "ItemEarn " + std::to_string(HolySouls::priceOf(chosen_).item));
}

// What the servants of the chosen team gain by the deployed soul, and all teams by those with enough stars.
void AssistantLayer::tellBonuses() {
  std::string values, bonuses;
  const Record* deployed = HolySouls::find(RoleData::get().lineup().whole("soul"));
  // Without a deployed soul the loop does not run and values stays empty. Each attribute ends with
  // a comma because the technique's effect follows as the last part.
  for (size_t i = 0; deployed && i < HolySouls::types.size(); ++i)
    values += HolySouls::attributeLine(HolySouls::attributesOf(*deployed), i, "") + "，";
  if (deployed) values += HolySouls::techniqueEffect(HolySouls::techniqueOf(*deployed));
  // Goes through all owned souls, not just the deployed one. Here the comma stands before each
  // bonus but the first, so two bonuses get one comma between them.
  for (const Record& soul : RoleData::get().souls) {
    if (HolySouls::bonusReached(soul))
      bonuses += (bonuses.empty() ? "" : "，") + goalOf(soul.whole("id")).text("bonus");
  }
  const std::string first =
      deployed
          ? Language::text("soul", "ofDeployed", {itemRecord(deployed->whole("id")).text("name"), values})
          : Language::text("soul", "nobodyDeployed");
  Alert::show(Language::text("soul", "overview"),
              first + '\n' +
                  (bonuses.empty() ? Language::text("soul", "noBonus")
                                   : Language::text("soul", "bonuses", {bonuses})));
}
