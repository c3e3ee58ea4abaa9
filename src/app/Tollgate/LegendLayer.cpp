#include "app/Tollgate/LegendLayer.h"

#include <iterator>

#include "app/Fight/FightLayer.h"
#include "app/Fight/SuccessLayer.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

constexpr int tries = 5;        // a day
constexpr int battlefield = 2;  // of the table "st_fight"
constexpr float step = 186, margin = 140;

int triesLeft() {
  return tries - RoleData::get().player_info.whole("legend_fights");
}

// `legend` on that battlefield, with what a victory brings.
Record fightOf(const Record& legend) {
  Record fight = ConfigData::get("st_fight", battlefield);
  for (const auto& [name, value] : legend) fight.set(name, value);
  fight.set("foes", "6016 " + legend.text("boss") + " 6012 6046");
  fight.set("items", itemsOf({{Servants::fragmentOf(legend.whole("boss")), legend.whole("fragments")}}));
  return fight;
}

}  // namespace

LegendLayer::LegendLayer() : ScreenLayer("TollgateUIall/Tollgate_legendCopy") {
  const ConfigData::Table& legends = ConfigData::table("st_legend");
  auto& view = uimap.at<ScrollView>("ScrollView");
  growList(view, "TollgateUIall.Tollgate_legendCopy_item", legends.size(), step, [&](Node& card, size_t i) {
    const Record& legend = std::next(legends.begin(), static_cast<long>(i))->second;
    const bool hard = legend.has("hard");
    fill(card, "Image_icon", headPicture(legend.whole("boss"), "xuanren"));
    fill(card, "Text_name_N",
         itemRecord(legend.whole("boss")).text("name") + ' ' +
             Language::text("tollgate", hard ? "strong" : "weak"));
    card.child("Image_hard")->setVisible(hard);
    card.child("Image_normal")->setVisible(!hard);
    onPieceTap(card, [this, &legend] { fight(legend); });
    card.child("Button_box")->onTap([&legend] {
      openWindow("ItemEarn " + std::to_string(Servants::fragmentOf(legend.whole("boss"))));
    });
    card.animation().play(true);
  });
  // The first and the last card stand clear of the borders.
  view.setInner({view.inner().width + 2 * margin, view.inner().height});
  for (const NodePtr& card : view.children()) card->setPosition(card->position() + Vec2{margin, 0});
  showTries();
}

void LegendLayer::showTries() {
  fill(*uimap.root, "Text_todayRestTimes_N",
       Language::text("tollgate", "legendTries", {std::to_string(triesLeft())}));
}

void LegendLayer::fight(const Record& legend) {
  if (triesLeft() == 0) return MoveMessage::show(Language::text("tollgate", "noTries"));
  const Record fight = fightOf(legend);
  openWindow(std::make_shared<FightLayer>(
      fight, 0, [this, fight](FIGHTRESULT result, const BattleLogic& battle) -> std::shared_ptr<UILayer> {
        Record& player = RoleData::get().player_info;
        player.set("legend_fights", player.whole("legend_fights") + 1);
        Deeds::did("legend");
        showTries();
        std::shared_ptr<UILayer> window;
        if (result == FIGHTRESULT::WIN) {
          window = std::make_shared<SuccessLayer>(fight, battle.fighters());
        } else {
          window = makeWindow("FightResultUI/FightResultUIView_fail");
        }
        window->uimap.at("Button_again").setVisible(triesLeft() > 0);
        return window;
      }));
}
