/*
 * Composes whole sceneries and the pieces of a map by painting from back to front, so later shapes
 * cover the feet and edges of earlier ones. paintScene picks a Light by name, sends it to the hall
 * or the outdoor painter and darkens the rim last; paintVista frames that result. Castles, trees
 * and hills are helpers that the scenes and the island share. The canvas and its cairo pen work on
 * one current path, which stays after a fill or stroke until it is cleared. Random numbers come
 * from seeded generators, so adding, removing or reordering draws changes what follows from the
 * same generator.
 */
#include <cmath>
#include <cstdio>
#include <numbers>
#include <vector>

#include "art/Noise.h"
#include "art/Shapes.h"
#include "art/motifs/Motifs.h"

namespace {
constexpr double pi = std::numbers::pi;

// The entries below are filled in by position, so the order of these fields matters. Two flags
// give three cases: both set means dark, neither means day, and lamps without stars is the snowy
// scene, which lights its windows but keeps bright ground.
struct Light {
  Colour zenith, middle, horizon;  // the sky from top to bottom
  Colour cloud, far, near;         // clouds, distant ridges, the ground in front
  Colour orb;                      // sun or moon
  bool stars, lamps;
};

// Unknown names fall back to night. The result refers to a static object, so callers can keep the
// reference.
const Light& lightOf(const std::string& name) {
  static const Light night{{0x060b24}, {0x152a66}, {0x5a63b8}, {0x8ea2ea}, {0x3d4f9c},
                           {0x070c22}, {0xf4f2ff}, true,       true};
  static const Light day{{0x2b6fd6}, {0x79b9f5}, {0xe7f4ff}, {0xffffff}, {0x7fa9d8},
                         {0x2c6a45}, {0xfffbe0}, false,      false};
  static const Light dusk{{0x1b1a4e}, {0x7a3f8e}, {0xffa766}, {0xffc9a0}, {0x6d4a8f},
                          {0x17112e}, {0xffe3a8}, true,       true};
  static const Light snow{{0x2f5fa8}, {0x86b2e4}, {0xf2f8ff}, {0xffffff}, {0x7d9fd0},
                          {0xdfeaf7}, {0xffffff}, false,      true};
  static const Light fire{{0x1a0a1c}, {0x6b1b22}, {0xff7a2e}, {0xff9a5a}, {0x5a1f2c},
                          {0x120609}, {0xffc070}, true,       true};
  static const Light mist{{0x0f2a38}, {0x2f6a74}, {0xa8e0cf}, {0xd0f5e8}, {0x3f7f86},
                          {0x0a1f24}, {0xf0fff8}, true,       true};
  static const Light violet{{0x0d0726}, {0x3b1d78}, {0xb46ae0}, {0xd9a6ff}, {0x4d3396},
                            {0x0c0620}, {0xffe6ff}, true,       true};
  if (name == "day") return day;
  if (name == "dusk") return dusk;
  if (name == "snow") return snow;
  if (name == "fire") return fire;
  if (name == "mist") return mist;
  if (name == "violet") return violet;
  return night;
}

void paintSky(Canvas& canvas, const Light& light, uint32_t seed) {
  const double w = canvas.width(), h = canvas.height();
  Random random(seed);
  // The orb's place is drawn before the stars, so switching stars on or off leaves it where it is.
  const double orbX = w * random.between(0.58, 0.8), orbY = h * random.between(0.16, 0.28), orbR = h * 0.075;
  canvas.pixels([&](double x, double y) {
    // The sky reaches the horizon colour at 78% of the height and keeps it below, where the hills
    // go. With h = 1000, y = 390 gives t = 0.5, exactly the middle colour.
    const double t = std::min(1.0, y / (h * 0.78));
    Colour c = t < 0.5 ? mix(light.zenith, light.middle, t * 2) : mix(light.middle, light.horizon, t * 2 - 1);
    const double stretch = 0.35 + t * 1.2;  // clouds flatten toward the horizon
    const double cloud = cloudNoise(x / 210, y * stretch / 75, seed);
    const double cover = std::clamp((cloud - 0.5) * 4.2, 0.0, 1.0);
    // Samples the noise a little higher up. Where that is dense, the cloud colour moves from 25%
    // up to 85% of the way to the sky's middle colour, so cloud lying under cloud looks dimmer.
    const double lit =
        std::clamp((cloudNoise(x / 210 - 0.05, (y * stretch - 16) / 75, seed, 3) - 0.35) * 2, 0.0, 1.0);
    c = mix(c, mix(light.cloud, light.middle, 0.25 + lit * 0.6), cover * (0.3 + 0.45 * t));
    // Falls off exponentially from the orb: at its centre 55% of the orb's colour is mixed in, and
    // at a distance of 0.2 h about 20%.
    const double halo = std::exp(-std::hypot(x - orbX, y - orbY) / (h * 0.2));
    return mix(c, light.orb, halo * 0.55);
  });
  if (light.stars)
    for (int i = 0; i < 170; ++i) {
      // Multiplying two random numbers crowds the stars toward the top, with a mean height of a
      // quarter of the range instead of half.
      const double x = random.next() * w, y = random.next() * random.next() * h * 0.62,
                   r = random.between(0.3, 1.3);
      canvas.ellipse(x, y, r, r).fill(Colour(1, 1, 1, random.between(0.3, 0.95))).clear();
      if (i % 23 == 0) canvas.star(x, y, r * 6, r * 0.7, 4).fill(Colour(1, 1, 1, 0.75)).clear();
    }
  canvas.ellipse(orbX, orbY, orbR, orbR).soft(light.orb.with(0.7), orbR * 0.8);
  canvas.fillRound(Colour(1, 1, 1), mix(light.orb, light.horizon, 0.25), orbX - orbR * 0.3, orbY - orbR * 0.3,
                   orbR * 1.6);
  canvas.clear();
}

// What a range of hills is made of.
struct Ground {
  Colour lit, shaded, mist;  // mist gathers at its foot
  double snow;               // how far down the hills' height snow lies, 0 to 1
  // Used both as a blend between crest shapes and as a yes or no test for the fold pattern, so any
  // value other than zero gets the folds of rock.
  double roughness;          // 1 for rock, 0 for meadows
};

// Hills from side to side whose crests rise up to `height` above `level`, lit from the upper right.
void hills(Canvas& canvas, double level, double height, double step, uint32_t seed, const Ground& ground) {
  const double w = canvas.width(), h = canvas.height();
  const auto crest = [&](double x) {
    const double soft = cloudNoise(x / step, 0.5, seed, 4);
    // Folding the noise about 0.5 turns its crossings into sharp ridges: 0.5 gives 1, while 0 and
    // 1 both give 0. The power then narrows these peaks.
    const double sharp = 1 - std::abs(2 * cloudNoise(x / step, 3.5, seed + 9, 6) - 1);
    const double form = soft + (std::pow(sharp, 2.2) - soft) * ground.roughness;
    // A form of 1 lies 1.05 heights above the level, 0.3 lies on it and 0 lies 0.45 heights below
    // it.
    return level - height * (form * 1.5 - 0.45);
  };
  std::vector<double> crests;  // every quarter unit, as fine as any texture
  // Working out the crest once per column saves two noise calls for every pixel. The table runs
  // one unit past the right edge, so the lookup by x * 4 stays inside it for x from 0 to w.
  for (double x = 0; x <= w + 1; x += 0.25) crests.push_back(crest(x));
  const double grain = h * 0.1;
  canvas.pixels([&](double x, double y) {
    const double depth = y - crests[static_cast<size_t>(x * 4)];
    if (depth < -1) return Colour(0, 0, 0, 0);
    // Folds run down rocky slopes and along meadows.
    const double u = ground.roughness ? x / grain + depth / grain * 0.35 : x / grain * 0.3;
    const double v = y / grain * (ground.roughness ? 0.55 : 3);
    // Compares the noise with a sample slightly to the right. Where it rises that way the surface
    // faces left, slope is positive and the light drops, which puts the sun on the right.
    const double slope = cloudNoise(u + 0.12, v, seed, 4) - cloudNoise(u, v, seed, 4);
    const double light = std::clamp(0.5 - slope * (ground.roughness ? 5.5 : 2.5), 0.0, 1.0);
    Colour c = mix(ground.shaded, ground.lit, light);
    // With level 500, height 100 and snow 0.55 the line lies at 500 - 50 = 450, and the noise
    // moves it up or down by as much as 25.
    const double snowline = level - height * (1.05 - ground.snow) +
                            height * 0.5 * (cloudNoise(u * 2, v * 0.4, seed + 3, 3) - 0.5);
    if (ground.snow > 0 && y < snowline)
      c = mix(c, mix(ground.mist, Colour(1, 1, 1), 0.4 + 0.6 * light), std::min(0.92, (snowline - y) / 9));
    const double fog = std::clamp(depth / (h * 0.24), 0.0, 1.0);
    // Squaring keeps the mist off the slopes and gathers it at the foot. The opacity runs from 0
    // at a depth of -1 to 1 at the crest, which smooths the outline over one unit.
    return mix(c, ground.mist, fog * fog * 0.8).with(std::min(1.0, depth + 1));
  });
}

// None leaves the wall blank, Dark paints unlit openings, and Lit adds a glow around bright panes.
enum class Windows { None, Dark, Lit };

// Here x is the tower's centre line and ground its foot, while height counts the shaft only: the
// roof and its pole rise another 2.5 widths above that. All details scale with width.
void tower(Canvas& canvas, double x, double ground, double width, double height, Colour stone, Colour roof,
           Windows windows, Random& random) {
  cairo_t* pen = canvas.pen();
  const double top = ground - height;
  canvas.clear()
      .rectangle({x - width / 2, top, width, height + width})
      .fillAcross(lighter(stone, 0.22), stone, darker(stone, 0.45));
  canvas.clear()
      .rectangle({x - width * 0.6, top - width * 0.14, width * 1.2, width * 0.22})
      .fill(lighter(stone, 0.12))
      .clear();
  cairo_move_to(pen, x - width * 0.68, top - width * 0.12);
  cairo_curve_to(pen, x - width * 0.3, top - width * 0.7, x - width * 0.12, top - width * 1.3, x,
                 top - width * 2.1);
  cairo_curve_to(pen, x + width * 0.12, top - width * 1.3, x + width * 0.3, top - width * 0.7,
                 x + width * 0.68, top - width * 0.12);
  cairo_close_path(pen);
  canvas.fillAcross(lighter(roof, 0.25), roof, darker(roof, 0.5)).clear();
  canvas.line(x, top - width * 2.05, x, top - width * 2.5)
      .stroke(palette::gold, std::max(0.8, width * 0.05))
      .clear();
  // Leaves before any draw is made from random, so a tower without windows does not advance the
  // caller's sequence.
  if (windows == Windows::None) return;
  // For a width of 20 and a height of 100 the rows start 9 units below the top and follow every
  // 16, which makes six. About a quarter of them are then skipped at random.
  for (double y = top + width * 0.45; y < ground - width * 0.3; y += width * 0.8) {
    if (random.next() < 0.25) continue;
    const Box window{x - width * 0.1 + width * random.between(-0.2, 0.2), y, width * 0.2, width * 0.34};
    canvas.rounded(window, width * 0.1);
    if (windows == Windows::Lit)
      canvas.soft(palette::glow.with(0.8), width * 0.35).fill({0xffe9a8}).clear();
    else
      canvas.fill(darker(stone, 0.45)).clear();
  }
}

void castle(Canvas& canvas, double x, double ground, double size, const Light& light, double haze,
            uint32_t seed) {
  Random random(seed);
  // The stone is first tinted with the foreground colour, much more strongly when lamps burn, and
  // then faded toward the distant ridges by haze: 0 stands close, 1 would vanish into them.
  const Colour stone = mix(mix({0x8f9ac8}, light.near, light.lamps ? 0.55 : 0.1), light.far, haze);
  const Colour roof = mix(mix({0x2f4fa6}, light.near, light.lamps ? 0.4 : 0.1), light.far, haze);
  // Offsets and heights are paired by index and run from the outer towers inward. The central keep
  // comes last, so it stands in front of the others; its width is fixed, and it takes no random
  // number for it.
  const double spread[] = {-1.5, 1.45, -0.95, 0.98, -0.45, 0.5, 0};
  const double tall[] = {0.55, 0.62, 0.95, 0.85, 1.25, 1.15, 1.75};
  for (int i = 0; i < 7; ++i)
    tower(canvas, x + spread[i] * size, ground, size * (i == 6 ? 0.42 : random.between(0.24, 0.34)),
          tall[i] * size, stone, roof, light.lamps ? Windows::Lit : Windows::Dark, random);
  // Covers the feet of the towers and reaches below ground, like the shafts do.
  canvas.rectangle({x - size * 1.3, ground - size * 0.42, size * 2.6, size * 0.9});
  canvas.fillDown(lighter(stone, 0.1), darker(stone, 0.4)).clear();
  // Thirteen merlons, which dip 0.02 of the size into the wall so that no seam shows between them.
  for (int i = -6; i <= 6; ++i)
    canvas.rectangle({x + i * size * 0.2 - size * 0.05, ground - size * 0.5, size * 0.11, size * 0.1})
        .fill(lighter(stone, 0.1))
        .clear();
  // The radius is half the width, which makes the top a round arch; the rounded bottom lies below
  // ground.
  canvas.rounded({x - size * 0.11, ground - size * 0.24, size * 0.22, size * 0.6}, size * 0.11);
  canvas.fillDown(light.lamps ? mix({0xffcf78}, stone, 0.35) : darker(stone, 0.6), darker(stone, 0.6))
      .clear();
}

// Joins four overlapping triangles, narrow at the top and wide at the foot, into one path and
// fills it once, so a single gradient runs down the whole tree. They are wound the same way, which
// keeps the overlaps filled under cairo's default rule.
void pine(Canvas& canvas, double x, double ground, double height, Colour colour) {
  cairo_t* pen = canvas.pen();
  canvas.clear();
  for (int i = 0; i < 4; ++i) {
    const double top = ground - height * (1 - i * 0.2), base = top + height * 0.42,
                 half = height * (0.1 + i * 0.055);
    cairo_move_to(pen, x, top);
    cairo_line_to(pen, x + half, base);
    cairo_line_to(pen, x - half, base);
    cairo_close_path(pen);
  }
  canvas.fillDown(lighter(colour, 0.14), darker(colour, 0.35)).clear();
}

void oak(Canvas& canvas, double x, double ground, double height, Colour colour, Random& random) {
  canvas.clear().ellipse(x, ground, height * 0.3, height * 0.07).fill(palette::ink.with(0.25)).clear();
  cairo_t* pen = canvas.pen();
  cairo_move_to(pen, x - height * 0.08, ground);
  cairo_curve_to(pen, x - height * 0.03, ground - height * 0.1, x - height * 0.04, ground - height * 0.3,
                 x - height * 0.03, ground - height * 0.45);
  cairo_line_to(pen, x + height * 0.03, ground - height * 0.45);
  cairo_curve_to(pen, x + height * 0.04, ground - height * 0.3, x + height * 0.03, ground - height * 0.1,
                 x + height * 0.08, ground);
  cairo_close_path(pen);
  canvas.fill(darker({0x5a4028}, 0.2)).clear();
  // One crown of many tufts: first their shadows, then their lit sides.
  struct Tuft {
    double x, y, r;
  };
  std::vector<Tuft> tufts;
  for (int i = 0; i < 9; ++i) {
    // Tufts 0 to 7 stand on a ring, an eighth of a turn apart; for the ninth, out is 0, which puts
    // it in the middle and closes the gap there.
    const double angle = 2 * pi * i / 8, out = i < 8 ? 1 : 0;
    tufts.push_back({x + height * 0.23 * out * std::cos(angle),
                     ground - height * (0.6 + 0.19 * out * std::sin(angle)),
                     height * random.between(0.15, 0.2)});
  }
  for (const Tuft& t : tufts) canvas.ellipse(t.x, t.y, t.r, t.r * 0.9).fill(darker(colour, 0.32)).clear();
  // A second pass is needed because shading tuft by tuft would let a dark disc cover the lit side
  // of its neighbour. The gradient ends in a transparent leaf colour, so the tufts melt together.
  for (const Tuft& t : tufts) {
    const double r = t.r * 0.8, top = t.y - t.r * 0.14;
    canvas.ellipse(t.x - t.r * 0.08, top, r, r * 0.85)
        .fillRound(lighter(colour, 0.2), colour.with(0), t.x - r * 0.3, top - r * 0.4, r * 1.3)
        .clear();
  }
}

// The towers in the middle of the capital, where the night city's lamps are hung: centre, width, top and foot
// in screen units from the middle of the picture.
void capitalTowers(Canvas& canvas, const Light& light, Random& random) {
  // The table is scaled for a picture 1203.6 units wide. Its heights count upward from the middle,
  // hence the minus signs: at that width the first tower has its foot 150 below the middle and is
  // 24 + 150 = 174 tall.
  const double unit = canvas.width() / 1203.6, x = canvas.width() / 2, y = canvas.height() / 2;
  const Colour stone = mix({0x98a3d0}, light.near, light.lamps && light.stars ? 0.62 : 0.12);
  const Colour roof = mix({0x35549f}, light.near, light.lamps && light.stars ? 0.45 : 0.1);
  const double towers[5][4] = {{-32.5, 38, 24, -150},
                               {-0.8, 20, 24, -150},
                               {35, 22, 0, -150},
                               {19, 22, -84, -160},
                               {-22, 54, -122, -165}};
  for (const auto& t : towers)
    tower(canvas, x + t[0] * unit, y - t[3] * unit, t[1] * unit, (t[2] - t[3]) * unit, stone, roof,
          light.lamps && light.stars ? Windows::None : Windows::Dark, random);
}

// Lays the scene down in order of distance: sky, two rocky ranges, buildings, a meadow, then sea
// or pines, the front meadow, oaks and specks of light. Offsets added to the seed keep the ranges
// and castles from repeating one another.
void paintOutdoors(Canvas& canvas, const Picture& p, const Light& light) {
  const double w = canvas.width(), h = canvas.height();
  const std::string chosen = p.value("seed");  // sceneries that show one place at different times share it
  // Text that is not a number gives 0 through atoi, which is a usable seed like any other.
  const uint32_t seed = chosen.empty() ? p.seed : static_cast<uint32_t>(std::atoi(chosen.c_str()));
  paintSky(canvas, light, seed);
  Random random(seed + 5);
  const auto shade = [&](double t) { return mix(light.far, light.near, t); };
  const bool dark = light.lamps && light.stars;
  // A near of 0 gives the colour of the farthest ridge and 1 that of the foreground. Nearer rock
  // also takes less of the horizon into its mist.
  const auto rock = [&](double near, double snow) {
    const Colour base = shade(near);
    return Ground{lighter(base, dark ? 0.16 : 0.3), darker(base, dark ? 0.3 : 0.22),
                  mix(light.horizon, base, 0.35 + near * 0.5), snow, 1};
  };
  hills(canvas, h * 0.68, h * 0.36, w * 0.3, seed + 11, rock(0, 0.55));
  hills(canvas, h * 0.76, h * 0.24, w * 0.22, seed + 12, rock(0.25, 0.2));
  const std::string place = p.option(1, "castle");
  if (place == "castle" || place == "city") {
    castle(canvas, w * 0.3, h * 0.79, h * 0.17, light, 0.45, seed + 3);
    if (place == "city")
      for (int i = 0; i < 9; ++i)
        castle(canvas, w * (0.02 + i * 0.12), h * (0.76 + 0.02 * (i % 3)), h * random.between(0.05, 0.09),
               light, 0.3, seed + 30 + i);
  }
  if (place == "capital") {
    // Twelve castles cross the picture in three staggered rows; the lower rows are nearer and so
    // get less haze, 0.26 instead of 0.3. The larger towers follow, in front of them.
    for (int i = 0; i < 12; ++i)
      castle(canvas, w * (0.02 + i * 0.088), h * (0.78 + 0.025 * (i % 3)), h * random.between(0.06, 0.12),
             light, 0.3 - 0.02 * (i % 3), seed + 30 + i);
    capitalTowers(canvas, light, random);
  }
  // Three cases: in the dark, foliage is a shade of the foreground; with lamps but no stars it is
  // snow; by day it is green.
  const Colour leaf = dark ? shade(0.7) : light.lamps ? Colour(0xe6f0fd) : mix({0x4c9a48}, light.near, 0.2);
  const auto meadow = [&](double near) {
    const Colour base = mix(leaf, shade(near), dark ? 0.4 : 0.15);
    return Ground{lighter(base, 0.12), darker(base, 0.16), mix(base, light.horizon, 0.16 * (1 - near)), 0, 0};
  };
  hills(canvas, h * 0.85, h * 0.1, w * 0.3, seed + 13, meadow(0.5));
  if (place == "sea") {
    canvas.rectangle({0, h * 0.72, w, h * 0.3})
        .fillDown(mix(light.middle, light.horizon, 0.6), darker(light.middle, 0.45))
        .clear();
    for (int i = 0; i < 260; ++i) {
      // Glints lengthen toward the viewer, from 0.008 of the width near the horizon to about 0.05
      // at the bottom, which makes the water lie flat.
      const double y = h * (0.73 + 0.27 * random.next()), length = (y / h - 0.68) * w * 0.16;
      canvas.line(random.next() * w, y, 0, y).clear();
      const double x = random.next() * w;
      canvas.line(x, y, x + length, y).stroke(light.orb.with(0.22), 1.1).clear();
    }
  }
  for (int i = 0; i < 26 && place != "sea"; ++i) {
    // Each tree gets its own slot of w / 26 and a random place inside it, which avoids both an
    // even row and large bare gaps. The oaks below are spread in the same way.
    const double x = w * (i + random.next()) / 26, ground = h * random.between(0.84, 0.88);
    pine(canvas, x, ground, h * random.between(0.09, 0.17), mix(leaf, light.far, 0.3));
  }
  hills(canvas, h * 0.95, h * 0.08, w * 0.36, seed + 14, meadow(1));
  for (int i = 0; i < 7 && place == "forest"; ++i)
    oak(canvas, w * (i + random.next()) / 7, h * 0.97, h * random.between(0.3, 0.5), leaf, random);
  if (h < 400) return;            // texts stand close before small pictures
  for (int i = 0; i < 44; ++i) {  // fireflies, or drifting petals by day
    const double x = random.next() * w, y = h * random.between(0.55, 0.98), r = random.between(0.8, 2.2);
    canvas.ellipse(x, y, r, r).soft(palette::glow.with(0.7), r * 4).fill(Colour(1, 0.96, 0.8, 0.8)).clear();
  }
}

// What stands before a hall's windows, or hangs there: wares on shelves, or a banner with an emblem.
void stockShelves(Canvas& canvas, Box bay, Random& random) {
  static const std::pair<const char*, Colour> wares[] = {
      {"potion", {0x59a83a}}, {"potion", {0xcf3f3a}}, {"scroll", {0xe3ab48}},  {"gem", {0x8d55dd}},
      {"flask", {0x3c7be0}},  {"book", {0x8a5a1e}},   {"crystal", {0x27a39a}}, {"chest", {0xe3ab48}}};
  const Colour wood{0x4a2f24};
  canvas.rectangle(bay).fillDown(darker(wood, 0.45), darker(wood, 0.65)).clear();
  constexpr int boards = 4;
  const double step = bay.height / boards;
  for (int i = 0; i < boards; ++i) {
    const double board = bay.y + (i + 1) * step, side = step * 0.62;
    // Starts at 27% of the width and moves by 46%, so two wares stand on each board, at 27% and
    // 73%.
    for (double x = bay.x + bay.width * 0.27; x < bay.x + bay.width; x += bay.width * 0.46) {
      // The index stays inside the table as long as next() returns less than 1; taking the count
      // from the table lets wares be added freely.
      const auto& [shape, colour] = wares[static_cast<size_t>(random.next() * std::size(wares))];
      drawIcon(canvas, shape, {x - side / 2, board - side - 2, side, side}, colour);
    }
    // The board comes after its wares and overlaps their lowest 3 units, so they appear to stand
    // on it.
    canvas.rectangle({bay.x, board - 5, bay.width, 7})
        .fillDown(lighter(wood, 0.25), darker(wood, 0.3))
        .clear();
  }
  canvas.rectangle(bay).strokeDown(lighter(wood, 0.2), darker(wood, 0.4), 7).clear();
}

// Panes in the colours of jewels, in a lattice of lead.
void stainGlass(Canvas& canvas, Box box) {
  static const Colour panes[] = {{0x3f6fe0}, {0xc9455a}, {0xe0a53a}, {0x3fa87a}, {0x8a55d6}};
  cairo_t* pen = canvas.pen();
  const double step = box.width / 3;
  for (int row = -1; row * step / 2 < box.height + step; ++row)
    for (int column = 0; column < 4; ++column) {
      // Odd rows shift by half a column to interlock with the even ones. This works for row -1
      // too, because its remainder is -1, which counts as true.
      const double x = box.x + (column + (row % 2 ? 0.5 : 0)) * step, y = box.y + row * step / 2;
      cairo_move_to(pen, x, y - step / 2);
      cairo_line_to(pen, x + step / 2, y);
      cairo_line_to(pen, x, y + step / 2);
      cairo_line_to(pen, x - step / 2, y);
      cairo_close_path(pen);
      // Adding 10 keeps the sum positive before the remainder is taken: row -1, column 0 gives 8,
      // hence pane 3.
      canvas.fill(panes[(row * 2 + column * 3 + 10) % std::size(panes)].with(0.5))
          .stroke(palette::ink.with(0.8), 2.5)
          .clear();
    }
}

// The cloth hangs from the top of the bay and ends in a point, with its sides stopping at 86% of
// the height. The rod is painted afterwards to hide the upper edge and sticks out 9 units on
// either side.
void hangBanner(Canvas& canvas, Box bay, const std::string& emblem, Colour cloth) {
  cairo_t* pen = canvas.pen();
  cairo_move_to(pen, bay.x, bay.y);
  cairo_line_to(pen, bay.x + bay.width, bay.y);
  cairo_line_to(pen, bay.x + bay.width, bay.y + bay.height * 0.86);
  cairo_line_to(pen, bay.midX(), bay.y + bay.height);
  cairo_line_to(pen, bay.x, bay.y + bay.height * 0.86);
  cairo_close_path(pen);
  canvas.soft(palette::ink.with(0.6), 10, 0, 4)
      .fillDown(darker(cloth, 0.1), darker(cloth, 0.5))
      .strokeDown(palette::gold, palette::bronze, 4)
      .clear();
  canvas.rounded({bay.x - 9, bay.y - 7, bay.width + 18, 11}, 5)
      .fillDown(palette::cream, palette::bronze)
      .clear();
  const double side = bay.width * 0.74;
  drawIcon(canvas, emblem, {bay.midX() - side / 2, bay.y + bay.height * 0.4 - side / 2, side, side},
           palette::gold);
}

// A hall with columns, tall windows full of night sky, and a carpet that runs to the light.
void paintHall(Canvas& canvas, const Picture& p, const Light& light) {
  const std::string ground = p.value("floor");
  const double w = canvas.width(), h = canvas.height(),
               floor = h * (ground.empty() ? 0.7 : std::atof(ground.c_str()));
  // At h = 1000 and a floor of 0.8 this is about 1143. A lamp at 0.42 of it then hangs at 480,
  // which is 60% of the way down to the floor, as it does with the default.
  const double wallHigh = floor / 0.7;  // what hangs there keeps its place between ceiling and floor
  const Colour wall = mix(light.middle, palette::night, 0.62), stone = mix(light.far, {0x8d97c2}, 0.35);
  const Colour carpet = p.tone({0x7a2340});
  // Shared by all the shelves, so each bay goes on in the sequence and gets other wares. The stars
  // use a generator per window and do not depend on the furniture.
  Random furniture(p.seed);
  canvas.rectangle(canvas.box()).fillDown(darker(wall, 0.5), wall).clear();
  cairo_t* pen = canvas.pen();
  for (int i = 0; i < 5; ++i) {
    const double x = w * (0.1 + i * 0.2), half = w * 0.052, top = wallHigh * (i == 2 ? 0.08 : 0.14);
    // Leaves the outline of the window as the current path, widened by grow on all sides. It must
    // be called again whenever a clear has removed that path.
    const auto arch = [&](double grow) {
      canvas.clear();
      cairo_move_to(pen, x - half - grow, floor - wallHigh * 0.08 + grow);
      cairo_line_to(pen, x - half - grow, top + half * 1.4);
      cairo_curve_to(pen, x - half - grow, top + half * 0.4, x - half * 0.4, top - grow, x,
                     top - half * 0.35 - grow * 1.4);
      cairo_curve_to(pen, x + half * 0.4, top - grow, x + half + grow, top + half * 0.4, x + half + grow,
                     top + half * 1.4);
      cairo_line_to(pen, x + half + grow, floor - wallHigh * 0.08 + grow);
      cairo_close_path(pen);
    };
    // The wider arch is painted first; the opening laid over it leaves a stone frame 7 units wide.
    arch(7);
    canvas.fillDown(lighter(stone, 0.25), darker(stone, 0.3));
    arch(0);
    canvas.soft(light.horizon.with(0.7), h * 0.06)
        .fillDown(light.zenith, light.middle, lighter(light.horizon, 0.35));
    canvas.inside([&] {
      Random random(p.seed + i);
      for (int s = 0; s < 26; ++s) {
        const double r = random.between(0.4, 1.4);
        canvas.ellipse(x + half * random.between(-1, 1), wallHigh * random.between(0.05, 0.6), r, r)
            .fill(Colour(1, 1, 1, 0.8))
            .clear();
      }
    });
    canvas.clear();
    canvas.line(x, top - half * 0.3, x, floor - wallHigh * 0.08)
        .line(x - half, wallHigh * 0.36, x + half, wallHigh * 0.36);
    canvas.stroke(darker(stone, 0.45), 3).clear();
    if (p.has("glass")) {
      arch(0);
      canvas.inside([&] { stainGlass(canvas, {x - half, top - half, half * 2, floor - top}); });
    }
    // The middle window is kept free of shelves and banners, as the carpet leads up to it.
    if (p.has("shelves") && i != 2)
      stockShelves(canvas, {x - half * 1.25, wallHigh * 0.26, half * 2.5, floor - wallHigh * 0.26},
                   furniture);
    if (const std::string emblem = p.value("banners"); !emblem.empty() && i != 2)
      canvas.layer(0.7, [&] {
        hangBanner(canvas, {x - half * 0.8, wallHigh * 0.1, half * 1.6, wallHigh * 0.44}, emblem, carpet);
      });
  }
  canvas.rectangle({0, floor, w, h - floor}).fillDown(mix(stone, wall, 0.4), darker(wall, 0.55)).clear();
  // Perspective by spacing: the joints are 0.045 of the width apart at the wall and 0.16 at the
  // lower edge, so they fan out toward the viewer.
  for (int i = -14; i <= 14; ++i) canvas.line(w / 2 + i * w * 0.045, floor, w / 2 + i * w * 0.16, h);
  // The gaps grow by half each time, 6, 9, 13.5 and so on, so the rows seem to recede.
  for (double y = floor, step = 6; y < h; y += step, step *= 1.5) canvas.line(0, y, w, y);
  canvas.stroke(palette::ink.with(0.35), 1.3).clear();
  cairo_move_to(pen, w * 0.44, floor);
  cairo_line_to(pen, w * 0.56, floor);
  cairo_line_to(pen, w * 0.72, h);
  cairo_line_to(pen, w * 0.28, h);
  cairo_close_path(pen);
  canvas.fillDown(lighter(carpet, 0.1), darker(carpet, 0.35))
      .strokeDown(palette::gold, palette::glow, 4)
      .clear();
  // The columns stand between the windows and at both edges. They are painted after the floor,
  // because their feet reach down over it.
  for (int i = 0; i < 6; ++i) {
    const double x = w * i * 0.2, width = w * 0.034;
    canvas.rectangle({x - width / 2, 0, width, floor + h * 0.05})
        .fillAcross(lighter(stone, 0.3), stone, darker(stone, 0.6))
        .clear();
    for (int f = -1; f <= 1; ++f) canvas.line(x + f * width * 0.24, 0, x + f * width * 0.24, floor);
    canvas.stroke(palette::ink.with(0.28), 2).clear();
    canvas.rectangle({x - width * 0.75, floor + h * 0.02, width * 1.5, h * 0.045})
        .fillDown(lighter(stone, 0.3), darker(stone, 0.5))
        .clear();
    canvas.rectangle({x - width * 0.6, wallHigh * 0.34, width * 1.2, h * 0.012})
        .fillDown(palette::cream, palette::bronze)
        .clear();
    const double lampY = wallHigh * 0.42;
    canvas.ellipse(x, lampY, 5, 8)
        .soft(palette::glow.with(0.95), h * 0.1)
        .soft(palette::glow, 12)
        .fill({0xfff4c8})
        .clear();
  }
}

struct Spot {
  double x, y;
};
// The places among the options, each as "X,Y" in percent of the picture.
std::vector<Spot> spotsOf(const Picture& p) {
  std::vector<Spot> spots;
  Spot spot;
  // Options that do not start with two numbers, such as the name of a light, are passed over. On a
  // picture of 800 by 400, "50,60" becomes (400, 240).
  for (const std::string& option : p.recipe.options)
    if (std::sscanf(option.c_str(), "%lf,%lf", &spot.x, &spot.y) == 2)
      spots.push_back({spot.x * p.width / 100, spot.y * p.height / 100});
  return spots;
}
}  // namespace

