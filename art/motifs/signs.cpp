/*
 * Paints the sign-like motifs: icons, items, lettering, class pictures, the logo, medals and magic
 * circles. Each painter takes its choices from the Picture, derives most sizes from the canvas,
 * and paints from back to front, so the order of the drawing calls decides what covers what.
 * Lettering in paintWord and paintDigits starts from styleOf, both class pictures share
 * classWeapon, and drawCircle serves the card, the stand and the circle itself. Several shapes
 * stay the current path across statements, so a shadow, a fill and a clip can use the same
 * outline.
 */
#include <cmath>
#include <filesystem>
#include <map>
#include <numbers>
#include <vector>

#include "art/Shapes.h"
#include "art/Words.h"
#include "art/motifs/Motifs.h"

namespace {
constexpr double pi = std::numbers::pi;

WordStyle styleOf(const Picture& p) {
  const Colour tone = p.tone({0xffd27a});
  WordStyle style{lighter(tone, 0.85), tone, darker(tone, 0.86)};
  // Serifs need a picture at least 40 high and no "plain" option.
  style.serif = !p.has("plain") && p.height >= 40;
  return style;
}
}  // namespace

void paintIcon(Canvas& canvas, const Picture& p) {
  const double margin = canvas.box().least() * 0.04;
  if (const std::string turn = p.value("turn"); !turn.empty()) {  // for a node that turns it back
    // Cairo applies the last transform first: points move so that the canvas middle is the origin,
    // turn there, then move back. The angle is in degrees; text that is not a number counts as 0.
    // The turn stays on the pen for drawIcon below.
    cairo_translate(canvas.pen(), canvas.width() / 2, canvas.height() / 2);
    cairo_rotate(canvas.pen(), std::atof(turn.c_str()) * pi / 180);
    cairo_translate(canvas.pen(), -canvas.width() / 2, -canvas.height() / 2);
  }
  const Colour tone = p.tone(palette::gold);
  drawIcon(canvas, p.option(0, "crystal"), canvas.box().inset(margin),
           p.has("deep") ? darker(tone, 0.5) : tone);
}

void paintItem(Canvas& canvas, const Picture& p) {
  static const std::map<std::string, std::vector<const char*>> kinds{
      {"gear",
       {"sword-tone", "armour", "helmet", "boots", "gloves", "ring", "amulet", "shield", "bow", "staff",
        "dagger", "axe", "spear"}},
      {"prop",
       {"potion", "scroll", "gem", "book", "crystal", "fragment", "rune", "feather", "key", "leaf", "flower",
        "letter"}},
      {"potion", {"potion"}},
      {"treasure",
       {"cup", "crown", "amulet", "sword-tone", "lamp", "shield", "staff", "compass", "wing", "ring"}},
      {"rune",
       {"rune", "rune-2", "rune-3", "rune-4", "rune-5", "rune-6", "rune-7", "rune-8", "rune-9", "rune-10"}},
      {"skill",
       {"fire", "ice", "bolt", "swords", "shield", "heart", "wing", "star", "moon", "sun", "target", "eye",
        "skull", "leaf", "portal"}},
      {"dress", {"armour", "gloves", "boots", "amulet", "helmet"}}};
  // An unknown or absent kind falls back to the "prop" shapes.
  const auto found = kinds.find(p.option(0));
  const auto& shapes = found == kinds.end() ? kinds.at("prop") : found->second;
  const std::string name = std::filesystem::path(p.path).stem();
  // Takes the digits at the end of the file name, without its extension, and keeps the last two:
  // "gem203" gives 3. A name of digits only works too, because npos + 1 is 0. A name without
  // closing digits gives 0. Number 1 picks the first shape and 0 the last; adding the size before
  // taking 1 away keeps the unsigned sum from wrapping at 0.
  const size_t number = std::atoi(name.substr(name.find_last_not_of("0123456789") + 1).c_str()) % 100;
  // One after the other, so that neighbours differ; the colour changes once all shapes have had their turn.
  const char* shape = shapes[(number + shapes.size() - 1) % shapes.size()];
  // The index stays within 2 to 7. With the 12 props, numbers 1 and 13 both pick the potion, but 1
  // gets index 5 and 13 gets index 6.
  const Colour tone = palette::quality[2 + (number * 3 + number / shapes.size()) % 6];
  const Box box = canvas.box();
  // Only skills get a tile behind the shape; other kinds are drawn bare and a little larger.
  if (p.option(0) != "skill") {
    drawIcon(canvas, shape, box.inset(box.width * 0.05), tone);
    return;
  }
  canvas.rounded(box.inset(1), box.width * 0.14)
      .fillRound(lighter(tone, 0.2), darker(tone, 0.75), box.midX(), box.midY(), box.width * 0.72);
  canvas.inside([&] {
    canvas.star(box.midX(), box.midY(), box.width, box.width * 0.16, 8, 0.2)
        .fill(Colour(1, 1, 1, 0.1))
        .clear();
  });
  drawIcon(canvas, shape, box.inset(box.width * 0.14), tone);
}

