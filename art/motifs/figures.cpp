#include "art/Noise.h"
#include "art/Shapes.h"
#include "art/motifs/Motifs.h"

namespace {
// How the people of one class dress and arm themselves.
struct Attire {
  const char *body, *arm;
  bool cape;
};
constexpr Attire attires[8] = {{"body-light", "arm-sword", true},   {"body-armour", "arm-sword", true},
                               {"body-light", "arm-spear", true},   {"body-light", "arm-bow", false},
                               {"body-armour", "arm-shield", true}, {"body-robe", "arm-staff", false},
                               {"body-light", "arm-dagger", true},  {"body-armour", "arm-axe", true}};

struct Person {
  int servantClass;
  std::string hair;
  Colours colours;
};

Person personOf(uint32_t seed, int servantClass) {
  static const Colour hairs[] = {{0xf3d27a}, {0x6f4a36}, {0x9fb6e8}, {0xe6e9f5}, {0xd0574a},
                                 {0x3f4f86}, {0xf2a7c3}, {0x8a66c9}, {0x4f9c8c}};
  static const Colour eyes[] = {{0x2f86e0}, {0x3fa863}, {0xc0503c}, {0x8a55d6}, {0xd9962c}};
  static const char* styles[] = {"hair-long", "hair-short", "hair-tail", "hair-twin"};
  Random random(seed);
  for (int i = 0; i < 4; ++i) random.next();
  Person person;
  person.servantClass =
      servantClass > 0 && servantClass < 8 ? servantClass : 1 + static_cast<int>(random.next() * 7);
  const Colour dress = palette::servantClass[person.servantClass];
  person.hair = styles[static_cast<int>(random.next() * 4)];
  person.colours = {{"skin", {0xffe3cf}},
                    {"hair", hairs[static_cast<int>(random.next() * 9)]},
                    {"eyes", eyes[static_cast<int>(random.next() * 5)]},
                    {"dress", dress},
                    {"trim", palette::gold},
                    {"cape", mix(dress, palette::deep, 0.45)}};
  return person;
}

// `head` is where the face's square lies; the body follows below it.
void drawPerson(Canvas& canvas, const Person& person, Box head, bool armed) {
  const Attire& attire = attires[person.servantClass];
  if (attire.cape) drawShape(canvas, "cape", head, person.colours);
  drawShape(canvas, person.hair + "-back", head, person.colours);
  drawShape(canvas, attire.body, head, person.colours);
  drawShape(canvas, "face", head, person.colours);
  drawShape(canvas, person.hair, head, person.colours);
  if (armed) drawShape(canvas, attire.arm, head, person.colours);
}
}  // namespace

void paintFigure(Canvas& canvas, const Picture& p) {
  const std::string view = p.option(1, "full");
  const Person person = personOf(p.seed, static_cast<int>(p.number(0, 0)));
  const double w = canvas.width(), h = canvas.height();
  if (view == "head") {
    const double side = std::min(w, h) * 1.12;
    const Box box = canvas.box().inset(w * 0.06, h * 0.06);
    const Colour tone = person.colours.at("dress");
    canvas.rounded(box, p.has("round") ? box.width : 8).fillDown(lighter(tone, 0.2), darker(tone, 0.6));
    canvas.inside([&] { drawPerson(canvas, person, {(w - side) / 2, h * 0.03, side, side}, false); });
  } else if (view == "bust") {
    const double side = std::min(w, h) * 0.86;
    drawPerson(canvas, person, {(w - side) / 2, h * 0.04, side, side}, false);
  } else {
    // 460 high from the hair to the boots.
    const double side = std::min(h / 4.45, w / 2.1);
    const Box head{w / 2 - side / 2, h * 0.03 + side * 0.28, side, side};
    if (p.has("aura")) {
      const Colour tone = person.colours.at("dress");
      canvas.ellipse(w / 2, h * 0.5, w * 0.3, h * 0.46).soft(lighter(tone, 0.4).with(0.5), h * 0.12).clear();
    }
    drawPerson(canvas, person, head, true);
  }
}