void paintScene(Canvas& canvas, const Picture& p) {
  const Light& light = lightOf(p.option(0, "night"));
  if (p.option(1) == "hall")
    paintHall(canvas, p, light);
  else
    paintOutdoors(canvas, p, light);
  const double w = canvas.width(), h = canvas.height();
  canvas.rectangle(canvas.box())
      .fillRound(palette::ink.with(0), palette::ink.with(0.32), w / 2, h * 0.48, std::hypot(w, h) * 0.56);
  canvas.clear();
}

void paintVista(Canvas& canvas, const Picture& p) {
  const Box box = canvas.box().inset(4);
  // The scene is painted at the size of the full canvas and cut to the rounded box; the rim then
  // covers the cut edge.
  canvas.rounded(box, 10).inside([&] { paintScene(canvas, p); });
  drawRim(canvas, box, 10, 3);
}

// Draws no sky, so the area above the snow and the trees keeps whatever the canvas held. Each
// drift is painted after its own trees and buries their feet.
void paintSnowField(Canvas& canvas, const Picture& p) {
  const double w = canvas.width(), h = canvas.height();
  Random random(p.seed);
  const Colour crest{0xc9dbff}, hollow{0x4a62a8};
  for (int drift = 0; drift < 5; ++drift) {
    const double top = h * (0.5 + 0.11 * drift), rise = h * 0.1, length = w * (0.2 + 0.05 * drift);
    const uint32_t seed = p.seed + drift;
    const auto edge = [&](double x) { return top + rise * (1 - 2 * cloudNoise(x / length, 0.5, seed, 2)); };
    // The count falls from 7 by two per drift: 7, 5, 3, 1 and then none, since the last value is
    // negative.
    for (int i = 0; i < 7 - drift * 2; ++i) {
      const double x = w * random.next(), tall = h * random.between(0.14, 0.24);
      pine(canvas, x, edge(x) + 5, tall, {0x31478c});
      // A smaller pale copy is raised by 22% of the height, so its tip nearly meets the dark one
      // and only the lower boughs stay dark.
      pine(canvas, x, edge(x) - tall * 0.22, tall * 0.74, {0xaec4f4});  // snow on its upper boughs
    }
    canvas.pixels([&](double x, double y) {
      const double depth = y - edge(x);
      if (depth < -1) return Colour(0, 0, 0, 0);
      const double ripple = cloudNoise(x / 90, y / 9, seed + 20, 3) - 0.5;
      const double shade = std::clamp(depth / (h * 0.3) + ripple * 0.5, 0.0, 1.0);
      return mix(mix(crest, {1, 1, 1}, 0.06 * drift), hollow, shade * (0.8 - 0.06 * drift))
          .with(std::min(1.0, depth + 1));
    });
  }
  for (int i = 0; i < 90; ++i) {
    const double x = w * random.next(), y = h * random.between(0.6, 1), r = random.between(0.4, 1.1);
    canvas.ellipse(x, y, r, r).fill(Colour(1, 1, 1, 0.9)).clear();
  }
}

