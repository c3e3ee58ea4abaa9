/*
 * Shows the stages of the space crack and takes a tapped one from its card through a fight or
 * sweep to the result window. openStage builds the card, whose buttons lead to fight or straight
 * to settle; settle records the win and returns the window with its gains. The layer itself only
 * passes on taps and redraws stars, progress and badges.
 */
#include "app/Strategy/SpaceCrackLayer.h"

#include "app/Strategy/modes.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Armature.h"
#include "game/RoleData.h"
#include "game/SpaceCrack.h"
#include "game/words.h"

namespace {

constexpr float guardHeight = 200;

// Each call records a win, so it must run once for each fight or sweep. The caller opens the
// window. Stones are shown if there are any, otherwise badges.
std::shared_ptr<UILayer> settle(int stage, int stars) {
  const SpaceCrack::Won won = SpaceCrack::win(stage, stars);
  return modeWindow("SpaceCrack_fightResult",
                    {{"Text_damage_N", std::to_string(won.points)},
                     {"FileNode_drop_01", asText(won.stones.amount ? won.stones : won.badges)}});
}

void fight(int stage) {
  // The first callback turns the battle's result into a window and records only a victory; the
  // last one starts the same stage over.
  beginBattle(
      SpaceCrack::battle(stage),
      [stage](const BattleResult& result) {
        return result.won ? settle(stage, Battles::stars(result)) : defeat(result);
      },
      [stage] { fight(stage); });
}

// A stage won with all its stars has nothing more to give before the next morning.
void openStage(int stage) {
  const int stars = SpaceCrack::stars(stage);
  if (stars == SpaceCrack::mostStars) return MoveMessage::show(modeText("wonToday"));
  const Record& row = SpaceCrack::row(stage);
  // A stage without stars offers the reward of its record; later only the missing stars count, as
  // badges. If mostStars were 3, a stage with 1 star would show x2.
  const Reward reward =
      stars ? Reward{SpaceCrack::badge, SpaceCrack::mostStars - stars} : rewardOf(row.text("reward"));
  auto card =
      modeWindow("SpaceCrack_tollgate", {{"Text_name_N", itemRecord(row.whole("boss")).text("name")},
                                         {"Image_baseMap_02", itemPicture(reward.item)},
                                         {"Text_earnNumber_N", "x" + std::to_string(reward.amount)},
                                         {"Text_powerNumber_N", std::to_string(SpaceCrack::power(stage))}});
  showFigure(card->uimap.at("Node_servantArmature"), row.whole("boss"), guardHeight);
  const bool sweeps = SpaceCrack::canSweep(stage);
  // Just one of the two buttons is visible: a stage that can be swept is no longer fought.
  card->uimap.at("Button_fight").setVisible(!sweeps);
  card->uimap.at("Button_grind").setVisible(sweeps);
  auto& won = card->uimap.at<Armature>("TX_star_middle");
  won.setVisible(stars > 0);
  if (stars) won.play("star" + std::to_string(stars), true);
  card->uimap.at("Button_fight").onTap([stage, window = card.get()] {
    window->removeFromParent();
    fight(stage);
  });
  card->uimap.at("Button_grind").onTap([stage, window = card.get()] {
    window->removeFromParent();
    // A sweep skips the battle and is settled as a win with full stars.
    openWindow(settle(stage, SpaceCrack::mostStars));
  });
  openWindow(card);
}

}  // namespace

SpaceCrackLayer::SpaceCrackLayer() : ScreenLayer("StrategyUIall/StrategyUIView_SpaceCrack") {
  for (int stage = 1; stage <= SpaceCrack::stages; ++stage)
    uimap.at("Image_baseMap_fuwen_" + twoDigits(stage)).onTap([stage] { openStage(stage); });
  // The number of the next stage hides the first rune.
  uimap.at("Image_baseMap_09").onTap([] { openStage(SpaceCrack::next()); });
  follow([this] { show(); });
}

void SpaceCrackLayer::show() {
  for (int stage = 1; stage <= SpaceCrack::stages; ++stage)
    fill(*uimap.root, "FileNode_star_" + twoDigits(stage), std::to_string(SpaceCrack::stars(stage)));
  const int now = SpaceCrack::next(), stars = SpaceCrack::starsToday();
  // Plays the rune's animation only when the next stage has changed, not on every refresh. lit_
  // starts at 0, so the first call plays it.
  if (std::exchange(lit_, now) != now) uimap.root->animation().play("animation_" + twoDigits(now), false);
  fill(*uimap.root, "Text_tollgateNumber_N", modeText("crackStage", {std::to_string(now)}));
  fill(*uimap.root, "Text_progress_N", std::to_string(stars));
  fillBar(*uimap.root, "LoadingBar_progress", stars, SpaceCrack::mostStars * SpaceCrack::stages);
  fill(*uimap.root, "AtlasLabel_cardNumber", std::to_string(RoleData::get().amount(SpaceCrack::badge)));
}