void paintWord(Canvas& canvas, const Picture& p) {
  drawWords(canvas, p.recipe.words, canvas.box().inset(1), styleOf(p));
}

void paintDigits(Canvas& canvas, const Picture& p) {
  // Twelve equal cells hold dot, slash, then 0 to 9, so digit d sits in cell d + 2. At a width of
  // 240, digit 3 has the cell from 100 to 120. Whoever cuts the strip relies on this order.
  const double cell = canvas.width() / 12;
  std::string signs[12] = {".", "/"};
  for (int i = 0; i < 10; ++i) signs[i + 2] = std::to_string(i);
  if (const std::string first = p.value("first"); !first.empty()) signs[0] = first;
  WordStyle style = styleOf(p);
  // Overrides styleOf, which may have turned serifs on for a tall strip.
  style.serif = false;
  style.stretch = 1.45;
  style.outline *= 0.6;  // the digits of a number shall stand close together
  for (int i = 0; i < 12; ++i) {
    const Box box{i * cell + cell * 0.05, canvas.height() * 0.06, cell * 0.9, canvas.height() * 0.88};
    // The dot gets a small box, centred at the foot of the cell. A "first" value other than a dot
    // uses the full box.
    if (signs[i] == ".")
      drawWords(canvas, ".",
                {box.x + box.width * 0.3, box.y + box.height * 0.7, box.width * 0.4, box.height * 0.3},
                style);
    else
      drawWords(canvas, signs[i], box, style);
  }
}

// The clamp keeps the index inside the eight names. The order must match palette::servantClass,
// which the callers index with the same number.
const char* classWeapon(int servantClass) {
  static const char* weapons[] = {"star", "sword", "spear", "bow", "shield", "staff", "dagger", "axe"};
  return weapons[std::clamp(servantClass, 0, 7)];
}

void paintClassIcon(Canvas& canvas, const Picture& p) {
  const int servantClass = static_cast<int>(p.number(0, 1));
  const double side = canvas.box().least();
  const Box box = canvas.box().inset(side * 0.07);
  const Colour tone = palette::servantClass[std::clamp(servantClass, 0, 7)];
  // The path is not cleared after the shadow, because fillRound below fills the same ellipse.
  canvas.ellipse(box.midX(), box.midY(), box.width / 2, box.height / 2)
      .soft(palette::ink.with(0.7), 3, 0, 1.5);
  canvas.fillRound(lighter(tone, 0.3), darker(tone, 0.6), box.midX(), box.y + box.height * 0.3, side * 0.7)
      .clear();
  drawRim(canvas, box, side, side * 0.055);
  drawIcon(canvas, classWeapon(servantClass), box.inset(side * 0.12), tone);
}

void paintClassCard(Canvas& canvas, const Picture& p) {
  const int servantClass = std::clamp(static_cast<int>(p.number(0, 1)), 0, 7);
  const Colour tone = palette::servantClass[servantClass];
  // This inset, the corner radii and the small stars are fixed lengths, while the circle and the
  // weapon grow with the card's width. Another card size therefore changes the proportions.
  const Box box = canvas.box().inset(6);
  canvas.rounded(box, 18)
      .soft(palette::ink.with(0.7), 6, 0, 2)
      .fillDown(mix(tone, palette::deep, 0.35), mix(tone, palette::night, 0.85))
      .clear();
  const double ring = box.width * 0.86;
  canvas.layer(0.75, [&] {
    drawCircle(canvas, {box.midX() - ring / 2, box.midY() - ring / 2, ring, ring}, lighter(tone, 0.35));
  });
  drawRim(canvas, box, 18, 5);
  canvas.rounded(box.inset(11), 12).stroke(palette::gold.with(0.7), 1.6).clear();
  const double side = box.width * 0.44;
  drawIcon(canvas, classWeapon(servantClass), {box.midX() - side / 2, box.midY() - side / 2, side, side},
           tone);
  for (const double y : {box.y + 34, box.y + box.height - 34})
    canvas.star(box.midX(), y, 15, 7, 4).solid(palette::goldMetal, 1.4).clear();
}

