/*
 * Shows up to six choices of a box, marks one and hands its number to Bag::choose() on
 * confirmation. The choices come from the fields choice1 to choice6 of the box's item record. A
 * tap only moves the mark and place_; nothing is taken before Button_use.
 */
#include "app/Bag/ChoiceLayer.h"

#include "game/Bag.h"
#include "game/Rewards.h"

namespace {

constexpr int places = 6;

std::string cellName(int place) {
  return "FileNode_item_00" + std::to_string(place);
}

std::string choiceOf(int box, int place) {
  return itemRecord(box).text("choice" + std::to_string(place));
}

}  // namespace

ChoiceLayer::ChoiceLayer(int box) : ScreenLayer("BagUIall/BagUIView_item_Use") {
  for (int place = 1; place <= places; ++place) {
    Node& cell = uimap.at(cellName(place));
    const std::string choice = choiceOf(box, place);
    // An empty field means that the box offers less than six things, so its cell is hidden.
    cell.setVisible(!choice.empty());
    fill(cell, "FileNode_reward", choice);
    fill(cell, "Text_itemName_N", itemRecord(rewardOf(choice).item).text("name"));
    onPieceTap(cell, [this, place] { choose(place); });
    // The picture inside the cell gets the same handler, so a tap on it picks the place too.
    cell.at("FileNode_reward.Image_baseMap").onTap([this, place] { choose(place); });
  }
  uimap.at("Button_use").onTap([this, box] {
    close();
    Bag::choose(box, place_);
  });
  // The first place is marked from the start, so confirming without a tap takes choice 1.
  choose(1);
}

void ChoiceLayer::choose(int place) {
  place_ = place;
  for (int i = 1; i <= places; ++i) uimap.at(cellName(i)).at("Image_select").setVisible(i == place);
}
