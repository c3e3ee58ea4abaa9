#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>
#include <vector>

#include "art/Shapes.h"
#include "art/motifs/Motifs.h"

namespace {
// How the people of one class dress, stand and arm themselves.
struct Attire {
  const char *weapon, *below, *freeArm;
  std::vector<const char*> over;
  bool cape;
};
const Attire& attireOf(int servantClass) {
  static const Attire attires[8] = {{"arm-sword", "skirt", "free", {"belt"}, true},
                                    {"arm-sword", "skirt", "hip", {"plate", "belt", "shoulders"}, true},
                                    {"arm-spear", "skirt", "free", {"lace", "belt", "scarf"}, false},
                                    {"arm-bow", "skirt", "hip", {"lace", "belt", "scarf"}, false},
                                    {"arm-shield", "skirt", "free", {"plate", "belt", "shoulders"}, true},
                                    {"arm-staff", "robe", "cast", {"belt", "mantle", "spell"}, false},
                                    {"arm-dagger", "skirt", "hip", {"lace", "belt", "scarf"}, true},
                                    {"arm-axe", "skirt", "free", {"plate", "belt", "fur"}, true}};
  return attires[servantClass];
}

struct Person {
  int servantClass = 0;
  bool winged = false;
  std::string build, eyes, mouth, hair, hat;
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
    if (!(words >> number >> person.servantClass >> person.build >> person.eyes >> person.mouth >>
          person.hair >> hash >> std::hex >> hair >> hash >> eyes))
      continue;
    words >> person.hat;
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
  static const char* women[] = {"long", "bob", "tail", "wave", "twin"};
  static const char* men[] = {"short", "tied", "crop", "mane"};
  static const char* looks[] = {"open", "keen", "calm"};
  static const char* mouths[] = {"smile", "firm", "laugh", "smirk"};
  const int turn = number % 1000;
  const bool man = turn % 2;
  return {1 + (turn + 6) % 7,
          false,
          man ? "man" : "woman",
          looks[turn / 2 % 3],
          mouths[turn % 4],
          man ? men[turn / 2 % 4] : women[turn / 2 % 5],
          "",
          {{"hair", hairs[turn * 2 % 9]}, {"eyes", eyes[turn % 5]}}};
}

Person personOf(int number) {
  static const std::map<int, Person> people = readPeople();
  static const uint32_t skins[] = {0xffe6d6, 0xffdcc6, 0xfbd2b6, 0xffe2d0, 0xe9b48e};
  static const uint32_t cloths[] = {0xf2ecdf, 0x3a4468, 0xd9e3f5, 0x6a4a3c, 0xe9dcc0, 0x4d3f63};
  const int wearer = number > 9999 ? number / 100 : number;  // outfits add two digits
  const auto found = people.find(wearer), outfit = people.find(number);
  Person person = found == people.end() ? stranger(wearer) : found->second;
  const int tint = outfit == people.end() ? person.servantClass : outfit->second.servantClass;
  person.winged = wearer / 1000 == 7;  // holy souls
  const Colour dress = person.winged ? mix(person.colours["hair"], person.colours["eyes"], 0.4)
                                     : palette::servantClass[std::clamp(tint, 0, 7)];
  person.colours["skin"] = skins[wearer * 3 % 5];
  person.colours["dress"] = dress;
  person.colours["cloth"] = cloths[number % 6];
  person.colours["trim"] = palette::gold;
  person.colours["metal"] = number % 3 ? Colour(0xc3d0e6) : Colour(0xe9c878);
  person.colours["cape"] = number % 2 ? mix(dress, palette::deep, 0.45) : Colour(0xb8394a);
  if (wearer / 1000 == 5) person.servantClass = 5;  // masters: robe and staff
  return person;
}

// `head` is where the face's square lies; the body follows below it.
void drawPerson(Canvas& canvas, const Person& person, Box head, bool armed) {
  const Attire& attire = attireOf(person.servantClass);
  const std::string build = person.build == "man" ? "-m" : "-f";
  const auto draw = [&](const std::string& shape) {
    drawShape(canvas, hasShape(shape + build) ? shape + build : shape, head, person.colours);
  };
  if (person.winged)
    draw("wings");
  else if (attire.cape)
    draw("cape");
  draw("hair-" + person.hair + "-back");
  draw("legs");
  draw("neck");
  draw(attire.freeArm);
  draw("hold");
  draw(attire.below);
  draw("torso");
  for (const std::string piece : attire.over)
    if (armed || piece != "spell") draw(piece);
  draw("face");
  const double low = build == "-m" ? 0.86 : 1;  // men's eyes are less tall
  drawShape(canvas, "eyes-" + person.eyes,
            {head.x, head.y + head.height * 0.56 * (1 - low), head.width, head.height * low}, person.colours);
  draw("mouth-" + person.mouth);
  const bool below = person.hat == "mask" || person.hat == "beard";  // the hair falls over it
  if (below) draw("hat-" + person.hat);
  draw("hair-" + person.hair);
  draw("brows");
  if (!below) draw("hat-" + person.hat);
  if (!armed) return;
  // The weapons are drawn upright at x 8; the hand that holds them is at x -12, y 206.
  cairo_t* pen = canvas.pen();
  cairo_save(pen);
  cairo_translate(pen, head.x - head.width * 0.12, head.y + head.height * 2.06);
  cairo_rotate(pen, -0.07);
  drawShape(canvas, attire.weapon, {-head.width * 0.08, -head.height * 2.06, head.width, head.height},
            person.colours);
  cairo_restore(pen);
  if (attire.weapon != std::string("arm-shield")) draw("fist");  // a shield hides the hand
}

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
    // Screens cut the upper fifth off; the figure fades out toward the knees.
    const double side = h * 0.25;
    const Box head{w / 2 - side / 2, h * 0.25, side, side};
    const Colour tone = person.colours.at("dress");
    canvas.layer(0.34, [&] {
      drawCircle(canvas, {w / 2 - h * 0.36, h * 0.24, h * 0.72, h * 0.72}, lighter(tone, 0.35));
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
    // 480 high from the top of the weapons to the boots.
    const double side = std::min(h / 4.9, w / 1.55);
    drawPerson(canvas, person, {w / 2 - side / 2, h * 0.03 + side * 0.5, side, side}, true);
  }
}
