/*
 * Paints the grounds, frames, title bars and progress bars that other content lies on or in. A
 * painter typically works from a box inset from the canvas edge, fills it, uses inside to keep
 * weave, gloss and inner shade within that shape, and strokes a metal edge last. Many sizes derive
 * from the shorter side and are clamped, so small plates keep a visible rim and large ones do not
 * get a heavy one. The item painters share qualityOf and qualityColour, so tile, card and frame of
 * one quality match. Painters that punch holes switch the cairo operator and must put it back.
 */
#include <cmath>

#include "art/Noise.h"
#include "art/Shapes.h"
#include "art/Words.h"
#include "art/motifs/Motifs.h"

namespace {
// A faint weave of lozenges, so that large plates are not flat.
void weave(Canvas& canvas, Box box, Colour colour, double step) {
  // The lines run at 45 degrees and start one box height to the left, so that the slanting ones
  // also fill the left end. They stick out at both sides, so callers run this within inside. A box
  // of 100 by 40 with step 28 gets five crossing pairs. The step must be greater than zero, or the
  // loop would not end.
  canvas.clear();
  for (double x = box.x - box.height; x < box.x + box.width; x += step) {
    canvas.line(x, box.y, x + box.height, box.y + box.height);
    canvas.line(x + box.height, box.y, x, box.y + box.height);
  }
  canvas.stroke(colour, 1).clear();
}

// Golden leaves in the four corners, pointing to the middle.
void corners(Canvas& canvas, Box box, double size) {
  cairo_t* pen = canvas.pen();
  for (int i = 0; i < 4; ++i) {
    // The two bits of i name the corner: 0 is upper left, 1 upper right, 2 lower left and 3 lower
    // right. Moving the origin there and mirroring the axes lets one drawing serve all four, and
    // save and restore keep the transforms from adding up.
    const bool right = i & 1, bottom = i & 2;
    cairo_save(pen);
    cairo_translate(pen, box.x + (right ? box.width : 0), box.y + (bottom ? box.height : 0));
    cairo_scale(pen, right ? -1 : 1, bottom ? -1 : 1);
    drawShape(canvas, "corner", {0, 0, size, size});
    cairo_restore(pen);
  }
}

int qualityOf(const Picture& picture) {
  // A missing number counts as 0, and values out of range are pulled in, so 12 becomes 10. The
  // later comparisons and the table lookup rely on this.
  return std::clamp(static_cast<int>(picture.number(0, 0)), 0, 10);
}

Colour qualityColour(int quality) {
  // Qualities 8 to 10 share the colour of 7. There is no guard against negative numbers here, so
  // the value has to come through qualityOf.
  return palette::quality[quality > 7 ? 7 : quality];
}
}  // namespace

Box reachOf(const Picture& p, Box box) {
  const std::string reach = p.value("reach");
  // The margin is half of what the share leaves over: reach 0.8 on a box 100 wide takes 10 from
  // each side and leaves 80. Without the option the box stays whole. Text that is not a number
  // reads as 0, which shrinks the box to nothing.
  const double margin = reach.empty() ? 0 : (1 - std::atof(reach.c_str())) / 2;
  return box.inset(box.width * margin, box.height * margin);
}

// Strokes three lines along one outline: a dark one, gold over it, and a thin white gleam. The
// dark stroke is 2.4 wider than the gold, so it shows 1.2 on each side, and callers need at least
// width / 2 + 1.2 of free space around the box. It drops any path left by the caller and leaves
// none behind.
void drawRim(Canvas& canvas, Box box, double radius, double width) {
  const Material& gold = palette::goldMetal;
  canvas.clear().rounded(box, radius);
  canvas.stroke(palette::ink.with(0.9), width + 2.4);
  canvas.strokeDown(gold.light, gold.dark, width);
  // The gleam sits slightly outside the middle of the gold, 0.88 for a rim of 4. The radius grows
  // by the same amount, so the gleam stays parallel in the corners.
  canvas.clear().rounded(box.inset(-width * 0.22), radius + width * 0.22);
  canvas.stroke(Colour(1, 1, 1, 0.35), width * 0.22).clear();
}

