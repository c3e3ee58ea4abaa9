/*
 * Builds one person as a puppet: a tree of joints, a picture for each part that hangs on them, and
 * the keys that move them. makePuppet gives a number to a Builder, whose build hangs up the nodes,
 * cuts the parts out of full drawings, turns the poses from movementsText into keys and at last
 * packs the pictures into one sheet. The nodes have to stand before keys are written, since rest_
 * tells which names can move and where they rest. The grid counts y downwards and the armature
 * upwards, so differences in y are turned round.
 */
#include "art/Puppet.h"

#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <set>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "art/Noise.h"
#include "art/Packing.h"
#include "art/People.h"
#include "art/Stage.h"

namespace {
using Values = std::map<std::string, double>;

struct Movement {
  std::string name;
  std::map<int, Values> poses;  // by frame
  double pace = 1;              // what the frames are multiplied with
};

// Those of somebody with this weapon. "strike/bow" stands for "strike" in an archer's hands.
std::vector<Movement> movementsWith(const std::string& weapon) {
  // The names that a pose may set. Builder::move has a turn or follow for each of them; a new name
  // needs one there too, or it is accepted here and moves nothing.
  static const std::set<std::string> values{"body", "waist", "head", "arm",  "weapon", "free",
                                            "cape", "x",     "y",    "rise", "closed"};
  std::vector<Movement> movements;
  std::map<std::string, std::string> chosen;  // what stands in the file for a movement
  std::istringstream in(movementsText());
  for (std::string line; std::getline(in, line);) {
    std::istringstream words(line);
    std::string kind;
    int frame = 0;
    // A line that does not begin with a word and a whole number is passed over without an error,
    // blank lines among them.
    if (!(words >> kind >> frame)) continue;
    const size_t slash = kind.find('/');
    const std::string name = kind.substr(0, slash);
    if (slash != std::string::npos && "arm-" + kind.substr(slash + 1) != weapon) continue;
    // Only the latest entry is compared, so the lines of one movement have to stand together.
    if (movements.empty() || movements.back().name != name) movements.push_back({name, {}});
    // The first line of another kind throws away the poses gathered so far. In an archer's hands
    // "strike/bow" lines replace the "strike" lines above them as a whole; in the other order the
    // general ones would win. Frame 0 is put in at once, so poses is not empty when move asks for
    // its last frame.
    if (chosen[name] != kind) movements.back().poses = {{0, {}}};
    chosen[name] = kind;
    Values& pose = movements.back().poses[frame];
    for (std::string word; words >> word;) {
      const size_t equals = word.find('=');
      const std::string value = word.substr(0, equals);
      if (equals == std::string::npos || !values.contains(value))
        throw std::runtime_error("art/movements.txt: \"" + word + "\" in \"" + line + "\"");
      // "arm=-40" gives -40; text that is no number counts as 0.
      pose[value] = std::atof(word.c_str() + equals + 1);
    }
  }
  return movements;
}

struct Point {
  double x, y;
};
// On the grid that people are drawn on, where a head is 100 high.
constexpr Point ground{50, 413}, waist{50, 178}, neck{50, 90}, nape{50, 106}, shoulder{17, 116},
    otherShoulder{83, 116}, hand{-12, 206};
// The patch that the closed lids cover, cut to this size instead of being measured.
constexpr Box eyes{25, 41, 50, 29};
constexpr Box grid{-160, -90, 420, 530};  // holds whatever people wear and carry

// Good for one puppet: build adds to rest_ and pieces_ and nothing empties them again.
class Builder {
 public:
  Builder(int number, std::string sheet)
      : person_(personOf(number)), sheet_(std::move(sheet)), stage_(std::to_string(number)) {}

