#include <cmath>

#include "art/Shapes.h"
#include "art/Words.h"
#include "art/motifs/Motifs.h"

void drawFace(Canvas& canvas, Box box, double radius, Colour colour) {
  canvas.clear().rounded(box, radius).fillDown(lighter(colour, 0.3), colour, darker(colour, 0.45));
  canvas.inside([&] {
    canvas.ellipse(box.midX(), box.y + box.height * 0.05, box.width * 0.62, box.height * 0.42);
    canvas.fillDown(Colour(1, 1, 1, 0.05), Colour(1, 1, 1, 0.32)).clear();
    canvas.ellipse(box.midX(), box.y + box.height * 1.05, box.width * 0.45, box.height * 0.4);
    canvas.fillRound(lighter(colour, 0.7).with(0.5), colour.with(0), box.midX(), box.y + box.height,
                     box.width * 0.4);
    canvas.clear();
    canvas.rounded(box, radius).stroke(darker(colour, 0.75).with(0.5), box.height * 0.08).clear();
  });
}

void drawIcon(Canvas& canvas, const std::string& name, Box box, Colour colour) {
  const double side = box.least();
  const Box square{box.midX() - side / 2, box.midY() - side / 2, side, side};
  if (!drawShape(canvas, name, square, {{"tone", colour}}))
    drawShape(canvas, "crystal", square, {{"tone", colour}});
}

void paintButton(Canvas& canvas, const Picture& p) {
  const double least = canvas.box().least();
  const double rim = std::clamp(least * 0.055, 1.6, 4.0), shadow = std::clamp(least * 0.07, 1.5, 5.0);
  Box box = canvas.box().inset(rim + 1.5);
  box.height -= shadow;
  const double radius = std::min(box.height * 0.32, 18.0);
  canvas.rounded(box, radius).soft(palette::ink.with(0.85), shadow * 1.3, 0, shadow).clear();
  drawFace(canvas, box, radius, p.tone({0x2f63cf}));
  drawRim(canvas, box, radius, rim);
  const std::string icon = p.value("icon");
  Box text = box.inset(std::max(box.height * 0.28, radius * 0.6), box.height * 0.2);
  if (!icon.empty()) {
    const bool alone = p.recipe.words.empty();
    const double side = box.height * (alone ? 0.78 : 0.72);
    drawIcon(canvas, icon, {alone ? box.midX() - side / 2 : text.x, box.midY() - side / 2, side, side},
             palette::gold);
    text.x += side + 4;
    text.width -= side + 4;
  }
  drawWords(canvas, p.recipe.words, text);
}

void paintRound(Canvas& canvas, const Picture& p) {
  const Box all = canvas.box();
  const bool captioned = !p.recipe.words.empty();
  const double caption = captioned ? all.height * 0.26 : 0;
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
  const bool lit = p.need.state == State::Selected || p.has("lit");
  const double least = canvas.box().least(), rim = std::clamp(least * 0.045, 1.4, 3.0);
  const Box box = canvas.box().inset(rim + 1.5);
  const double radius = std::min(12.0, box.height * 0.25);
  drawFace(canvas, box, radius, lit ? Colour(0xd98a26) : mix(palette::blue, palette::deep, 0.3));
  drawRim(canvas, box, radius, rim);
  WordStyle style;
  if (!lit) style.top = {0xdbe6ff}, style.bottom = {0x92a9da}, style.line = palette::ink;
  drawWords(canvas, p.recipe.words, box.inset(box.width * 0.1, box.height * 0.2), style);
}

void paintCheck(Canvas& canvas, const Picture& p) {
  if (p.need.state == State::Selected) {
    drawIcon(canvas, "tick", canvas.box().inset(canvas.width() * 0.08), palette::gold);
    return;
  }
  const Box box = canvas.box().inset(3);
  canvas.rounded(box, box.width * 0.18).fillDown(palette::ink, palette::deep).clear();
  drawRim(canvas, box, box.width * 0.18, 2.2);
}