void paintPanel(Canvas& canvas, const Picture& p) {
  const double least = canvas.box().least();
  // An "inner" panel is meant to lie on another one: darker, slightly see-through, without shadow,
  // and edged by a thin line instead of the full rim. "thin" stops after a slender rim, and "bare"
  // leaves out the corner leaves.
  const bool inner = p.has("inner"), bare = p.has("bare");
  const double radius = std::min(inner ? 10.0 : 16.0, least * 0.12);
  const double rim = inner || p.has("thin") ? 1.4 : std::clamp(least * 0.012, 1.8, 3.2);
  // Texts may begin close to the edge.
  const Box box = canvas.box().inset(inner ? rim : 3.6);
  const Colour tone = p.tone(palette::blue);
  const Colour top = inner ? mix(tone, palette::night, 0.72) : mix(tone, palette::deep, 0.2);
  const Colour bottom = inner ? mix(tone, palette::night, 0.9) : mix(tone, palette::night, 0.72);
  canvas.rounded(box, radius);
  if (!inner) canvas.soft(palette::ink.with(0.7), 5, 0, 1.5);
  canvas.fillDown(top.with(inner ? 0.96 : 1), bottom.with(inner ? 0.97 : 1));
  canvas.inside([&] {
    weave(canvas, box, palette::haze.with(inner ? 0.035 : 0.06), 28);
    if (!inner) {
      canvas.rectangle(box).fillRound(palette::haze.with(0.3), palette::haze.with(0), box.midX(), box.y,
                                      box.width * 0.6);
      canvas.clear();
    }
    // Both strokes are centred on the edge and clipped to the panel, so 8 and 3.5 of them show.
    // Together they make a shade that deepens toward the rim.
    canvas.rounded(box, radius).stroke(palette::ink.with(0.3), 16).stroke(palette::ink.with(0.35), 7).clear();
  });
  if (inner) {
    canvas.rounded(box, radius).strokeDown(palette::bronze.with(0.9), palette::gold.with(0.9), rim).clear();
    return;
  }
  drawRim(canvas, box, radius, rim);
  if (p.has("thin")) return;
  canvas.rounded(box.inset(rim + 3), radius - 3).stroke(palette::gold.with(0.35), 1).clear();
  // Leaves need a shorter side above 120. At 200 they are 40 long, and the clamp holds them
  // between 30 and 64.
  if (!bare && least > 120) corners(canvas, box.inset(-rim), std::clamp(least * 0.2, 30.0, 64.0));
}

void paintFrame(Canvas& canvas, const Picture& p) {
  const double least = canvas.box().least();
  const double radius = std::min(16.0, least * 0.12), rim = std::clamp(least * 0.02, 2.0, 4.0);
  // This is exactly half of drawRim's dark stroke, so the frame touches the canvas edge without
  // being cut.
  const Box box = canvas.box().inset(rim / 2 + 1.2);
  // A missing option reads as 0 and is skipped like a stated 0. With foot=0.25 a box 400 high gets
  // its ground over the lowest 100. Foot and head come before the rim, which then covers their
  // outer edges.
  if (const double foot = std::atof(p.value("foot").c_str()); foot > 0) {
    canvas.rectangle({box.x, box.y + box.height * (1 - foot), box.width, box.height * foot});
    canvas.fillDown(palette::blue, palette::night).clear();
  }
  if (const double head = std::atof(p.value("head").c_str()); head > 0) {
    canvas.rectangle({box.x, box.y, box.width, box.height * head});
    canvas.fill(palette::night.with(0.7)).clear();
  }
  drawRim(canvas, box, radius, rim);
  if (least > 70 && !p.has("bare"))
    corners(canvas, box.inset(-rim * 0.8), std::clamp(least * 0.24, 24.0, 92.0));
}

void paintVeil(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone(palette::night);
  const Box box = canvas.box();
  const double opacity = p.has("solid") ? 1 : 0.68;
  canvas.rectangle(box).fillDown(darker(tone, 0.35).with(opacity), darker(tone, 0.5).with(opacity)).clear();
  if (p.has("plain")) return;
  for (const double y : {1.0, box.height - 1})
    canvas.rectangle({0, y - 0.75, box.width, 1.5})
        .fillAcross(palette::bronze.with(0.25), palette::gold.with(0.95), palette::bronze.with(0.25))
        .clear();
}

void paintBand(Canvas& canvas, const Picture&) {
  const double w = canvas.width(), h = canvas.height();
  const Box body{0, 14, w, h - 28};
  canvas.rectangle(body)
      .fillAcross(palette::night.with(0.3), palette::night.with(0.78), palette::night.with(0.3))
      .clear();
  canvas.rectangle(body)
      .fillDown(palette::haze.with(0.16), palette::haze.with(0), palette::haze.with(0.1))
      .clear();
  for (const double y : {14.0, h - 14}) {
    canvas.rectangle({0, y - 1.5, w, 3})
        .fillAcross(palette::bronze.with(0.2), palette::glow, palette::bronze.with(0.2))
        .clear();
    // The fine line lies 7 toward the middle from either edge, so its sign flips for the lower
    // one.
    const double in = y < h / 2 ? 7 : -7;
    canvas.rectangle({w * 0.08, y + in, w * 0.84, 1})
        .fillAcross(palette::gold.with(0), palette::gold.with(0.7), palette::gold.with(0));
    canvas.clear();
    for (const double x : {w * 0.3, w * 0.5, w * 0.7}) {
      // x holds the same product that it is compared with, so the exact test finds the middle
      // star, which is made larger.
      const double size = x == w * 0.5 ? 13 : 8;
      canvas.star(x, y, size, size * 0.5, 4).solid(palette::goldMetal, 1).clear();
      canvas.star(x, y, size * 0.45, size * 0.3, 4).fill(palette::haze).clear();
    }
  }
}

void paintMask(Canvas& canvas, const Picture&) {
  canvas.chamfered(canvas.box(), canvas.box().least() * 0.09)
      .fillDown(mix(palette::blue, palette::night, 0.5), palette::night);
}

