#pragma once

#include <random>

#include "engine/Node.h"
#include "engine/nodes/Skin.h"

// A value with the most that chance adds to it or takes away.
struct Spread {
  float value = 0, spread = 0;
};

// What a particle file says.
struct ParticleKind {
  Skin skin;
  float rate = 10;  // a second
  Spread life{1}, speed, angle, spin;
  Spread size{16}, sizeEnd{16};
  Vec2 area, gravity;
  Colour colour, colourEnd;

  // The kind that a file describes, a module; a missing or broken file is told once and lets nothing fly.
  static std::shared_ptr<const ParticleKind> load(const std::string& file);
};

// Many small pictures that are born around the node, fly and fade, added to what lies below.
class Particles : public Node {
 public:
  Particles() = default;
  explicit Particles(std::string_view file) : file_(file) {}

  bool set(const Attribute& attribute) override;

 protected:
  NodePtr copy() const override;
  void drawSelf(Painter& painter, const Affine& place, Tint tint) override;

 private:
  struct Particle {
    Vec2 place, velocity;
    float age, life, size, sizeEnd, turn, spin;
  };
  void advance(float seconds);
  void birth();
  float pick(Spread spread);

  Name file_;
  std::shared_ptr<const ParticleKind> kind_;
  std::vector<Particle> flying_;
  bool seen_ = false;  // drawn since the last step; others stand still
  float due_ = 0;      // parts of a particle that are still to be born
  std::minstd_rand chance_{1};
};
