/*
 * Shows a servant before and after rebirth and carries the rebirth out. The constructor fills the
 * "before" column once, while choose() switches between the perfect and the free kind and refills
 * the "after" column. begin() first checks the requirements: if they are not met it opens a result
 * window that marks each of them, otherwise it asks for confirmation and then performs the kind
 * chosen.
 */
#include "app/Hero/RebirthLayer.h"

#include "app/shared/Alert.h"
#include "app/shared/Windows.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/Label.h"
#include "game/Language.h"
#include "game/Rebirth.h"
#include "game/Servants.h"
#include "game/Strength.h"
#include "game/words.h"

namespace {

// The number of attribute rows in each column. Strength::shown must have at least as many entries,
// since it is indexed up to here.
constexpr size_t rows = 5;
constexpr Colour met = {170, 228, 69}, unmet = {149, 154, 138};

Record& ownServant(const std::string& id) {
  if (Record* servant = Servants::find(wholeOf(id))) return *servant;
  // The layer keeps a reference to the record, which cannot be empty, so an id the player does not
  // own ends the construction here.
  throw std::invalid_argument("the player has no servant " + id);
}

// The word in when is part of the node names: "before" with row 1 fills
// "Text_attribute_before_01_N". It has to be "before" or "after", as the layout's nodes are named.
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
    : ScreenLayer("HeroUIall/HeroUIView_servantInfo_reborn"), servant_(ownServant(about)) {
  uimap.at("Image_baseMap_08").setTouch(true);  // a tap beside the dialog closes it, one on it does not
  fill(*uimap.root, "Text_perfectRebornConsume_N", std::to_string(Rebirth::price));
  fill(*uimap.root, "Text_freeIllustrate_N", Language::text("hero", "freeRebirth"));
  fillColumn(*uimap.root, "before", servant_);
  uimap.at("CheckBox_VIP").onTap([this] { choose(true); });
  uimap.at("CheckBox_free").onTap([this] { choose(false); });
  uimap.at("Button_reborn").onTap([this] { begin(); });
  // Besides marking the box, this fills the "after" column for the first time, so it cannot be
  // left out.
  choose(true);
}

void RebirthLayer::choose(bool perfect) {
  perfect_ = perfect;
  uimap.at<CheckBox>("CheckBox_VIP").setSelected(perfect);
  uimap.at<CheckBox>("CheckBox_free").setSelected(!perfect);
  for (const char* part : {"Image_baseMap_22", "Image_baseMap_23", "Text_perfectRebornConsume_N"})
    uimap.at(part).setVisible(perfect);
  fillColumn(*uimap.root, "after", Rebirth::after(servant_, perfect));
}

void RebirthLayer::begin() {
  if (!Rebirth::possible(servant_)) {
    // The four answers belong to the labels "Text_require_01_N" to "Text_require_04_N" in the same
    // order.
    const std::array<bool, 4> fulfilled = Rebirth::requirements(servant_);
    auto result = makeResult(false);
    for (size_t i = 0; i < fulfilled.size(); ++i)
      result->uimap.at<Label>("Text_require_0" + std::to_string(i + 1) + "_N")
          .setInk(fulfilled[i] ? met : unmet);
    return openWindow(result);
  }
  const std::string& name = itemRecord(servant_.whole("id")).text("name");
  Alert::show(Language::text("hero", "rebirthTitle"),
              perfect_ ? Language::text("hero", "perfectRebirth", {std::to_string(Rebirth::price), name})
                       : Language::text("hero", "lossyRebirth", {name}),
              Alert::TYPE_YES_NO, whileHere([this, perfect = perfect_](bool yes) {
                // On a no, or if the rebirth fails after all, the layer stays open and nothing
                // else happens.
                if (!yes || !Rebirth::begin(servant_, perfect)) return;
                close();
                openWindow(makeResult(true));
              }));
}