void paintCounter(Canvas& canvas, const Picture&) {
  const Box box = canvas.box().inset(3.5, std::min(4.5, canvas.height() * 0.1));
  // A radius of the full height rounds the ends completely, which gives the capsule.
  canvas.rounded(box, box.height)
      .soft(palette::ink.with(0.6), 3, 0, 1)
      .fillDown(palette::ink.with(0.95), palette::deep.with(0.92));
  canvas.inside([&] { canvas.rounded(box, box.height).stroke(palette::ink.with(0.8), 6).clear(); });
  drawRim(canvas, box, box.height, 1.8);
}

void paintBanner(Canvas& canvas, const Picture& p) {
  const Box box = canvas.box().inset(4);
  const Colour tone = p.tone({0x223f8e});
  const bool stretched =
      p.need.insets.height > 0;  // then all ornament must lie outside the stretching middle
  // The insets mark the borders that are not stretched. The box starts 4 in, so with a smaller
  // inset of 25 the cut is 20 and the slanted corner ends at 24, still within the border. The
  // stars at half height would lie in the stretching part and are left out.
  const double cut = stretched ? std::min(p.need.insets.x, p.need.insets.y) - 5
                               : std::min(box.height * 0.45, box.width * 0.1);
  canvas.chamfered(box, cut)
      .soft(palette::ink.with(0.75), 4, 0, 1.5)
      .fillDown(mix(tone, palette::deep, 0.1), mix(tone, palette::night, 0.75));
  canvas.inside([&] {
    canvas.rectangle(box)
        .fillAcross(palette::ink.with(0.65), palette::haze.with(0.25), palette::ink.with(0.65))
        .clear();
  });
  canvas.chamfered(box, cut)
      .stroke(palette::ink.with(0.9), 4)
      .strokeDown(palette::cream, palette::bronze, 2.2)
      .clear();
  canvas.chamfered(box.inset(5), cut - 3).stroke(palette::gold.with(0.45), 1).clear();
  for (const double x : {box.x + 1, box.x + box.width - 1}) {
    if (stretched) break;
    const double size = std::min(11.0, box.height * 0.2);
    canvas.star(x, box.midY(), size, size * 0.55, 4).solid(palette::goldMetal, 1).clear();
  }
  drawWords(canvas, p.recipe.words, box.inset(cut, box.height * 0.2));
}

void paintTitle(Canvas& canvas, const Picture& p) {
  const Box box = canvas.box();
  const Colour tone = p.tone({0x24448f});
  canvas.rectangle({0, 2, box.width, box.height - 4})
      .fillAcross(tone.with(0), tone.with(0.95), tone.with(0))
      .clear();
  canvas.rectangle({0, 2, box.width, box.height * 0.4})
      .fillAcross(Colour(1, 1, 1, 0), Colour(1, 1, 1, 0.1), Colour(1, 1, 1, 0))
      .clear();
  for (const double y : {1.5, box.height - 1.5})
    canvas.rectangle({0, y - 0.9, box.width, 1.8})
        .fillAcross(palette::gold.with(0), palette::glow, palette::gold.with(0))
        .clear();
  drawWords(canvas, p.recipe.words, box.inset(box.width * 0.1, box.height * 0.14));
}

void paintSheen(Canvas& canvas, const Picture& p) {
  const double w = canvas.width(), h = canvas.height();
  if (p.has("over")) {  // lies over a button and its caption while it is held
    const Box box = canvas.box().inset(3, 4);
    canvas.rounded(box, box.height * 0.32);
    canvas.fillRound(palette::glow.with(0.42), palette::glow.with(0.1), box.midX(), box.midY(),
                     box.width / 2);
    canvas.stroke(palette::cream.with(0.5), 1.4).clear();
    return;
  }
  // The path covers the upper left: up the left side, along the top, down the right side to half
  // height, and back in a curve to the lower left. That curve is the lower edge of the reflection.
  cairo_t* pen = canvas.pen();
  cairo_move_to(pen, 2, h - 4);
  cairo_line_to(pen, 2, 8);
  cairo_curve_to(pen, 2, 3, 3, 2, 8, 2);
  cairo_line_to(pen, w - 8, 2);
  cairo_curve_to(pen, w - 3, 2, w - 2, 3, w - 2, 8);
  cairo_line_to(pen, w - 2, h * 0.5);
  cairo_curve_to(pen, w * 0.6, h * 0.55, w * 0.3, h * 0.7, 2, h - 4);
  cairo_close_path(pen);
  canvas.fillDown(Colour(1, 1, 1, 0.34), Colour(1, 1, 1, 0.03)).clear();
}

