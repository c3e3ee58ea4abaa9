/*
 * Runs a battle on the screen: it sets up the logic, the field and the controls, then plays the
 * events at the chosen pace. Each frame advance counts wait_ down and calls playNext, which shows
 * one event or, when all have been shown, asks the battle for its next turn. Once the battle is
 * decided and its last events are played, finish opens the result, and the layer leaves when that
 * has been closed. An empty ending_ means that the player only watches.
 */
#include "app/Fight/FightLayer.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "app/Fight/PauseLayer.h"
#include "app/shared/Alert.h"
#include "app/shared/KQutil.h"
#include "app/shared/Windows.h"
#include "config.h"
#include "engine/Log.h"
#include "engine/Motion.h"
#include "engine/Sound.h"
#include "engine/Stage.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/countDamage.h"

namespace {

constexpr float opening = 0.8f;  // seconds before the first move
constexpr float turnRest = 0.04f;
constexpr float lastOrders = 1;  // seconds in which taps may still be meant for the fight

const Record& rowOf(const std::string& fight) {
  return ConfigData::get("st_fight", std::atoi(fight.c_str()));
}

BattleRecord battleOf(const std::string& fight) {
  BattleRecord battle = Battles::against(rowOf(fight));
  // The text may carry a seed behind a space: "12 345" is fight 12 with seed 345. Reading a number
  // stops at the space and skips leading ones, so neither part has to be cut out.
  if (const size_t seed = fight.find(' '); seed != std::string::npos)
    battle.seed = std::atoi(fight.c_str() + seed);
  return battle;
}

// Rewards are earned only for a victory, and here, so this must run once for each battle.
std::shared_ptr<UILayer> settle(const Record& row, const BattleResult& result) {
  return result.won ? victory(result, Battles::earn(result, row, rewardsOf(row))) : defeat(result);
}

}  // namespace

// Fighting again opens the row's id alone, without the seed that the first text may have carried.
FightLayer::FightLayer(const std::string& fight)
    : FightLayer(
          battleOf(fight), [fight](const BattleResult& r) { return settle(rowOf(fight), r); },
          [fight] { openWindow("FightUIall/FightUIView " + rowOf(fight).text("id")); }) {}

// uimap is filled inside the initialiser of hud_, which needs the finished layout.
FightLayer::FightLayer(const BattleRecord& battle, Ending ending, std::function<void()> again)
    : ending_(std::move(ending)),
      again_(std::move(again)),
      hud_((uimap = KQutil::createSceneNode("FightUIall/FightUIView")), battle_),
      wait_(opening) {
  add(uimap.root);
  cover(255);  // what lies behind needs no drawing
  uimap.at("Button_pause").onTap([this] { back(); });
  uimap.at("Button_speedX1").onTap([this] { setPace(2); });
  uimap.at("Button_speedX2").onTap([this] { setPace(1); });
  // At least 1, since a pace of 0 would stop the battle's clock.
  setPace(std::max(1, RoleData::get().player_info.whole("fight_pace")));
  if (FIGHT_LOG == 1) battle_.LogSwitch("", "");
  // The field and the controls read the fighters, so the battle is set up before either; place
  // comes after both because it moves them.
  battle_.begin(battle);
  field_ = static_cast<Battlefield*>(
      add(std::make_shared<Battlefield>(ConfigData::get("st_fight", battle.field), battle_.fighters())));
  field_->setDrawingOrder(-1);
  field_->showLife(battle_.fighters());
  hud_.begin(battle, !ending_);
  place();
  animate([this](float seconds) {
    advance(seconds);
    return true;
  });
}

void FightLayer::place() {
  UILayer::place();
  hud_.place(Stage::get().size().width);
  field_->setPosition(Stage::get().centre());
  field_->cover(Stage::get().size());
}

void FightLayer::setPace(int pace) {
  pace_ = pace;
  RoleData::get().player_info.set("fight_pace", pace);
  uimap.at("Button_speedX1").setVisible(pace == 1);
  uimap.at("Button_speedX2").setVisible(pace == 2);
}

