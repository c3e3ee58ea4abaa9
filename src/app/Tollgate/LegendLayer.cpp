/*
 * Lays out a card for each entry of st_legend and starts a battle from a tap on it. fight() passes
 * the battle its setup, its ending and its repetition, the last being fight() again. The number of
 * tries left is written by the callback given to follow().
 */
#include "app/Tollgate/LegendLayer.h"

#include <iterator>

#include "app/Fight/battle.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "game/ConfigData.h"
#include "game/Dungeons.h"
#include "game/Language.h"
#include "game/Servants.h"

namespace {

constexpr float step = 186, margin = 140, groundMore = 130;

// The check also runs for a repetition, so a battle cannot be repeated once fighting is no longer
// allowed. The callbacks keep a reference to the legend, which must outlive the battle.
void fight(const Record& legend) {
  if (!Dungeons::canFight(Dungeons::Legend)) return;
  beginBattle(
      Dungeons::legend(legend),
      [&legend](const BattleResult& result) {
        // Called for a defeat as well; only a victory shows the spoils.
        const Battles::Spoils spoils = Dungeons::endLegend(legend, result);
        return result.won ? victory(result, spoils) : defeat(result);
      },
      [&legend] { fight(legend); });
}

}  // namespace

LegendLayer::LegendLayer() : ScreenLayer("TollgateUIall/Tollgate_legendCopy") {
  const ConfigData::Table& legends = ConfigData::table("st_legend");
  auto& view = uimap.at<ScrollView>("ScrollView");
  growList(view, "TollgateUIall.Tollgate_legendCopy_item", legends.size(), step, [&](Node& card, size_t i) {
    // The table is keyed, so i counts its entries and is not an id. The reference leads into the
    // table, which lets the taps below keep it after the loop.
    const Record& legend = std::next(legends.begin(), static_cast<long>(i))->second;
    const bool hard = legend.has("hard");
    fill(card, "Image_icon", headPicture(legend.whole("boss"), "xuanren"));
    fill(card, "Text_name_N",
         itemRecord(legend.whole("boss")).text("name") + ' ' +
             Language::text("tollgate", hard ? "strong" : "weak"));
    card.at("Image_hard").setVisible(hard);
    card.at("Image_normal").setVisible(!hard);
    onPieceTap(card, [&legend] { fight(legend); });
    card.at("Button_box").onTap([&legend] {
      // The box leads to where the boss's fragments are earned and starts no fight.
      openWindow("ItemEarn " + std::to_string(Servants::fragmentOf(legend.whole("boss"))));
    });
    card.animation().play(true);
  });
  Node& ground = uimap.at("Image_baseMap_03");  // the cards are open frames: it reaches below both borders
  ground.setSize({ground.size().width + groundMore, ground.size().height});
  // The first and the last card stand clear of the borders.
  view.setInner({view.inner().width + 2 * margin, view.inner().height});
  // Needs the cards in place. Moving them by 140 while the inner width grew by 280 leaves 140 free
  // at each end.
  for (const NodePtr& card : view.children()) card->setPosition(card->position() + Vec2{margin, 0});
  follow([this] {
    fill(*uimap.root, "Text_todayRestTimes_N",
         Language::text("tollgate", "legendTries", {std::to_string(Dungeons::triesLeft(Dungeons::Legend))}));
  });
}
