/*
 * Runs the window for one servant, in which a left and a right place each show one of several
 * panels. The tabs and buttons call show() with a pair of places; it hides the other panels, marks
 * the tab and calls refresh(), which fills the two visible ones through the table of panels.
 * turn() keeps the pair and changes the servant, unless the new one cannot show it.
 */
#include "app/Hero/ServantLayer.h"

#include <map>

#include "app/Hero/ServantPanels.h"
#include "app/Hero/TreasureWindows.h"
#include "engine/Timeline.h"
#include "engine/nodes/CheckBox.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

// The places of the layout and what fills them.
template <auto show>
void plain(Node& panel, Record& servant, ChosenRune&) {
  // Drops the chosen rune, so that panels without a use for it fit the same table as showRune and
  // showRunes.
  show(panel, servant);
}
// The keys are node names in the layout. show() hides only places listed here, and refresh()
// throws for a place that is missing, so a new panel needs its entry.
const std::map<std::string, void (*)(Node&, Record&, ChosenRune&)> panels = {
    {"ProjectNode_left_card", plain<showCard>},
    {"ProjectNode_left_servantIllustrate", plain<showAttributes>},
    {"ProjectNode_left_skillList", plain<showSkills>},
    {"ProjectNode_left_fuwen", showRune},
    {"ProjectNode_baoju", plain<::showTreasure>},
    {"ProjectNode_right_info", plain<showInfo>},
    {"ProjectNode_right_gift", plain<showTalents>},
    {"ProjectNode_right_break", plain<showBreakthrough>},
    {"ProjectNode_right_fuwen", showRunes},
    {"ProjectNode_baoju_strengthen", plain<showStrengthening>},
    {"ProjectNode_baoju_refine", plain<showRefining>},
};

constexpr const char* card = "ProjectNode_left_card";
constexpr const char* info = "ProjectNode_right_info";
constexpr const char* treasurePanel = "ProjectNode_baoju";

const struct {
  const char *box, *left, *right;
} tabs[] = {{"CheckBox_info", card, info},
            {"CheckBox_gift", card, "ProjectNode_right_gift"},
            {"CheckBox_fuwen", "ProjectNode_left_fuwen", "ProjectNode_right_fuwen"},
            {"CheckBox_break", card, "ProjectNode_right_break"}};

}  // namespace

ServantLayer::ServantLayer(int id, bool runes) : ScreenLayer("HeroUIall/HeroUIView_servant"), id_(id) {
  for (const auto& tab : tabs) uimap.at(tab.box).onTap([this, &tab] { show(tab.left, tab.right); });
  uimap.at("Button_left").onTap([this] { turn(-1); });
  uimap.at("Button_right").onTap([this] { turn(1); });
  uimap.at("Button_attributeDetail").onTap([this] { showLeft("ProjectNode_left_servantIllustrate"); });
  uimap.at("Button_skillDetail").onTap([this] { showLeft("ProjectNode_left_skillList"); });
  uimap.at("Button_baojuDetail").onTap([this] { showTreasure(); });
  uimap.at("Button_BJstrengthen").onTap([this] { show(treasurePanel, "ProjectNode_baoju_strengthen"); });
  uimap.at("Button_BJrefine").onTap([this] { show(treasurePanel, "ProjectNode_baoju_refine"); });
  // The closing button of either panel leaves the treasure on the left and brings the information
  // back on the right.
  for (const char* panel : {"ProjectNode_baoju_strengthen", "ProjectNode_baoju_refine"})
    uimap.at(std::string(panel) + ".Button_X").onTap([this] { show(treasurePanel, info); });
  runes ? show("ProjectNode_left_fuwen", "ProjectNode_right_fuwen") : show(card, info);
  follow([this] { refresh(); });
}

void ServantLayer::turn(int by) {
  id_ = RoleData::get().servants.neighbour(id_, by);
  // Servants without a treasure cannot fill that panel, so the window falls back to card and
  // information. In other cases the same panels are filled for the new servant.
  bool treasure = left_ == treasurePanel && !Servants::find(id_)->has("treasure");
  treasure ? show(card, info) : refresh();
}

void ServantLayer::show(const std::string& left, const std::string& right) {
  // The animation starts on coming to the treasure, not on switching between its strengthening and
  // refining. The test needs the old left_, so it has to precede the assignment.
  if (left == treasurePanel && left_ != left) uimap.at(left).children().front()->animation().play(false);
  left_ = left;
  right_ = right;
  for (const auto& [place, fillPanel] : panels) uimap.at(place).setVisible(place == left_ || place == right_);
  // Strengthening and refining have no tab of their own. With "ProjectNode_baoju_refine" on the
  // right, CheckBox_info is marked instead.
  const bool treasure = right_.starts_with("ProjectNode_baoju");
  for (const auto& tab : tabs)
    uimap.at<CheckBox>(tab.box).setSelected((treasure ? info : right_) == tab.right);
  uimap.at("Button_X").setVisible(!treasure);  // the panel's own stands there
  refresh();
}

void ServantLayer::showLeft(const std::string& left) {
  // The right side goes back to the information each time, whatever tab was open.
  show(left_ == left ? card : left, info);
}

void ServantLayer::showTreasure() {
  Record& servant = *Servants::find(id_);
  // Through showLeft(), a second tap on the button leads from the treasure back to the card.
  servant.has("treasure") ? showLeft(treasurePanel) : offerTreasure(servant);
}

void ServantLayer::refresh() {
  // The record is looked up by id at each filling, so turn() has only to change id_. The left
  // panel is filled before the right.
  for (const std::string& place : {left_, right_})
    panels.at(place)(uimap.at(place), *Servants::find(id_), rune_);
}