void FightLayer::advance(float seconds) {
  // Any window on top holds the fight still, figures included.
  field_->setPace(topWindow() == this ? static_cast<float>(pace_) : 0);
  if (topWindow() != this) return;
  if (over_) {  // and the result has been closed
    removeFromParent();
    return;
  }
  seconds *= static_cast<float>(pace_);
  field_->advance(seconds);
  hud_.advance(seconds);
  if (uimap.at("BOSS").visible()) {  // his banner lies over the fighters
    // The first move follows as soon as the banner is gone, without the rest of the opening wait.
    wait_ = 0;
    return;
  }
  // What is overdrawn counts towards the next wait: 0.02 left and a frame of 0.05 give -0.03, and
  // an event of 0.05 then leaves 0.02. A long frame may play several events.
  for (wait_ -= seconds; wait_ <= 0 && !over_;) wait_ += playNext();
}

float FightLayer::playNext() {
  if (next_ == battle_.events().size()) {
    // A decided battle ends only here, after its last events have been seen.
    if (result_ == FIGHTRESULT::PASS) {
      result_ = battle_.Update();
      next_ = 0;
    } else {
      finish();
    }
    return turnRest;
  }
  std::span<const BattleEvent> events = std::span(battle_.events()).subspan(next_++);
  const BattleEvent& event = events[0];
  if (event.kind != BattleEvent::Kind::Skill) {  // its hits have still to be seen
    hud_.show();
    field_->showLife(battle_.fighters());
  }
  if (ending_) countCurse(event);
  // A move of the enemy breaks the series on the screen.
  if (event.actor.side == 1) hud_.showCombo(0);
  if (event.actor.side == 0 && event.kind == BattleEvent::Kind::Hit) hud_.showCombo(event.combo);
  return field_->play(events, static_cast<float>(pace_));
}

void FightLayer::back() {
  if (over_) return;
  auto pause = std::make_shared<PauseLayer>();
  pause->uimap.at("Button_quit").onTap([this, dialog = pause.get()] {
    auto quit = [this, dialog] {
      dialog->removeFromParent();
      finish();
    };
    // Who watches has nothing to lose and leaves without being asked.
    if (!ending_) return quit();
    Alert::show(Language::text("fight", "quitTitle"), Language::text("fight", "quit"), Alert::TYPE_YES_NO,
                whileHere([quit](bool yes) {
                  if (yes) quit();
                }));
  });
  openWindow(pause);
}

void FightLayer::finish() {
  // Ends the loop in advance and blocks the pause window. Without a result to show, the next frame
  // removes the layer.
  over_ = true;
  uimap.root->setVisible(false);
  const std::shared_ptr<UILayer> result = ending_ ? ending_(battle_.result()) : nullptr;
  if (!result) return;
  if (Node* again = result->uimap["Button_again"]) {
    again->setVisible(again_ != nullptr);
    Node& confirm = result->uimap.at("Button_confirm");
    if (!again_) confirm.setPosition((again->position() + confirm.position()) * 0.5f);  // alone in the middle
    again->onTap([this, window = result.get()] {
      window->removeFromParent();
      repeat();
    });
  }
  // Where damage is paid for nobody loses.
  const bool paid = ConfigData::get("st_fight", battle_.result().record.field).has("damage_for_gold");
  Sound::get().playMusic(paid || result_ == FIGHTRESULT::WIN ? "victory" : "defeat", false);
  openWindow(result);
  // For one second the shield catches taps, so that a late order does not close the result.
  Node& shield = KQutil::shield(*result);
  tween(
      shield, lastOrders, [](float) {}, [&shield] { shield.removeFromParent(); });
}

void FightLayer::repeat() {
  const NodePtr self = shared_from_this();  // until its successor stands
  // Leaves before the new fight opens, so that the city's music from onExit does not replace the
  // new battle's.
  removeFromParent();
  again_();
}

void FightLayer::onEnter() {
  UILayer::onEnter();
  Sound::get().playMusic("battle");
}

void FightLayer::onExit() {
  UILayer::onExit();
  Sound::get().playMusic("city");
  if (FIGHT_LOG == 1) print(battle_.GetAllLog());
}
