/*
 * Paints lights and vapours as formulas worked out pixel by pixel. Apart from the starburst, which
 * draws star shapes, the painters take a tone from the picture and hand shade a function of
 * centred coordinates that returns colour and opacity together. Where only brightness matters,
 * lightOf derives both from one strength; the vortex, the cloud and the flames mix their own
 * colours. The rays, the starburst and the flames are periodic in the picture's phase, so phase 1
 * looks like phase 0 and an animation can loop.
 */
#include <cmath>
#include <numbers>

#include "art/Noise.h"
#include "art/motifs/Motifs.h"

namespace {
constexpr double pi = std::numbers::pi;

// Shades a picture from each pixel's place: `x` and `y` run from -1 to 1.
void shade(Canvas& canvas, const std::function<Colour(double x, double y)>& colour) {
  // At a width of 200, x = 150 becomes 150 / 100 - 1 = 0.5. Both axes reach 1 at the edge whatever
  // the proportions, so a circle in these coordinates is an ellipse on an oblong canvas.
  const double w = canvas.width() / 2, h = canvas.height() / 2;
  canvas.pixels([&](double x, double y) { return colour(x / w - 1, y / h - 1); });
}

// Strength sets opacity directly and whiteness by its square, so faint parts keep the tone and
// only strong ones turn pale: 0.5 gives half opacity but lightens by 0.21. Callers may pass values
// outside 0 to 1, since the clamp cuts them.
Colour lightOf(Colour tone, double strength) {
  const double s = std::clamp(strength, 0.0, 1.0);
  return lighter(tone, s * s * 0.85).with(s);
}
}  // namespace

void paintGlow(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone(palette::glow);
  shade(canvas, [&](double x, double y) {
    const double r = std::hypot(x, y);
    // The test on r keeps a negative base out of pow, which would give NaN. The factor 1.25
    // saturates a small core, up to r of about 0.12.
    return lightOf(tone, r < 1 ? std::pow(1 - r, 1.8) * 1.25 : 0);
  });
}

void paintSparkle(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone(palette::glow);
  const double size = p.phase() > 0 ? std::sin(p.phase() * pi) : 1;  // flares up and dies down
  shade(canvas, [&](double x, double y) {
    x /= size, y /= size;
    // On either axis x * y is 0 and cross reaches 2, while at |x * y| = 0.25 it is about 0.05;
    // this draws the four arms. The 0.006 prevents a division by zero.
    const double r = std::hypot(x, y), cross = 0.012 / (std::abs(x * y) + 0.006);
    return lightOf(tone, r < 1 ? (1 - r) * std::min(1.3, cross * 0.8 + 0.35 * (1 - r)) : 0);
  });
}

void paintRing(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone(palette::glow);
  shade(canvas, [&](double x, double y) {
    const double from = std::abs(std::hypot(x, y) - 0.82);
    // A narrow peak plus a wider haze. Subtracting 0.06 takes the haze just to zero at a distance
    // of 0.17, where the smaller factor takes over, so the ring ends at r = 0.99, inside the
    // picture's edge.
    return lightOf(
        tone, std::exp(-from * from * 420) + 0.4 * std::exp(-from * 11) * (from < 0.17 ? 1 : 0.6) - 0.06);
  });
}

void paintStarburst(Canvas& canvas, const Picture& p) {
  const double w = canvas.width(), t = p.phase();
  for (int i = 0; i < 14;
       ++i) {  // each star flies on its own, and is back where it began after the last frame
    // Offsets of 0.382 stagger the ages: at t = 0, star 3 has age 0.146. Size is zero at both ends
    // of a life, which hides the jump from the rim back to the centre.
    const double age = std::fmod(t + i * 0.382, 1.0), angle = i * 2.4;
    const double far = w * 0.44 * (1 - (1 - age) * (1 - age)), size = w * 0.07 * std::sin(age * pi);
    const double x = w / 2 + far * std::cos(angle), y = w / 2 + far * std::sin(angle);
    canvas.star(x, y, size, size * 0.45, 5, age * 3)
        .soft(palette::glow.with(0.8), size * 0.9)
        .fill(palette::cream)
        .clear();
  }
}

void paintRays(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone(palette::glow);
  const double turn = p.phase() * pi / 3;  // the pattern repeats six times around
  shade(canvas, [&](double x, double y) {
    const double r = std::hypot(x, y), angle = std::atan2(y, x) + turn;
    // The factors 12 and 30 must stay whole, or a seam would show where atan2 jumps from pi to
    // -pi.
    const double ray = 0.5 + 0.3 * std::sin(angle * 12) + 0.2 * std::sin(angle * 30 + 1);
    return lightOf(tone, r < 1 ? std::pow(1 - r, 1.3) * (ray * 0.8 + 0.3 * (1 - r)) : 0);
  });
}