void paintDisc(Canvas& canvas, const Picture& p) {
  const Box box = reachOf(p, canvas.box().inset(canvas.width() * 0.03));
  // The radius comes from the width alone and drawRim follows the box, so the rim matches the disc
  // just where the box is square.
  const double r = box.width / 2, x = box.midX(), y = box.midY();
  const Colour tone = p.tone(palette::blue);
  canvas.ellipse(x, y, r, r).soft(palette::ink.with(0.8), 6, 0, 2);
  canvas
      .fillRound(mix(tone, palette::deep, 0.3).with(0.95), palette::night.with(0.95), x, y - r * 0.3, r * 1.2)
      .clear();
  drawRim(canvas, box, r, std::clamp(r * 0.03, 2.5, 6.0));
  for (const double in : {0.92, 0.885})
    canvas.ellipse(x, y, r * in, r * in).stroke(palette::gold.with(0.4), 1).clear();
  const int gems = r > 120 ? 10 : 5;
  for (int i = 0; i < gems; ++i) {
    // Taking off a quarter turn starts the count at the top. Five stars begin there and stand 72
    // degrees apart; ten are turned by half their step of 36 degrees, so that two flank the top
    // instead.
    const double angle = i * 6.283185 / gems + 0.314159 * (gems == 5 ? 0 : 1) - 1.570796,
                 size = std::clamp(r * 0.06, 4.0, 13.0);
    canvas.star(x + r * std::cos(angle), y + r * std::sin(angle), size, size * 0.58, 4)
        .solid(palette::goldMetal, 1)
        .clear();
  }
}

void paintRingFrame(Canvas& canvas, const Picture& p) {
  const Box box = canvas.box().inset(canvas.width() * 0.09);
  drawRim(canvas, box, box.width, canvas.width() * 0.05);
  for (const auto& [x, y] : {std::pair{box.midX(), box.y},
                             {box.midX(), box.y + box.height},
                             {box.x, box.midY()},
                             {box.x + box.width, box.midY()}})
    canvas.star(x, y, canvas.width() * 0.085, canvas.width() * 0.05, 4).solid(palette::goldMetal, 1).clear();
  if (!p.has("count")) return;
  // The capsule for the number is drawn last and lies over the ring's top, including the star
  // there.
  const Box count{box.midX() - 32, 1, 64, 23};
  canvas.rounded(count, count.height).fillDown(palette::ink, palette::deep).clear();
  drawRim(canvas, count, count.height, 1.8);
}

void paintPlayerPlate(Canvas& canvas, const Picture&) {
  const double w = canvas.width(), h = canvas.height();
  cairo_t* pen = canvas.pen();
  // The window has fixed measures, as do the golden lines, which start at 112, to the right of its
  // end at 101. Whoever moves one has to check the other.
  const Box window{21, 22, 80, 80};  // where the head, which lies below, shows
  const auto outline = [&] {
    canvas.clear();
    cairo_move_to(pen, 4, 12);
    cairo_curve_to(pen, 4, 6, 8, 4, 14, 4);
    cairo_line_to(pen, w - 40, 4);
    cairo_line_to(pen, w - 8, h * 0.42);
    cairo_line_to(pen, w - 46, h - 12);
    cairo_line_to(pen, 14, h - 8);
    cairo_curve_to(pen, 8, h - 8, 4, h - 12, 4, h - 18);
    cairo_close_path(pen);
  };
  // The plate is drawn as a group of its own, so that cutting the window erases the plate and not
  // what is already on the canvas.
  canvas.layer(1, [&] {
    outline();
    canvas.fillAcross(palette::blue.with(0.97), palette::deep.with(0.95), palette::night.with(0.75));
    canvas.inside([&] {
      canvas.rectangle({0, 0, w, h * 0.4}).fillDown(palette::haze.with(0.4), palette::haze.with(0)).clear();
      for (const double y : {40.0, 80.0})
        canvas.rectangle({112, y, w - 150, 1.2})
            .fillAcross(palette::gold.with(0.1), palette::glow.with(0.8), palette::gold.with(0))
            .clear();
    });
    outline();
    canvas.stroke(palette::ink, 5).strokeDown(palette::cream, palette::bronze, 2.6).clear();
    cairo_save(pen);
    // This operator erases whatever the path covers, whatever colour is given to fill. The restore
    // afterwards brings back normal painting.
    cairo_set_operator(pen, CAIRO_OPERATOR_CLEAR);
    canvas.rounded(window, 10).fill({}).clear();
    cairo_restore(pen);
  });
}

void paintBubble(Canvas& canvas, const Picture&) {
  const double w = canvas.width(), h = canvas.height();
  cairo_t* pen = canvas.pen();
  canvas.rounded({3, 3, w - 6, h * 0.74}, h * 0.24);
  cairo_move_to(pen, w * 0.3, h * 0.74);
  cairo_line_to(pen, w * 0.26, h - 4);
  cairo_line_to(pen, w * 0.5, h * 0.74);
  cairo_close_path(pen);
  // The strokes come first and the fill covers their inner halves, so a gold rim of 1.5 with 1 of
  // dark around it remains outside.
  canvas.stroke(palette::ink.with(0.9), 5).stroke(palette::gold, 3).fillDown({0xffffff}, {0xd9e6ff}).clear();
}

void paintShade(Canvas& canvas, const Picture& p) {
  const double w = canvas.width(), h = canvas.height();
  canvas.pixels([&](double x, double y) {
    // Distance is measured in shares of width and height, so the shade fits any proportion: 0.78
    // at the corner, about 0.45 halfway along an edge and nothing at the far end. The maximum with
    // 0 is needed because pow of a negative number with a fractional exponent is not a number.
    const double dy = p.has("low") ? (h - y) / h : y / h;
    return palette::ink.with(0.78 * std::pow(std::max(0.0, 1 - std::hypot(x / w, dy)), 0.8));
  });
}

