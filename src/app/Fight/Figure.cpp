/*
 * Builds a fighter from a shadow, a circle of light, a body, a flash and a life bar, and animates
 * them. Apart from cheering, an action hands `move` a pose, a function of the elapsed fraction
 * from 0 to 1, and `advance` calls it with the battle's time until its length is used up. Armature
 * movements run beside the pose at the speed given by `setPace`. One pose runs at a time, since a
 * new one first puts the figure back to rest.
 */
#include "app/Fight/Figure.h"

#include <algorithm>
#include <cmath>

#include "app/shared/Pieces.h"
#include "engine/Timeline.h"
#include "engine/nodes/Picture.h"

namespace {

constexpr float usualHeight = 320;  // the marks on the ground fit it
constexpr float head = 0.88f;       // its top, the weapons rise higher
constexpr Colour hurt = {255, 110, 100};

// 0 at both ends, 1 from `from` to `to`.
float trip(float t, float from, float to) {
  // Rises, holds and falls, with soft ends. For from 0.32 and to 0.6, t = 0.16 gives part 0.5 and
  // the result 0.5; so does t = 0.8 on the way back. `from` must lie above 0 and `to` below 1.
  float part = t < from ? t / from : t > to ? (1 - t) / (1 - to) : 1;
  return part * part * (3 - 2 * part);
}

}  // namespace

Figure::Figure(const Look& look) : look_(look) {
  float size = look.height / usualHeight;
  Node* shadow = add(std::make_shared<Picture>("UI/zhandouUI/fight_baseMap_13.png"));
  shadow->setScale({1.9f * size, 0.5f * size});

  Node* ground = make<Node>();
  ground->setScale({size, 0.35f * size});
  circle_ = ground->add(std::make_shared<Picture>("UI/zhandouUI/fight_baseMap_fazhen_02.png"));
  circle_->setSize({230, 230});

  body_ = make<Node>();
  body_->setScale({look.own ? -1.0f : 1.0f, 1});  // they are painted facing left
  // Null if the picture is no armature; such a figure still takes poses but skips movements.
  alive_ = dynamic_cast<Armature*>(body_->add(makeFigure(look.person, look.height)));

  flash_ = add(std::make_shared<Picture>("UI/zhandouUI/fight_flash.png"));
  flash_->setPosition({0, 0.55f * look.height});

  Node* life = make<Node>();
  life->setPosition({0, head * look.height + 14});
  life->setScale(0.7f);
  life->setVisible(look.life);
  life->add(std::make_shared<Picture>("UI/zhandouUI/fight_bloodSlot_02.png"))->setSize({86, 17});
  life_ = life->make<ProgressBar>();
  life_->setImage(look.own ? "UI/zhandouUI/fight_stripBlood.png"
                           : "UI/zhandouUI/fight_stripBloodPlayer02.png");
  life_->setSize({80, 11});
  stand();
}

Vec2 Figure::top() const {
  return look_.home + Vec2{0, head * look_.height};
}

Vec2 Figure::middle() const {
  return look_.home + Vec2{0, 0.5f * look_.height};
}

void Figure::stand() {
  pose_ = nullptr;
  setPosition(look_.home);
  // A figure at y 120 gets -120 and is drawn over one at y 200 with -200.
  setDrawingOrder(-static_cast<int>(look_.home.y));  // the nearer ones cover the farther ones
  circle_->setVisible(false);
  flash_->setVisible(false);
  body_->setPosition({});
  body_->setColour({});
}

void Figure::setPace(float pace) {
  if (alive_) alive_->body()->animation().setSpeed(pace);
}

void Figure::play(const char* movement) {
  if (!alive_ || fallen_) return;
  alive_->play(movement, false, [this] {
    // The check keeps a fallen figure lying when its last movement ends.
    if (!fallen_) alive_->play("stand", true);
  });
}

void Figure::move(float seconds, std::function<void(float)> pose) {
  if (fallen_) return;
  stand();
  pose_ = std::move(pose);
  length_ = seconds;
  passed_ = 0;
}

void Figure::advance(float seconds) {
  if (!pose_) return;
  passed_ += seconds;
  // The cap makes the last call get exactly 1, however long the last step was.
  pose_(std::min(1.0f, passed_ / length_));
  if (passed_ < length_) return;
  if (fallen_) {
    setVisible(false);
    pose_ = nullptr;
  } else {
    stand();
  }
}

void Figure::strike(Vec2 place) {
  Vec2 way = place - look_.home;
  play("strike");
  move(0.6f, [=, this](float t) { setPosition(look_.home + way * trip(t, 0.32f, 0.6f)); });
  // Must follow `move`, whose `stand` resets the order. The 1 puts the striker just before a
  // figure standing at that place.
  setDrawingOrder(-static_cast<int>(place.y) + 1);
}

void Figure::shoot() {
  play("strike");
  // The empty pose ends whatever pose was running and returns the figure to rest.
  move(0.6f, [](float) {});
}

void Figure::cast() {
  play("cast");
  move(0.9f, [this](float t) {
    float light = trip(t, 0.2f, 0.7f);
    circle_->setVisible(true);
    circle_->setOpacity(255 * light);
    circle_->setRotation(200 * t);
  });
}

void Figure::flinch(bool critical) {
  play("hit");
  move(0.32f, [=, this](float t) {
    body_->setColour(t < 0.45f ? hurt : Colour{});
    flash_->setVisible(t < 0.6f);
    flash_->setScale((critical ? 1.5f : 0.9f) * (0.6f + t));
    flash_->setOpacity(255 * (1 - t / 0.6f));
  });
}

void Figure::dodge() {
  Vec2 aside = {look_.own ? -46.0f : 46.0f, 8};
  move(0.36f, [=, this](float t) { body_->setPosition(aside * trip(t, 0.3f, 0.5f)); });
}

void Figure::arrive() {
  setVisible(true);
  Vec2 from = {look_.own ? -420.0f : 420.0f, 0};
  // Slows down on arrival: at half time a quarter of the way, 105 units, is left.
  move(0.5f, [=, this](float t) { body_->setPosition(from * ((1 - t) * (1 - t))); });
}

void Figure::fall() {
  play("fall");
  move(0.8f, [this](float t) { setOpacity(255 * std::min(1.0f, 3 * (1 - t))); });
  // Set last, because `play` and `move` both refuse a fallen figure.
  fallen_ = true;
}

void Figure::cheer() {
  play("cheer");
}