// Lamps hang one above the other: as slits they join to tall, softly lit windows.
void paintLamp(Canvas& canvas, const Picture&) {
  const Box box = canvas.box();
  // The sides are inset but not the top and bottom, so lamps placed edge to edge form one strip. A
  // faint band of 40% of the width surrounds a brighter core of 18%.
  canvas.rectangle(box.inset(box.width * 0.3, 0)).fill({1, 0.72, 0.34, 0.22}).clear();
  canvas.rectangle(box.inset(box.width * 0.41, 0)).fill({1, 0.86, 0.56, 0.7}).clear();
}

void paintRoad(Canvas& canvas, const Picture& p) {
  const std::vector<Spot> stops = spotsOf(p);
  // A road needs two ends; with fewer, nothing is drawn.
  if (stops.size() < 2) return;
  cairo_t* pen = canvas.pen();
  cairo_move_to(pen, stops[0].x, stops[0].y);
  for (size_t i = 0; i + 1 < stops.size(); ++i) {  // smooth through every stop
    const Spot& from = stops[i];
    const Spot& to = stops[i + 1];
    const Spot& before = stops[i ? i - 1 : 0];
    const Spot& after = stops[std::min(i + 2, stops.size() - 1)];
    // Each control point lies a sixth of the way along the line between the neighbouring stops,
    // which gives both curves at a stop the same direction. At the ends the missing neighbour is
    // replaced by the end stop itself: for x at 0, 60 and 120 the first curve has its controls at
    // 10 and 40.
    cairo_curve_to(pen, from.x + (to.x - before.x) / 6, from.y + (to.y - before.y) / 6,
                   to.x - (after.x - from.x) / 6, to.y - (after.y - from.y) / 6, to.x, to.y);
  }
  canvas.stroke(Colour(0x6b4a26, 0.35), 15).stroke(Colour(0xf0d8a0, 0.5), 11);
  // Dashes of almost no length with gaps of 15 leave separate marks, whose shape comes from the
  // pen's line cap. The same path is stroked four times, so it is cleared only at the end.
  const double dashes[] = {0.1, 15};
  cairo_set_dash(pen, dashes, 2, 0);
  canvas.stroke(palette::ink.with(0.6), 7.5).stroke(palette::cream, 5).clear();
  // The dash pattern belongs to the pen and not to the path, so without this reset later strokes
  // would be dotted too.
  cairo_set_dash(pen, nullptr, 0, 0);
}

