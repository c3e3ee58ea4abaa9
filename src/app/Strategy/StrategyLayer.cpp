/*
 * Completes the strip of mode cards and ties each card to its record in "st_mode". The cards
 * missing from the layout are added first, because a record finds its card by position among the
 * strip's children. Each card then opens its mode's window on a tap and shows through follow
 * whether it is locked.
 */
#include "app/Strategy/StrategyLayer.h"

#include "app/shared/KQutil.h"
#include "app/shared/Windows.h"
#include "engine/nodes/ScrollView.h"
#include "game/ConfigData.h"
#include "game/Modes.h"

namespace {

// The strip's layout ends before these.
const char* const furtherCards[] = {"StrategyUIall/StrategyUIView_playMethod_SpaceCrack",
                                    "StrategyUIall/StrategyUIView_playMethod_Invade",
                                    "StrategyUIall/StrategyUIView_playMethod_KingWar"};

}  // namespace

StrategyLayer::StrategyLayer() : ScreenLayer("StrategyUIall/StrategyUIView") {
  auto& strip = uimap.at<ScrollView>("ScrollView");
  if (strip.children().size() < 2) return;  // the layout has lost its cards
  Vec2 first = strip.children()[0]->position(), step = strip.children()[1]->position() - first;
  for (const char* layout : furtherCards) {
    NodePtr card = KQutil::createSceneNode(layout).root;
    // Each new card becomes the last child, so the next one is placed a step further. With cards
    // at 100, 300 and 500, the three new ones land at 700, 900 and 1100.
    card->setPosition(strip.children().back()->position() + step);
    strip.add(card);
  }
  // Leaves the same margin after the last card as before the first: 1100 + 100 = 1200 in that
  // example.
  strip.setInner({strip.children().back()->position().x + first.x, strip.inner().height});
  for (const auto& [id, mode] : ConfigData::table("st_mode")) {
    // Id 1 belongs to child 0. An id of 0 wraps to a huge number, so the check below skips it too.
    const auto place = static_cast<size_t>(id - 1);
    if (place >= strip.children().size()) continue;
    Node& card = *strip.children()[place];
    if (mode.has("yields")) fill(card, "Text_illustrate_02", mode.text("yields"));
    // Some layouts have these higher than their texts.
    for (const char* picture : {"Button", "Image_cover"}) card.at(picture).setPosition({0, 0});
    card.at("Button").onTap([&mode = mode] { openWindow(mode.text("window")); });
    follow([&card, &mode = mode] {
      const bool locked = !Modes::isOpen(mode);
      for (const char* part : {"Image_cover", "Image_baseMap_01"}) card.at(part).setVisible(locked);
      fill(card, "AtlasLabel_unlockLevel", locked ? mode.text("level") : "-");
    });
  }
}
