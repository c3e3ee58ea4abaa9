#include <cmath>

#include "art/Shapes.h"
#include "art/Words.h"
#include "art/motifs/Motifs.h"

namespace {
// A faint weave of lozenges, so that large plates are not flat.
void weave(Canvas& canvas, Box box, Colour colour, double step) {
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
    const bool right = i & 1, bottom = i & 2;
    cairo_save(pen);
    cairo_translate(pen, box.x + (right ? box.width : 0), box.y + (bottom ? box.height : 0));
    cairo_scale(pen, right ? -1 : 1, bottom ? -1 : 1);
    drawShape(canvas, "corner", {0, 0, size, size});
    cairo_restore(pen);
  }
}

int qualityOf(const Picture& picture) {
  return std::clamp(static_cast<int>(picture.number(0, 0)), 0, 10);
}

Colour qualityColour(int quality) {
  return palette::quality[quality > 7 ? 7 : quality];
}
}  // namespace

void drawRim(Canvas& canvas, Box box, double radius, double width) {
  const Material& gold = palette::goldMetal;
  canvas.clear().rounded(box, radius);
  canvas.stroke(palette::ink.with(0.9), width + 2.4);
  canvas.strokeDown(gold.light, gold.dark, width);
  canvas.clear().rounded(box.inset(-width * 0.22), radius + width * 0.22);
  canvas.stroke(Colour(1, 1, 1, 0.35), width * 0.22).clear();
}

void paintPanel(Canvas& canvas, const Picture& p) {
  const double least = canvas.box().least();
  const double radius = std::min(16.0, least * 0.12), rim = std::clamp(least * 0.018, 2.0, 4.0);
  const Box box = canvas.box().inset(rim + 3);
  const Colour tone = p.tone(palette::blue);
  canvas.rounded(box, radius).soft(palette::ink.with(0.7), 5, 0, 1.5);
  canvas.fillDown(mix(tone, palette::deep, 0.25), darker(mix(tone, palette::night, 0.6), 0.1));
  canvas.inside([&] {
    weave(canvas, box, palette::haze.with(0.05), 26);
    canvas.rectangle({box.x, box.y, box.width, box.height * 0.4});
    canvas.fillDown(palette::haze.with(0.22), palette::haze.with(0)).clear();
    canvas.rounded(box, radius).stroke(palette::ink.with(0.55), 14).clear();
  });
  canvas.rounded(box.inset(rim + 2), radius - 2).stroke(palette::haze.with(0.45), 1).clear();
  drawRim(canvas, box, radius, rim);
  if (least > 120) corners(canvas, box.inset(-rim), std::clamp(least * 0.16, 26.0, 60.0));
}

void paintFrame(Canvas& canvas, const Picture&) {
  const double least = canvas.box().least();
  const double radius = std::min(16.0, least * 0.12), rim = std::clamp(least * 0.02, 2.0, 4.5);
  const Box box = canvas.box().inset(rim + 2);
  drawRim(canvas, box, radius, rim);
  canvas.rounded(box.inset(rim + 2.5), radius - 2).stroke(palette::gold.with(0.5), 1).clear();
  if (least > 70) corners(canvas, box.inset(-rim), std::clamp(least * 0.2, 22.0, 72.0));
}

void paintPlate(Canvas& canvas, const Picture& p) {
  const double least = canvas.box().least(), radius = std::min(12.0, least * 0.2);
  const double rim = std::clamp(least * 0.025, 1.2, 2.4);
  const Box box = canvas.box().inset(rim + 1.5);
  const Colour tone = p.tone(palette::blue);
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
  canvas.rounded(box, radius).fillDown(darker(tone, 0.55).with(0.88), darker(tone, 0.1).with(0.82));
  canvas.inside([&] { canvas.rounded(box, radius).stroke(palette::ink.with(0.6), 5).clear(); });
  canvas.rounded(box, radius).strokeDown(palette::bronze, palette::gold, 1.4).clear();
}

void paintStrip(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone(palette::night);
  const Box box = canvas.box();
  canvas.rectangle(box).fillAcross(tone.with(0), tone.with(0.86), tone.with(0)).clear();
  if (box.height < 14) return;
  for (const double y : {1.0, box.height - 1})
    canvas.rectangle({0, y - 0.7, box.width, 1.4})
        .fillAcross(palette::gold.with(0), palette::glow.with(0.9), palette::gold.with(0))
        .clear();
}

void paintLine(Canvas& canvas, const Picture&) {
  const Box box = canvas.box();
  canvas.rectangle(box);
  if (box.width >= box.height)
    canvas.fillAcross(palette::gold.with(0), palette::glow.with(0.9), palette::gold.with(0));
  else
    canvas.fillDown(palette::gold.with(0), palette::glow.with(0.9), palette::gold.with(0));
}

void paintRibbon(Canvas& canvas, const Picture& p) {
  const Box box = canvas.box().inset(2);
  const Colour tone = p.tone({0x2f52ae});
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
  const Material metal = quality == 0 ? material("steel") : materialOf(qualityColour(quality));
  const Box box = canvas.box().inset(canvas.width() * 0.075, canvas.height() * 0.075);
  canvas.rounded(box, 10).soft(palette::ink.with(0.55), 4, 0, 1).clear();
  // The soft shadow filled the hole as well: cut it out again.
  cairo_save(canvas.pen());
  cairo_set_operator(canvas.pen(), CAIRO_OPERATOR_CLEAR);
  canvas.rounded(box, 10).fill({}).clear();
  cairo_restore(canvas.pen());
  canvas.rounded(box, 10).stroke(palette::ink, 8.5).strokeDown(metal.light, metal.dark, 6);
  canvas.clear().rounded(box.inset(-1.6), 11).stroke(Colour(1, 1, 1, 0.45), 1);
  canvas.clear().rounded(box.inset(3.4), 7).stroke(palette::ink.with(0.6), 1.2).clear();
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

void paintSelect(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone(palette::glow);
  const double width = std::clamp(canvas.box().least() * 0.05, 2.0, 5.0);
  const Box box = canvas.box().inset(width * 1.8 + 1);
  const double radius = std::min(12.0, box.least() * 0.2);
  for (int i = 4; i > 0; --i)
    canvas.clear().rounded(box, radius).stroke(tone.with(0.13), width + i * width * 0.65);
  canvas.stroke(tone, width).stroke(lighter(tone, 0.75), width * 0.45).clear();
}

void paintCover(Canvas& canvas, const Picture& p) {
  canvas.rounded(canvas.box(), std::min(10.0, canvas.box().least() * 0.1))
      .fill(palette::ink.with(p.number(0, 0.6)));
}

void paintBar(Canvas& canvas, const Picture& p) {
  const Colour tone = p.tone(palette::quality[2]);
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
  canvas.rounded(box, radius).fillDown(palette::ink.with(0.95), p.tone(palette::deep).with(0.9));
  canvas.strokeDown(palette::cream, palette::bronze, std::clamp(box.height * 0.09, 1.0, 2.2)).clear();
}
