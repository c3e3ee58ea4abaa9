#include "app/Strategy/RemainsDetailLayer.h"

#include "app/shared/Rewards.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RemainsData.h"
#include "game/ServerTime.h"

namespace {

constexpr int yieldTime = 600;  // seconds
constexpr int compass = 30040;  // the item that sites yield
constexpr const char* ofTheTeam[] = {
    "Image_baseMap_07", "Text_06",           "Text_occupyTime",   "Text_02_N",          "Image_daoju_02",
    "Text_totalEarn_N", "Sprite_baseMap_09", "Text_playerName_N", "Text_association_N", "Text_fightPower_N",
    "Button_adjust",    "Button_open",       "Button_leave"};

}  // namespace

RemainsDetailLayer::RemainsDetailLayer(int index)
    : ScreenLayer("StrategyUIall/StrategyUIView_Remains_item_detail"), site_(100 + index) {
  const Record& site = ConfigData::get("st_explore", site_);
  fill(*uimap.root, "Sprite_scene", RemainsData::getBackgroundSpriteFrame(site.whole("icon_id")));
  fill(*uimap.root, "Sprite_name",
       "UI/StrategyUI/RemainsUI/RemainsUI_word_name_00" + std::to_string(index) + ".png");
  fill(*uimap.root, "Text_exploreEarn_N", Language::text("remainsui", "yield", {site.text("yield")}));
  uimap.at("Button_safeExplore").onTap([this] {
    RemainsData::get().sendTeam(site_);
    showTeam();
  });
  uimap.at("Button_leave").onTap([this] {
    int found = amountFound();
    RemainsData::get().withdrawTeam(site_);
    showTeam();
    if (found > 0) giveRewards({{compass, found}});
  });
  uimap.at("Button_open").onTap([this] { uimap.at("Text_time").setVisible(true); });
  showTeam();
}

void RemainsDetailLayer::showTeam() {
  bool explored = RemainsData::get().hasTeamExplore(site_);
  for (const char* part : ofTheTeam) uimap.at(part).setVisible(explored);
  uimap.at("Text_time").setVisible(false);
  uimap.at("Button_safeExplore").setVisible(!explored);
  if (!explored) return;
  fill(*uimap.root, "Text_occupyTime",
       Language::text("remainsui", "occupied",
                      {ServerTime::countdown(RemainsData::get().secondsExplored(site_))}));
  fill(*uimap.root, "Text_totalEarn_N", "x" + std::to_string(amountFound()));
}

int RemainsDetailLayer::amountFound() const {
  return RemainsData::get().secondsExplored(site_) / yieldTime *
         ConfigData::get("st_explore", site_).whole("yield");
}
