/*
 * Fills the picture, texts and skills once in the constructor and leaves what can change to the
 * followed callback. That callback closes the window once the servant is found among the player's
 * own, and otherwise updates the fragment count and the buttons.
 */
#include "app/Hero/UncalledLayer.h"

#include <algorithm>

#include "app/shared/Rewards.h"
#include "app/shared/Windows.h"
#include "app/shared/speak.h"
#include "app/shared/welcome.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Skills.h"
#include "game/words.h"

namespace {

constexpr float figureHeight = 165;

}  // namespace

// The id arrives as text: it goes into the picture's path as it is, so "6029" gives
// UI/icon/kapai/6029.jpg, and is kept as a number for the lookups.
UncalledLayer::UncalledLayer(const std::string& about)
    : ScreenLayer("HeroUIall/HeroUIView_servantUncallInfo"), id_(wholeOf(about)) {
  Node& root = *uimap.root;
  fill(root, "Image_card", "UI/icon/kapai/" + about + ".jpg");
  showFigure(uimap.at("Node_Armature"), id_, figureHeight);
  fill(root, "Text_class", Servants::careerOf(id_).text("name"));
  fill(root, "Text_name", itemRecord(id_).text("name"));
  fill(root, "Text_illustrate_N", itemRecord(id_).text("text"));
  for (int skill = 1; skill <= Skills::count; ++skill)
    showSkill(uimap.at("Image_skill_0" + std::to_string(skill)), id_, skill);
  uimap.at("Button_trumpet").onTap([this] { speak(id_); });
  uimap.at("Button_call").onTap([this] { summon(); });
  uimap.at("Button_getFragment").onTap([this] {
    openWindow("ItemEarn " + std::to_string(Servants::fragmentOf(id_)));
  });
  follow([this] { Servants::find(id_) ? close() : showFragments(); });
}

void UncalledLayer::showFragments() {
  const int fragment = Servants::fragmentOf(id_), owned = RoleData::get().amount(fragment),
            needed = itemRecord(fragment).whole("needed");
  Node& root = *uimap.root;
  fillBar(root, "LoadingBar", owned, needed);
  fill(root, "Text_starUpgrade_fenzi", std::to_string(owned));
  fill(root, "Text_starUpgrade_fenmu", std::to_string(needed));
  // The two conditions exclude each other, so one button shows; with exactly the needed amount it
  // is the call button.
  uimap.at("Button_call").setVisible(owned >= needed);
  uimap.at("Button_getFragment").setVisible(owned < needed);
}

void UncalledLayer::summon() {
  // The welcome follows only if the summoning reports success.
  if (Servants::summon(id_)) welcome(id_);
}
