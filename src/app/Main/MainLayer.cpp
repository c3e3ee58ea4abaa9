/*
 * Fills the main screen and keeps it current in two ways. What hangs on game data, such as the
 * player, the task mark and the message mark, is redrawn by the function given to follow(). What
 * hangs on time, the scenery and the boss countdown, is checked by followClock() every second
 * between onEnter() and onExit().
 */
#include "app/Main/MainLayer.h"

#include <algorithm>

#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/placeOnDisplay.h"
#include "engine/Stage.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Picture.h"
#include "game/Bosses.h"
#include "game/Chats.h"
#include "game/Recharge.h"
#include "game/RoleData.h"
#include "game/SevenDays.h"
#include "game/Tasks.h"
#include "game/Vip.h"

namespace {

constexpr int handBookUntil = 30;  // the level at which the lucky dial takes the handbook's place

// Night lasts from 18:00 to 5:59 and goes before winter, so both seasons share one night layout.
const char* sceneryAt(int hour, bool winter) {
  if (hour >= 18 || hour < 6) return "GeneralUIall/GeneralUIView_bg_night";
  return winter ? "GeneralUIall/GeneralUIView_bg_day_snow" : "GeneralUIall/GeneralUIView_bg_day_sun";
}

}  // namespace

MainLayer::MainLayer() : ScreenLayer("MainUIView") {
  // Over the feature menu's base, which reaches below them.
  for (const char* entrance : {"Node_holeButton", "Node_invadeEnter"}) uimap.at(entrance).setDrawingOrder(1);
  follow([this] {
    showPlayer();
    showTaskMark();
    uimap.at("Image_newMessage").setVisible(!Chats::unread().empty());
  });
  // Called once here, so that scenery and entrances are right before the timer starts.
  followClock();
}

void MainLayer::onEnter() {
  ScreenLayer::onEnter();
  clock_ = Scheduler::main().every(1, [this] { followClock(); });
}

void MainLayer::onExit() {
  ScreenLayer::onExit();
  // The timer's function uses this layer, so it must not run on after the layer has left.
  Scheduler::main().cancel(clock_);
}

// The dial shares the handbook's spot, but only the handbook keeps to the display's edge.
void MainLayer::place() {
  // The scenery grows as a whole, so that its lights stay where they are in the picture.
  uimap.at("Node_bg").setScale(std::max(1.0f, Stage::get().size().width / canvas.width));
  // This comes before the dial is moved, because the dial copies the x that the handbook gets
  // here.
  ScreenLayer::place();
  Node& dial = uimap.at("Button_dial");
  dial.setPosition({uimap.at("Button_newHandBook").position().x, dial.position().y});
}

void MainLayer::showPlayer() {
  const Record& player = RoleData::get().player_info;
  uimap.at<Picture>("Image_master").setImage(headPicture(player.whole("icon_id"), "lihui"));
  uimap.at<Picture>("Image_playerHeadIcon").setImage(headPicture(player.whole("icon_id")));
  writeName(*uimap.root, "Text_playerName_N", player.text("name"));
  uimap.at<Label>("Text_playerLevel_N").setText("Lv." + player.text("level"));
  uimap.at<Label>("Text_vipLayer_N").setText(std::to_string(vipLevel()));

  // Counts as paid only with a VIP level and once the gift no longer waits; until then the first
  // payment keeps its button.
  bool paid = vipLevel() > 0 && Recharge::giftState() != Recharge::Gift::Waits;
  uimap.at("Button_firstPay").setVisible(!paid);
  const std::vector<const Record*> missions = Tasks::ofKind("epic");
  // The epic missions follow in that spot and stay until the last of them is claimed.
  const bool epic = paid && std::any_of(missions.begin(), missions.end(), [](const Record* mission) {
                      return Tasks::state(*mission) != Tasks::State::Claimed;
                    });
  uimap.at("Button_epicMission").setVisible(epic);
  // Both effects of that spot bear the same name; the first recharge's is the later one.
  for (const NodePtr& child : uimap.at("Node_2").children()) {
    // The lookup by name is taken to give the earlier node, which goes with the epic missions; the
    // other goes with the first payment.
    if (child->name() == "TX_main_payEpic")
      child->setVisible(child.get() == uimap["TX_main_payEpic"] ? epic : !paid);
  }
  // Level 29 still shows the handbook, level 30 the dial.
  bool beginner = player.whole("level") < handBookUntil;
  uimap.at("Button_newHandBook").setVisible(beginner);
  uimap.at("Button_dial").setVisible(!beginner);
  Node& sevenDay = uimap.at("Button_sevenDay");
  sevenDay.setVisible(SevenDays::today() <= SevenDays::days);
  if (sevenDay.visible()) return;
  // When the seven-day button is gone, its place is filled. Both move, though one is hidden,
  // because a rise in level can swap them later.
  for (const char* next : {"Button_newHandBook", "Button_dial"})
    uimap.at(next).setPosition(sevenDay.position());
}

void MainLayer::showTaskMark() {
  // Exactly one of the two marks shows.
  bool reward = Tasks::rewardWaits();
  uimap.at("Image_exclamatory").setVisible(reward);
  uimap.at("Image_question").setVisible(!reward);
}

void MainLayer::followClock() {
  ServerTime::Date date = ServerTime::getDate();
  // December to February, with months counted from 1.
  bool winter = date.month == 12 || date.month <= 2;
  const char* scenery = sceneryAt(date.hour, winter);
  // Built anew only on a change, not every second. Winter is compared as well, because the night
  // layout has the same path all year while its snow may have to change.
  if (scenery != scenery_ || winter != winter_) {
    scenery_ = scenery;
    winter_ = winter;
    uimap.at("Node_bg").removeChildren();
    Layout built = KQutil::createSceneNode(scenery);
    // A layout may have no snow, and then the lookup gives null.
    if (Node* snow = built["Sprite_snow"]) snow->setVisible(winter);
    uimap.at("Node_bg").add(built.root);
  }
  // Time left shows the hole's entrance with its countdown, exactly 0 shows the invasion's, and a
  // negative value would hide both.
  const int left = Bosses::secondsLeft();
  uimap.at("Node_holeButton").setVisible(left > 0);
  uimap.at("Node_invadeEnter").setVisible(left == 0);
  if (left > 0) uimap.at<Label>("Text_time").setText(ServerTime::countdown(left));
}
