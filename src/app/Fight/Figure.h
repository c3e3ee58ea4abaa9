#pragma once

#include <functional>
#include <string>

#include "engine/Node.h"
#include "engine/nodes/Armature.h"
#include "engine/nodes/Meters.h"

// One fighter on the battlefield. It moves in the battle's own time, which `advance` tells.
class Figure : public Node {
 public:
  struct Look {
    int person = 0;      // the number of the pictures of a servant
    Vec2 home;           // where it stands
    bool own = true;     // the own side faces right, the enemy left
    float height = 0;    // units from the ground to the top
    bool life = true;    // shows its life above its head
    std::string shot{};  // what flies to those whom it strikes from afar
  };
  explicit Figure(const Look& look);

  // Runs to the place, strikes and comes back.
  void strike(Vec2 place);
  // Strikes from where it stands.
  void shoot();
  // Rises in a circle of light for a skill.
  void cast();
  void flinch(bool critical);
  void dodge();
  void arrive();
  void fall();
  void cheer();

  void setPace(float pace);  // of the battle; 0 holds the figure still
  void showLife(float percent) { life_->setPercent(percent); }
  void advance(float seconds);
  Vec2 home() const { return look_.home; }
  Vec2 top() const;  // of its head
  Vec2 middle() const;
  const std::string& shot() const { return look_.shot; }

 private:
  void play(const char* movement);
  void move(float seconds, std::function<void(float)> pose);
  void stand();

  Look look_;
  Node* body_;
  Armature* alive_;  // none of a still picture
  Node* circle_;
  Node* flash_;
  ProgressBar* life_;
  std::function<void(float)> pose_;
  float length_ = 0, passed_ = 0;  // seconds of the movement
  bool fallen_ = false;
};
