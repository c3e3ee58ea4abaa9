/*
 * Turns a number into a person's looks and draws that person limb by limb. personOf takes the
 * traits from people.txt or derives a stranger's, then adds colours computed from the number.
 * drawLimb chooses shapes by the class's Attire and passes them to a Dresser, which places them
 * all relative to the head's box.
 */
#include "art/People.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <sstream>

namespace {
// How the people of one class dress, stand and arm themselves.
struct Attire {
  const char *weapon, *below, *freeArm;
  std::vector<const char*> over;
  bool cape;
};
// `servantClass` indexes the table directly and must be 0 to 7.
const Attire& attireOf(int servantClass) {
  static const Attire attires[8] = {{"arm-sword", "skirt", "free", {"belt"}, true},
                                    {"arm-sword", "skirt", "hip", {"plate", "belt", "shoulders"}, true},
                                    {"arm-spear", "skirt", "free", {"lace", "belt", "scarf"}, false},
                                    {"arm-bow", "skirt", "hip", {"lace", "belt", "scarf"}, false},
                                    {"arm-shield", "skirt", "free", {"plate", "belt", "shoulders"}, true},
                                    {"arm-staff", "robe", "cast", {"belt", "mantle"}, false},
                                    {"arm-dagger", "skirt", "hip", {"lace", "belt", "scarf"}, true},
                                    {"arm-axe", "skirt", "free", {"plate", "belt", "fur"}, true}};
  return attires[servantClass];
}

std::map<int, Person> readPeople() {
  std::map<int, Person> people;
  std::ifstream in(std::string(ART_FOLDER) + "/people.txt");
  // A line that does not start with two integers is skipped; of two lines with the same number the
  // later wins.
  for (std::string line; std::getline(in, line);) {
    std::istringstream words(line);
    int number = 0;
    Person person;
    char hash;
    uint32_t hair = 0, eyes = 0;
    if (!(words >> number >> person.servantClass)) continue;
    // `hash` swallows the one character before each colour. std::hex stays set on the stream,
    // which is harmless since each line gets its own and the integers are read before it.
    words >> person.build >> person.eyes >> person.mouth >> person.hair >> hash >> std::hex >> hair >> hash >>
        eyes >> person.hat;
    person.colours = {{"hair", hair}, {"eyes", eyes}};
    people[number] = person;
  }
  return people;
}

// The file is read once, on first use; later calls share the same map.
const std::map<int, Person>& people() {
  static const std::map<int, Person> known = readPeople();
  return known;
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
  // The thousands drop out. For 1012 the turn is 12: a woman of class 5 with open eyes, a smile, a
  // bob, hair 0xf2a7c3 and eyes 0xc0503c. A negative number would index outside the arrays.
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

// Draws the shapes of one person, each cut for a man or a woman where there are two.
class Dresser {
 public:
  Dresser(Canvas& canvas, const Person& person, Box head) : canvas_(canvas), person_(person), head_(head) {}

  void draw(const std::string& shape) const { draw(shape, head_); }

  void face(const std::string& eyes) const {
    draw("face");
    const double low = person_.build == "man" ? 0.86 : 1;  // men's eyes are less tall
    // The shift keeps the line at 0.56 of the head's height in place: for a height of 100 the box
    // moves down 7.84, and 7.84 + 56 * 0.86 is 56 again.
    draw("eyes-" + eyes,
         {head_.x, head_.y + head_.height * 0.56 * (1 - low), head_.width, head_.height * low});
    draw("mouth-" + person_.mouth);
    const bool below = person_.hat == "mask" || person_.hat == "beard";  // the hair falls over it
    if (below) draw("hat-" + person_.hat);
    draw("hair-" + person_.hair);
    draw("brows");
    // Other hats go on last, over hair and brows.
    if (!below) draw("hat-" + person_.hat);
  }

  // The weapons are drawn upright at x 8; the hand that holds them is at x -12, y 206.
  void weapon(const std::string& weapon) const {
    cairo_t* pen = canvas_.pen();
    cairo_save(pen);
    // Moves the origin to the hand first, so that the tilt turns the weapon about the grip. The
    // offsets in the draw below undo the move.
    cairo_translate(pen, head_.x - head_.width * 0.12, head_.y + head_.height * 2.06);
    cairo_rotate(pen, -0.07);
    draw(weapon, {-head_.width * 0.08, -head_.height * 2.06, head_.width, head_.height});
    cairo_restore(pen);
    if (weapon != "arm-shield") draw("fist");  // a shield hides the hand
  }

 private:
  void draw(const std::string& shape, Box box) const {
    // A shape without a cut version is drawn as it is; a build other than "man" takes the "-f"
    // cut.
    const std::string cut = shape + (person_.build == "man" ? "-m" : "-f");
    drawShape(canvas_, hasShape(cut) ? cut : shape, box, person_.colours);
  }

  Canvas& canvas_;
  // Held by reference, so the person must outlive the Dresser.
  const Person& person_;
  Box head_;
};
}  // namespace

Person personOf(int number) {
  static const uint32_t skins[] = {0xffe6d6, 0xffdcc6, 0xfbd2b6, 0xffe2d0, 0xe9b48e};
  static const uint32_t cloths[] = {0xf2ecdf, 0x3a4468, 0xd9e3f5, 0x6a4a3c, 0xe9dcc0, 0x4d3f63};
  // 101203 is an outfit of person 1012: looks come from the wearer, while an entry under the full
  // number changes only the tint of the dress.
  const int wearer = number > 9999 ? number / 100 : number;  // outfits add two digits
  const auto found = people().find(wearer), outfit = people().find(number);
  Person person = found == people().end() ? stranger(wearer) : found->second;
  const int tint = outfit == people().end() ? person.servantClass : outfit->second.servantClass;
  person.winged = wearer / 1000 == 7;  // holy souls
  const Colour dress = person.winged ? mix(person.colours["hair"], person.colours["eyes"], 0.4)
                                     : palette::servantClass[std::clamp(tint, 0, 7)];
  // Skin follows the wearer and stays the same in each outfit; cloth, metal and cape follow the
  // full number and may vary.
  person.colours["skin"] = skins[wearer * 3 % 5];
  person.colours["dress"] = dress;
  person.colours["cloth"] = cloths[number % 6];
  person.colours["trim"] = palette::gold;
  person.colours["metal"] = number % 3 ? Colour(0xc3d0e6) : Colour(0xe9c878);
  person.colours["cape"] = number % 2 ? mix(dress, palette::deep, 0.45) : Colour(0xb8394a);
  // Comes after the tint is taken, so the dress keeps the colour of the class described before.
  if (wearer / 1000 == 5) person.servantClass = 5;  // masters: robe and staff
  return person;
}

// Ascending, as the map is ordered by number.
std::vector<int> describedPeople() {
  std::vector<int> numbers;
  for (const auto& [number, person] : people()) numbers.push_back(number);
  return numbers;
}

std::string weaponOf(const Person& person) {
  return attireOf(person.servantClass).weapon;
}

void drawLimb(Canvas& canvas, const Person& person, Limb limb, Box head) {
  const Attire& attire = attireOf(person.servantClass);
  const Dresser dresser(canvas, person, head);
  switch (limb) {
    case Limb::Cape:
      // Wings take the place of a cape, and appear even where the attire has none.
      if (person.winged || attire.cape) dresser.draw(person.winged ? "wings" : "cape");
      break;
    case Limb::BackHair: dresser.draw("hair-" + person.hair + "-back"); break;
    case Limb::Legs:
      dresser.draw("legs");
      dresser.draw(attire.below);
      break;
    case Limb::FreeArm: dresser.draw(attire.freeArm); break;
    case Limb::Arm: dresser.draw("hold"); break;
    case Limb::Torso:
      dresser.draw("neck");
      dresser.draw("torso");
      // Later pieces cover earlier ones, so the order in the attire table matters.
      for (const char* piece : attire.over) dresser.draw(piece);
      break;
    case Limb::Head: dresser.face(person.eyes); break;
    case Limb::Weapon: dresser.weapon(attire.weapon); break;
    case Limb::Spell:
      // Comparing through std::string compares the text; two plain char pointers would compare
      // addresses.
      if (attire.freeArm == std::string("cast")) dresser.draw("spell");
      break;
  }
}

// Draws the face and front hair without the back hair, which is a limb of its own.
void drawSleepingHead(Canvas& canvas, const Person& person, Box head) {
  Dresser(canvas, person, head).face("closed");
}

void drawPerson(Canvas& canvas, const Person& person, Box head, bool armed) {
  // Relies on Weapon and Spell being the last limbs and on `limbs` matching the enum's count;
  // unarmed people end with the head.
  for (int limb = 0; limb < limbs; ++limb)
    if (armed || Limb(limb) < Limb::Weapon) drawLimb(canvas, person, Limb(limb), head);
}
