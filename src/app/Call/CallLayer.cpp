#include "app/Call/CallLayer.h"

#include "engine/Motion.h"

namespace {

constexpr float turningTime = 0.25f, sideScale = 0.88f;

}  // namespace

CallLayer::CallLayer() : ScreenLayer("CallUIall/CallUIView") {
  for (const char* name : {"ProjectNode_magicCall", "ProjectNode_materialCall", "ProjectNode_limitCall"}) {
    Node& card = uimap.at(name);
    if (Node* cover = card.child("Image_blackCover"))
      cover->onTap([this, i = cards_.size()] { bringForward(i); });
    cards_.push_back(&card);
    places_.push_back(card.position());
  }
  bringForward(0);
}

void CallLayer::bringForward(size_t chosen) {
  for (size_t i = 0; i < cards_.size(); ++i) {
    Node& card = *cards_[i];
    bool front = i == chosen;
    card.setDrawingOrder(front);
    if (Node* cover = card.child("Image_blackCover")) cover->setVisible(!front);
    if (Node* glow = card.child("Image_frame_light")) glow->setVisible(front);

    Vec2 from = card.position(), way = places_[(i + 1 + cards_.size() - chosen) % cards_.size()] - from;
    float scale = card.scale().x, growth = (front ? 1 : sideScale) - scale;
    tween(card, turningTime, [&card, from, way, scale, growth](float t) {
      card.setPosition(from + way * t);
      card.setScale(scale + growth * t);
    });
  }
}