void paintBeam(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone(palette::glow);
  shade(canvas, [&](double x, double y) {
    // The beam narrows downward, from a half width of 0.65 at the top to 0.35 at the bottom.
    const double width = 0.35 + 0.3 * (1 - y) / 2, across = std::max(0.0, 1 - std::abs(x) / width);
    return lightOf(tone, across * across * std::min(1.0, (1 - y) * 2) * std::min(1.0, (1 + y) * 0.9) * 0.8);
  });
}

void paintVortex(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone(palette::glow);
  shade(canvas, [&](double x, double y) {
    const double r = std::hypot(x, y);
    if (r >= 1) return Colour(0, 0, 0, 0);
    // Three arms, wound into spirals by the r term.
    const double arm = 0.5 + 0.5 * std::sin(std::atan2(y, x) * 3 + r * 11);
    const double grain = cloudNoise(x * 5 + 9, y * 5 + 9, 4, 3);
    const double edge = std::min(1.0, (1 - r) * 3), light = std::pow(arm, 1.6) * (0.55 + 0.7 * grain);
    return mix(darker(tone, 0.8), lighter(tone, 0.55), std::min(1.0, light + 0.6 * std::exp(-r * 7)))
        .with(edge * (0.35 + 0.65 * light));
  });
}

void paintCloud(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone({0xffffff});
  const double ratio = canvas.width() / canvas.height();
  shade(canvas, [&](double x, double y) {
    const double u = x * ratio * 1.6 + 20, v = y * 1.6 + 20;
    // This is 1 in the middle and 0 at the side edges. It also scales the opacity below, so that
    // puffs of noise cannot be cut off by the picture's border.
    const double shape = 1 - std::pow(x * x + y * y * 1.1, 0.8);
    const double puff = cloudNoise(u, v, p.seed, 5);
    const double cover = std::clamp((shape * 0.9 + (puff - 0.5) * 3 - 0.2) * 1.1, 0.0, 1.0);
    // Billows are lit where the cloud is thicker than what lies above it.
    const double billow = puff - cloudNoise(u + 0.1, v - 0.28, p.seed, 4);
    const double lit = std::clamp(0.62 - y * 0.45 + billow * 2.2, 0.0, 1.0);
    return mix(mix(tone, {0x6f8fc8}, 0.45), lighter(tone, 0.85), lit)
        .with(cover * std::clamp(shape * 3, 0.0, 1.0) * 0.85);
  });
}

void paintFlames(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone(palette::quality[5]);
  const double turn =
      p.phase() * 2 * pi;  // the noise is read along a circle, so that the flames come full circle
  const double dx = 0.45 * std::cos(turn), dy = 0.45 * std::sin(turn);
  // Frames with a phase share one seed, so they all read the same noise field.
  const uint32_t seed = p.value("phase").empty() ? p.seed : 5;
  shade(canvas, [&](double x, double y) {
    const double up = (1 - y) / 2;  // 0 at the foot, 1 at the tips
    const double lick = cloudNoise(x * 2.6 + 7 + dx, y * 1.9 + 7 + dy, seed, 4) - 0.5;
    const double sway = x + lick * 1.5 * up;
    const double tongues = 0.72 + 0.28 * std::cos(sway * 9);  // higher in the middle of each tongue
    const double reach = std::sqrt(std::max(0.0, 1 - sway * sway)) * tongues * 0.95 + lick * 0.7;
    const double heat = std::clamp((reach - up) * 1.5, 0.0, 1.0);
    const Colour outer = mix(darker(tone, 0.45), tone, std::min(1.0, heat * 2.6));
    const Colour colour = mix(outer, lighter(tone, 0.78), std::clamp((heat - 0.35) * 1.5, 0.0, 1.0));
    return colour.with(std::min(1.0, heat * 5) * std::min(1.0, up * 9));
  });
}

void paintMeteor(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone({0x7fb6ff});
  const double ratio = canvas.width() / canvas.height();
  shade(canvas, [&](double x, double y) {
    // The head lies at the lower left, the tail runs to the upper right corner.
    const double hx = (x + 0.8) * ratio, hy = y - 0.7, length = std::hypot(1.8 * ratio, -1.6);
    const double ux = 1.8 * ratio / length, uy = -1.6 / length;
    // Distance along the tail and away from it, by dot and cross product with the unit vector (ux,
    // uy).
    const double along = hx * ux + hy * uy, off = std::abs(hx * uy - hy * ux);
    const double t = along / length, thin = 0.2 * (1 - t) + 0.01;
    const double tail = along > 0 && t < 1 ? std::exp(-off * off / (thin * thin)) * (1 - t) : 0;
    return lightOf(tone, tail + 1.2 * std::exp(-(hx * hx + hy * hy) * 14));
  });
}
