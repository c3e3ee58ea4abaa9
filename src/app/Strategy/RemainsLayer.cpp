/*
 * Builds the ruins map, opens a site's detail layer on a tap and shows the teams, plunders and
 * time left. The constructor sets up the sites and starts two clocks, countdown and meteors;
 * onEnter registers the refresh event, and onExit removes it and stops the clocks. Sites are
 * numbered 1 to 7 here and in selected_id, while the config table and the team queries take that
 * number plus 100.
 */
#include "app/Strategy/RemainsLayer.h"

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <vector>

#include "app/Strategy/RemainsBoxLayer.h"
#include "app/Strategy/RemainsDetailLayer.h"
#include "app/Strategy/RemainsMetorPosition.h"
#include "app/Strategy/modes.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "engine/Stage.h"
#include "engine/nodes/Armature.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Picture.h"
#include "engine/nodes/ScrollView.h"
#include "game/ConfigData.h"
#include "game/KqEventCenter.h"
#include "game/Language.h"
#include "game/RemainsData.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/StrategyData.h"
#include "game/words.h"

namespace {

constexpr int sites = 7;
constexpr double showerInterval = 3;  // seconds
constexpr int mostMeteors = 5;
enum { OrderMap = -2, OrderMeteor = -1 };

std::string say(std::string_view name, std::initializer_list<std::string> values = {}) {
  return Language::text("remainsui", name, values);
}

const Record& siteRecord(int index) {
  return ConfigData::get("st_explore", 100 + index);
}

}  // namespace

RemainsLayer::RemainsLayer() : level_(RoleData::get().player_info.whole("level")) {
  uimap = KQutil::createSceneNode("StrategyUIall/StrategyUIView_Remains");
  add(uimap.root);
  StrategyData::get().map_type = MAP_TYPE_REMAINS;

  uimap.at("Button_fightRecord").setVisible(false);
  uimap.at("Button_back").onTap([this] { leave(); });
  uimap.at("Button_box").onTap([this] { add(std::make_shared<RemainsBoxLayer>()); });

  auto& map = uimap.at<ScrollView>("ScrollView_list");
  map.setClips(false);  // the sites clip their scenes themselves
  map.setBounce(false);
  place();
  uimap.root->setScale(0);
  KQutil::windowShowEff(*uimap.root);
  // This fills flagImage, so it has to come before updateRemainsLayer, which sets the marks by
  // walking through that map.
  for (int index = 1; index <= sites; ++index) setUpSite(index);
  updateRemainsLayer();
  startCountdown();
  randomMetorPosition();
}

void RemainsLayer::place() {
  UILayer::place();
  auto& map = uimap.at<ScrollView>("ScrollView_list");
  float width = Stage::get().size().width;
  map.setSize({width, map.size().height});
  map.setPosition({-width / 2, map.position().y});
  placeWindows(*this);
}

void RemainsLayer::leave() {
  StrategyData::get().map_type = MAP_TYPE_NONE;
  RemainsData::get().clearSelectedInfo();
  KQutil::windowEffCloseToRemove(*uimap.root, *this);
}

void RemainsLayer::back() {
  auto* window = dynamic_cast<UILayer*>(children().back().get());
  window ? window->back() : leave();
}

void RemainsLayer::onEnter() {
  KqEventCenter::RegisterEvent(KqEvent::UpdateRemainsLayer, this, [this] { updateRemainsLayer(); });
  // Zero means that no site is chosen. Otherwise the number stored by openSite brings that site's
  // layer back when the map is entered again.
  if (int selected = RemainsData::get().selected_id) add(std::make_shared<RemainsDetailLayer>(selected));
}

void RemainsLayer::onExit() {
  KqEventCenter::RemoveEvent(KqEvent::UpdateRemainsLayer, this);
  stopClocks();
}

// The callbacks of both clocks hold this, so they must end before the layer does. A handle can be
// cancelled more than once: at the close, in onExit and in the destructor.
void RemainsLayer::stopClocks() {
  Scheduler::main().cancel(timeHandler1);
  Scheduler::main().cancel(timeHandler2);
}

void RemainsLayer::setUpSite(int index) {
  const Record& site = siteRecord(index);
  Layout tile = KQutil::createMap(uimap.at("FileNode_remains_10" + std::to_string(index)));
  auto& scene = tile.at<Picture>("Sprite_scene");
  scene.setImage(RemainsData::getBackgroundSpriteFrame(site.whole("icon_id")));
  KQutil::clip(scene, tile.at("Sprite_blackCover"));
  flagImage[index] = &tile.at("TX_remains_occupy");

  tile.at<Label>("Text_name").setText(site.text("name"));
  tile.at<Label>("Text_tip_N").setText(say("open_level", {site.text("level")}));
  // level_ is read once, when the map is made, so this cover and the check in tapSite always
  // agree.
  bool locked = level_ < site.whole("level");
  for (const char* part : {"Text_tip_N", "Sprite_blackLucency"}) tile.at(part).setVisible(locked);
  tile.at<Armature>("TX_star_middle").play("star" + site.text("quality"), true);

  onTapWithin(*tile.root, {-156, -68, 310, 140}, [this, index] { tapSite(index); });
}

