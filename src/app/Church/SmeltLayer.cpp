#include "app/Church/SmeltLayer.h"

#include <algorithm>
#include <vector>

#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "app/shared/growList.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr int needed = 6;

std::vector<int> materialsFor(const Record& target) {
  std::vector<int> items;
  for (const Record& own : RoleData::get().items) {
    const Record& item = itemRecord(own.whole("id"));
    if (item.text("kind") == "equip" && item.whole("quality") >= target.whole("quality") &&
        item.whole("id") != target.whole("item"))
      items.push_back(item.whole("id"));
  }
  return items;
}

// A cell with an item in it, or with a plus while it is empty.
void fillCell(Node& cell, int item, int amount, bool selected) {
  cell.find("Button_plus")->setVisible(item == 0);
  cell.find("Image_select")->setVisible(selected);
  for (const char* part : {"Image_itemIcon", "Image_frame"})
    nodeAt(cell, "FileNode_item")->child(part)->setVisible(item != 0);
  showItem(*cell.find("FileNode_item"), item, {.amount = amount});
}

}  // namespace

SmeltLayer::SmeltLayer() : ScreenLayer("ChurchUIall/ChurchUIView_smelt") {
  const ConfigData::Table& targets = ConfigData::table("st_smelt");
  growList(uimap.at<ScrollView>("ScrollView_target"), "ChurchUIall.ChurchUIView_smelt_item", targets.size(),
           0, [&](Node& row, size_t i) {
             const Record& target = std::next(targets.begin(), static_cast<long>(i))->second;
             fill(row, "FileNode_item", target.text("item"));
             fill(row, "Text_tip_N",
                  Language::text("church", "smeltRule",
                                 {itemRecord(target.whole("item")).text("name"), target.text("quality")}));
             onPieceTap(row, [this, id = target.whole("id")] { choose(id); });
           });
  for (int slot = 1; slot <= needed; ++slot) {
    Node& cell = uimap.at("FileNode_selectedMaterial_0" + std::to_string(slot));
    cell.find("Button_plus")->onTap([this] { put(material_, 1); });
    onPieceTap(cell, [this, slot] {
      int before = 0;
      for (auto [item, amount] : std::map<int, int>(used_)) {
        if (slot > before && slot <= before + amount) put(item, -1);
        before += amount;
      }
    });
  }
  uimap.at("Button_numberPlus").onTap([this] { put(material_, 1); });
  uimap.at("Button_numberMinus").onTap([this] { put(material_, -1); });
  uimap.at("Button_smelt").onTap([this] { smelt(); });
  choose(1);
}

int SmeltLayer::count() const {
  int sum = 0;
  for (auto [item, amount] : used_) sum += amount;
  return sum;
}

void SmeltLayer::choose(int target) {
  target_ = target;
  used_.clear();
  const std::vector<int> items = materialsFor(ConfigData::get("st_smelt", target));
  material_ = items.empty() ? 0 : items[0];
  const std::vector<NodePtr>& rows = uimap.at("ScrollView_target").children();
  for (size_t i = 0; i < rows.size(); ++i)
    rows[i]->find("Image_select")->setVisible(static_cast<int>(i) + 1 == target);
  fill(*uimap.root, "FileNode_targetItem", ConfigData::get("st_smelt", target).text("item"));
  fill(*uimap.root, "Text_targetItemNumber_N", "1");
  showMaterials();
}

void SmeltLayer::showMaterials() {
  const std::vector<int> items = materialsFor(ConfigData::get("st_smelt", target_));
  growList(uimap.at<ScrollView>("ScrollView_material"), "ChurchUIall.ChurchUIView_smelt_equip", items.size(),
           0, [&](Node& cell, size_t i) {
             fillCell(cell, items[i], RoleData::get().amount(items[i]) - used_[items[i]],
                      items[i] == material_);
             onPieceTap(cell, [this, item = items[i]] { put(item, 1); });
             nodeAt(cell, "FileNode_item.Image_baseMap")->onTap([this, item = items[i]] { put(item, 1); });
           });
  int slot = 1;
  for (auto [item, amount] : used_) {
    for (int i = 0; i < amount; ++i)
      fillCell(uimap.at("FileNode_selectedMaterial_0" + std::to_string(slot++)), item, 1, false);
  }
  for (; slot <= needed; ++slot)
    fillCell(uimap.at("FileNode_selectedMaterial_0" + std::to_string(slot)), 0, 0, false);
  fill(*uimap.root, "FileNode_numberChange",
       material_ ? std::to_string(material_) + " x" + std::to_string(used_[material_]) : "-");
  fill(*uimap.root, "Text_materialNumber", std::to_string(count()) + '/' + std::to_string(needed));
}

void SmeltLayer::put(int item, int by) {
  if (!item) return MoveMessage::show(Language::text("church", "noMaterial"));
  material_ = item;
  if (by > 0 && count() == needed) return MoveMessage::show(Language::text("church", "smeltFull"));
  used_[item] = std::clamp(used_[item] + by, 0, RoleData::get().amount(item));
  showMaterials();
}

void SmeltLayer::smelt() {
  if (count() < needed)
    return MoveMessage::show(Language::text("church", "smeltShort", {std::to_string(needed - count())}));
  for (auto [item, amount] : used_) {
    if (amount) RoleData::get().gain(item, -amount);
  }
  giveRewards({{ConfigData::get("st_smelt", target_).whole("item")}});
  choose(target_);
}
