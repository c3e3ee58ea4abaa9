/*
 * Computes a battlefield pixel by pixel from seeded noise, then scatters stones and grass tufts
 * over it. Both steps use the same distance function, so texture and objects shrink together
 * toward the horizon. One seed gives one picture.
 */
#include <cmath>

#include "art/Noise.h"
#include "art/motifs/Motifs.h"

void paintField(Canvas& canvas, const Picture& p) {
  const double w = canvas.width(), h = canvas.height();
  const Colour grass = p.tone({0x5f9a4c}), earth = mix({0xb69a72}, grass, 0.25);
  const Colour haze = mix(grass, {0xdfe8ff}, 0.45);
  // How far away the ground is at a height of the picture: 1 in front.
  const auto distance = [&](double y) { return 1.25 / (y / h + 0.25); };
  canvas.pixels([&](double x, double y) {
    const double rim = 7 + 12 * cloudNoise(x / 46, 0.5, p.seed, 4);
    if (y < rim - 1) return Colour(0, 0, 0, 0);
    // Distance is 5 at the top edge, about 1.67 halfway down and 1 at the bottom. Multiplying by
    // it packs the noise more tightly far away.
    const double far = distance(y), u = (x - w / 2) / 130 * far, v = far * 7;
    const double patches = cloudNoise(u, v, p.seed + 1), blades = cloudNoise(u * 7, v * 5, p.seed + 2, 3);
    Colour c = mix(darker(grass, 0.32), lighter(grass, 0.12), patches * 0.7 + blades * 0.45 - 0.1);
    // The trodden ground in the middle, where fights are fought.
    const double middle = std::hypot((x - w / 2) / (w * 0.44), (y - h * 0.46) / (h * 0.36));
    const double trodden = std::clamp((1.05 - middle + (patches - 0.5) * 1.1) * 2.2, 0.0, 1.0);
    c = mix(c, mix(darker(earth, 0.25), lighter(earth, 0.1), blades), trodden * 0.75);
    const double mist = std::exp(-(y - rim) / (h * 0.16));
    // Opacity climbs from 0 to 1 within one unit at the ragged horizon, which smooths its edge.
    return mix(darker(c, 0.34 * y / h), haze, 0.5 * mist).with(std::min(1.0, y - rim + 1));
  });
  Random random(p.seed);
  // Going from far to near lets closer objects cover those behind.
  for (int i = 0; i < 150; ++i) {
    const double y = h * (0.08 + 0.9 * i / 150), x = w * random.next(),
                 size = random.between(4, 10) / distance(y);
    if (i % 4 == 0) {
      canvas.ellipse(x, y, size, size * 0.55).fillDown({0xb8bccb}, {0x50566e}).clear();
      continue;
    }
    for (int blade = -2; blade <= 2; ++blade)
      canvas.line(x + blade * size * 0.2, y, x + blade * size * 0.45, y - size);
    canvas.stroke(darker(grass, random.between(0.05, 0.4)), size * 0.14).clear();
  }
}
