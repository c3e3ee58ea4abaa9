#include <algorithm>

#include "app/Hero/ServantPanels.h"
#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/Rewards.h"
#include "engine/nodes/Armature.h"
#include "game/ConfigData.h"
#include "game/KqEventCenter.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

constexpr int small = 4, big = 5;  // four small runes, and the big one
constexpr int gems[] = {30015, 30027, 30039, 30051, 30063, 30075};
constexpr int criticalQuality = 5, criticalChance = 20;  // percent, from gems of that quality on

std::string level(int rune) {
  return "rune" + std::to_string(rune);
}
std::string growth(int rune) {
  return "growth" + std::to_string(rune);
}

int chosenRune(const Record& servant) {
  return servant.has("chosen_rune") ? servant.whole("chosen_rune") : big;
}

// Small runes follow the servant's level, the big one every fifth level of the small ones.
int capOf(const Record& servant, int rune) {
  if (rune != big) return servant.whole("level");
  int levels = 0;
  for (int i = 1; i <= small; ++i) levels += servant.whole(level(i));
  return levels / 5;
}

int growthNeeded(int level) {
  return 100 + 20 * level;
}

void grow(Record& servant, int rune, int gem) {
  const int cap = capOf(servant, rune), before = servant.whole(level(rune));
  if (before >= cap) return MoveMessage::show(Language::text("hero", "runeCapped"));
  if (!pay({{gem, 1}})) return;
  const Record& item = itemRecord(gem);
  int gained = item.whole("growth"), now = before;
  if (item.whole("quality") >= criticalQuality && std::rand() % 100 < criticalChance) {
    gained *= 2;
    MoveMessage::show(Language::text("hero", "runeCritical", {std::to_string(gained)}));
  }
  gained += servant.whole(growth(rune));
  for (; now < cap && gained >= growthNeeded(now); ++now) gained -= growthNeeded(now);
  servant.set(level(rune), now);
  servant.set(growth(rune), std::min(gained, growthNeeded(now)));
  if (now > before) servant.set("risen_rune", rune);
}

void showGem(Node& icon, Record& servant, int gem) {
  const Record& item = itemRecord(gem);
  const std::string grade = "_0" + item.text("quality") + ".png";
  fill(icon, "Image_icon", item.text("icon"));
  fill(icon, "Image_baseMap_00", "UI/GeneralUI/daojukuang/baseMap" + grade);
  fill(icon, "Image_baseMap_01", "UI/GeneralUI/daojukuang/Equipment" + grade);
  fill(icon, "AtlasLabel_amount", std::to_string(RoleData::get().amount(gem)));
  icon.child("Image_bigHit")->setVisible(item.whole("quality") >= criticalQuality);
  icon.child("Image_baseMap_00")->onTap([&servant, gem] { grow(servant, chosenRune(servant), gem); });
}

}  // namespace

void showRune(Node& panel, Record& servant) {
  const int rune = chosenRune(servant), now = servant.whole(level(rune));
  const int grown = servant.whole(growth(rune)), needed = growthNeeded(now);
  fill(panel, "Text_01_N", Language::text("hero", level(rune)));
  fill(panel, "Text_level_fenzi_N", std::to_string(now));
  fill(panel, "Text_level_fenmu_N", std::to_string(capOf(servant, rune)));
  // The values break off as their captions do, or they would stand lower.
  for (const char* attack : {"Physical", "Magic"}) {
    fill(panel, std::string("Text_current") + attack + "Attack_N",
         "+" + std::to_string(now * Servants::runeGain) + "\n");
    fill(panel, std::string("Text_next") + attack + "Attack_N",
         "+" + std::to_string((now + 1) * Servants::runeGain) + "\n");
  }
  fill(panel, "Text_growth_fenzi", std::to_string(grown));
  fill(panel, "Text_growth_fenmu", std::to_string(needed));
  fill(panel, "LoadingBar", std::to_string(100 * grown / needed));
  for (size_t i = 0; i < std::size(gems); ++i)
    showGem(*nodeAt(panel, "ProjectNode_00" + std::to_string(i + 1)), servant, gems[i]);
}

void showRunes(Node& panel, Record& servant) {
  Layout map = KQutil::createMap(panel);
  for (int rune = 1; rune <= big; ++rune) {
    const std::string place = rune == big ? "big" : "0" + std::to_string(rune);
    const std::string label = "Text_level" + (rune == big ? "Big" : place);
    fill(panel, "Image_fuwenIcon_" + place, "UI/icon/fuwen/" + std::to_string(1000 + rune) + ".png");
    fill(panel, label + "_fenzi", std::to_string(servant.whole(level(rune))));
    fill(panel, label + "_fenmu", std::to_string(capOf(servant, rune)));
    map.at("Image_select_" + place).setVisible(rune == chosenRune(servant));
    auto choose = [&servant, rune] { servant.set("chosen_rune", rune); };
    map.at("Image_fuwenIcon_" + place).onTap(choose);
    if (rune != big) map.at("Image_frame_" + place).onTap(choose);

    auto* effect = dynamic_cast<Armature*>(nodeAt(panel, "Node_fuwen_" + place + ".TX_fuwenUpgrade"));
    if (!effect) continue;
    const bool risen = servant.whole("risen_rune") == rune;
    effect->setVisible(risen);
    if (risen) effect->play("upgrade", false, [effect] { effect->setVisible(false); });
  }
  servant.remove("risen_rune");
}