void paintCornerLeaf(Canvas& canvas, const Picture&) {
  const double side = canvas.box().least() * 0.62;
  cairo_t* pen = canvas.pen();
  // The origin moves to the lower left corner and the vertical axis is turned over, so the drawing
  // for an upper left corner fits. The transform stays in force, so anything drawn afterwards
  // would be mirrored too.
  cairo_translate(pen, 2, canvas.height() - 2);
  cairo_scale(pen, 1, -1);
  drawShape(canvas, "corner", {0, 0, side, side});
}

void paintBossSlot(Canvas& canvas, const Picture&) {
  const auto lane = [&](Box box) {
    canvas.rounded(box, 7).soft(palette::ink.with(0.7), 3, 0, 1).fillDown(palette::ink, palette::deep);
    canvas.stroke(palette::ink, 4).strokeDown(palette::cream, palette::bronze, 2).clear();
  };
  // The lanes lie where the battle screen puts its two bars.
  lane({canvas.width() / 2 + 26.5 - 309, 14.5, 618, 26});
  lane({canvas.width() / 2 + 211 - 124, 41, 248, 17});
}

void paintStageLight(Canvas& canvas, const Picture&) {
  const double w = canvas.width(), h = canvas.height();
  canvas.pixels([&](double x, double y) {
    const double dx = x - w / 2, dy = y - h * 0.16, r = std::hypot(dx, dy) / w, angle = std::atan2(dy, dx);
    // Gives 22 rays around the centre. The factor has to be a whole number: the angle jumps from
    // pi to minus pi on the left, and only then do both sides meet without a seam.
    const double ray = 0.5 + 0.5 * std::sin(angle * 22);
    const double light = std::exp(-r * 4.2) * (0.35 + 0.5 * ray * ray);
    // Fades the picture in over the first sixth of its height and out over the last, so it has no
    // hard upper or lower edge.
    const double edge = std::min({1.0, y / h * 6, (h - y) / h * 6});
    return mix(mix(palette::deep, palette::night, y / h), palette::glow, light * 0.75).with(edge * 0.88);
  });
}

void paintTag(Canvas& canvas, const Picture& p) {
  const Box box = canvas.box().inset(1);
  const Colour tone = p.tone(palette::quality[6]);
  canvas.rounded(box, box.height * 0.3)
      .fillDown(lighter(tone, 0.25), darker(tone, 0.35))
      .strokeDown(palette::cream, palette::gold, 1.2);
  canvas.clear();
  // The letters are white from top to bottom, and their outline is a dark shade of the flag's own
  // colour, so they stay readable on any tone.
  WordStyle style{{0xffffff}, {0xffffff}, darker(tone, 0.7), false, 0.06};
  drawWords(canvas, p.recipe.words, box.inset(box.width * 0.08, box.height * 0.14), style);
}

void paintPlate(Canvas& canvas, const Picture& p) {
  const double least = canvas.box().least(), radius = std::min(12.0, least * 0.2);
  const double rim = std::clamp(least * 0.025, 1.2, 2.4);
  const Box box = canvas.box().inset(rim + 1.5);
  // The stated colour merely tints the plate: 62 percent of the mix is the deep ground colour,
  // which keeps rows of different colours calm beside each other.
  const Colour tone = mix(p.tone(palette::haze), palette::deep, 0.62);
  canvas.rounded(box, radius).fillDown(lighter(tone, 0.1), tone, darker(tone, 0.35));
  canvas.inside([&] {
    canvas.rectangle({box.x, box.y, box.width, box.height * 0.48});
    canvas.fillDown(Colour(1, 1, 1, 0.14), Colour(1, 1, 1, 0.02)).clear();
    canvas.rounded(box, radius).stroke(palette::ink.with(0.4), 7).clear();
  });
  drawRim(canvas, box, radius, rim);
}

void paintSlot(Canvas& canvas, const Picture& p) {
  const double least = canvas.box().least(), radius = std::min(10.0, least * 0.3);
  const Box box = canvas.box().inset(1.5);
  const Colour tone = p.tone(palette::night);
  // By default a little of what lies below shows through; "solid" closes the slot, and "plain"
  // leaves out the metal edge.
  const double cover = p.has("solid") ? 1 : 0.85;
  canvas.rounded(box, radius).fillDown(darker(tone, 0.55).with(cover), darker(tone, 0.1).with(cover));
  canvas.inside([&] { canvas.rounded(box, radius).stroke(palette::ink.with(0.6), 5).clear(); });
  if (!p.has("plain")) canvas.rounded(box, radius).strokeDown(palette::bronze, palette::gold, 1.4);
  canvas.clear();
}

