#include <filesystem>

#include "art/People.h"
#include "art/motifs/Motifs.h"

namespace {
// As drawPerson, in warm light from the upper left that cools towards the feet.
void drawLitPerson(Canvas& canvas, const Person& person, Box head) {
  canvas.layer(1, [&] {
    drawPerson(canvas, person, head, true);
    cairo_set_operator(canvas.pen(), CAIRO_OPERATOR_ATOP);
    canvas.rectangle(canvas.box());
    canvas.fillRound(Colour(0xfff0c8, 0.17), Colour(0xfff0c8, 0), head.x, head.y, head.height * 2.2);
    canvas.clear().rectangle({0, head.y + head.height * 1.4, canvas.width(), head.height * 3});
    canvas.fillDown(palette::deep.with(0), palette::deep.with(0.5)).clear();
    cairo_set_operator(canvas.pen(), CAIRO_OPERATOR_OVER);
  });
}
}  // namespace

void paintFigure(Canvas& canvas, const Picture& p) {
  const std::string view = p.option(0, "full");
  // Every picture of one person, whatever its folder, bears the person's number.
  const int number = std::atoi(std::filesystem::path(p.path).stem().c_str());
  const Person person = personOf(number);
  const double w = canvas.width(), h = canvas.height();
  if (view == "head") {
    const double side = std::min(w, h) * 0.8;
    Box box = canvas.box().inset(w * 0.06, h * 0.06);
    if (!p.has("round")) box = {w * 0.11, h * 0.13, w * 0.78, h * 0.78};  // within the head frame's ring
    const Colour tone = person.colours.at("dress");
    canvas.rounded(box, p.has("round") ? box.width : 8).fillDown(lighter(tone, 0.2), darker(tone, 0.6));
    canvas.inside([&] { drawPerson(canvas, person, {(w - side) / 2, h * 0.15, side, side}, false); });
  } else if (view == "bust") {
    // The head icon's frame lies over this picture's lower part: only the head rises out of it.
    const double left = w * 0.11, right = w * 0.785, side = w * 0.72;
    canvas.rectangle({0, 0, w, h * 0.42}).rounded({left, h * 0.3, right - left, h * 0.635}, 9);
    cairo_set_fill_rule(canvas.pen(), CAIRO_FILL_RULE_WINDING);
    canvas.inside([&] {
      drawPerson(canvas, person, {(left + right - side) / 2, h * 0.04, side, side}, false);
    });
    cairo_set_operator(canvas.pen(), CAIRO_OPERATOR_DEST_OUT);  // hair beside the frame fades out
    for (const Box& beside : {Box{0, h * 0.22, left, h * 0.2}, Box{right, h * 0.22, w - right, h * 0.2}})
      canvas.rectangle(beside).fillDown(Colour(0, 0, 0, 0), Colour(0, 0, 0, 1)).clear();
    cairo_set_operator(canvas.pen(), CAIRO_OPERATOR_OVER);
  } else if (view == "portrait") {
    // Screens cut the upper fifth off, or a third where they hold a [low] one higher; the figure fades out
    // toward the knees.
    const double side = h * 0.25, top = h * (p.has("low") ? 0.34 : 0.25);
    const Box head{w / 2 - side / 2, top, side, side};
    const Colour tone = person.colours.at("dress");
    canvas.layer(0.34, [&] {
      drawCircle(canvas, {w / 2 - h * 0.36, top - h * 0.01, h * 0.72, h * 0.72}, lighter(tone, 0.35));
    });
    drawLitPerson(canvas, person, head);
    cairo_t* pen = canvas.pen();
    cairo_set_operator(pen, CAIRO_OPERATOR_DEST_OUT);
    canvas.rectangle({0, h * 0.9, w, h * 0.1 + 1}).fillDown(Colour(0, 0, 0, 0), Colour(0, 0, 0, 1)).clear();
    cairo_set_operator(pen, CAIRO_OPERATOR_OVER);
  } else if (view == "guide") {
    const double side = w * 0.56;
    canvas.rectangle(canvas.box()).inside([&] {
      drawPerson(canvas, person, {(w - side) / 2, h * 0.07, side, side}, false);
    });
  } else if (view == "card") {
    const Colour tone = person.colours.at("dress");
    canvas.rectangle(canvas.box())
        .fillDown(mix(tone, palette::night, 0.35), mix(tone, palette::night, 0.75), palette::ink);
    canvas.fillRound(lighter(tone, 0.5).with(0.7), tone.with(0), w / 2, h * 0.4, w * 0.8).clear();
    canvas.layer(0.55, [&] {
      drawCircle(canvas, {w * 0.04, h * 0.4 - w * 0.46, w * 0.92, w * 0.92}, lighter(tone, 0.4));
    });
    const double side = w * 0.42;
    drawLitPerson(canvas, person, {w / 2 - side / 2, h * 0.17, side, side});
  } else {
    if (p.has("ground")) {
      const Colour tone = person.colours.at("dress");
      canvas.rectangle(canvas.box())
          .fillDown(mix(tone, palette::night, 0.6), mix(tone, palette::night, 0.8), palette::ink);
      canvas.fillRound(lighter(tone, 0.4).with(0.45), tone.with(0), w / 2, h * 0.35, w * 0.9).clear();
    }
    // 480 high from the top of the weapons to the boots.
    const double side = std::min(h / 4.9, w / 1.55);
    drawPerson(canvas, person, {w / 2 - side / 2, h * 0.03 + side * 0.5, side, side}, true);
    if (!p.has("ground")) return;
    cairo_set_operator(canvas.pen(), CAIRO_OPERATOR_DEST_OUT);
    const Colour none(0, 0, 0, 0), all(0, 0, 0, 1);
    canvas.rectangle({0, 0, w * 0.05, h}).fillAcross(all, all.with(0.4), none).clear();
    canvas.rectangle({w * 0.95, 0, w * 0.05 + 1, h}).fillAcross(none, all.with(0.4), all).clear();
    cairo_set_operator(canvas.pen(), CAIRO_OPERATOR_OVER);
  }
}