// The sky chart that the stages float over, between golden borders.
void paintMapSheet(Canvas& canvas, const Picture& p) {
  const double w = canvas.width(), h = canvas.height(), border = h * 0.035;
  const Light& light = lightOf("day");
  canvas.pixels([&](double x, double y) {
    const double t = y / h, cloud = cloudNoise(x / 230, y / 90, p.seed);
    const Colour sky = mix(mix(light.zenith, light.middle, 0.3), mix(light.middle, light.horizon, 0.5), t);
    return mix(sky, light.cloud, std::clamp((cloud - 0.47) * 4, 0.0, 0.9) * (0.35 + 0.6 * t));
  });
  canvas.layer(0.22, [&] {
    drawCircle(canvas, {w / 2 - h * 0.46, h * 0.04, h * 0.92, h * 0.92}, {1, 1, 1});
  });
  for (const double y : {0.0, h - border}) {
    canvas.rectangle({0, y, w, border}).fillDown(palette::blue, palette::night).clear();
    for (const double edge : {y + 1, y + border - 1})
      canvas.rectangle({0, edge - 1, w, 2}).fillDown(palette::cream, palette::bronze).clear();
    // Spaces the stars by the border's own height, so the pattern keeps its proportions at any
    // size.
    for (double x = border; x < w; x += border * 2.4)
      canvas.star(x, y + border / 2, border * 0.3, border * 0.15, 4).fill(palette::gold).clear();
  }
}

