/*
 * Paints the parts of a screen that react to a press or a choice: buttons, tabs, check boxes,
 * arrows and picture cards. A painter typically insets the canvas box to leave room for rim and
 * shadow, lays a face with drawFace or a gradient of its own, runs gold along the edge, and puts
 * icon and words on top. Later steps cover earlier ones, so their order matters. Steps also share
 * the canvas's current path: a fill or stroke leaves it for the next call, and clear drops it
 * before a new outline. Colours, icon names and words come from the Picture, and nothing is
 * remembered between calls.
 */
#include <cmath>

#include "art/Shapes.h"
#include "art/Words.h"
#include "art/motifs/Motifs.h"

// Builds the glossy look from a gradient, a white sheen over the upper half and a glow from below,
// with the last two clipped to the outline. The radius may exceed half the box: paintRound and
// paintToken pass a whole side to get a round plate. The rim is left to the caller, which draws it
// afterwards over the edge.
void drawFace(Canvas& canvas, Box box, double radius, Colour colour) {
  canvas.clear().rounded(box, radius).fillDown(lighter(colour, 0.22), colour, darker(colour, 0.5));
  canvas.inside([&] {
    canvas.rectangle({box.x, box.y, box.width, box.height * 0.5});
    canvas.fillDown(Colour(1, 1, 1, 0.34), Colour(1, 1, 1, 0.08)).clear();
    canvas.rectangle(box);
    // The glow's centre lies a tenth of the height below the box, so the clip shows just its upper
    // part, like light caught at the bottom of a glass.
    canvas.fillRound(lighter(colour, 0.6).with(0.55), colour.with(0), box.midX(), box.y + box.height * 1.1,
                     box.width * 0.42);
    // The clip hides the outer half of this stroke. On a box 50 high it is 4.5 wide, and 2.25 of
    // that darkens the edge from within.
    canvas.clear().rounded(box, radius).stroke(darker(colour, 0.8).with(0.55), box.height * 0.09).clear();
  });
  // Taking the same amount off the box and off the radius keeps the inner line parallel to the
  // edge around the corners. A box 50 high gives 4.5; below about 28 the minimum of 2.5 holds.
  const double in = std::max(2.5, box.height * 0.09);
  canvas.rounded(box.inset(in), radius - in).stroke(lighter(colour, 0.75).with(0.4), 1).clear();
}

namespace {
// A calmer face for controls that a layout writes on, mostly in white.
void drawBlankFace(Canvas& canvas, Box box, double radius, Colour colour) {
  // Even the top tone is darker than the given colour, and the sheen is a faint 7 percent white.
  // The parameters match those of drawFace, because paintTab picks one of the two functions and
  // calls it with a single argument list.
  canvas.clear()
      .rounded(box, radius)
      .fillDown(darker(colour, 0.1), darker(colour, 0.2), darker(colour, 0.45));
  canvas.inside([&] {
    canvas.rectangle({box.x, box.y, box.width, box.height * 0.45}).fill(Colour(1, 1, 1, 0.07)).clear();
  });
}
}  // namespace

// Centres a square of the shorter side in the box, so an emblem is not distorted: a box of 300 by
// 80 gives 80 by 80 in its middle. When drawShape reports that it has no shape of that name, a
// crystal in the same colour takes its place.
void drawIcon(Canvas& canvas, const std::string& name, Box box, Colour colour) {
  const double side = box.least();
  const Box square{box.midX() - side / 2, box.midY() - side / 2, side, side};
  if (!drawShape(canvas, name, square, {{"tone", colour}}))
    drawShape(canvas, "crystal", square, {{"tone", colour}});
}

