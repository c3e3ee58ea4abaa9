#include "app/Fight/FightLayer.h"

#include <cstdlib>
#include <random>

#include "app/Fight/PauseLayer.h"
#include "app/Fight/SuccessLayer.h"
#include "app/KQutil.h"
#include "app/shared/Windows.h"
#include "config.h"
#include "engine/Log.h"
#include "engine/Sound.h"
#include "engine/Stage.h"
#include "game/Attackers.h"
#include "game/ConfigData.h"
#include "game/RoleData.h"
#include "game/Team.h"
#include "game/countDamage.h"

namespace {

constexpr float opening = 0.8f;  // seconds before the first move
constexpr float turnRest = 0.04f;

int anySeed() {
  return static_cast<int>(std::random_device()() >> 1);
}

}  // namespace

FightLayer::FightLayer(const std::string& fight, int seed)
    : FightLayer(ConfigData::get("st_fight", std::atoi(fight.c_str())), seed) {}

FightLayer::FightLayer(const Record& fight, int seed, Ending ending)
    : fight_(fight),
      ending_(std::move(ending)),
      hud_((uimap = KQutil::createSceneNode("FightUIall/FightUIView")), battle_) {
  add(uimap.root);
  uimap.at("Button_pause").onTap([this] { back(); });
  uimap.at("Button_speedX1").onTap([this] { setPace(2); });
  uimap.at("Button_speedX2").onTap([this] { setPace(1); });
  setPace(std::max(1, RoleData::get().player_info.whole("fight_pace")));
  begin(seed != 0 ? seed : anySeed());
  animate([this](float seconds) {
    advance(seconds);
    return true;
  });
}

void FightLayer::begin(int seed) {
  BattleSide enemy = foesOf(fight_);
  if (fight_.has("foe")) enemy.units.back().static_id = fight_.whole("foe");
  const BattleSide own = ownTeam(0, fight_.whole("weak"), fight_.whole("bonus"));
  if (FIGHT_LOG == 1) battle_.LogSwitch("", "");
  battle_.InitBattle(own.units, own.master, own.holySoul, enemy.units, enemy.master, enemy.holySoul,
                     FIGHTTYPE::MANUAL, seed, FIGHTMODE::MODE1);
  result_ = FIGHTRESULT::PASS;
  next_ = 0;
  wait_ = opening;
  over_ = false;
  uimap.root->setVisible(true);
  if (field_) field_->removeFromParent();
  field_ = static_cast<Battlefield*>(add(std::make_shared<Battlefield>(fight_, battle_.fighters())));
  field_->setDrawingOrder(-1);
  field_->showLife(battle_.fighters());
  hud_.begin();
  place();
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
  field_->setPace(topWindow() == this ? static_cast<float>(pace_) : 0);
  if (topWindow() != this) return;
  if (over_) {  // and the result has been closed
    removeFromParent();
    if (result_ == FIGHTRESULT::WIN && fight_.has("attackers")) Attackers::meet();
    return;
  }
  seconds *= static_cast<float>(pace_);
  field_->advance(seconds);
  hud_.advance(seconds);
  for (wait_ -= seconds; wait_ <= 0 && !over_;) wait_ += playNext();
}

float FightLayer::playNext() {
  if (next_ == battle_.events().size()) {
    if (result_ == FIGHTRESULT::PASS) {
      result_ = battle_.Update();
      next_ = 0;
    } else {
      showResult();
    }
    return turnRest;
  }
  std::span<const BattleEvent> events = std::span(battle_.events()).subspan(next_++);
  const BattleEvent& event = events[0];
  if (event.kind != BattleEvent::Kind::Skill) {  // its hits have still to be seen
    hud_.show();
    field_->showLife(battle_.fighters());
  }
  countCurse(event);
  if (event.actor.side == 1) hud_.showCombo(0);
  if (event.actor.side == 0 && event.kind == BattleEvent::Kind::Hit) hud_.showCombo(event.combo);
  return field_->play(events, static_cast<float>(pace_));
}

void FightLayer::back() {
  if (over_) return;
  auto pause = std::make_shared<PauseLayer>();
  pause->uimap.at("Button_quit").onTap([this, dialog = pause.get()] {
    dialog->removeFromParent();
    removeFromParent();
  });
  openWindow(pause);
}

void FightLayer::showResult() {
  over_ = true;
  uimap.root->setVisible(false);
  std::shared_ptr<UILayer> result;
  if (ending_) {
    result = ending_(result_, battle_);
    if (!result) return;
  } else if (result_ == FIGHTRESULT::WIN) {
    result = std::make_shared<SuccessLayer>(fight_, battle_.fighters());
  } else {
    result = makeWindow("FightResultUI/FightResultUIView_fail");
  }
  if (Node* again = result->uimap["Button_again"]) {
    again->onTap([this, window = result.get()] {
      if (!mayRepeat()) return;
      window->removeFromParent();
      begin(anySeed());
      Sound::get().playMusic("battle");
    });
  }
  Sound::get().playMusic(result_ == FIGHTRESULT::WIN ? "victory" : "defeat", false);
  openWindow(result);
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