// A light ground for dark writing, with a dark band for its heading.
void paintParchment(Canvas& canvas, const Picture& p) {
  const double radius = std::min(9.0, canvas.box().least() * 0.14);
  const Box box = canvas.box().inset(2);
  canvas.rounded(box, radius).fillDown({0xfdf1d2}, {0xf3deae}, {0xdfbf85});
  canvas.inside([&] {
    // Seeding from the picture keeps the fibres in the same places each time it is painted.
    Random random(p.seed);
    for (int i = 0; i < (p.has("plain") ? 0 : 60); ++i) {  // fibres
      const double x = box.width * random.next(), y = box.height * random.next();
      canvas.line(x, y, x + random.between(8, 40), y + random.between(-1, 1))
          .stroke(Colour(0xa97b3c, random.between(0.05, 0.16)), 0.8)
          .clear();
    }
    canvas.rounded(box, radius).stroke(Colour(0x9c6a2c, 0.22), 14).stroke(Colour(0x9c6a2c, 0.3), 5).clear();
    // The heading band is measured on the canvas, not on the inset box, and is drawn within the
    // clip, so its upper corners follow the rounded sheet. At 0.2 of a canvas 300 high it ends at
    // 60, with a gold line beneath.
    if (const double head = std::atof(p.value("head").c_str()); head > 0) {
      canvas.rectangle({0, 0, canvas.width(), canvas.height() * head});
      canvas.fillDown(mix(palette::blue, palette::deep, 0.3), palette::night).clear();
      canvas.rectangle({0, canvas.height() * head, canvas.width(), 1.5}).fill(palette::gold).clear();
    }
  });
  if (!p.has("plain")) drawRim(canvas, box, radius, 1.8);
}

void paintStrip(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone(palette::night);
  const Box box = canvas.box();
  canvas.rectangle(box).fillAcross(tone.with(0), tone.with(0.86), tone.with(0)).clear();
  // On a strip lower than 14 the two gold lines would crowd each other, so it stays a bare band.
  if (box.height < 14 || p.has("plain")) return;
  for (const double y : {1.0, box.height - 1})
    canvas.rectangle({0, y - 0.7, box.width, 1.4})
        .fillAcross(palette::gold.with(0), palette::glow.with(0.9), palette::gold.with(0))
        .clear();
}

void paintLine(Canvas& canvas, const Picture&) {
  const Box box = canvas.box();
  canvas.rectangle(box);
  // The line fades toward both ends of its longer side, so one motif serves level and upright
  // dividers. A square counts as level.
  if (box.width >= box.height)
    canvas.fillAcross(palette::gold.with(0), palette::glow.with(0.9), palette::gold.with(0));
  else
    canvas.fillDown(palette::gold.with(0), palette::glow.with(0.9), palette::gold.with(0));
}

void paintRibbon(Canvas& canvas, const Picture& p) {
  const Box box = canvas.box().inset(2);
  const Colour tone = p.tone({0x2f52ae});
  // The notch in each end is 0.6 of this. A canvas of 300 by 40 gives a box of 296 by 36, a fold
  // of 18 and a notch 10.8 deep. The thin golden lines start at the fold, clear of the notch.
  const double fold = std::min(box.height * 0.5, box.width * 0.12);
  cairo_t* pen = canvas.pen();
  const double bottom = box.y + box.height, right = box.x + box.width;
  cairo_move_to(pen, box.x, box.y + 2);
  cairo_line_to(pen, right, box.y + 2);
  cairo_line_to(pen, right - fold * 0.6, box.midY());
  cairo_line_to(pen, right, bottom - 2);
  cairo_line_to(pen, box.x, bottom - 2);
  cairo_line_to(pen, box.x + fold * 0.6, box.midY());
  cairo_close_path(pen);
  // Stroking before filling leaves just the outer half of the rim, so the ribbon keeps its full
  // face.
  canvas.stroke(palette::ink.with(0.9), 3.5).strokeDown(palette::cream, palette::bronze, 2.2);
  canvas.fillDown(lighter(tone, 0.25), tone, darker(tone, 0.5));
  canvas.inside([&] {
    canvas.rectangle({0, box.y, canvas.width(), box.height * 0.45}).fill(Colour(1, 1, 1, 0.12)).clear();
  });
  for (const double y : {box.y + 6, bottom - 6})
    canvas.rectangle({fold, y - 0.5, canvas.width() - 2 * fold, 1})
        .fillAcross(palette::glow.with(0), palette::glow.with(0.9), palette::glow.with(0))
        .clear();
  drawWords(canvas, p.recipe.words, box.inset(fold * 1.2, box.height * 0.18));
}

void paintCard(Canvas& canvas, const Picture& p) {
  const int quality = qualityOf(p);
  const Colour tone = qualityColour(quality);
  const Box box = canvas.box().inset(4);
  const double radius = std::min(14.0, box.least() * 0.1);
  canvas.rounded(box, radius).soft(palette::ink.with(0.7), 5, 0, 2);
  canvas.fillDown(mix(tone, palette::deep, 0.45), mix(tone, palette::night, 0.82));
  canvas.inside([&] {
    // Weave and glow are clipped to the card and come before the rim, which hides their ends at
    // the edge.
    weave(canvas, box, tone.with(0.1), 22);
    canvas.rectangle(box).fillRound(lighter(tone, 0.3).with(0.5), tone.with(0), box.midX(), box.midY(),
                                    box.width * 0.7);
    canvas.clear();
  });
  drawRim(canvas, box, radius, 3.5);
  canvas.rounded(box.inset(7), radius - 4).stroke(palette::gold.with(0.6), 1.2).clear();
  corners(canvas, box.inset(-3), std::clamp(box.least() * 0.2, 20.0, 60.0));
}