void paintButton(Canvas& canvas, const Picture& p) {
  const double least = canvas.box().least();
  const double rim = std::clamp(least * 0.055, 1.6, 4.0), shadow = std::clamp(least * 0.07, 1.5, 5.0);
  // drawRim strokes up to rim / 2 + 1.2 beyond the box, so this inset keeps the whole rim on the
  // canvas. The next line gives up some height for the shadow underneath. A canvas of 200 by 60
  // has rim 3.3 and shadow 4.2, which leaves a face of 190.4 by 46.2.
  Box box = canvas.box().inset(rim + 1.5);
  box.height -= shadow;
  const double radius = std::min(box.height * 0.32, 18.0);
  canvas.rounded(box, radius).soft(palette::ink.with(0.85), shadow * 1.3, 0, shadow).clear();
  // Without words and icon the layout is expected to write on the button itself, so it gets the
  // calmer face and, further down, no stars at its ends.
  if (p.recipe.words.empty() && p.value("icon").empty())
    drawBlankFace(canvas, box, radius, p.tone({0x2f63cf}));
  else
    drawFace(canvas, box, radius, p.tone({0x2f63cf}));
  drawRim(canvas, box, radius, rim);
  const bool blank = p.recipe.words.empty() && p.value("icon").empty();
  if (box.width > box.height * 1.9 && !blank)  // a layout's own caption needs the room
    for (const double x : {box.x, box.x + box.width}) {
      const double size = std::clamp(box.height * 0.15, 4.0, 10.0);
      canvas.star(x, box.midY(), size, size * 0.6, 4).solid(palette::goldMetal, 1).clear();
    }
  const std::string icon = p.value("icon");
  const bool small = box.height < 48;  // thin strokes would drown in their outline
  WordStyle style;
  if (small) style.serif = false, style.outline = 0.05;
  Box text = box.inset(std::max(box.height * 0.28, radius * 0.6), box.height * (small ? 0.14 : 0.2));
  if (!icon.empty()) {
    const bool alone = p.recipe.words.empty();
    // An icon without words is a little larger and stands in the middle. Beside words it starts
    // where the text box starts, and the text then gives way to it.
    const double side = box.height * (alone ? 0.78 : 0.72);
    drawIcon(canvas, icon, {alone ? box.midX() - side / 2 : text.x, box.midY() - side / 2, side, side},
             palette::gold);
    // Start and width change by the same amount, so the right edge of the text stays where it was.
    // On a face 60 high the icon is 43.2 wide and the text moves by 47.2.
    text.x += side + 4;
    text.width -= side + 4;
  }
  drawWords(canvas, p.recipe.words, text, style);
}

void paintRound(Canvas& canvas, const Picture& p) {
  const Box all = canvas.box();
  const bool captioned = !p.recipe.words.empty();
  const double caption = captioned ? all.height * 0.26 : 0;
  // The caption may cover the foot of the disc, so just 0.7 of its height is taken from the room.
  // On 100 by 120 the caption is 31.2 high and the side 98.16; the words begin at 87.8, about 10
  // above the end of that square.
  const double side = std::min(all.width, all.height - caption * 0.7);
  const double rim = std::clamp(side * 0.05, 1.6, 4.5);
  const Box box =
      Box{all.midX() - side / 2, (all.height - caption * 0.7 - side) / 2, side, side}.inset(rim + 2.5);
  canvas.ellipse(box.midX(), box.midY(), box.width / 2, box.height / 2)
      .soft(palette::ink.with(0.8), rim * 1.5, 0, rim * 0.7);
  canvas.clear();
  drawFace(canvas, box, side, p.tone({0x2b4fae}));
  drawRim(canvas, box, side, rim);
  drawIcon(canvas, p.option(0, "crystal"), box.inset(side * 0.14), palette::gold);
  if (captioned) drawWords(canvas, p.recipe.words, {1, all.height - caption - 1, all.width - 2, caption});
}

void paintTab(Canvas& canvas, const Picture& p) {
  // A tab lights up either through the requested state or through a fixed option, so one motif
  // serves check boxes and plain pictures.
  const bool lit = p.need.state == State::Selected || p.has("lit");
  const double least = canvas.box().least(), rim = std::clamp(least * 0.045, 1.4, 3.0);
  const Box box = canvas.box().inset(rim + 1.5);
  const double radius = std::min(12.0, box.height * 0.25);
  (p.recipe.words.empty() ? drawBlankFace : drawFace)(
      canvas, box, radius, lit ? Colour(0xd98a26) : mix(palette::blue, palette::deep, 0.3));
  drawRim(canvas, box, radius, rim);
  WordStyle style;
  // A lit tab keeps the default word colours; an unlit one gets pale blue letters with a dark
  // line, so that it recedes.
  if (!lit) style.top = {0xdbe6ff}, style.bottom = {0x92a9da}, style.line = palette::ink;
  drawWords(canvas, p.recipe.words, box.inset(box.width * 0.1, box.height * 0.2), style);
}

