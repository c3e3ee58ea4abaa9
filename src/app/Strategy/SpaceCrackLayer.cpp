#include "app/Strategy/SpaceCrackLayer.h"

#include <algorithm>

#include "app/Strategy/modes.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Armature.h"
#include "game/RoleData.h"

namespace {

constexpr int badge = 30047, soul = 30049;  // items, a badge for each star
constexpr int stages = 10, fullStars = 3;
constexpr int firstLevel = 30, levelsAStage = 2;
constexpr int bosses[stages] = {6015, 6008, 6024, 6012, 6016, 6006, 6046, 6019, 6037, 6029};

// One digit for each stage that has been won, its stars.
std::string stars() {
  return RoleData::get().player_info.text("crack_stars");
}

int soulsFor(int stage) {
  return 8 + stage;
}

}  // namespace

SpaceCrackLayer::SpaceCrackLayer() : ScreenLayer("StrategyUIall/StrategyUIView_SpaceCrack") {
  for (int stage = 1; stage <= stages; ++stage)
    uimap.at("Image_baseMap_fuwen_" + twoDigits(stage)).onTap([this, stage] { openStage(stage); });
  showCircle();
}

void SpaceCrackLayer::showCircle() {
  const std::string won = stars();
  int sum = 0;
  for (int stage = 1; stage <= stages; ++stage) {
    int count = stage <= static_cast<int>(won.size()) ? won[stage - 1] - '0' : 0;
    fill(*uimap.root, "FileNode_star_" + twoDigits(stage), std::to_string(count));
    sum += count;
  }
  int now = std::min<int>(won.size() + 1, stages);
  uimap.root->animation().play("animation_" + twoDigits(now), false);
  fill(*uimap.root, "Text_tollgateNumber_N", std::to_string(now));
  fill(*uimap.root, "Text_progress_N", std::to_string(sum));
  fill(*uimap.root, "LoadingBar_progress", std::to_string(100 * sum / (fullStars * stages)));
  fill(*uimap.root, "AtlasLabel_cardNumber", std::to_string(sum));
}

void SpaceCrackLayer::openStage(int stage) {
  int won = static_cast<int>(stars().size());
  if (stage > won + 1) return MoveMessage::show(modeText("stageLocked"));
  std::string reward = "x" + std::to_string(soulsFor(stage));
  auto card =
      modeWindow("SpaceCrack_tollgate", {{"Text_name_N", itemRecord(bosses[stage - 1]).text("name")},
                                         {"Node_servantArmature", std::to_string(bosses[stage - 1]) + " 200"},
                                         {"Text_earnNumber_N", reward},
                                         {"Text_powerNumber_N", std::to_string(120000 + 8000 * stage)}});
  card->uimap.at("Button_fight").setVisible(stage > won);
  card->uimap.at("Button_grind").setVisible(stage <= won);
  int shown = stage <= won ? stars()[stage - 1] - '0' : fullStars;
  card->uimap.at<Armature>("TX_star_middle").play("star" + std::to_string(shown), true);
  card->uimap.at("Button_fight").onTap([this, stage, window = card.get()] {
    window->removeFromParent();
    fight(stage);
  });
  card->uimap.at("Button_grind").onTap([stage, window = card.get()] {
    Record& player = RoleData::get().player_info;
    std::string swept = "crack_swept" + std::to_string(stage);
    if (player.has(swept)) return MoveMessage::show(modeText("sweptToday"));
    player.set(swept, 1);
    window->removeFromParent();
    giveRewards({{soul, soulsFor(stage)}});
  });
  openWindow(card);
}

void SpaceCrackLayer::fight(int stage) {
  const int boss = bosses[stage - 1];
  beginBattle(
      Battles::against(
          foes("6011 " + std::to_string(boss) + " 6024", firstLevel + levelsAStage * stage, boss)),
      [this, stage](const BattleResult& result) {
        if (!result.won) return defeat(result);
        Record& player = RoleData::get().player_info;
        int count = Battles::stars(result);
        player.set("crack_stars", stars() + std::to_string(count));
        player.set("crack", player.number("crack") + 1);
        RoleData::get().gain(badge, count);
        RoleData::get().gain(soul, soulsFor(stage));
        showCircle();
        return modeWindow("SpaceCrack_fightResult",
                          {{"Text_damage_N", std::to_string(result.damage / 10)},
                           {"FileNode_drop_01", "30049 x" + std::to_string(soulsFor(stage))}});
      },
      [this, stage] { fight(stage); });
}