// One of the rods that a map is rolled up on.
void paintRoller(Canvas& canvas, const Picture&) {
  const double w = canvas.width(), h = canvas.height(), thick = std::min(w * 0.74, 96.0);
  const Box rod{(w - thick) / 2, h * 0.03, thick, h * 0.94};
  // The shadow extends 14 units on both sides but is held to the canvas: at a width of 100 the rod
  // is 74 thick, and the shadow fills all 100.
  canvas.rectangle({std::max(0.0, rod.x - 14), rod.y, std::min(w, thick + 28), rod.height})
      .fillAcross(palette::ink.with(0), palette::ink.with(0.7), palette::ink.with(0))
      .clear();
  canvas.rectangle(rod).fillAcross(palette::night, {0x4f74c8}, palette::night).clear();
  for (const double edge : {0.2, 0.8})
    canvas.rectangle({rod.x + thick * edge - 1, rod.y, 2, rod.height}).fill(palette::gold.with(0.6)).clear();
  for (double y = h * 0.14; y < h * 0.9; y += h * 0.09)
    canvas.star(w / 2, y, thick * 0.13, thick * 0.06, 4).fill(palette::gold.with(0.75)).clear();
  for (const double y : {0.0, h * 0.94}) {
    canvas.rounded({rod.x - 5, y, thick + 10, h * 0.06}, 8)
        .fillAcross(palette::bronze, palette::cream, palette::bronze);
    canvas.stroke(palette::ink, 2).clear();
  }
}