void paintCheck(Canvas& canvas, const Picture& p) {
  const Box box = canvas.box().inset(3);
  canvas.rounded(box, box.width * 0.18).fillDown(palette::ink, palette::deep).clear();
  drawRim(canvas, box, box.width * 0.18, 2.2);
  // The tick is measured from the canvas, not from the inset box, and is drawn after the rim. On a
  // canvas 30 wide it starts at 2.4, outside the box that starts at 3, and so overlaps the rim.
  if (p.need.state == State::Selected)
    drawIcon(canvas, "tick", canvas.box().inset(canvas.width() * 0.08), palette::gold);
}

void paintArrow(Canvas& canvas, const Picture& p) {
  // One painter serves several motif names. "arrow" is the bare sign without a plate, "close" a
  // red plate with its own sign, and any other name a blue plate with the "back" sign.
  const std::string& motif = p.recipe.motif;
  const Box box = canvas.box().inset(canvas.box().least() * 0.05);
  const double rim = std::clamp(box.least() * 0.05, 1.6, 3.6), side = box.least();
  if (motif == "arrow") {
    drawIcon(canvas, "arrow", box, palette::gold);
    return;
  }
  const Box face = Box{box.midX() - side / 2, box.midY() - side / 2, side, side}.inset(rim);
  canvas.chamfered(face, side * 0.28).soft(palette::ink.with(0.8), 4, 0, 2).clear();
  const Colour tone = motif == "close" ? Colour(0xb8322f) : Colour(0x2f5ec8);
  canvas.chamfered(face, side * 0.28).fillDown(lighter(tone, 0.3), tone, darker(tone, 0.5));
  // Both strokes follow the outline that the fill left behind. The dark one is 2.4 wider, so 1.2
  // of it shows on either side of the gold.
  canvas.stroke(palette::ink, rim + 2.4)
      .strokeDown(palette::goldMetal.light, palette::goldMetal.dark, rim)
      .clear();
  canvas.chamfered(face.inset(rim + 1), side * 0.25).stroke(Colour(1, 1, 1, 0.28), 1).clear();
  drawIcon(canvas, motif == "close" ? "close" : "back", face.inset(side * 0.17), palette::gold);
}

void paintToken(Canvas& canvas, const Picture& p) {
  const double side = canvas.box().least();
  // The same margin on all sides keeps the proportions of the canvas: a square one gives a disc, a
  // longer one a capsule.
  const Box box = canvas.box().inset(side * 0.09);
  canvas.rounded(box, side).soft(palette::ink.with(0.8), 5, 0, 2).clear();
  drawFace(canvas, box, side, p.tone({0x2f5ec8}));
  drawRim(canvas, box, side, side * 0.05);
  WordStyle style;
  style.serif = false;
  drawWords(canvas, p.recipe.words, box.inset(side * 0.13, side * 0.2), style);
}

void paintGemPlate(Canvas& canvas, const Picture& p) {
  const Box box = canvas.box().inset(5);
  // The colour is lightened before the gradient is made from it, so even the darkened lower end
  // stays bright enough for dark letters.
  const Colour tone = lighter(p.tone(palette::quality[3]), 0.45);
  canvas.chamfered(box, 16)
      .soft(palette::ink.with(0.8), 4, 0, 2)
      .fillDown(lighter(tone, 0.5), tone, darker(tone, 0.25));
  canvas.stroke(palette::ink, 5.4).strokeDown(palette::goldMetal.light, palette::goldMetal.dark, 3).clear();
  canvas.chamfered(box.inset(5), 13).stroke(Colour(1, 1, 1, 0.6), 1.2).clear();
}

