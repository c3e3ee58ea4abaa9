/*
 * Lets the player choose a target, fill the slots with materials and set how many pieces to make,
 * then smelts them. Each slot stands for one item per piece, so used_ and pieces_ together say how
 * much of the stock is spoken for, and left() gives the rest. The handlers change this state and
 * call ::changed(); show() first drops what the stock no longer covers and then draws. A
 * successful smelting goes back through choose(), which empties the slots.
 */
#include "app/Church/SmeltLayer.h"

#include <algorithm>

#include "app/shared/Alert.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/growList.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Smelting.h"

namespace {

// Slots count from 0 and their nodes from 1, so slot 0 is "_01".
std::string slotName(size_t slot) {
  return "FileNode_selectedMaterial_0" + std::to_string(slot + 1);
}

// A cell with an item in it, or with a plus while it is empty.
void fillCell(Node& cell, int item, int amount, bool selected) {
  cell.at("Button_plus").setVisible(item == 0);
  cell.at("Image_select").setVisible(selected);
  for (const char* part : {"Image_itemIcon", "Image_frame"})
    cell.at("FileNode_item").at(part).setVisible(item != 0);
  showItem(cell.at("FileNode_item"), item, {.amount = amount});
}

void say(const char* text) {
  MoveMessage::show(Language::text("church", text));
}

}  // namespace

SmeltLayer::SmeltLayer() : ScreenLayer("ChurchUIall/ChurchUIView_smelt") {
  const ConfigData::Table& targets = ConfigData::table("st_smelt");
  growList(uimap.at<ScrollView>("ScrollView_target"), "ChurchUIall.ChurchUIView_smelt_item", targets.size(),
           0, [&](Node& row, size_t i) {
             // growList hands over a position, while the table is keyed, so the row is reached by
             // stepping from the beginning.
             const Record& target = std::next(targets.begin(), static_cast<long>(i))->second;
             fill(row, "FileNode_item", target.text("item"));
             fill(row, "Text_tip_N",
                  Language::text("church", "smeltRule",
                                 {itemRecord(target.whole("item")).text("name"),
                                  Language::text("hero", "colour" + target.text("quality"))}));
             onPieceTap(row, [this, id = target.whole("id")] { choose(id); });
           });
  uimap.at<ScrollView>("ScrollView_material").setClips(true);
  for (size_t slot = 0; slot < Smelting::slots; ++slot) {
    Node& cell = uimap.at(slotName(slot));
    // Whichever plus is tapped, the item goes to the end of used_ and so into the first free slot.
    cell.at("Button_plus").onTap([this] { put(material_); });
    onPieceTap(cell, [this, slot] {
      // An empty slot has no entry in used_, hence the check before the index.
      if (slot < used_.size()) takeBack(used_[slot]);
    });
  }
  uimap.at("Button_numberPlus").onTap([this] { put(material_); });
  uimap.at("Button_numberMinus").onTap([this] { takeBack(material_); });
  uimap.at("Button_targetItem_plus").onTap([this] { setPieces(pieces_ + 1); });
  uimap.at("Button_targetItem_minus").onTap([this] { setPieces(pieces_ - 1); });
  uimap.at("Button_smelt").onTap([this] { smelt(); });
  follow([this] { show(); });
}

// With 10 owned, 3 pieces and the item in 2 slots, 10 - 3 * 2 = 4 are left. The result can fall
// below 0 when pieces_ grows or the stock shrinks; show() looks for just that.
int SmeltLayer::left(int item) const {
  return RoleData::get().amount(item) -
         pieces_ * static_cast<int>(std::count(used_.begin(), used_.end(), item));
}

// Slots chosen for one target need not suit another, so the work starts over with one piece.
void SmeltLayer::choose(int target) {
  target_ = target;
  pieces_ = 1;
  used_.clear();
  ::changed();
}

