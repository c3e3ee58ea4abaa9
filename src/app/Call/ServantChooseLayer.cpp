#include "app/Call/ServantChooseLayer.h"

#include <utility>

#include "app/Call/Summon.h"
#include "app/shared/growList.h"
#include "game/ConfigData.h"
#include "game/Growth.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Skills.h"

namespace {

constexpr int best = 7;  // quality
constexpr int call = 2;  // of the table "st_call"
constexpr float rowStep = 122;
constexpr int treasures = 10000;  // a servant's treasure is the item with its id and this

int now = 6029;

}  // namespace

int ServantChooseLayer::chosen() {
  return now;
}

ServantChooseLayer::ServantChooseLayer(std::function<void()> done)
    : ScreenLayer("CallUIall/CallUIView_servantChoose") {
  for (const auto& [id, servant] : ConfigData::table("st_servant")) {
    if (servant.has("career") && servant.whole("quality") == best) servants_.push_back(id);
  }
  growList(uimap.at<ScrollView>("ScrollView_list"), "DojoUIall/DojoUIView_servantPickItem", servants_.size(),
           rowStep, [this](Node& row, size_t i) {
             const int id = servants_[i];
             const Record* own = Servants::find(id);
             fill(row, "ProjectNode_servant", std::to_string(id));
             fill(row, "Text_name", itemRecord(id).text("name"));
             fill(row, "AtlasLabel_level", own ? own->text("level") : "1");
             fill(row, "LoadingBar", std::to_string(own ? static_cast<int>(growthOf(*own).percent()) : 0));
             for (const char* part : {"Image_training", "Button_terminate"}) fill(row, part, "-");
             row.find("Button_info")->onTap([this, id] { show(id); });
           });
  uimap.at("Button_confirm").onTap([this, done = std::move(done)] {
    now = servant_;
    if (done) done();
    close();
  });
  show(now);
}

void ServantChooseLayer::show(int servant) {
  servant_ = servant;
  const std::vector<NodePtr>& rows = uimap.at("ScrollView_list").children();
  for (size_t i = 0; i < rows.size(); ++i)
    fill(*rows[i], "Text_info_N", Language::text("call", servants_[i] == servant ? "chosen" : "choose"));
  Node& root = *uimap.root;
  fill(root, "Text_servantName_N", itemRecord(servant).text("name"));
  fill(root, "ProjectNode_headIcon_withStar", std::to_string(servant) + " *1");
  for (int skill = 1; skill <= Skills::count; ++skill)
    showSkill(uimap.at("Image_skill_0" + std::to_string(skill)), servant, skill);
  const std::vector<Reward> price = Summon::priceOf(call);
  for (size_t i = 0; i < price.size(); ++i)
    fill(root, "ProjectNode_consume_material_0" + std::to_string(i + 1),
         std::to_string(price[i].item) + ' ' + std::to_string(RoleData::get().amount(price[i].item)) + '/' +
             std::to_string(price[i].amount));
  const Record& treasure = itemRecord(servant + treasures);
  const std::string& text = treasure.text("text");
  fill(root, "Image_baojuIcon", headPicture(servant, "baoju"));
  fill(root, "Text_baojuInfo_N", treasure.text("name") + '\n' + text.substr(0, text.find("。")));
}