void paintSummonCard(Canvas& canvas, const Picture& p) {
  const double w = canvas.width(), h = canvas.height();
  const Colour tone = p.tone({0x6a4fd0});
  const Box card = canvas.box().inset(7);
  canvas.rounded(card, 16).soft(palette::ink.with(0.8), 7, 0, 2);
  canvas.fillDown(mix(tone, palette::deep, 0.25), mix(tone, palette::night, 0.8), palette::night);
  // Glow, magic circle and emblem share this centre; moving one means moving the others. On 200 by
  // 300 it lies at 126, with the circle from 56 to 196 and the emblem from 84 to 168.
  const double ring = w * 0.7, y = h * 0.42;  // texts stand above and below
  canvas.inside([&] {
    canvas.rectangle(card).fillRound(lighter(tone, 0.5).with(0.65), tone.with(0), w / 2, y, w * 0.7).clear();
  });
  canvas.layer(0.7, [&] {
    drawCircle(canvas, {(w - ring) / 2, y - ring / 2, ring, ring}, lighter(tone, 0.4));
  });
  drawRim(canvas, card, 16, 3.6);
  if (!p.has("plain")) canvas.rounded(card.inset(8), 10).stroke(palette::gold.with(0.6), 1.2).clear();
  const double side = w * 0.42;
  drawIcon(canvas, p.option(0, "star"), {(w - side) / 2, y - side / 2, side, side}, tone);
}

namespace {
// The card and its cover both take their box from here, so the cover fits exactly over the card on
// a canvas of the same size.
Box modeBox(const Canvas& canvas) {
  return canvas.box().inset(canvas.width() * 0.06, canvas.height() * 0.025);
}
}  // namespace

void paintModeCard(Canvas& canvas, const Picture& p) {
  const Box box = modeBox(canvas);
  const double cut = box.width * 0.08;
  canvas.chamfered(box, cut).soft(palette::ink.with(0.8), 8, 0, 3).inside([&] { paintScene(canvas, p); });
  canvas.chamfered(box, cut).inside([&] {
    // This shade runs to 1.08 of the height, past the canvas, and the clip cuts it at the card's
    // edge. It darkens the lower part of the scene before the rim is drawn.
    canvas.rectangle({0, canvas.height() * 0.58, canvas.width(), canvas.height() * 0.5});
    canvas.fillDown(palette::ink.with(0), palette::ink.with(0.85)).clear();
  });
  canvas.chamfered(box, cut)
      .stroke(palette::ink, 9)
      .strokeDown(palette::goldMetal.light, palette::goldMetal.dark, 5)
      .clear();
  canvas.chamfered(box.inset(7), cut - 4).stroke(palette::gold.with(0.55), 1.2).clear();
  const double side = box.height * 0.46;
  const Box icon{box.midX() - side / 2, box.y + box.height * 0.12, side, side};
  canvas.ellipse(icon.midX(), icon.midY(), side * 0.5, side * 0.5)
      .soft(palette::glow.with(0.55), side * 0.3)
      .clear();
  drawIcon(canvas, p.value("icon"), icon, palette::gold);
}

void paintModeCover(Canvas& canvas, const Picture&) {
  const Box box = modeBox(canvas);
  // The gold rim of paintModeCard is 5 wide and so reaches 2.5 beyond the box. Growing the box by
  // 3 darkens that rim along with the scene.
  canvas.chamfered(box.inset(-3), box.width * 0.08).fill(palette::ink.with(0.62)).clear();
}

void paintPoster(Canvas& canvas, const Picture& p) {
  const double w = canvas.width(), h = canvas.height();
  const Colour tone = p.tone({0x2f5ec8});
  const Box card{6, 6, w - 12, h - 12};
  canvas.rounded(card, 12).soft(palette::ink.with(0.8), 6, 0, 2);
  canvas.fillDown(mix(tone, palette::deep, 0.35), mix(tone, palette::night, 0.85));
  canvas.inside([&] {
    canvas.rectangle(card)
        .fillRound(lighter(tone, 0.5).with(0.65), tone.with(0), w / 2, h * 0.4, w * 0.6)
        .clear();
  });
  drawRim(canvas, card, 12, 3);
  canvas.rounded(card.inset(6), 8).stroke(palette::gold.with(0.5), 1).clear();
  const double side = w * 0.66;
  drawIcon(canvas, p.option(0, "star"), {(w - side) / 2, h * 0.4 - side / 2, side, side}, tone);
  // The limits keep the caption from growing with tall posters. At a height of 200 it starts at
  // 146 and is 36 high; at 100 it starts at 66 and is 20 high.
  const Box caption{12, h - 12 - std::min(42.0, h * 0.22), w - 24, std::min(36.0, h * 0.2)};
  canvas.rectangle({caption.x, caption.y - 3, caption.width, caption.height + 6});
  canvas.fillAcross(palette::ink.with(0), palette::ink.with(0.8), palette::ink.with(0)).clear();
  drawWords(canvas, p.recipe.words, caption.inset(2));
}

