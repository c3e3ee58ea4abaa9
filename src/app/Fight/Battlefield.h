#pragma once

#include <map>
#include <span>
#include <utility>

#include "app/Fight/Figure.h"
#include "fight/BattleEvent.h"
#include "fight/Fighter.h"
#include "game/Record.h"

// The servant whose pictures show a fighter. Foes without a name of their own borrow one.
int faceOf(const Fighter& fighter);

// The ground that both sides stand on. It plays what happens in a battle.
class Battlefield : public Node {
 public:
  // The fight tells what the place looks like.
  Battlefield(const Record& fight, const std::vector<Fighter>& fighters);

  // Covers a display of that size, around its middle.
  void cover(Size display);

  // Plays the first of these events, whose followers tell what it is aimed at. Answers the seconds until the
  // next event is due.
  float play(std::span<const BattleEvent> events, float pace);
  void showLife(const std::vector<Fighter>& fighters);
  void advance(float seconds);
  void setPace(float pace);  // 0 holds everybody still

 private:
  Figure* figure(Seat seat) const;
  float begin(std::span<const BattleEvent> events, float pace);
  void shoot(std::span<const BattleEvent> hits, float aiming, float pace);
  void strike(const BattleEvent& event, Figure& target, float pace);
  float restAfterHit(std::span<const BattleEvent> events, float pace);

  Node* sky_;
  Node* ground_;
  std::map<std::pair<int, int>, Figure*> figures_;  // by side and position
  std::vector<const Figure*> struck_;               // by the blow that is being played
  const Figure* shooter_ = nullptr;                 // who strikes from afar
  int hits_ = 0;
};