// Places given as plain options become small rocks around the main one. The options for the lake,
// the landmark and its stand are percentages of the picture, and a value that cannot be read
// leaves the default in force.
void paintIsland(Canvas& canvas, const Picture& p) {
  const double w = canvas.width(), h = canvas.height(), rim = h * 0.53, deep = h * 0.33;
  const Light& light = lightOf(p.option(0, "day"));
  // Dark enough for the white numbers that stand on it.
  const Colour grass =
      darker(mix(mix(p.tone({0x5fae4e}), {0x8a8f6a}, 0.22), light.near, light.lamps ? 0.1 : 0.0), 0.36);
  Random random(p.seed);
  cairo_t* pen = canvas.pen();
  // Draws the underside first and the ground as an ellipse on top of it. That ellipse is left as
  // the current path for the caller. All rocks share one generator, so an added islet also changes
  // the main island's outline.
  const auto rock = [&](double x, double y, double rx, double ry, double below) {  // ragged, under a ground
    canvas.clear();
    cairo_move_to(pen, x - rx, y);
    for (int i = 0; i <= 24; ++i) {
      const double t = i / 24.0, side = std::sin(t * pi);
      // The sine is 0 at both ends, where the underside meets the ground's rim, and largest in the
      // middle. The random factor makes it ragged.
      cairo_line_to(pen, x - rx + 2 * rx * t,
                    y + ry * side * 0.9 + std::pow(side, 0.7) * below * random.between(0.7, 1.05));
    }
    cairo_close_path(pen);
    canvas.soft(palette::ink.with(0.5), 8, 0, 5).fillDown({0xa08a92}, {0x5a4a70}, {0x1c1836});
    canvas.inside([&] {
      for (int i = 0; i < 30; ++i) {
        const double crack = x + rx * random.between(-1, 1);
        canvas.line(crack, y, crack + rx * random.between(-0.1, 0.1), y + ry + below)
            .stroke(palette::ink.with(0.25), random.between(0.01, 0.05) * below)
            .clear();
      }
    });
    canvas.ellipse(x, y, rx, ry).fillDown(lighter(grass, 0.1), grass, darker(grass, 0.25));
    canvas.stroke(lighter(grass, 0.4).with(0.9), std::max(1.0, rx * 0.006));
  };
  for (const Spot& spot : spotsOf(p))
    rock(spot.x, spot.y, std::min(w * 0.055, w - spot.x - 2), h * 0.022, h * 0.07);
  // Has to be the last rock, because the clip that follows uses the ellipse it leaves behind to
  // keep meadows and lake on the ground.
  rock(w / 2, rim, w * 0.485, deep, h * 0.15);
  canvas.inside([&] {
    for (int i = 0; i < 90; ++i) {  // meadows and glades
      const double x = w * random.next(), y = rim + deep * random.between(-1, 1),
                   r = w * random.between(0.01, 0.07);
      canvas.ellipse(x, y, r, r * 0.4)
          .fill((i % 2 ? lighter(grass, 0.2) : darker(grass, 0.25)).with(0.22))
          .clear();
    }
    const Colour water = mix({0x3f8fe0}, light.middle, 0.3);
    Spot lake{68, 65};
    std::sscanf(p.value("lake").c_str(), "%lf,%lf", &lake.x, &lake.y);
    canvas.ellipse(w * lake.x / 100, h * lake.y / 100, w * 0.085, h * 0.045)
        .fillDown(darker(water, 0.2), lighter(water, 0.35))
        .stroke(lighter(grass, 0.5).with(0.7), 2)
        .clear();
  });
  const auto ground = [&](double x, double depth) {  // the height on screen of a place on the island
    // A depth of -1 is the back rim, 0 the middle line and 1 the front rim. At x = 0.12 w and
    // depth -0.9 the result is about 0.36 h. The max keeps the root from turning into NaN beyond
    // the sides.
    const double across = (x / w - 0.5) / 0.47;
    return rim + deep * depth * std::sqrt(std::max(0.0, 1 - across * across));
  };
  for (int i = 0; i < 11; ++i) {
    const double x = w * (0.12 + 0.076 * i);
    // This row stands along the back rim, so it is painted before the landmark.
    pine(canvas, x, ground(x, -0.9) + h * 0.03, h * random.between(0.1, 0.16), darker(grass, 0.35));
  }
  Spot foot{50, 45};
  double height = 36;
  std::sscanf(p.value("stands").c_str(), "%lf,%lf,%lf", &foot.x, &foot.y, &height);
  foot = {foot.x * w / 100, foot.y * h / 100};
  // The landmark's size follows the picture's height alone, so it is not distorted on a wide
  // island.
  const double side = height * h / 100;
  canvas.ellipse(foot.x, foot.y - side * 0.02, side * 0.6, side * 0.13).fill(palette::ink.with(0.3)).clear();
  if (const std::string landmark = p.value("on"); !landmark.empty())
    drawIcon(canvas, landmark, {foot.x - side / 2, foot.y - side * 0.94, side, side}, p.tone(palette::gold));
  else
    castle(canvas, foot.x, foot.y - side * 0.15, side * 0.36, light, 0, p.seed + 2);
  for (int i = 0; i < 8; ++i) {
    const double x = w * (i < 4 ? random.between(0.08, 0.3) : random.between(0.7, 0.92));
    const double y = ground(x, random.between(-0.5, 0.1)), tall = h * random.between(0.09, 0.13);
    // Keeps oaks from standing in front of the landmark, using the same 0.6 that sets the half
    // width of its shadow.
    if (std::abs(x - foot.x) > side * 0.6) oak(canvas, x, y, tall, grass, random);
  }
}
