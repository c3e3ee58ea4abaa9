#include "app/Strategy/StrategyLayer.h"

#include <algorithm>

#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "engine/nodes/ScrollView.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

// In the order of the cards.
struct Mode {
  const char* window;
  int level;  // from which the player may enter
} const modes[] = {
    {"StrategyUIall/StrategyUIView_Daluandou", 10},  {"StrategyUIall/StrategyUIView_Assault", 15},
    {"StrategyUIall/StrategyUIView_Tower", 20},      {"StrategyUIall/StrategyUIView_Labyrinth_select", 25},
    {"StrategyUIall/StrategyUIView_Remains", 30},    {"StrategyUIall/StrategyUIView_BossBattle", 35},
    {"StrategyUIall/StrategyUIView_SpaceCrack", 40}, {"StrategyUIall/StrategyUIView_Invade", 40},
    {"StrategyUIall/StrategyUIView_KingWar_01", 50},
};

// The strip's layout ends before these.
const char* const furtherCards[] = {"StrategyUIall/StrategyUIView_playMethod_SpaceCrack",
                                    "StrategyUIall/StrategyUIView_playMethod_Invade",
                                    "StrategyUIall/StrategyUIView_playMethod_KingWar"};

void showMode(Node& card, const Mode& mode) {
  bool locked = RoleData::get().player_info.whole("level") < mode.level;
  std::string level = std::to_string(mode.level);
  Layout map = KQutil::createMap(card);
  for (const char* part : {"Image_cover", "Image_baseMap_01"}) map.at(part).setVisible(locked);
  fill(card, "AtlasLabel_unlockLevel", locked ? level : "-");
  map.at("Button").onTap([=, window = mode.window] {
    locked ? MoveMessage::show(Language::text("tips", "opensAt", {level})) : openWindow(window);
  });
}

}  // namespace

StrategyLayer::StrategyLayer() : ScreenLayer("StrategyUIall/StrategyUIView") {
  auto& strip = uimap.at<ScrollView>("ScrollView");
  if (strip.children().size() < 2) return;  // the layout has lost its cards
  Vec2 first = strip.children()[0]->position(), step = strip.children()[1]->position() - first;
  for (const char* layout : furtherCards) {
    NodePtr card = KQutil::createSceneNode(layout).root;
    card->setPosition(strip.children().back()->position() + step);
    strip.add(card);
  }
  strip.setInner({strip.children().back()->position().x + first.x, strip.inner().height});
  for (size_t i = 0; i < std::min(std::size(modes), strip.children().size()); ++i)
    showMode(*strip.children()[i], modes[i]);
}