void paintLogo(Canvas& canvas, const Picture& p) {
  const double w = canvas.width(), h = canvas.height();
  canvas.ellipse(w / 2, h * 0.6, w * 0.4, h * 0.24).soft(palette::haze.with(0.75), h * 0.22).clear();
  const double wing = h * 0.52;
  cairo_t* pen = canvas.pen();
  drawIcon(canvas, "wing", {w / 2 + h * 0.1, h * 0.02, wing, wing}, palette::gold);
  cairo_save(pen);
  // Together these two map x to w - x, so the same box gives the left wing as a mirror image. The
  // restore must come before the crown and the words, or they would be mirrored too.
  cairo_translate(pen, w, 0);
  cairo_scale(pen, -1, 1);
  drawIcon(canvas, "wing", {w / 2 + h * 0.1, h * 0.02, wing, wing}, palette::gold);
  cairo_restore(pen);
  drawIcon(canvas, "crown", {w / 2 - h * 0.21, h * 0.02, h * 0.42, h * 0.42}, palette::gold);
  WordStyle style{{0xffffff}, {0xffc95a}, {0x1a2a6a}};
  style.glow = 0.7;
  drawWords(canvas, p.recipe.words, {w * 0.01, h * 0.42, w * 0.98, h * 0.54}, style);
}

void paintCrest(Canvas& canvas, const Picture& p) {
  const double side = canvas.box().least() * 0.96;
  const Box box{canvas.box().midX() - side / 2, canvas.box().midY() - side / 2, side, side};
  const Colour tone = p.tone({0x2f5ec8});
  drawShape(canvas, "crest", box, {{"tone", tone}});
  // The icon is centred across the crest but its middle lies at 45 percent of the height, slightly
  // above centre.
  drawIcon(canvas, p.option(0, "star"), {box.x + side * 0.25, box.y + side * 0.2, side * 0.5, side * 0.5},
           palette::gold);
}

void paintPip(Canvas& canvas, const Picture& p) {
  const Box box = canvas.box().inset(2.5);
  const Colour tone = p.tone(palette::glow);
  canvas.ellipse(box.midX(), box.midY(), box.width / 2, box.height / 2)
      .solid(palette::goldMetal, 1.2)
      .clear();
  const Box gem = box.inset(box.width * 0.16, box.height * 0.16);
  canvas.ellipse(gem.midX(), gem.midY(), gem.width / 2, gem.height / 2).solid(materialOf(tone), 0.8).clear();
  // The highlight sits left of the gem's middle and near its top; the fill below uses this
  // ellipse.
  canvas.ellipse(gem.midX() - gem.width * 0.15, gem.y + gem.height * 0.28, gem.width * 0.18,
                 gem.height * 0.12);
  canvas.fill(Colour(1, 1, 1, 0.75)).clear();
}

void paintHeap(Canvas& canvas, const Picture& p) {
  // A missing or unreadable "n" gives 0 and is raised to 1. The lowest row takes count / 2 + 1
  // diamonds, and the rest always fits in a second row: 5 becomes 3 and 2, 6 becomes 4 and 2.
  const int count = std::max(1, std::atoi(p.value("n").c_str()));
  const double w = canvas.width(), h = canvas.height(), widest = std::max(1, (count + 2) / 2);
  // Counts of 1 and 2 make a single row, so those diamonds may be taller. For 5 on a canvas of 100
  // by 100 the height allows 40 and the width 100 / 2.76, so the side is about 36.
  const double side = std::min(h * (count < 3 ? 0.56 : 0.4), w / (widest * 0.82 + 0.3));
  paintGlow(canvas, p);
  // Rows of a pyramid, the lowest first.
  for (int row = 0, left = count; left > 0; ++row) {
    // At least one diamond per row, so the loop is sure to end.
    const int inRow = std::min(left, std::max(1, (count + 2) / 2 - row));
    for (int i = 0; i < inRow; ++i)
      drawIcon(canvas, "diamond",
               {w / 2 + (i - inRow / 2.0) * side * 0.82 + side * 0.06, h - side * 1.05 - row * side * 0.56,
                side, side},
               {});
    left -= inRow;
  }
}

