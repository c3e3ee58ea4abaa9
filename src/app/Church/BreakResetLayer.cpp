#include "app/Church/BreakResetLayer.h"

#include <algorithm>

#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "game/ConfigData.h"
#include "game/KqEventCenter.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr size_t mostRows = 4;
constexpr Vec2 firstRow = {406, 186};
constexpr float rowStep = 124;

std::vector<Reward> spentOn(const Record& servant) {
  std::vector<Reward> spent;
  for (int level = 1; level <= servant.whole("breakthrough"); ++level) {
    const Record& row = ConfigData::get("st_breakthrough", level);
    for (const char* part : {"item1", "item2"}) {
      const Reward price = rewardOf(row.text(part));
      auto known =
          std::find_if(spent.begin(), spent.end(), [&](const Reward& r) { return r.item == price.item; });
      known == spent.end() ? spent.push_back(price) : void(known->amount += price.amount);
    }
  }
  return spent;
}

}  // namespace

BreakResetLayer::BreakResetLayer() : ScreenLayer("ChurchUIall/ChurchUIView_reset") {
  uimap.at("Button_reset").onTap([this] { reset(); });
  showList();
}

// Those who have broken through the furthest.
void BreakResetLayer::showList() {
  servants_.clear();
  for (Record& servant : RoleData::get().servants) {
    if (servant.whole("breakthrough") > 0) servants_.push_back(&servant);
  }
  std::stable_sort(servants_.begin(), servants_.end(), [](const Record* a, const Record* b) {
    return a->whole("breakthrough") > b->whole("breakthrough");
  });
  servants_.resize(std::min(servants_.size(), mostRows));
  for (const NodePtr& row : rows_) row->removeFromParent();
  rows_.clear();
  for (size_t i = 0; i < servants_.size(); ++i) {
    const Record& servant = *servants_[i];
    NodePtr row = KQutil::createSceneNode("ChurchUIall/ChurchUIView_reset_servantSelectItem").root;
    row->setPosition(firstRow - Vec2{0, rowStep * static_cast<float>(i)});
    fill(*row, "ProjectNode_servant", servant.text("id"));
    fill(*row, "Text_name", itemRecord(servant.whole("id")).text("name"));
    fill(*row, "Text_breakLevel", Language::text("church", "breakLevel", {servant.text("breakthrough")}));
    fill(*row, "AtlasLabel_level", servant.text("level"));
    fill(*row, "LoadingBar", std::to_string(10 * servant.whole("breakthrough")));
    onPieceTap(*row, [this, i] { choose(i); });
    uimap.root->add(row);
    rows_.push_back(row);
  }
  choose(0);
}

void BreakResetLayer::choose(size_t row) {
  chosen_ = row;
  const Record* servant = row < servants_.size() ? servants_[row] : nullptr;
  for (size_t i = 0; i < rows_.size(); ++i) {
    Node& head = *rows_[i]->find("ProjectNode_servant");
    head.child("Image_selected")->setVisible(i == row);
  }
  fill(*uimap.root, "FileNode_servant", servant ? servant->text("id") : "-");
  const std::vector<Reward> spent = servant ? spentOn(*servant) : std::vector<Reward>();
  for (size_t i = 0; i < 2; ++i)
    fill(*uimap.root, "FileNode_item_0" + std::to_string(i + 1),
         i < spent.size() ? std::to_string(spent[i].item) + " x" + std::to_string(spent[i].amount) : "-");
  fill(*uimap.root, "Text_illustrate_N",
       servant ? Language::text("church", "breakText", {itemRecord(servant->whole("id")).text("name")})
               : Language::text("church", "noBreak"));
}

void BreakResetLayer::reset() {
  if (chosen_ >= servants_.size()) return MoveMessage::show(Language::text("church", "noBreak"));
  Record& servant = *servants_[chosen_];
  const std::vector<Reward> spent = spentOn(servant);
  servant.set("breakthrough", 0);
  showList();
  giveRewards(spent);
}
