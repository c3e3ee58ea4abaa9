#pragma once

#include <cstddef>
#include <functional>
#include <string>

#include "app/Fight/Battlefield.h"
#include "app/Fight/FightHud.h"
#include "app/shared/UILayer.h"
#include "fight/BattleLogic.h"

// The battle window: lets the logic fight step by step and plays each step. The battle rests while another
// window lies over this one.
class FightLayer : public UILayer {
 public:
  // Answers the window that tells how the battle went, if any. Without one, a victory brings what "st_fight"
  // says.
  using Ending = std::function<std::shared_ptr<UILayer>(FIGHTRESULT result, const BattleLogic& battle)>;

  // The id of a fight of the table "st_fight". The same seed gives the same battle, 0 any.
  explicit FightLayer(const std::string& fight = "1", int seed = 0);
  explicit FightLayer(const Record& fight, int seed = 0, Ending ending = {});

  void onEnter() override;
  void onExit() override;
  void place() override;
  void back() override;  // pauses

 protected:
  virtual bool mayRepeat() { return true; }  // otherwise tells the player why not

 private:
  void begin(int seed);
  void advance(float seconds);
  float playNext();
  void showResult();
  void setPace(int pace);

  const Record fight_;
  const Ending ending_;
  BattleLogic battle_;
  FightHud hud_;
  Battlefield* field_ = nullptr;
  FIGHTRESULT result_ = FIGHTRESULT::PASS;
  std::size_t next_ = 0;  // of the step's events
  float wait_ = 0;        // seconds until it is played
  int pace_ = 1;
  bool over_ = false;
};
