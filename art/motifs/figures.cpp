#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

#include "art/Shapes.h"
#include "art/motifs/Motifs.h"

namespace {
// How the people of one class dress and arm themselves.
struct Attire {
  const char *body, *arm;
  bool sleeves, cape;
};
constexpr Attire attires[8] = {
    {"body-light", "arm-sword", false, true},   {"body-armour", "arm-sword", false, true},
    {"body-light", "arm-spear", false, true},   {"body-light", "arm-bow", false, false},
    {"body-armour", "arm-shield", false, true}, {"body-robe", "arm-staff", true, false},
    {"body-light", "arm-dagger", false, true},  {"body-armour", "arm-axe", false, true}};

struct Person {
  int servantClass;
  std::string hair;
  Colours colours;
};

std::map<int, Person> readPeople() {
  std::map<int, Person> people;
  std::ifstream in(std::string(ART_FOLDER) + "/people.txt");
  for (std::string line; std::getline(in, line);) {
    std::istringstream words(line);
    int number = 0;
    Person person;
    char hash;
    uint32_t hair = 0, eyes = 0;
    if (!(words >> number >> person.servantClass >> person.hair >> hash >> std::hex >> hair >> hash >> eyes))
      continue;
    person.hair = "hair-" + person.hair;
    person.colours = {{"hair", hair}, {"eyes", eyes}};
    people[number] = person;
  }
  return people;
}

// Traits repeat after different counts, so that neighbours differ.
Person stranger(int number) {
  static const uint32_t hairs[] = {0xf3d27a, 0x6f4a36, 0x9fb6e8, 0xe6e9f5, 0xd0574a,
                                   0x3f4f86, 0xf2a7c3, 0x8a66c9, 0x4f9c8c};
  static const uint32_t eyes[] = {0x2f86e0, 0x3fa863, 0xc0503c, 0x8a55d6, 0xd9962c};
  static const char* styles[] = {"hair-long", "hair-short", "hair-tail", "hair-twin"};
  const int turn = number % 1000;
  return {1 + (turn + 6) % 7,
          styles[(turn + turn / 4) % 4],
          {{"hair", hairs[turn * 2 % 9]}, {"eyes", eyes[turn % 5]}}};
}

Person personOf(int number) {
  static const std::map<int, Person> people = readPeople();
  const int wearer = number > 9999 ? number / 100 : number;  // outfits add two digits
  const auto found = people.find(wearer), outfit = people.find(number);
  Person person = found == people.end() ? stranger(wearer) : found->second;
  const int tint = outfit == people.end() ? person.servantClass : outfit->second.servantClass;
  const Colour dress = palette::servantClass[std::clamp(tint, 0, 7)];
  person.colours["dress"] = dress;
  person.colours["trim"] = palette::gold;
  person.colours["cape"] = mix(dress, palette::deep, 0.45);
  if (wearer / 1000 == 5) person.servantClass = 5;  // masters: robe and staff
  return person;
}

// `head` is where the face's square lies; the body follows below it.
void drawPerson(Canvas& canvas, const Person& person, Box head, bool armed) {
  const Attire& attire = attires[person.servantClass];
  const auto draw = [&](const std::string& shape) { drawShape(canvas, shape, head, person.colours); };
  if (attire.cape) draw("cape");
  draw(person.hair + "-back");
  draw("legs");
  draw(attire.sleeves ? "hip-sleeve" : "hip-arm");
  draw(attire.sleeves ? "hold-sleeve" : "hold-arm");
  draw(attire.body);
  draw("face");
  draw(person.hair);
  if (!armed) return;
  // The weapons are drawn upright at x 8; the hand that holds them is at x -12, y 206.
  cairo_t* pen = canvas.pen();
  cairo_save(pen);
  cairo_translate(pen, head.x - head.width * 0.12, head.y + head.height * 2.06);
  cairo_rotate(pen, -0.07);
  drawShape(canvas, attire.arm, {-head.width * 0.08, -head.height * 2.06, head.width, head.height},
            person.colours);
  cairo_restore(pen);
  draw("fist");
}
}  // namespace

void paintFigure(Canvas& canvas, const Picture& p) {
  const std::string view = p.option(0, "full");
  // Every picture of one person, whatever its folder, bears the person's number.
  const int number = std::atoi(std::filesystem::path(p.path).stem().c_str());
  const Person person = personOf(number);
  const double w = canvas.width(), h = canvas.height();
  if (view == "head") {
    const double side = std::min(w, h) * 0.98;
    const Box box = canvas.box().inset(w * 0.06, h * 0.06);
    const Colour tone = person.colours.at("dress");
    canvas.rounded(box, p.has("round") ? box.width : 8).fillDown(lighter(tone, 0.2), darker(tone, 0.6));
    canvas.inside([&] { drawPerson(canvas, person, {(w - side) / 2, h * 0.07, side, side}, false); });
  } else if (view == "bust") {
    // The head icon's frame lies over this picture's lower part: only the head rises out of it.
    const double left = w * 0.11, right = w * 0.785, side = w * 0.72;
    canvas.rectangle({0, 0, w, h * 0.42}).rounded({left, h * 0.3, right - left, h * 0.635}, 9);
    cairo_set_fill_rule(canvas.pen(), CAIRO_FILL_RULE_WINDING);
    canvas.inside([&] {
      drawPerson(canvas, person, {(left + right - side) / 2, h * 0.04, side, side}, false);
    });
  } else if (view == "portrait") {
    // Screens cut the upper fifth off; the figure fades out toward the knees.
    const double side = h * 0.235;
    const Box head{w / 2 - side / 2, h * 0.25, side, side};
    const Colour tone = person.colours.at("dress");
    canvas.layer(0.34, [&] {
      drawCircle(canvas, {w / 2 - h * 0.36, h * 0.24, h * 0.72, h * 0.72}, lighter(tone, 0.35));
    });
    drawPerson(canvas, person, head, true);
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
    drawPerson(canvas, person, {w / 2 - side / 2, h * 0.17, side, side}, true);
  } else {
    // 480 high from the top of the weapons to the boots.
    const double side = std::min(h / 4.9, w / 1.55);
    drawPerson(canvas, person, {w / 2 - side / 2, h * 0.03 + side * 0.5, side, side}, true);
  }
}
