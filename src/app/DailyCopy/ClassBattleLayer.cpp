/*
 * Lets the player pick one of four difficulties of a class's battlefield, look at their rewards
 * and start the battle. The rows and the reward window both read st_class_battle, whose ids are
 * the difficulties 1 to 4. The chosen number lives in `difficulty_` and is read when the challenge
 * button is tapped, while the count of remaining tries refreshes itself through `follow`.
 */
#include "app/DailyCopy/ClassBattleLayer.h"

#include "app/Fight/battle.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/CheckBox.h"
#include "game/ConfigData.h"
#include "game/Dungeons.h"
#include "game/Language.h"
#include "game/words.h"

namespace {

constexpr int difficulties = 4;
constexpr float rewardStep = 128;
constexpr float rowScale = 0.86f;  // the last row looks in, or nobody would look for it

std::string rowName(int difficulty) {
  return "ProjectNode_difficult_0" + std::to_string(difficulty);
}

// Both conditions are tested on every call, also when the last callback starts the same battle
// again, so a repeat cannot get past a closed class or used-up tries.
void fight(int career, int difficulty) {
  if (!Dungeons::isOpen(career) || !Dungeons::canFight(Dungeons::Class)) return;
  const Record& battle = ConfigData::get("st_class_battle", difficulty);
  beginBattle(
      Dungeons::ofClass(battle, career),
      [&battle](const BattleResult& result) {
        // endClass runs before the result is looked at, so a lost battle is reported to it as
        // well; its spoils are shown just for a victory.
        const Battles::Spoils spoils = Dungeons::endClass(battle, result);
        return result.won ? victory(result, spoils) : defeat(result);
      },
      [=] { fight(career, difficulty); });
}

void showRewardList() {
  auto window = std::make_shared<ScreenLayer>("DailyCopyUIall/DailyCopyUIView_classBattleRewardView");
  growList(window->uimap.at<ScrollView>("ScrollView_list"), "TollgateUIall.Tollgate_saodangRewardAddition",
           difficulties, rewardStep, [](Node& row, size_t i) {
             // List rows count from 0 and difficulties from 1, so row 0 shows record 1. A reward
             // slot without text gets "-".
             const int difficulty = static_cast<int>(i) + 1;
             const Record& battle = ConfigData::get("st_class_battle", difficulty);
             fill(row, "Text_01_N", Language::text("daily", "difficulty", {std::to_string(difficulty)}));
             for (int slot = 1; slot <= 4; ++slot) {
               const std::string& reward = battle.text("reward" + std::to_string(slot));
               fill(row, "ProjectNode_0" + std::to_string(slot), reward.empty() ? "-" : reward);
             }
           });
  openWindow(window);
}

}  // namespace

// The class arrives as text because it also forms part of the picture's name: "3" gives
// CardBack_class03.png. Lookups and battles need it as a number, hence wholeOf.
ClassBattleLayer::ClassBattleLayer(const std::string& career)
    : ScreenLayer("DailyCopyUIall/DailyCopyUIView_classBattle"), career_(career) {
  fill(*uimap.root, "Image_baseMap_05", "UI/GeneralUI/CardBack/CardBack_class0" + career + ".png");
  fill(*uimap.root, "Text_tip",
       Language::text("daily", "others", {ConfigData::get("st_career", wholeOf(career)).text("name")}));
  for (int i = 1; i <= difficulties; ++i) {
    const std::string number = std::to_string(i);
    const std::string bonus = "+" + ConfigData::get("st_class_battle", i).text("bonus") + "%";
    Node& row = uimap.at(rowName(i));
    row.setScale(rowScale);
    fill(row, "Image_icon", "UI/DailyCopyUI/DailyCopy_icon_difficulty_0" + number + ".png");
    fill(row, "Text_difficulty", Language::text("daily", "difficulty", {number}));
    for (const char* label : {"Text_lifeLimit_N", "Text_attack_N", "Text_defend_N"}) fill(row, label, bonus);
    row.at("CheckBox").onTap([this, i] { choose(i); });
  }
  uimap.at("Button_rewardView").onTap(showRewardList);
  uimap.at("Button_challenge").onTap([this] { fight(wholeOf(career_), difficulty_); });
  // Selects the first difficulty through the same path as a tap, so the boxes and `difficulty_`
  // agree from the start.
  choose(1);
  follow([this] {
    fill(*uimap.root, "Text_remainTimes",
         std::to_string(Dungeons::triesLeft(Dungeons::Class)) + '/' +
             std::to_string(Dungeons::tries(Dungeons::Class)));
  });
}

// Sets all four boxes anew, so exactly one stays selected, even if a tap has just toggled the
// chosen box off.
void ClassBattleLayer::choose(int difficulty) {
  difficulty_ = difficulty;
  for (int i = 1; i <= difficulties; ++i)
    dynamic_cast<CheckBox&>(*uimap.at(rowName(i)).child("CheckBox")).setSelected(i == difficulty);
}