void RemainsLayer::tapSite(int index) {
  if (!timeIsOpen) return MoveMessage::show(say("explore_open_time"));
  if (level_ < siteRecord(index).whole("level"))
    return MoveMessage::show(Language::text("common", "level_not_get"));
  auto [out, owned] = RemainsData::get().getRemainsTeamNum();
  // A site with a team opens even when all teams are out; any other site needs a spare team. With
  // 2 of 2 teams out, site 3 opens if 103 has one of them, otherwise only a message appears.
  if (RemainsData::get().hasTeamExplore(100 + index) || out < owned) return openSite(index);
  if (owned == 2) MoveMessage::show(say("can_get_a_team"));
  if (owned == 3) MoveMessage::show(say("all_team_is_use"));
}

void RemainsLayer::openSite(int index) {
  RemainsData::get().selected_id = index;
  add(std::make_shared<RemainsDetailLayer>(index));
}

void RemainsLayer::updateRemainsLayer() {
  auto [out, owned] = RemainsData::get().getRemainsTeamNum();
  uimap.at<Label>("Text_teamNumber_N")
      .setText(say("explore_team", {std::to_string(out), std::to_string(owned)}));
  constexpr int plunders = RemainsData::plundersADay;
  const int left = std::max(plunders - RemainsData::get().rob_times, 0);
  uimap.at<Label>("Text_plunderTimes_N")
      .setText(say("rob_remain_times", {std::to_string(left), std::to_string(plunders)}));
  for (auto [index, flag] : flagImage) flag->setVisible(RemainsData::get().hasTeamExplore(100 + index));
}

void RemainsLayer::startCountdown() {
  ServerTime::Date now = ServerTime::getDate();
  // At 19:30:15 with a closing hour of 21 this gives (2 * 60 - 30) * 60 - 15 = 5385 seconds, shown
  // as 01:29:45. After the close the result would be negative and becomes 0.
  secondsLeft_ = std::max(((RemainsData::closingHour - now.hour) * 60 - now.min) * 60 - now.sec, 0);
  timeHandler1 = Scheduler::main().every(1, [this] { tickCountdown(); });
  // Fills the text without waiting a second. The handle must be stored by then, because this first
  // tick already cancels it if the day's close has passed.
  tickCountdown();
}

void RemainsLayer::tickCountdown() {
  uimap.at<Label>("Text_remainTime_N")
      .setText(say("explore_time", {twoDigits(secondsLeft_ / 3600), twoDigits(secondsLeft_ / 60 % 60),
                                    twoDigits(secondsLeft_ % 60)}));
  // The text is set before the count goes down, so the map closes on the tick that shows 00:00:00.
  // From 1, the first tick leaves 0 and the second leaves -1 and closes.
  if (--secondsLeft_ >= 0) return;
  timeIsOpen = false;
  Scheduler::main().cancel(timeHandler1);
}

void RemainsLayer::randomMetorPosition() {
  uimap.at("Sprite_baseMap_01").setDrawingOrder(OrderMap);
  std::srand(static_cast<unsigned>(std::time(nullptr)));
  timeHandler2 = Scheduler::main().every(showerInterval, [this] { showerMeteors(); });
  showerMeteors();
}

void RemainsLayer::showerMeteors() {
  std::vector<Vec2> places;
  // Draws 1 to 5 different places, trying again on a repeat. mostMeteors must not exceed the 13
  // places of the table, or this loop could never fill its count.
  for (size_t count = 1 + std::rand() % mostMeteors; places.size() < count;) {
    Vec2 place = RemainsMetorPosition[std::rand() % std::size(RemainsMetorPosition)];
    if (std::find(places.begin(), places.end(), place) == places.end()) places.push_back(place);
  }
  Node& map = uimap.at("ScrollView_list");
  for (Vec2 place : places) {
    auto meteor = std::make_shared<Armature>("TX/TX_meteor/TX_meteor.ExportJson", "TX_meteor", "liuxing");
    meteor->setPosition(place);
    meteor->setDrawingOrder(OrderMeteor);
    map.add(meteor);
    // The callback is handed to the meteor itself, so it takes a plain pointer; a shared one could
    // keep the meteor alive through its own callback. If play reports failure, the meteor is
    // removed at once.
    auto remove = [meteor = meteor.get()] { meteor->removeFromParent(); };
    if (!meteor->play("liuxing", false, remove)) remove();
  }
}
