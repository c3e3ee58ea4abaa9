/*
 * Puts a soul's present values next to those of one level higher, with the price of that step.
 * Tapping the button raises the soul, and the function given to follow() redraws the comparison.
 * Both look the soul up by id each time and do nothing if the player lacks it.
 */
#include "app/Assistant/SoulUpgradeLayer.h"

#include "game/HolySouls.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/words.h"

SoulUpgradeLayer::SoulUpgradeLayer(const std::string& about)
    : ScreenLayer("AssistantUIall/AssistantUIView_tactical_upgrade") {
  const int id = wholeOf(about);
  uimap.at("Button_strengthen").onTap([id] {
    if (Record* soul = HolySouls::find(id)) HolySouls::raise(*soul);
  });
  follow([this, id] {
    if (const Record* soul = HolySouls::find(id)) show(*soul);
  });
}

void SoulUpgradeLayer::show(const Record& soul) {
  Node& root = *uimap.root;
  const int level = soul.whole("level");
  // This is the last level of all, reached with all stars, not the cap for the soul's present
  // stars; a soul held back by its stars still sees its next level.
  const bool highest = level == HolySouls::mostStars * HolySouls::levelsPerStar;
  fill(root, "Text_before_strengthenLevel_01",
       Language::text("soul", "currentLevel", {std::to_string(level)}));
  fill(root, "Text_before_strengthenLevel_02",
       highest ? Language::text("soul", "mostLevels")
               : Language::text("soul", "nextLevel", {std::to_string(level + 1)}));
  // The second argument asks for the values one level ahead. They are fetched at the highest level
  // too, but "-" is shown in their place.
  const HolySouls::Attributes now = HolySouls::attributesOf(soul), next = HolySouls::attributesOf(soul, 1);
  for (size_t i = 0; i < now.size(); ++i) {
    const std::string number = "_0" + std::to_string(i + 1) + "_N";
    fill(root, "Text_before" + number, HolySouls::attributeLine(now, i, ""));
    fill(root, "Text_after" + number, highest ? "-" : HolySouls::attributeLine(next, i, ""));
  }
  const Reward price = HolySouls::priceOfLevel(soul);
  uimap.at("FileNode_consume").setVisible(!highest);
  showItem(uimap.at("FileNode_consume"), price.item,
           {.amount = RoleData::get().amount(price.item), .needed = price.amount});
}
