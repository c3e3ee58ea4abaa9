#include "engine/nodes/Particles.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "engine/DataFile.h"
#include "engine/Log.h"
#include "engine/Modules.h"

namespace {

constexpr size_t most = 1000;      // particles of one node at a time
constexpr float longestLife = 60;  // seconds

Spread spreadOf(const Attribute& attribute) {
  std::string_view text = attribute.text();
  size_t split = text.find("+-");
  if (split == std::string_view::npos) return {attribute.number(), 0};
  return {Attribute(attribute.name(), text.substr(0, split)).number(),
          std::abs(Attribute(attribute.name(), text.substr(split + 2)).number())};
}

void read(const pugi::xml_node& element, ParticleKind& kind) {
  for (const pugi::xml_attribute& entry : element.attributes()) {
    Attribute attribute(entry.name(), entry.value());
    switch (attribute.key) {
      case key("image"): kind.skin = Skin(attribute.kept()); break;
      case key("rate"): kind.rate = std::clamp(attribute.number(), 0.0f, 1000.0f); break;
      case key("life"):
        kind.life = spreadOf(attribute);
        if (kind.life.value < 0 || kind.life.value + kind.life.spread > longestLife) {
          throw std::invalid_argument("particles live 60 seconds at the most");
        }
        break;
      case key("speed"): kind.speed = spreadOf(attribute); break;
      case key("angle"): kind.angle = spreadOf(attribute); break;
      case key("spin"): kind.spin = spreadOf(attribute); break;
      case key("area"): kind.area = attribute.pair(); break;
      case key("gravity"): kind.gravity = attribute.pair(); break;
      case key("colour"): kind.colour = kind.colourEnd = attribute.colour(); break;
      case key("colour-end"): kind.colourEnd = attribute.colour(); break;
      case key("size"): {
        std::string_view text = attribute.text();
        size_t space = text.find(' ');
        kind.size = spreadOf({"size", text.substr(0, space)});
        kind.sizeEnd =
            space == std::string_view::npos ? kind.size : spreadOf({"size", text.substr(space + 1)});
        break;
      }
      default:
        throw std::invalid_argument("particles have no attribute \"" + std::string(attribute.name()) + '"');
    }
  }
}

}  // namespace

std::shared_ptr<const ParticleKind> ParticleKind::load(const std::string& file) {
  return loadModule<ParticleKind>(file, [](const std::string& name) {
    auto kind = std::make_shared<ParticleKind>();
    kind->rate = 0;
    try {
      readDataFile(name, [&](const pugi::xml_node& element) {
        ParticleKind whole;
        read(element, whole);
        *kind = whole;
      });
    } catch (const std::runtime_error& error) {
      logError(error.what());
    }
    return kind;
  });
}

NodePtr Particles::copy() const {
  auto copied = std::make_shared<Particles>(file_.str());
  copied->look_ = look_;
  return copied;
}

bool Particles::set(const Attribute& attribute) {
  if (attribute.key != key("file")) return Node::set(attribute);
  file_ = attribute.kept();
  return true;
}

float Particles::pick(Spread spread) {
  if (spread.spread == 0) return spread.value;
  return spread.value + std::uniform_real_distribution<float>(-spread.spread, spread.spread)(chance_);
}

void Particles::birth() {
  float angle = pick(kind_->angle) * std::numbers::pi_v<float> / 180;
  float speed = pick(kind_->speed);
  Vec2 place = {pick({0, kind_->area.x / 2}), pick({0, kind_->area.y / 2})};
  flying_.push_back({place, Vec2{std::cos(angle), std::sin(angle)} * speed, 0,
                     std::max(0.05f, pick(kind_->life)), pick(kind_->size), pick(kind_->sizeEnd),
                     pick({0, 180}), pick(kind_->spin)});
}

void Particles::advance(float seconds) {
  for (Particle& p : flying_) {
    p.age += seconds;
    p.velocity = p.velocity + kind_->gravity * seconds;
    p.place = p.place + p.velocity * seconds;
    p.turn += p.spin * seconds;
  }
  std::erase_if(flying_, [](const Particle& p) { return p.age >= p.life; });
  for (due_ += kind_->rate * seconds; due_ >= 1; --due_) {
    if (flying_.size() < most) birth();
  }
  changed = true;
}

void Particles::drawSelf(Painter& painter, const Affine& place, Tint tint) {
  if (!kind_) {
    kind_ = ParticleKind::load(file_.str());
    flying_.reserve(
        std::min(most, static_cast<size_t>(kind_->rate * (kind_->life.value + kind_->life.spread)) + 2));
    // As many as there would be had it run for a while.
    for (float t = 0; t < kind_->life.value; t += 0.1f) advance(0.1f);
    animate([this](float seconds) {
      if (std::exchange(seen_, false)) advance(seconds);
      return true;
    });
  }
  seen_ = true;
  painter.setAdditive(true);
  for (const Particle& p : flying_) {
    float t = p.age / p.life;
    auto between = [t](uint8_t a, uint8_t b) { return (a + (b - a) * t) / 255; };
    const Colour &a = kind_->colour, &b = kind_->colourEnd;
    Tint colour = {between(a.r, b.r), between(a.g, b.g), between(a.b, b.b), between(a.a, b.a)};
    float size = p.size + (p.sizeEnd - p.size) * t;
    float turn = p.turn * std::numbers::pi_v<float> / 180;
    Affine at =
        place * Affine{std::cos(turn), std::sin(turn), -std::sin(turn), std::cos(turn), p.place.x, p.place.y};
    kind_->skin.draw(painter, {-size / 2, -size / 2, size, size}, at, tint * colour);
  }
  painter.setAdditive(false);
}
