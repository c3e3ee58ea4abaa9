/*
 * Lets the player undo a servant's breakthroughs and see beforehand what was spent on them. show()
 * lists the candidates, makes sure chosen_ is one of them and passes on to showChosen() for the
 * details. reset() asks first, and only a yes reaches Breakthroughs::takeBack().
 */
#include "app/Church/BreakResetLayer.h"

#include <algorithm>
#include <vector>

#include "app/shared/Alert.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/growList.h"
#include "game/Breakthroughs.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

// Beside the panel, within the narrowest display.
constexpr Vec2 listCorner = {246, -262};
constexpr Size listSize = {324, 628};
// Scales the whole list, rows included: 324 by 628 takes up about 259 by 502 on the panel.
constexpr float listScale = 0.8f;

std::string text(const char* name, std::initializer_list<std::string> values = {}) {
  return Language::text("church", name, values);
}

// Those who have broken through, the furthest first.
std::vector<const Record*> candidates() {
  // These point into the player's own list of servants, so they must not be kept past a change to
  // it; show() fetches them anew each time.
  std::vector<const Record*> all;
  for (const Record& servant : RoleData::get().servants)
    if (servant.whole("breakthrough") > 0) all.push_back(&servant);
  // Equal ones keep the player's order: levels 2, 5, 2 become 5, the first 2, the second 2.
  std::stable_sort(all.begin(), all.end(), [](const Record* a, const Record* b) {
    return a->whole("breakthrough") > b->whole("breakthrough");
  });
  return all;
}

}  // namespace

BreakResetLayer::BreakResetLayer() : ScreenLayer("ChurchUIall/ChurchUIView_reset") {
  list_ = uimap.root->make<ScrollView>();
  list_->setPosition(listCorner);
  list_->setSize(listSize);
  list_->setInner(listSize);
  list_->setScale(listScale);
  list_->set({"insets", "48 65 50 67"});
  list_->set({"image", "UI/GeneralUI/baseMap/baseMap_008.png"});
  uimap.at("Button_reset").onTap([this] { reset(); });
  follow([this] { show(); });
}

void BreakResetLayer::show() {
  const std::vector<const Record*> all = candidates();
  const Record* chosen = Servants::find(chosen_);
  // After a reset the chosen servant has no breakthroughs left, so the choice moves to the
  // furthest remaining one, or to 0 when nobody is left. It must be settled before the rows are
  // drawn, as they mark it.
  if (!chosen || !chosen->whole("breakthrough")) chosen_ = all.empty() ? 0 : all.front()->whole("id");
  // The number of rows in the table serves as the highest level, both in the text and as the full
  // length of the bar.
  const size_t most = ConfigData::table("st_breakthrough").size();
  growList(*list_, "ChurchUIall/ChurchUIView_reset_servantSelectItem", all.size(), 0,
           [&](Node& row, size_t i) {
             const Record& servant = *all[i];
             const int id = servant.whole("id");
             showHead(row.at("ProjectNode_servant"), id, {.selected = id == chosen_});
             fill(row, "Text_name", itemRecord(id).text("name"));
             fill(row, "Text_breakLevel",
                  text("breakLevel", {servant.text("breakthrough"), std::to_string(most)}));
             fill(row, "AtlasLabel_level", servant.text("level"));
             fillBar(row, "LoadingBar", servant.whole("breakthrough"), most);
             onPieceTap(row, [this, id] {
               chosen_ = id;
               ::changed();
             });
           });
  showChosen();
}

// Relies on show() having settled chosen_. Without a servant, "-" and the hint that nobody has
// broken through replace the details.
void BreakResetLayer::showChosen() {
  const Record* servant = Servants::find(chosen_);
  fill(*uimap.root, "FileNode_servant", servant ? servant->text("id") : "-");
  const std::vector<Reward> spent = servant ? Breakthroughs::spentOn(*servant) : std::vector<Reward>();
  // Both places are filled each time, so an item of the servant chosen before does not linger when
  // fewer were spent.
  for (size_t i = 0; i < 2; ++i)
    fill(*uimap.root, "FileNode_item_0" + std::to_string(i + 1), i < spent.size() ? asText(spent[i]) : "-");
  fill(*uimap.root, "Text_illustrate_N",
       servant ? text("breakText", {itemRecord(chosen_).text("name")}) : text("noBreak"));
}

void BreakResetLayer::reset() {
  if (!chosen_) return MoveMessage::show(text("noBreak"));
  // Keeps the ID as it was when the question was asked, so that a later change of chosen_ cannot
  // turn the answer on somebody else. The servant is looked up again on a yes instead of holding a
  // pointer while the question is open.
  Alert::show(text("resetTitle"), text("breakReset", {itemRecord(chosen_).text("name")}), Alert::TYPE_YES_NO,
              [id = chosen_](bool yes) {
                if (yes) Breakthroughs::takeBack(*Servants::find(id));
              });
}
