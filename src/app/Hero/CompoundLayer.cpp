/*
 * Keeps a path of items in way_, from the wanted one downwards, and shows the parts of the item at
 * step_. show() keeps the path up to that step and works out the rest anew, while taps on the row
 * or the tree move step_ and call changed(). A successful make() goes back up one step, or closes
 * the window at the top.
 */
#include "app/Hero/CompoundLayer.h"

#include <algorithm>

#include "app/shared/Windows.h"
#include "engine/nodes/ScrollView.h"
#include "game/Compounding.h"
#include "game/RoleData.h"
#include "game/words.h"

namespace {

constexpr size_t mostSteps = 7, mostParts = 4;
constexpr float halfIcon = 46;
constexpr Colour aside = {130, 130, 130};  // steps that the tree does not show

std::string numbered(const char* name, size_t number) {
  return name + twoDigits(static_cast<int>(number));
}

// The part that the player lacks, or else the first.
int nextOn(int item) {
  const std::vector<Reward> parts = Compounding::partsOf(item);
  // 0 means that nothing leads on, and it ends the loop in show().
  if (parts.empty()) return 0;
  auto lacking = std::find_if(parts.begin(), parts.end(), [](const Reward& part) {
    return RoleData::get().amount(part.item) < part.amount;
  });
  return (lacking == parts.end() ? parts.front() : *lacking).item;
}

}  // namespace

CompoundLayer::CompoundLayer(const std::string& about)
    : ScreenLayer("HeroUIall/HeroUIView_compound"), way_{wholeOf(about)} {
  for (size_t i = 0; i < mostSteps; ++i)  // each arrow lies over the next icon
    uimap.at(numbered("ProjectNode_level", i + 1)).setDrawingOrder(static_cast<int>(mostSteps - i));
  uimap.at("Button_compound").onTap([this] { make(); });
  follow([this] { show(); });
}

void CompoundLayer::show() {
  way_.resize(step_ + 1);
  for (int part; way_.size() < mostSteps && (part = nextOn(way_.back()));) way_.push_back(part);
  for (size_t i = 0; i < mostSteps; ++i) {
    Node& icon = uimap.at(numbered("ProjectNode_level", i + 1));
    icon.setVisible(i < way_.size());
    if (i >= way_.size()) continue;
    showItem(icon, way_[i], {.amount = RoleData::get().amount(way_[i])});
    icon.setColour(i == step_ ? Colour{} : aside);
    icon.at("Image_arrow").setVisible(i + 1 < way_.size());
    icon.at("Image_baseMap_01").onTap([this, i] {
      // An item without parts has no tree to show, so its tap opens the other window and leaves
      // step_ alone.
      if (Compounding::partsOf(way_[i]).empty()) return openWindow("ItemEarn " + std::to_string(way_[i]));
      step_ = i;
      ::changed();
    });
  }
  auto& row = uimap.at<ScrollView>("ScrollView_materialList");
  // The row reaches to the edge of the last visible icon but is never narrower than its view: an
  // icon at 500 gives 546, which a view 600 wide raises to 600.
  const float end = uimap.at(numbered("ProjectNode_level", way_.size())).position().x + halfIcon;
  row.setInner({std::max(row.size().width, end), row.inner().height});
  showStep(way_[step_]);
}

void CompoundLayer::showStep(int item) {
  const std::vector<Reward> parts = Compounding::partsOf(item);
  Node& root = *uimap.root;
  showItem(uimap.at("ProjectNode_treeTop"), item);
  fill(root, "Text_itemName_N", itemRecord(item).text("name"));
  fill(root, "Text_costNumber_N", std::to_string(Compounding::goldFor(item)));
  for (size_t count = 1; count <= mostParts; ++count)
    uimap.at("Node_compoundCase" + std::to_string(count)).setVisible(count == parts.size());
  for (size_t i = 0; i < parts.size(); ++i) {
    // The icons of all cases are numbered in one run: 01 for one part, 02 and 03 for two, 04 to 06
    // for three, 07 to 10 for four.
    Node& icon = uimap.at(numbered("ProjectNode_tree", parts.size() * (parts.size() - 1) / 2 + i + 1));
    const int part = parts[i].item;
    showItem(icon, part, {.amount = RoleData::get().amount(part), .needed = parts[i].amount});
    icon.at("Image_baseMap").onTap([this, part] {
      if (Compounding::partsOf(part).empty()) return openWindow("ItemEarn " + std::to_string(part));
      // Drops what lay beyond the shown step: with {A, B, C} and step_ at 1, step_ becomes 2 and
      // the path {A, B, part}, so way_[step_] is the tapped part.
      way_.resize(++step_);
      way_.push_back(part);
      ::changed();
    });
  }
}

// A part that is made leads back to what it is for.
void CompoundLayer::make() {
  // A failed attempt leaves the path and the window as they are.
  if (!Compounding::make(way_[step_])) return;
  if (step_ == 0) return close();
  --step_;
}