  Puppet build() {
    pugi::xml_node body = node(stage_.root(), "body", ground, ground);
    pugi::xml_node behind = node(body, "behind", waist, ground);
    limb(behind, "cape", Limb::Cape, nape, waist);
    limb(behind, "hair", Limb::BackHair, neck, waist);
    limb(body, "legs", Limb::Legs, waist, ground);
    pugi::xml_node trunk = node(body, "trunk", waist, ground);
    limb(trunk, "free", Limb::FreeArm, otherShoulder, waist);
    limb(trunk, "arm", Limb::Arm, shoulder, waist);
    limb(trunk, "torso", Limb::Torso, waist, waist);
    pugi::xml_node head = node(trunk, "head", neck, waist);
    limb(head, "face", Limb::Head, neck, neck);
    piece(head, "lids", neck, neck, eyes,
          [this](Canvas& canvas, Box at) { drawSleepingHead(canvas, person_, at); });
    // The lids have a fixed box, so piece does not leave early and the last child is surely
    // theirs. They stay invisible until a pose sets "closed".
    head.last_child().append_attribute("opacity") = 0;
    pugi::xml_node grip = node(trunk, "grip", shoulder, waist);
    limb(grip, "weapon", Limb::Weapon, hand, shoulder);
    limb(trunk, "spell", Limb::Spell, otherShoulder, waist);
    move();
    return finish();
  }

 private:
  struct Piece {
    std::string name;
    Box box;  // on the grid
    std::unique_ptr<Canvas> picture;
  };

  // A joint, placed in the space of the one that it hangs on.
  pugi::xml_node node(pugi::xml_node parent, const char* name, Point joint, Point parentJoint,
                      const char* kind = "node") {
    pugi::xml_node made = parent.append_child(kind);
    made.append_attribute("name") = name;
    if (joint.x != parentJoint.x) made.append_attribute("x") = text(joint.x - parentJoint.x).c_str();
    // "behind" hangs at the waist, 178 down, on a body that stands at 413, so its y is 413 - 178 =
    // 235. Its x equals the parent's and is left out.
    if (joint.y != parentJoint.y) made.append_attribute("y") = text(parentJoint.y - joint.y).c_str();
    rest_[name] = {joint.x - parentJoint.x, parentJoint.y - joint.y};
    return made;
  }

  // Paints on a canvas as large as the whole grid, then cuts out the part and hangs it up as a
  // sprite. A part of no width is measured by its ink. Without any ink there is neither a sprite
  // nor an entry in rest_, and follow then skips that name.
  template <class Paint>
  void piece(pugi::xml_node parent, const char* name, Point joint, Point parentJoint, Box part, Paint paint) {
    Canvas whole(grid.width, grid.height);
    // The grid's zero lies 160 from the left and 90 from the top of this canvas, and the head
    // fills 100 by 100 from there.
    paint(whole, Box{-grid.x, -grid.y, 100, 100});
    if (part.width == 0) {
      part = whole.inked();
      if (part.width == 0) return;  // nothing there
      part = part.inset(-1);        // so that its edges stay smooth when it turns
      part.x += grid.x, part.y += grid.y;
    }
    auto picture = std::make_unique<Canvas>(part.width, part.height);
    // Moves the part's corner to 0, 0. The eyes begin at 25, 41, so the drawing shifts by -160 -
    // 25 = -185 and -90 - 41 = -131.
    picture->place(whole, grid.x - part.x, grid.y - part.y);
    pugi::xml_node sprite = node(parent, name, joint, parentJoint, "sprite");
    sprite.append_attribute("width") = part.width;
    sprite.append_attribute("height") = part.height;
    // The joint as a share of the picture, counted from its lower left corner. It may lie outside:
    // the lids turn around the neck at 50, 90, which gives 25 / 50 = 0.5 and (41 + 29 - 90) / 29,
    // about -0.69.
    sprite.append_attribute("anchor") =
        text((joint.x - part.x) / part.width, (part.y + part.height - joint.y) / part.height).c_str();
    sprite.append_attribute("image") = name;
    sprite.append_attribute("sheet") = sheet_.c_str();
    pieces_.push_back({name, part, std::move(picture)});
  }
  void limb(pugi::xml_node parent, const char* name, Limb limb, Point joint, Point parentJoint) {
    piece(parent, name, joint, parentJoint, {},
          [&](Canvas& canvas, Box head) { drawLimb(canvas, person_, limb, head); });
  }

