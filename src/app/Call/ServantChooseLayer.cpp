/*
 * Lets the player pick whom the limited summons will call, and shows that servant's skills, price
 * and treasure. A tap on a row only moves servant_ and calls ::changed(); show() then draws the
 * list and details around it. The choice reaches Summons when Button_confirm is tapped, so closing
 * without it leaves the stored choice as it was.
 */
#include "app/Call/ServantChooseLayer.h"

#include <algorithm>

#include "app/shared/growList.h"
#include "engine/nodes/Label.h"
#include "game/Growth.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Skills.h"
#include "game/Summons.h"
#include "game/Treasures.h"

namespace {

constexpr float rowStep = 122;
constexpr float treasureText = 15;  // the size at which all of them fit

// A servant the player lacks is shown at level 1 with an empty bar. The percentage is cut, not
// rounded: 99.8 gives 99.
void showRow(Node& row, int id, bool chosen) {
  const Record* own = Servants::find(id);
  fill(row, "ProjectNode_servant", std::to_string(id));
  fill(row, "Text_name", itemRecord(id).text("name"));
  fill(row, "AtlasLabel_level", own ? own->text("level") : "1");
  fill(row, "LoadingBar", std::to_string(own ? static_cast<int>(growthOf(*own).percent()) : 0));
  fill(row, "Text_info_N", Language::text("call", chosen ? "chosen" : "choose"));
  for (const char* part : {"Image_training", "Button_terminate"}) fill(row, part, "-");
}

// A treasure of 0 means the servant has none: the three parts are hidden and no record is looked
// up.
void showTreasure(Node& root, int servant) {
  const int treasure = Treasures::of(servant);
  for (const char* part : {"Image_baojuIcon", "Image_baseMap_07", "Text_baojuInfo_N"})
    root.at(part).setVisible(treasure != 0);
  if (!treasure) return;
  const Record& record = itemRecord(treasure);
  const std::string& text = record.text("text");
  fill(root, "Image_baojuIcon", record.text("icon"));
  auto& about = root.at<Label>("Text_baojuInfo_N");
  TextStyle small = about.style();
  small.size = treasureText;
  about.setStyle(small);
  // Shows the name and the first sentence, without its full stop. A text with no such mark gives
  // npos, and so appears whole.
  about.setText(record.text("name") + '\n' + text.substr(0, text.find("。")));
}

}  // namespace

ServantChooseLayer::ServantChooseLayer()
    : ScreenLayer("CallUIall/CallUIView_servantChoose"), servant_(Summons::chosen()) {
  uimap.at("Button_confirm").onTap([this] {
    Summons::choose(servant_);
    close();
  });
  follow([this] { show(); });
}

void ServantChooseLayer::show() {
  const std::vector<int> servants = Summons::limited();
  // The week's offer can change while servant_ is held, so a servant no longer in it gives way to
  // the stored choice.
  if (std::find(servants.begin(), servants.end(), servant_) == servants.end()) servant_ = Summons::chosen();
  growList(uimap.at<ScrollView>("ScrollView_list"), "DojoUIall/DojoUIView_servantPickItem", servants.size(),
           rowStep, [&](Node& row, size_t i) {
             showRow(row, servants[i], servants[i] == servant_);
             // The ID is copied, since the vector it comes from ends with this call of show().
             row.at("Button_info").onTap([this, id = servants[i]] {
               servant_ = id;
               ::changed();
             });
           });
  Node& root = *uimap.root;
  fill(root, "Text_servantName_N", itemRecord(servant_).text("name"));
  fill(root, "ProjectNode_headIcon_withStar", std::to_string(servant_) + " *1");
  for (int skill = 1; skill <= Skills::count; ++skill)
    showSkill(uimap.at("Image_skill_0" + std::to_string(skill)), servant_, skill);
  const std::vector<Reward> price = Summons::priceOf(Summons::OfServant);
  // The price at index 0 goes to the node ending in 01, so the layout needs a node for each entry
  // of the price.
  for (size_t i = 0; i < price.size(); ++i)
    showItem(uimap.at("ProjectNode_consume_material_0" + std::to_string(i + 1)), price[i].item,
             {.amount = RoleData::get().amount(price[i].item), .needed = price[i].amount});
  showTreasure(root, servant_);
}
