#include "app/DailyCopy/ClassBattleLayer.h"

#include "app/Fight/battle.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/CheckBox.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr int difficulties = 4, tries = 3;  // a day
constexpr int battlefield = 1;              // of the table "st_fight"
constexpr float rewardStep = 128;

std::string rowName(int difficulty) {
  return "ProjectNode_difficult_0" + std::to_string(difficulty);
}

int triesLeft() {
  return tries - RoleData::get().player_info.whole("class_fights");
}

std::shared_ptr<UILayer> settle(const Record& battle, const BattleResult& result) {
  RoleData::get().player_info.add("class_fights", 1);
  if (!result.won) return defeat(result);
  return victory(result, Battles::earn(result, ConfigData::get("st_fight", battlefield), rewardsOf(battle)));
}

void fight(const std::string& career, int difficulty) {
  if (triesLeft() == 0) return MoveMessage::show(Language::text("daily", "noTries"));
  Record battle = ConfigData::get("st_class_battle", difficulty);
  battle.set("weak", career);
  beginBattle(
      Battles::against(battle), [battle](const BattleResult& result) { return settle(battle, result); },
      [=] { fight(career, difficulty); });
}

void showRewardList() {
  auto window = std::make_shared<ScreenLayer>("DailyCopyUIall/DailyCopyUIView_classBattleRewardView");
  growList(window->uimap.at<ScrollView>("ScrollView_list"), "TollgateUIall.Tollgate_saodangRewardAddition",
           difficulties, rewardStep, [](Node& row, size_t i) {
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

ClassBattleLayer::ClassBattleLayer(const std::string& career)
    : ScreenLayer("DailyCopyUIall/DailyCopyUIView_classBattle"), career_(career) {
  fill(*uimap.root, "Image_baseMap_05", "UI/GeneralUI/CardBack/CardBack_class0" + career + ".png");
  fill(*uimap.root, "Text_tip",
       Language::text("daily", "others", {ConfigData::get("st_career", std::stoi(career)).text("name")}));
  for (int i = 1; i <= difficulties; ++i) {
    const std::string number = std::to_string(i);
    const std::string bonus = "+" + ConfigData::get("st_class_battle", i).text("bonus") + "%";
    Node& row = uimap.at(rowName(i));
    fill(row, "Image_icon", "UI/DailyCopyUI/DailyCopy_icon_difficulty_0" + number + ".png");
    fill(row, "Text_difficulty", Language::text("daily", "difficulty", {number}));
    for (const char* label : {"Text_lifeLimit_N", "Text_attack_N", "Text_defend_N"}) fill(row, label, bonus);
    row.child("CheckBox")->onTap([this, i] { choose(i); });
  }
  uimap.at("Button_rewardView").onTap(showRewardList);
  uimap.at("Button_challenge").onTap([this] { fight(career_, difficulty_); });
  choose(1);
  follow([this] {
    fill(*uimap.root, "Text_remainTimes", std::to_string(triesLeft()) + '/' + std::to_string(tries));
  });
}

void ClassBattleLayer::choose(int difficulty) {
  difficulty_ = difficulty;
  for (int i = 1; i <= difficulties; ++i)
    dynamic_cast<CheckBox&>(*uimap.at(rowName(i)).child("CheckBox")).setSelected(i == difficulty);
}
