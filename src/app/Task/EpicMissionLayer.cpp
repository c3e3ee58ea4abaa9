/*
 * Shows one epic mission at a time, the first in the list that is not yet claimed. showMission
 * picks it, keeps it in mission_ and sets the texts and buttons by its state. The button handlers
 * read mission_ only when tapped, so they act on the mission last shown, and showMission has to
 * run before any of them.
 */
#include "app/Task/EpicMissionLayer.h"

#include <algorithm>

#include "app/shared/Alert.h"
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "game/Language.h"
#include "game/Tasks.h"

EpicMissionLayer::EpicMissionLayer() : ScreenLayer("GeneralUIall/GeneralUIView_epicMission") {
  uimap.at("Button_complete").onTap([this] { offerToComplete(); });
  uimap.at("Button_go").onTap([this] { openWindow(mission_->text("go")); });
  uimap.at("Button_get").set({"normal", "UI/GeneralUI/button/general_button_06_normal.png"});
  uimap.at("Button_get").onTap([this] { Tasks::claim(*mission_); });
  follow([this] { showMission(); });
}

void EpicMissionLayer::showMission() {
  std::vector<const Record*> missions = Tasks::ofKind("epic");
  auto current = std::find_if(missions.begin(), missions.end(), [](const Record* mission) {
    return Tasks::state(*mission) != Tasks::State::Claimed;
  });
  // With every mission claimed, or none in the table, there is nothing to show and mission_ keeps
  // its old value.
  if (current == missions.end()) return close();
  mission_ = *current;
  Node& root = *uimap.root;
  // The position counts from 1: with the first of three claimed, this gives 2 and 3.
  fill(root, "Text_01",
       Language::text("main", "mission",
                      {std::to_string(current - missions.begin() + 1), std::to_string(missions.size())}));
  fill(root, "Text_missionContent", mission_->text("text"));
  fill(root, "Text_progress",
       Language::text("main", "progress",
                      {std::to_string(Tasks::progress(*mission_)), mission_->text("need")}));
  fill(root, "Text_reward", asWords(rewardOf(mission_->text("reward1"))));
  Tasks::State state = Tasks::state(*mission_);
  uimap.at("Button_complete").setVisible(state == Tasks::State::Going);
  uimap.at("Button_go").setVisible(state == Tasks::State::Going);
  uimap.at("Button_get").setVisible(state == Tasks::State::Claimable);
}

void EpicMissionLayer::offerToComplete() {
  if (!Tasks::canComplete()) return;
  // The answer comes later, so the callback keeps its own copy of the pointer: the mission
  // completed is the one whose price was shown, even if mission_ has moved on.
  Alert::show(Language::text("main", "completeTitle"),
              Language::text("main", "completeText", {mission_->text("diamonds")}), Alert::TYPE_YES_NO,
              [mission = mission_](bool yes) {
                if (yes) Tasks::complete(*mission);
              });
}
