#include "app/Hero/RebirthLayer.h"

#include "app/shared/Rewards.h"
#include "app/shared/Windows.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/Label.h"
#include "game/Equipment.h"
#include "game/KqEventCenter.h"
#include "game/Language.h"
#include "game/Servants.h"
#include "game/Strength.h"

namespace {

constexpr int diamond = 2, price = 500;
constexpr int neededLevel = 100, neededBreakthrough = 4, lastGrade = 14;
constexpr size_t rows = 5;
constexpr Colour met = {170, 228, 69}, unmet = {149, 154, 138};

std::array<bool, 4> requirements(const Record& servant) {
  return {servant.whole("stars") >= Servants::mostStars, servant.whole("level") >= neededLevel,
          servant.whole("breakthrough") >= neededBreakthrough,
          servant.whole("grade") >= lastGrade && Equipment::complete(servant)};
}

Record reborn(Record servant, bool perfect) {
  servant.set("reborn", servant.whole("reborn") + 1);
  if (perfect) return servant;
  for (const char* value : {"level", "grade"}) servant.set(value, 1);
  servant.remove("exp");
  for (int slot = 1; slot <= Equipment::slots; ++slot) servant.remove("slot" + std::to_string(slot));
  return servant;
}

void fillColumn(Node& root, const std::string& when, const Record& servant) {
  const Attributes values = Strength::sum(Strength::of(servant));
  fill(root, "FileNode_" + when, servant.text("id"));
  fill(root, "Text_level_" + when + "_N", Language::text("hero", "rebornLevel", {servant.text("level")}));
  for (size_t i = 0; i < rows; ++i) {
    const std::string number = std::to_string(i + 1);
    fill(root, "Text_attribute_" + when + "_0" + number + "_N",
         Language::text("hero", "attribute" + number) + "：" + std::to_string(values[Strength::shown[i]]));
  }
}

std::shared_ptr<ScreenLayer> makeResult(bool success) {
  auto result = std::make_shared<ScreenLayer>("HeroUIall/HeroUIView_servantInfo_reborn_result");
  result->uimap.at("Node_success").setVisible(success);
  result->uimap.at("Node_fail").setVisible(!success);
  return result;
}

}  // namespace

RebirthLayer::RebirthLayer(const std::string& about)
    : ScreenLayer("HeroUIall/HeroUIView_servantInfo_reborn"), servant_(*Servants::find(std::stoi(about))) {
  uimap.at("Image_baseMap_08").setTouch(true);  // a tap beside the dialog closes it, one on it does not
  fill(*uimap.root, "Text_perfectRebornConsume_N", std::to_string(price));
  fill(*uimap.root, "Text_freeIllustrate_N", Language::text("hero", "freeRebirth"));
  fillColumn(*uimap.root, "before", servant_);
  uimap.at("CheckBox_VIP").onTap([this] { choose(true); });
  uimap.at("CheckBox_free").onTap([this] { choose(false); });
  uimap.at("Button_reborn").onTap([this] { begin(); });
  choose(true);
}

void RebirthLayer::choose(bool perfect) {
  perfect_ = perfect;
  uimap.at<CheckBox>("CheckBox_VIP").setSelected(perfect);
  uimap.at<CheckBox>("CheckBox_free").setSelected(!perfect);
  for (const char* part : {"Image_baseMap_22", "Image_baseMap_23", "Text_perfectRebornConsume_N"})
    uimap.at(part).setVisible(perfect);
  fillColumn(*uimap.root, "after", reborn(servant_, perfect));
}

void RebirthLayer::begin() {
  const std::array<bool, 4> fulfilled = requirements(servant_);
  if (fulfilled != std::array{true, true, true, true}) {
    auto result = makeResult(false);
    for (size_t i = 0; i < fulfilled.size(); ++i)
      result->uimap.at<Label>("Text_require_0" + std::to_string(i + 1) + "_N")
          .setInk(fulfilled[i] ? met : unmet);
    return openWindow(result);
  }
  if (perfect_ && !pay({{diamond, price}})) return;
  uimap.at("Button_reborn").onTap({});  // the window takes a moment to close
  close();
  servant_ = reborn(servant_, perfect_);
  openWindow(makeResult(true));
}