  // Needs all nodes in place, because follow looks them up in rest_.
  void move() {
    for (Movement movement : movementsWith(weaponOf(person_))) {
      // Nobody breathes and blinks in step with the neighbours.
      if (movement.name == "stand") movement.pace = Random(hashOf(sheet_)).between(0.85, 1.25);
      stage_.begin(movement.name, static_cast<int>(movement.poses.rbegin()->first * movement.pace));
      const auto turn = [&](const char* value, std::initializer_list<const char*> nodes) {
        for (const char* node : nodes)
          follow(movement, node, "rotation", {value}, [&](const Values& v) { return text(v.at(value)); });
      };
      turn("body", {"body"});
      turn("waist", {"behind", "trunk"});
      turn("head", {"head", "hair"});
      // The arm and the grip share the shoulder and the angle, so a weapon in the grip stays in
      // the hand; "weapon" turns it there once more.
      turn("arm", {"arm", "grip"});
      turn("weapon", {"weapon"});
      turn("free", {"free", "spell"});
      turn("cape", {"cape"});
      follow(movement, "body", "position", {"x", "y"},
             [&](const Values& v) { return text(v.at("x"), v.at("y")); });
      // These keys hold whole positions, so the rest has to be added: a rise of 5 puts the trunk
      // at 240. The body rests at 0, 0 and needs no such sum.
      for (const char* node : {"behind", "trunk"})
        follow(movement, node, "position", {"rise"},
               [&](const Values& v) { return text(rest_[node].x, rest_[node].y + v.at("rise")); });
      follow(movement, "lids", "opacity", {"closed"},
             [](const Values& v) { return text(255 * v.at("closed")); });
    }
  }

  // Writes the keys of one property. What a pose does not name goes on to the next one that does; a movement
  // begins and ends at rest unless its first and last pose say otherwise.
  template <class Write>
  void follow(const Movement& movement, const char* node, const char* property,
              std::initializer_list<const char*> names, Write write) {
    if (!rest_.contains(node)) return;
    bool moves = false;
    for (const auto& [frame, pose] : movement.poses) {
      // With poses at 0, 10 and 20 of which only the one at 10 names the value, keys come out at
      // all three, the outer ones with 0. A value that no pose names gets its key at frame 0
      // alone.
      const bool end = frame == 0 || (moves && frame == movement.poses.rbegin()->first);
      bool named = false;
      Values values;
      for (const char* name : names) {
        const auto found = pose.find(name);
        named |= found != pose.end();
        // Where a pose names x but not y, y is 0 and not what it was before.
        values[name] = found == pose.end() ? 0 : found->second;
      }
      if (!named && !end) continue;
      moves |= named;
      const char* curve = property == std::string("opacity") ? "none" : smooth;
      stage_.key(node, property, frame * movement.pace, write(values), curve);
    }
  }

  Puppet finish() {
    std::vector<Box> places;
    for (const Piece& piece : pieces_) places.push_back({0, 0, piece.box.width, piece.box.height});
    // pack sets the places, and places[i] has to go on belonging to pieces_[i].
    const Box size = pack(places, 512);
    Puppet puppet;
    puppet.armature = stage_.finish();
    puppet.picture = std::make_unique<Canvas>(size.width, size.height);
    std::ostringstream sheet;
    sheet << "<sheet image=\"" << std::filesystem::path(sheet_).stem().string() << ".png\">\n";
    for (size_t i = 0; i < places.size(); ++i) {
      puppet.picture->place(*pieces_[i].picture, places[i].x, places[i].y);
      sheet << "  <frame name=\"" << pieces_[i].name << "\" x=\"" << places[i].x << "\" y=\"" << places[i].y
            << "\" width=\"" << places[i].width << "\" height=\"" << places[i].height << "\"/>\n";
    }
    sheet << "</sheet>\n";
    puppet.sheet = sheet.str();
    return puppet;
  }

  Person person_;
  std::string sheet_;
  Stage stage_;
  std::map<std::string, Point> rest_;  // where the nodes stand when nothing moves them
  std::vector<Piece> pieces_;
};
}  // namespace

// A file that cannot be opened gives an empty text, and with it no movements.
std::string movementsText() {
  std::ifstream in(std::string(ART_FOLDER) + "/movements.txt");
  return {std::istreambuf_iterator<char>(in), {}};
}

Puppet makePuppet(int number, const std::string& sheet) {
  return Builder(number, sheet).build();
}
