/*
 * Adds an effect to a parent, plays it once and removes its node when the animation ends.
 */
#include "app/shared/playEffect.h"

#include "app/shared/KQutil.h"

void playEffect(std::string_view layout, Node& parent, Vec2 place) {
  Layout effect = KQutil::createSceneNode(layout);
  effect.root->setPosition(place);
  parent.add(effect.root);
  effect.animation().play(false, [root = effect.root.get()] { root->removeFromParent(); });
}