void paintPetal(Canvas& canvas, const Picture& p) {
  const double w = canvas.width(), h = canvas.height();
  const bool lit = p.has("lit");
  cairo_t* pen = canvas.pen();
  // Rebuilds the petal's path, drawn in by the given amount, with its narrow end at the bottom. It
  // has to run again before each later stroke, because the drawing in between uses up the path.
  const auto outline = [&](double in) {
    canvas.clear();
    cairo_move_to(pen, w / 2, in);
    cairo_curve_to(pen, w * 0.8, h * 0.05 + in, w - in, h * 0.22, w - in, h * 0.4);
    cairo_curve_to(pen, w - in, h * 0.62, w * 0.7, h * 0.85, w * 0.6, h - in);
    cairo_line_to(pen, w * 0.4, h - in);
    cairo_curve_to(pen, w * 0.3, h * 0.85, in, h * 0.62, in, h * 0.4);
    cairo_curve_to(pen, in, h * 0.22, w * 0.2, h * 0.05 + in, w / 2, in);
    cairo_close_path(pen);
  };
  const Colour tone = lit ? Colour(0xe39a34) : Colour(0x2e55b8);
  outline(5);
  canvas.soft(palette::ink.with(0.7), 5, 0, 1)
      .fillDown(lighter(tone, 0.2), darker(tone, 0.25), darker(tone, 0.7));
  canvas.inside([&] {
    canvas.rectangle(canvas.box());
    canvas.fillRound(lighter(tone, 0.7).with(0.6), tone.with(0), w / 2, h * 0.33, w * 0.5).clear();
    // The five curves gather in one path and are stroked once. They lie 4 apart at the foot and 34
    // apart near the top in fixed units, and the clip trims what a narrow petal cannot hold.
    for (int i = -2; i <= 2; ++i) {  // veins that run to the hub
      cairo_move_to(pen, w / 2 + i * 4, h);
      cairo_curve_to(pen, w / 2 + i * 10, h * 0.8, w / 2 + i * 26, h * 0.62, w / 2 + i * 34, h * 0.1);
    }
    canvas.stroke(Colour(1, 1, 1, 0.09), 1.6).clear();
  });
  outline(5);
  canvas.stroke(palette::ink, 6).strokeDown(palette::goldMetal.light, palette::goldMetal.dark, 3.4);
  outline(11);
  canvas.stroke(palette::glow.with(0.45), 1.1).clear();
  canvas.star(w / 2, 9, 9, 5, 4).solid(palette::goldMetal, 1).clear();
}

void paintSideTab(Canvas& canvas, const Picture& p) {
  const double w = canvas.width(), h = canvas.height();
  // The box starts 14 left of the canvas, as far as its corner radius, so the left corners are cut
  // off and the tab seems to grow out of the edge. Its right end lies at w - 4, which leaves room
  // for the rim.
  const Box box{-14, 4, w + 10, h - 8};
  drawFace(canvas, box, 14, p.has("lit") ? Colour(0xc9822a) : Colour(0x2a4796));
  drawRim(canvas, box, 14, 2.6);
  // The upper part may lie under the player's plate, the lower one holds the new-message mark.
  drawWords(canvas, p.recipe.words, {w * 0.16, h * 0.37, w * 0.54, h * 0.33});
}

void paintBookmark(Canvas& canvas, const Picture& p) {
  const double w = canvas.width(), h = canvas.height();
  const bool lit = p.need.state == State::Selected || p.has("lit");
  // As with the side tab, the overhang of 16 equals the radius and hides the left corners.
  const Box box{-16, 6, w + 10, h - 12};
  drawFace(canvas, box, 16, lit ? Colour(0xd98a26) : mix(palette::blue, palette::deep, 0.2));
  drawRim(canvas, box, 16, 2.8);
  WordStyle style;
  if (w < 80) style.serif = false, style.outline = 0.05;
  drawWords(canvas, p.recipe.words, {w * 0.05, h * 0.28, w * 0.8, h * 0.44}, style);
}
