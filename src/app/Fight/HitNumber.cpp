/*
 * Puts a number or a word over the fighters and lets it remove itself when its animation ends, so
 * callers keep no handle to it. Numbers play a prepared scene, words a tween made here.
 */
#include "app/Fight/HitNumber.h"

#include "app/shared/KQutil.h"
#include "engine/Motion.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Meters.h"

namespace {

constexpr float wordShown = 0.8f, wordRise = 50;  // seconds, units

}  // namespace

void showHitNumber(Node& field, Vec2 place, int amount, Hit kind, float pace) {
  bool critical = kind == Hit::Critical;
  const char* name = critical ? "baoji" : "putong";
  Layout map = KQutil::createSceneNode(critical ? "TX/TX_shuzhi" : "TX/putong");
  auto& digits = map.at<AtlasLabel>(name);
  digits.setText(std::to_string(amount));
  if (kind == Hit::Heal) digits.set({"image", "UI/zhandouUI/fight_number_zhiliao.png"});  // of the same cells
  map.root->setPosition(place);
  map.root->setDrawingOrder(overFighters);
  field.add(map.root);
  Timeline& rise = map.animation();
  // Multiplies, so that the speed the scene came with still counts.
  rise.setSpeed(rise.speed() * pace);
  // A raw pointer, so the callback does not itself keep the node alive.
  rise.play(name, false, [number = map.root.get()] { number->removeFromParent(); });
}

void showHitWord(Node& field, Vec2 place, const std::string& word, Colour ink, float pace) {
  auto label = std::make_shared<Label>(word, "SIMHEI.TTF", 28);
  label->setInk(ink);
  label->setOutline({20, 10, 30}, 2);
  label->setPosition(place);
  label->setDrawingOrder(overFighters);
  field.add(label);
  tween(
      *label, wordShown / pace,
      [&node = *label, place](float t) {
        node.setPosition(place + Vec2{0, wordRise * t});
        // Opaque until t = 0.75, then fades to 0 at the end.
        node.setOpacity(255 * std::min(1.0f, 4 * (1 - t)));
      },
      [&node = *label] { node.removeFromParent(); });
}