void paintTile(Canvas& canvas, const Picture& p) {
  const Colour tone = qualityColour(qualityOf(p));
  // This margin is slightly larger than that of paintTileFrame, so the edge hides under the metal.
  // On a canvas of 80 the tile starts at 7.2, while the frame's metal covers 3 to 9.
  const Box box = canvas.box().inset(canvas.width() * 0.09, canvas.height() * 0.09);
  canvas.rounded(box, 9).fillDown(lighter(tone, 0.1), mix(tone, palette::night, 0.45),
                                  mix(tone, palette::night, 0.78));
  canvas.inside([&] {
    canvas.rectangle(box).fillRound(lighter(tone, 0.55).with(0.55), tone.with(0), box.midX(), box.midY(),
                                    box.width * 0.6);
    canvas.clear();
    weave(canvas, box, Colour(1, 1, 1, 0.05), 14);
    canvas.rounded(box, 9).stroke(palette::ink.with(0.5), 8).clear();
  });
}

void paintTileFrame(Canvas& canvas, const Picture& p) {
  const int quality = qualityOf(p);
  // The lowest quality takes plain steel; the others derive their metal from the quality's colour.
  const Material metal = quality == 0 ? material("steel") : materialOf(qualityColour(quality));
  const Box box = canvas.box().inset(canvas.width() * 0.075, canvas.height() * 0.075);
  canvas.rounded(box, 10).soft(palette::ink.with(0.55), 4, 0, 1).clear();
  // The soft shadow filled the hole as well: cut it out again.
  cairo_save(canvas.pen());
  // Erasing has to happen before the strokes, or it would take their inner half along. The hole
  // lets the tile below show through.
  cairo_set_operator(canvas.pen(), CAIRO_OPERATOR_CLEAR);
  canvas.rounded(box, 10).fill({}).clear();
  cairo_restore(canvas.pen());
  canvas.rounded(box, 10).stroke(palette::ink, 8.5).strokeDown(metal.light, metal.dark, 6);
  canvas.clear().rounded(box.inset(-1.6), 11).stroke(Colour(1, 1, 1, 0.45), 1);
  canvas.clear().rounded(box.inset(3.4), 7).stroke(palette::ink.with(0.6), 1.2).clear();
  // Ornament grows with quality: none below 2, jewels above and below from 2, at the sides as well
  // from 4, larger jewels from 5 and corner leaves from 6.
  if (quality < 2) return;
  const double gem = quality >= 5 ? 8 : 6;
  const auto jewel = [&](double x, double y) {
    canvas.star(x, y, gem, gem * 0.62, 4).solid(metal, 1).clear();
    canvas.ellipse(x - gem * 0.2, y - gem * 0.25, gem * 0.2, gem * 0.2).fill(Colour(1, 1, 1, 0.9)).clear();
  };
  jewel(box.midX(), box.y);
  jewel(box.midX(), box.y + box.height);
  if (quality < 4) return;
  jewel(box.x, box.midY());
  jewel(box.x + box.width, box.midY());
  if (quality >= 6) corners(canvas, box.inset(-4), 30);
}

void paintHeadBack(Canvas& canvas, const Picture&) {
  const Box box = canvas.box().inset(6);
  canvas.rounded(box, 12).fillDown({0x3f5ba8}, palette::night);
  canvas.inside([&] { weave(canvas, box, Colour(1, 1, 1, 0.06), 12); });
}

void paintCardFrame(Canvas& canvas, const Picture& p) {
  const Material metal = materialOf(qualityColour(qualityOf(p)));
  // Bars lie over the uppermost and the lowest part of it.
  const Box box{3, canvas.height() * 0.08, canvas.width() - 6, canvas.height() * 0.85};
  // The name stands upright on this ground, close to the left edge.
  canvas.rectangle({box.x, box.y, 60, canvas.height() * 0.4});
  canvas.fillRound(palette::ink.with(0.9), palette::ink.with(0), box.x, canvas.height() * 0.25, 60).clear();
  canvas.rounded(box, 12).stroke(palette::ink, 5.6).strokeDown(metal.light, metal.dark, 4).clear();
  // The ground starts at 0.8 of the height and ends 3 above the box's lower edge, inside the
  // frame. On a canvas 400 high it runs from 320 to 369.
  const double foot = canvas.height() * 0.8;  // the name and the stars stand on this ground
  canvas.rectangle({box.x + 3, foot, box.width - 6, box.y + box.height - foot - 3});
  canvas.fillDown(metal.dark.with(0), mix(metal.dark, palette::ink, 0.5).with(0.9)).clear();
  for (const double y : {box.y, box.y + box.height})
    canvas.star(box.midX(), y, 11, 6, 4).solid(metal, 1.2).clear();
}

