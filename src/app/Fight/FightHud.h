#pragma once

#include <map>
#include <vector>

#include "engine/Layout.h"
#include "engine/nodes/Meters.h"
#include "fight/BattleLogic.h"

// What the battle screen tells of a running battle, and the player's part in it: the servants' cards, the
// curse and the automatic battle.
class FightHud {
 public:
  // Wires the screen; the battle must outlive it.
  FightHud(const Layout& screen, BattleLogic& battle);

  // Fits the screen to the battle that has just been set up. Who only watches gives no orders.
  void begin(const BattleRecord& record, bool watched);
  // Keeps the life groups and the cards between the controls in the corners of a display of that width.
  void place(float width);
  // Shows how the battle stands.
  void show();
  void showCombo(int combo);
  void advance(float seconds);

 private:
  struct Card {
    Layout map;
    const Fighter* servant = nullptr;
  };

  const Fighter* boss() const;
  int headOf(const BattleSide& team, int side) const;
  void addCard(Node& card);
  void fillCards();
  void showCard(const Card& card);
  void showBossLife(const Fighter& boss);
  void setAuto(bool on);

  Layout screen_;
  BattleLogic& battle_;
  bool watched_ = false, automatic_ = false;
  int damageForGold_ = 0;  // where the damage is paid for
  std::vector<Card> cards_;
  Layout support_;
  ProgressBar& ownLife_;
  std::map<ProgressBar*, float> goals_;  // the percent that each bar is on its way to
  float bossLife_ = 0;                   // shown, in strips
  float comboLeft_ = 0;                  // seconds
};
