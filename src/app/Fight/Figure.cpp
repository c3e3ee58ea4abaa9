#include "app/Fight/Figure.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/nodes/Picture.h"

namespace {

constexpr float pi = std::numbers::pi_v<float>;
constexpr Size painted = {240, 320};  // the figures' pictures
constexpr float feet = 0.025f;        // of the picture's height lies below them
constexpr float head = 0.88f;         // its top, the weapons rise higher
constexpr Colour hurt = {255, 110, 100};

// 0 at both ends, 1 from `from` to `to`.
float trip(float t, float from, float to) {
  float part = t < from ? t / from : t > to ? (1 - t) / (1 - to) : 1;
  return part * part * (3 - 2 * part);
}

}  // namespace

Figure::Figure(const Look& look) : look_(look), breath_(look.home.x) {
  float size = look.height / painted.height;
  Node* shadow = add(std::make_shared<Picture>("UI/zhandouUI/fight_baseMap_13.png"));
  shadow->setScale({1.9f * size, 0.5f * size});

  Node* ground = make<Node>();
  ground->setScale({size, 0.35f * size});
  circle_ = ground->add(std::make_shared<Picture>("UI/zhandouUI/fight_baseMap_fazhen_02.png"));
  circle_->setSize({230, 230});

  body_ = add(std::make_shared<Picture>("UI/icon/zhandou/" + std::to_string(look.face) + ".png"));
  body_->setSize({size * painted.width, look.height});
  body_->setAnchor({0.5f, feet});
  body_->setFlip({look.own, false});

  flash_ = add(std::make_shared<Picture>("UI/zhandouUI/fight_flash.png"));
  flash_->setPosition({0, 0.55f * look.height});

  Node* life = make<Node>();
  life->setPosition({0, head * look.height + 14});
  life->setScale(0.7f);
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

void Figure::stand() {
  pose_ = nullptr;
  setPosition(look_.home);
  setDrawingOrder(-static_cast<int>(look_.home.y));  // the nearer ones cover the farther ones
  circle_->setVisible(false);
  flash_->setVisible(false);
  body_->setPosition({});
  body_->setScale(1);
  body_->setRotation(0);
  body_->setColour({});
}

void Figure::move(float seconds, std::function<void(float)> pose) {
  if (fallen_) return;
  stand();
  pose_ = std::move(pose);
  length_ = seconds;
  passed_ = 0;
}

void Figure::advance(float seconds) {
  if (pose_) {
    passed_ += seconds;
    pose_(std::min(1.0f, passed_ / length_));
    if (passed_ < length_) return;
    if (fallen_) {
      setVisible(false);
      pose_ = nullptr;
    } else {
      stand();
    }
  } else {
    breath_ += seconds;
    body_->setScale({1, 1 + 0.012f * std::sin(2.4f * breath_)});
  }
}

void Figure::strike(Vec2 place) {
  Vec2 way = place - look_.home;
  float lean = way.x < 0 ? -14 : 14;
  move(0.6f, [=, this](float t) {
    setPosition(look_.home + way * trip(t, 0.32f, 0.6f));
    body_->setRotation(lean * trip(std::clamp((t - 0.2f) / 0.4f, 0.0f, 1.0f), 0.5f, 0.6f));
  });
  setDrawingOrder(-static_cast<int>(place.y) + 1);
}

void Figure::cast() {
  move(0.9f, [this](float t) {
    float light = trip(t, 0.2f, 0.7f);
    circle_->setVisible(true);
    circle_->setOpacity(255 * light);
    circle_->setRotation(200 * t);
    body_->setPosition({0, 16 * light});
  });
}

void Figure::flinch(bool critical) {
  float back = look_.own ? -12 : 12;
  move(0.32f, [=, this](float t) {
    float pain = 1 - t;
    body_->setPosition({back * pain * std::cos(3 * pi * t), 0});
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
  move(0.5f, [=, this](float t) { body_->setPosition(from * ((1 - t) * (1 - t))); });
}

void Figure::fall() {
  float side = look_.own ? -80 : 80;
  move(0.6f, [=, this](float t) {
    body_->setRotation(side * std::min(1.0f, 1.8f * t * t));
    setOpacity(255 * std::min(1.0f, 2.5f * (1 - t)));
  });
  fallen_ = true;
}

void Figure::cheer() {
  move(1, [this](float t) { body_->setPosition({0, 34 * std::abs(std::sin(2 * pi * t))}); });
}