void paintHeadFrame(Canvas& canvas, const Picture& p) {
  const Colour tone = qualityColour(qualityOf(p));
  const Material metal = materialOf(tone);
  // Both layers share one ring; layouts place the lower one a point to the right and higher.
  const bool lower = p.has("lower");
  const double w = canvas.width(), top = lower ? 6.2 : 5, bottom = top + 80;
  // The lower picture has its ring 1 further left and 1.2 further down, which makes up for where
  // layouts place it, so that the two halves meet as one ring.
  const Box ring{lower ? 4.0 : 5.0, top, w - 10, bottom - top};
  // Strokes the whole ring but lets just the given part through. The upper picture keeps the rows
  // from 0 to 50 and the lower one those from 50 to 100, so a change to the ring reaches both.
  const auto draw = [&](Box part) {
    canvas.rectangle(part).inside([&] {
      canvas.rounded(ring, 13).stroke(palette::ink, 8).strokeDown(metal.light, metal.dark, 5.6);
      canvas.clear().rounded(ring.inset(-1.5), 14).stroke(Colour(1, 1, 1, 0.4), 1);
      canvas.clear().rounded(ring.inset(3.2), 10).stroke(palette::gold.with(0.8), 1.1).clear();
    });
  };
  if (!p.has("lower")) {
    draw({0, 0, w, 50});
    canvas.star(w / 2, top + 1, 8, 4.6, 4).solid(metal, 1).clear();
    return;
  }
  draw({0, 50, w, 50});
  const int gems = std::atoi(p.value("gems").c_str());
  for (int i = 0; i < gems; ++i) {
    // Centres the row of gems with 15 between neighbours: three stand at -15, 0 and 15, four at
    // -22.5, -7.5, 7.5 and 22.5. Dividing by 2.0 keeps the half step that even counts need. A
    // missing count reads as 0 and draws none.
    const double x = w / 2 + (i - (gems - 1) / 2.0) * 15;
    canvas.star(x, bottom, 8, 4.8, 4).solid(metal, 1).clear();
    canvas.ellipse(x - 1.5, bottom - 2, 1.5, 1.5).fill(Colour(1, 1, 1, 0.9)).clear();
  }
}

void paintSide(Canvas& canvas, const Picture& p) {
  const Material metal = materialOf(p.tone(palette::quality[3]));
  const Box box = canvas.box().inset(canvas.width() * 0.08);
  canvas.ellipse(box.midX(), box.midY(), box.width / 2, box.height / 2);
  // The widths follow the canvas so that the ring fits at any size: at 100 the radius is 42 and
  // the dark stroke reaches 48.5, just inside the edge.
  canvas.stroke(palette::ink, canvas.width() * 0.13)
      .strokeDown(metal.light, metal.dark, canvas.width() * 0.085);
}

void paintSelect(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone(palette::glow);
  // Close to the edge: what it lies over reaches far into the corners.
  const double width = std::clamp(canvas.box().least() * 0.04, 2.0, 4.0);
  const Box box = canvas.box().inset(width * 1.2);
  const double radius = std::min(12.0, box.least() * 0.2);
  // Four faint strokes, the widest first, pile up toward the line and so look like a glow. For a
  // width of 4 they measure 13.6, 11.2, 8.8 and 6.4. The last outline stays in place for the
  // bright core below.
  for (int i = 4; i > 0; --i)
    canvas.clear().rounded(box, radius).stroke(tone.with(0.13), width + i * width * 0.6);
  canvas.stroke(tone, width).stroke(lighter(tone, 0.75), width * 0.45).clear();
}

void paintCover(Canvas& canvas, const Picture& p) {
  const double least = canvas.box().least();
  // The first option is the opacity, 0.6 where none is given. "round" takes half the shorter side
  // as radius, which makes a disc of a square canvas.
  canvas.rounded(canvas.box(), p.has("round") ? least / 2 : std::min(10.0, least * 0.1))
      .fill(palette::ink.with(p.number(0, 0.6)));
}

void paintBar(Canvas& canvas, const Picture& p) {
  // "deep" darkens the base colour before the gradient, the gloss and the edge are made, so the
  // bar keeps its modelling in a darker tone.
  const Colour tone = darker(p.tone(palette::quality[2]), p.has("deep") ? 0.5 : 0);
  const Box box = canvas.box().inset(0.5);
  const double radius = box.height * 0.35;
  canvas.rounded(box, radius).fillDown(lighter(tone, 0.45), tone, darker(tone, 0.45));
  canvas.inside([&] {
    canvas.rectangle({0, box.y + box.height * 0.12, canvas.width(), box.height * 0.24})
        .fill(Colour(1, 1, 1, 0.4));
    canvas.clear();
    canvas.rounded(box, radius).stroke(darker(tone, 0.7).with(0.7), 1.6).clear();
  });
}

void paintBarSlot(Canvas& canvas, const Picture& p) {
  const Box box = canvas.box().inset(1.5);
  const double radius = box.height * 0.4;
  // Just the lower end of the gradient takes the stated colour; the top stays dark, so the slot
  // looks hollow.
  canvas.rounded(box, radius).fillDown(palette::ink.with(0.95), p.tone(palette::deep).with(0.9));
  canvas.strokeDown(palette::cream, palette::bronze, std::clamp(box.height * 0.09, 1.0, 2.2)).clear();
}