void paintMedal(Canvas& canvas, const Picture& p) {
  const Box all = canvas.box();
  const bool captioned = !p.recipe.words.empty();
  const double caption = captioned ? std::min(all.height * 0.3, all.width * 0.34) : 0;
  // Only 0.6 of the caption height is taken from the medal, so the words overlap its lower edge.
  // At 100 by 120 the caption is 34, the side 99.6, and the words begin at about 82.
  const double side = std::min(all.width, all.height - caption * 0.6);
  const Colour tone = p.tone({0x2c4fae});
  const Box box = Box{all.midX() - side / 2, 0, side, side}.inset(side * 0.07);
  const double r = box.width / 2;
  canvas.ellipse(box.midX(), box.midY(), r, r).soft(palette::ink.with(0.8), side * 0.05, 0, side * 0.025);
  canvas.fillRound(lighter(tone, 0.35), darker(tone, 0.55), box.midX(), box.midY() - r * 0.3, r * 1.25);
  canvas.inside([&] {
    // Twelve wedges start every 30 degrees, each about 13 degrees wide. They gather in one path
    // and are filled together after the loop.
    for (int i = 0; i < 12; ++i) {
      const double a = i * pi / 6;
      cairo_move_to(canvas.pen(), box.midX(), box.midY());
      cairo_arc(canvas.pen(), box.midX(), box.midY(), r, a, a + pi / 14);
      cairo_close_path(canvas.pen());
    }
    canvas.fill(Colour(1, 1, 1, 0.07)).clear();
  });
  drawRim(canvas, box, r, std::clamp(side * 0.045, 2.0, 5.0));
  drawIcon(canvas, p.option(0, "crystal"), box.inset(side * 0.12), palette::gold);
  if (captioned)
    drawWords(canvas, p.recipe.words, {1, all.height - caption * 1.12, all.width - 2, caption - 1});
}

void paintStand(Canvas& canvas, const Picture& p) {
  const double w = canvas.width(), h = canvas.height(), deep = w * 0.34, caption = std::min(w * 0.22, 36.0);
  // The box is about a third as high as it is wide, so drawCircle squashes the circle into an
  // ellipse that seems to lie on the ground.
  drawCircle(canvas, {0, h - deep, w, deep}, p.tone(palette::gold));
  drawWords(canvas, p.recipe.words, {1, h - caption, w - 2, caption - 1});
}

void paintCircle(Canvas& canvas, const Picture& p) {
  drawCircle(canvas, reachOf(p, canvas.box()), p.tone({0x7fb6ff}), p.has("plain"));
}

// Draws in a space of 200 by 200 units around the middle of b, where radii up to 97 stay inside
// the box. A box that is not square gives an ellipse. Neither side of b may be zero, since cairo
// rejects such a scale and the pen then stays in an error state.
void drawCircle(Canvas& canvas, Box b, Colour tone, bool plain) {
  cairo_t* pen = canvas.pen();
  cairo_save(pen);
  cairo_translate(pen, b.midX(), b.midY());
  cairo_scale(pen, b.width / 200, b.height / 200);
  if (plain) canvas.ellipse(0, 0, 93, 93).fill(palette::night.with(0.55)).clear();
  canvas.ellipse(0, 0, 97, 97).fillRound(tone.with(plain ? 0.25 : 0.42), tone.with(0.06), 0, 0, 97).clear();
  // Strokes the same circle twice, wide and faint, then narrow and bright, so that the line seems
  // to glow. The first clear keeps an earlier path out of the strokes.
  const auto ring = [&](double r, double width) {
    canvas.clear()
        .ellipse(0, 0, r, r)
        .stroke(tone.with(0.28), width * 3.2)
        .stroke(lighter(tone, 0.6), width)
        .clear();
  };
  ring(93, 1.8);
  if (!plain) {
    ring(82, 1);
    ring(40, 1.4);
    // With an inner radius of half the outer one, a three-pointed star is a plain triangle. The
    // second is turned by 180 degrees, and both are stroked as one path to form a six-pointed
    // figure.
    for (int i = 0; i < 2; ++i) canvas.star(0, 0, 82, 41, 3, i * pi);
    canvas.stroke(tone.with(0.25), 5).stroke(lighter(tone, 0.5).with(0.9), 1.4).clear();
  }
  // A mark every 15 degrees, with every third one longer and thicker. Save and restore keep the
  // turns from adding up.
  for (int i = 0; i < 24; ++i) {
    cairo_save(pen);
    cairo_rotate(pen, i * pi / 12);
    canvas.line(0, -91, 0, i % 3 ? -87 : -84).stroke(lighter(tone, 0.6).with(0.9), i % 3 ? 1 : 2).clear();
    cairo_restore(pen);
  }
  for (int i = 0; i < 6; ++i) {
    // Six beads, the first at the top. They sit on the ring of radius 82, or, in the plain circle
    // that lacks it, just inside the outer ring.
    const double a = i * pi / 3 - pi / 2, r = plain ? 90 : 82;
    canvas.ellipse(r * std::cos(a), r * std::sin(a), 7, 7)
        .fill(darker(tone, 0.6))
        .stroke(lighter(tone, 0.5), 1.4);
    canvas.clear().star(r * std::cos(a), r * std::sin(a), 5, 2, 4, i * 0.4).fill(lighter(tone, 0.8)).clear();
  }
  if (!plain)
    canvas.star(0, 0, 26, 9, 6).fill(lighter(tone, 0.4).with(0.55)).stroke(lighter(tone, 0.8), 1).clear();
  cairo_restore(pen);
}
