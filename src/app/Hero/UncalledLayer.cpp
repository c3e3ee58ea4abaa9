#include "app/Hero/UncalledLayer.h"

#include <algorithm>

#include "app/shared/Rewards.h"
#include "app/shared/Windows.h"
#include "app/shared/speak.h"
#include "app/shared/welcome.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Skills.h"

namespace {

constexpr float figureHeight = 165;

}  // namespace

UncalledLayer::UncalledLayer(const std::string& about)
    : ScreenLayer("HeroUIall/HeroUIView_servantUncallInfo") {
  const int id = std::stoi(about), fragment = Servants::fragmentOf(id);
  const int owned = RoleData::get().amount(fragment), needed = itemRecord(fragment).whole("needed");
  Node& root = *uimap.root;
  fill(root, "Image_card", "UI/icon/kapai/" + about + ".jpg");
  showFigure(uimap.at("Node_Armature"), id, figureHeight);
  fill(root, "Text_class", Servants::careerOf(id).text("name"));
  fill(root, "Text_name", itemRecord(id).text("name"));
  fill(root, "Text_illustrate_N", itemRecord(id).text("text"));
  for (int skill = 1; skill <= Skills::count; ++skill)
    showSkill(uimap.at("Image_skill_0" + std::to_string(skill)), id, skill);
  fill(root, "LoadingBar", std::to_string(std::min(100, 100 * owned / needed)));
  fill(root, "Text_starUpgrade_fenzi", std::to_string(owned));
  fill(root, "Text_starUpgrade_fenmu", std::to_string(needed));
  uimap.at("Button_trumpet").onTap([id] { speak(id); });
  uimap.at("Button_call").setVisible(owned >= needed);
  uimap.at("Button_getFragment").setVisible(owned < needed);
  uimap.at("Button_call").onTap([this, id, fragment, needed] { summon(id, fragment, needed); });
  uimap.at("Button_getFragment").onTap([fragment] { openWindow("ItemEarn " + std::to_string(fragment)); });
}

void UncalledLayer::summon(int id, int fragment, int needed) {
  if (Servants::find(id) || !pay({{fragment, needed}})) return;
  close();
  Servants::add(id);
  welcome(id);
}