void SmeltLayer::show() {
  // Going backwards keeps the indexes still to come valid after an erase. left() is worked out
  // anew each time, so no more slots go than must: with 5 owned, 2 pieces and 3 slots it is -1,
  // one slot is erased, and 1 is left.
  for (size_t i = used_.size(); i-- > 0;) {  // too few: more are made of them, or some were sold or worn
    if (left(used_[i]) < 0) used_.erase(used_.begin() + static_cast<long>(i));
  }
  const std::vector<int> items = Smelting::materialsFor(target_);
  // Keeps the player's material while it suits the target; otherwise the first that does, or 0 if
  // there is none.
  if (std::find(items.begin(), items.end(), material_) == items.end())
    material_ = items.empty() ? 0 : items.front();
  const std::vector<NodePtr>& rows = uimap.at("ScrollView_target").children();
  // Compares positions with an id, which needs the ids of the table to run 1, 2, 3 in its order.
  for (size_t i = 0; i < rows.size(); ++i)
    rows[i]->at("Image_select").setVisible(static_cast<int>(i) + 1 == target_);
  fill(*uimap.root, "FileNode_targetItem", ConfigData::get("st_smelt", target_).text("item"));
  fill(*uimap.root, "Text_targetItemNumber_N", std::to_string(pieces_));
  showMaterials(items);
}

void SmeltLayer::showMaterials(const std::vector<int>& items) {
  growList(uimap.at<ScrollView>("ScrollView_material"), "ChurchUIall.ChurchUIView_smelt_equip", items.size(),
           0, [&](Node& cell, size_t i) {
             fillCell(cell, items[i], left(items[i]), items[i] == material_);
             dim(cell, left(items[i]) == 0);
             onPieceTap(cell, [this, item = items[i]] { put(item); });
             cell.at("FileNode_item.Image_baseMap").onTap([this, item = items[i]] { put(item); });
           });
  for (size_t slot = 0; slot < Smelting::slots; ++slot)
    fillCell(uimap.at(slotName(slot)), slot < used_.size() ? used_[slot] : 0, pieces_, false);
  // Counted in items and not in slots: 2 slots at 3 pieces read "x6".
  const auto slots = std::count(used_.begin(), used_.end(), material_);
  fill(*uimap.root, "FileNode_numberChange",
       material_ ? std::to_string(material_) + " x" + std::to_string(slots * pieces_) : "-");
  const auto pieces = static_cast<size_t>(pieces_);
  fill(*uimap.root, "Text_materialNumber",
       std::to_string(used_.size() * pieces) + '/' + std::to_string(Smelting::slots * pieces));
}

void SmeltLayer::put(int item) {
  if (!item) return say("noMaterial");
  material_ = item;
  if (used_.size() == Smelting::slots) return say("smeltFull");
  // One more slot costs an item for each piece, so at 3 pieces there must be 3 left.
  if (left(item) < pieces_) return say("smeltUsedUp");
  used_.push_back(item);
  ::changed();
}

void SmeltLayer::takeBack(int item) {
  auto place = std::find(used_.begin(), used_.end(), item);
  // The minus button may name a material that is in no slot; then nothing changes.
  if (place == used_.end()) return;
  used_.erase(place);
  ::changed();
}

void SmeltLayer::setPieces(int pieces) {
  // Too many pieces are refused with a message, while too few simply stop at 1. A larger number
  // may leave filled slots without cover, which show() clears at the redraw.
  if (pieces > Smelting::most(target_)) return say("smeltMost");
  pieces_ = std::max(1, pieces);
  ::changed();
}

// What is smelted does not come back, so the player is asked first.
void SmeltLayer::smelt() {
  auto begin = [this] {
    // Only a success resets the choice; after a failure the slots stay as they were.
    if (Smelting::smelt(target_, pieces_, used_)) choose(target_);
  };
  if (used_.size() < Smelting::slots) return begin();  // which tells what is missing
  const std::string& made = itemRecord(ConfigData::get("st_smelt", target_).whole("item")).text("name");
  // The question names the full cost: 6 slots at 2 pieces are 12 items.
  Alert::show(Language::text("church", "smeltTitle"),
              Language::text("church", "smelt",
                             {std::to_string(Smelting::slots * static_cast<size_t>(pieces_)),
                              std::to_string(pieces_), made}),
              Alert::TYPE_YES_NO, whileHere([begin](bool yes) {
                if (yes) begin();
              }));
}
