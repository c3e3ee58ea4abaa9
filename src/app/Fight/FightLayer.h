#pragma once

#include <cstddef>
#include <functional>
#include <string>

#include "app/Fight/Battlefield.h"
#include "app/Fight/FightHud.h"
#include "app/Fight/battle.h"
#include "fight/BattleLogic.h"

// The battle window: lets the logic fight step by step and plays each step. The battle rests while another
// window lies over this one.
class FightLayer : public UILayer {
 public:
  // Without an ending the battle is only shown, with the orders of its record.
  explicit FightLayer(const BattleRecord& battle, Ending ending = {}, std::function<void()> again = {});
  // The player's team against a row of the table "st_fight"; a seed may follow its id.
  explicit FightLayer(const std::string& fight = "1");

  void onEnter() override;
  void onExit() override;
  void place() override;
  void back() override;  // pauses
  bool undisturbed() const override { return true; }

 private:
  void advance(float seconds);
  float playNext();
  void finish();
  void repeat();
  void setPace(int pace);

  const Ending ending_;
  const std::function<void()> again_;
  BattleLogic battle_;
  FightHud hud_;
  Battlefield* field_ = nullptr;
  FIGHTRESULT result_ = FIGHTRESULT::PASS;
  std::size_t next_ = 0;  // of the step's events
  float wait_;            // seconds until it is played
  int pace_ = 1;
  bool over_ = false;
};
