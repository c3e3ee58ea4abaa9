/*
 * Turns a text table of moving parts into animation and particle texts, along with the recipes of
 * the pictures they show. The constructor reads the table into entries_, which the other methods
 * only look up. armature() walks the parts in order, begins a movement on the stage when the name
 * changes, fills a Motion from the recipe's options and hands it to the function that the part's
 * kind selects. Those functions share nothing but the stage. Many end on the pose they began with,
 * so that a repeated movement shows no jump.
 */
#include "art/Effects.h"

#include <cmath>
#include <cstdio>
#include <fstream>
#include <numbers>
#include <pugixml.hpp>
#include <set>
#include <sstream>

#include "art/Noise.h"
#include "art/Stage.h"
#include "art/Tables.h"

namespace {
constexpr double pi = std::numbers::pi;

// The numbers of one motion, from the options of its part.
struct Motion {
  std::string image;
  double x = 0, y = 0;           // centre of the motion
  double width = 0, height = 0;  // of the area it fills
  double dx = 0, dy = 0;         // how far it goes
  int count = 1;
  uint32_t seed = 1;
};

void breathe(Stage& stage, const Motion& m) {
  const std::string node = stage.sprite(m.image, m.x, m.y);
  const double half = stage.length() / 2.0;
  // The first and last keys are the same, so the glow swells and shrinks without a break.
  for (const auto& [at, scale, opacity] :
       {std::tuple{0.0, 0.9, "130"}, {half, 1.08, "255"}, {half * 2, 0.9, "130"}}) {
    stage.key(node, "scale", at, text(scale, scale), smooth);
    stage.key(node, "opacity", at, opacity, smooth);
  }
}

void still(Stage& stage, const Motion& m) {
  stage.sprite(m.image, m.x, m.y);
}

void spin(Stage& stage, const Motion& m) {
  const std::string node = stage.sprite(m.image, m.x, m.y);
  stage.key(node, "rotation", 0, "0");
  // Only the sign of dx counts here; 0 turns the same way as a positive value.
  stage.key(node, "rotation", stage.length(), m.dx < 0 ? "-360" : "360");
}

// Rings that grow and fade, one after the other.
void ripple(Stage& stage, const Motion& m) {
  const double length = stage.length();
  for (int i = 0; i < m.count; ++i) {
    const std::string node = stage.sprite(m.image, m.x, m.y);
    // Births are spread evenly over the movement. With 120 frames and 3 rings they fall at 0, 40
    // and 80.
    const double shift = length * i / m.count;  // this ring's birth
    // Turns an age in frames into a frame of the movement, wrapping round the end: the ring born
    // at 80 is 60 frames old at frame 20.
    const auto at = [&](double age) { return std::fmod(age + shift, length); };
    // The ring born at 40 is already 80 frames old at frame 0, so 2/3 of its life is over. The
    // outer remainder makes the first ring start at 0 and not at 1.
    const double now = std::fmod(length - shift, length) / length;  // its age at frame 0
    const auto scale = [](double age) { return text(0.35 + age, 0.35 + age); };
    // Half a sine wave: 0 at birth and at the end, 235 halfway.
    const auto opacity = [](double age) { return text(std::round(235 * std::sin(age * pi))); };
    stage.key(node, "scale", 0, scale(now));
    stage.key(node, "opacity", 0, opacity(now));
    stage.key(node, "opacity", at(length / 2), opacity(0.5));
    if (shift > 0) {
      // The old ring reaches full size one frame before the new one starts small. The opacity is 0
      // at the birth, which hides the change.
      stage.jump(node, "scale", shift - 1, scale(1));
      stage.key(node, "scale", shift, scale(0));
      stage.key(node, "opacity", shift, "0");
    }
    // A shifted ring ends as it began at frame 0. The first ring simply finishes its life, fully
    // faded.
    stage.key(node, "scale", length, scale(shift > 0 ? now : 1));
    stage.key(node, "opacity", length, opacity(shift > 0 ? now : 1));
  }
}

// Things that cross the area by (dx, dy) again and again and fade in and out on the way.
void cross(Stage& stage, const Motion& m) {
  Random random(m.seed);
  const double length = stage.length();
  for (int i = 0; i < m.count; ++i) {
    // Half the way is taken off, so the random spot is the middle of the crossing and not its
    // start.
    const double x = m.x + m.width * random.between(-0.5, 0.5) - m.dx / 2;
    const double y = m.y + m.height * random.between(-0.5, 0.5) - m.dy / 2;
    // Starts sit in the middle of equal slots and on whole frames: 4 things in 120 frames start at
    // 15, 45, 75 and 105. A single one starts at 0.
    const double shift = m.count == 1 ? 0 : std::floor(length * (i + 0.5) / m.count);
    const double size = random.between(0.6, 1.1), turn = random.between(-200, 200);
    const std::string node = stage.sprite(m.image, x, y);
    const auto place = [&](double age) { return text(x + m.dx * age, y + m.dy * age); };
    // Rises over the first sixth of the way, stays at 255 and falls over the last sixth.
    const auto opacity = [](double age) {
      return text(std::round(255 * std::clamp(std::min(age, 1 - age) * 6, 0.0, 1.0)));
    };
    // With a start at 45 of 120 frames it has 75 frames behind it at frame 0, so 0.625 of the way.
    const double now = shift > 0 ? (length - shift) / length : 0;  // how far along it is at frame 0
    stage.key(node, "scale", 0, text(size, size));
    const auto pose = [&](double at, double age) {
      stage.key(node, "position", at, place(age));
      stage.key(node, "opacity", at, opacity(age));
      // Only things that move with a negative dy, in an area that has a height, also turn.
      if (m.dy < 0 && m.height > 0) stage.key(node, "rotation", at, text(turn * age));
    };
    pose(0, now);
    // The two corners of the fade need keys of their own. For a start at 45 they fall at 65 and at
    // 145, which wraps round to 25.
    for (const double age : {1.0 / 6, 5.0 / 6})
      stage.key(node, "opacity", std::fmod(shift + age * length, length), opacity(age));
    // The way ends one frame before it starts again. Opacity is 0 at both keys, so the leap back
    // is not seen.
    if (shift > 0) {
      pose(shift - 1, 1);
      pose(shift, 0);
    }
    pose(length, shift > 0 ? now : 1);
  }
}

void twinkle(Stage& stage, const Motion& m) {
  Random random(m.seed);
  const double length = stage.length(), life = length * 0.4;
  for (int i = 0; i < m.count; ++i) {
    const std::string node = stage.sprite(m.image, m.x + m.width * random.between(-0.5, 0.5),
                                          m.y + m.height * random.between(-0.5, 0.5));
    // Births are spread so that the last life ends with the movement. With 120 frames a life is
    // 48, and 4 sparks are born at 0, 24, 48 and 72. The lower bound of 1 avoids dividing by 0 for
    // a single spark.
    const double birth = (length - life) * i / std::max(1, m.count - 1), size = random.between(0.5, 1.1);
    // Keeps the later sparks hidden until they are born.
    stage.key(node, "opacity", 0, "0");
    for (const auto& [at, scale, opacity] :
         {std::tuple{birth, 0.1, "0"}, {birth + life / 2, size, "255"}, {birth + life, 0.1, "0"}}) {
      stage.key(node, "scale", at, text(scale, scale), smooth);
      stage.key(node, "opacity", at, opacity, smooth);
      // Turns by one for each frame of age.
      stage.key(node, "rotation", at, text(at - birth));
    }
  }
}

// Lights that run round an oval.
void orbit(Stage& stage, const Motion& m) {
  for (int i = 0; i < m.count; ++i) {
    const std::string node = stage.sprite(m.image, m.x, m.y);
    // Step 16 is a full turn on from step 0, so the round closes. The lights are set apart by
    // equal shares of a turn: two of them face each other.
    for (int step = 0; step <= 16; ++step) {
      const double angle = 2 * pi * (step / 16.0 + double(i) / m.count);
      stage.key(node, "position", stage.length() * step / 16.0,
                text(m.x + m.width / 2 * std::cos(angle), m.y - m.height / 2 * std::sin(angle)));
    }
  }
}

void shake(Stage& stage, const Motion& m) {
  const std::string node = stage.sprite(m.image, m.x, m.y);
  // Swings that die down, keyed 5 frames apart and back at 0 by frame 35. The key at the
  // movement's end holds that rest, so the movement should be longer than 35 frames.
  const double turns[] = {0, 7, -7, 6, -6, 4, -3, 0};
  for (int i = 0; i < 8; ++i) stage.key(node, "rotation", i * 5, text(turns[i]), smooth);
  for (const auto& [at, scale] : {std::pair{0.0, 1.0}, {10.0, 1.06}, {35.0, 1.0}})
    stage.key(node, "scale", at, text(scale, scale), smooth);
  stage.key(node, "rotation", stage.length(), "0");
}

void nudge(Stage& stage, const Motion& m) {
  const std::string node = stage.sprite(m.image, m.x, m.y);
  const double half = stage.length() / 2.0;
  stage.key(node, "position", 0, text(m.x, m.y), smooth);
  stage.key(node, "position", half, text(m.x + m.dx, m.y + m.dy), smooth);
  stage.key(node, "position", half * 2, text(m.x, m.y), smooth);
}

// Drops in from large, bounces and stays; a row of them lands one after the other.
void land(Stage& stage, const Motion& m) {
  // The width is split into the gaps between the pieces; a single piece has none, and the test
  // avoids dividing by 0.
  const double step = m.count > 1 ? m.width / (m.count - 1) : 0;
  for (int i = 0; i < m.count; ++i) {
    // Centres the row on m.x: 3 pieces over a width of 200 stand at -100, 0 and 100 from it.
    const std::string node = stage.sprite(m.image, m.x + (i - (m.count - 1) / 2.0) * step, m.y);
    const double start = i * 10;
    stage.key(node, "opacity", 0, "0");
    stage.key(node, "opacity", start, "0");
    // Fully visible after 8 frames, before the piece touches down at its smallest size at 12.
    stage.key(node, "opacity", start + 8, "255");
    // Shrinks past its true size, springs back over it and settles at 1. There is no way back to
    // the start, as the piece is meant to stay.
    for (const auto& [at, scale] : {std::pair{0.0, 2.6}, {12.0, 0.88}, {18.0, 1.1}, {24.0, 1.0}})
      stage.key(node, "scale", start + at, text(scale, scale), smooth);
  }
}

// A row that stands and gleams in turn.
void row(Stage& stage, const Motion& m) {
  const double step = m.count > 1 ? m.width / (m.count - 1) : 0, length = stage.length();
  for (int i = 0; i < m.count; ++i) {
    const std::string node = stage.sprite(m.image, m.x + (i - (m.count - 1) / 2.0) * step, m.y);
    // The first gleam waits a tenth of the movement. Each lasts 20 frames but the next starts
    // after 8, so neighbours overlap: with 120 frames they start at 12, 20, 28 and so on.
    const double start = length * 0.1 + i * 8;
    for (const auto& [at, scale] :
         {std::pair{0.0, 1.0}, {start, 1.0}, {start + 10, 1.18}, {start + 20, 1.0}, {length, 1.0}})
      stage.key(node, "scale", at, text(scale, scale), smooth);
  }
}

// Flares up and is gone.
void burst(Stage& stage, const Motion& m) {
  const std::string node = stage.sprite(m.image, m.x, m.y);
  const double length = stage.length();
  // Grows on while it fades after the peak at 0.3 of the movement, and ends invisible instead of
  // returning to its first size.
  for (const auto& [at, scale, opacity] :
       {std::tuple{0.0, 0.2, "0"}, {length * 0.3, 1.0, "255"}, {length, 1.5, "0"}}) {
    stage.key(node, "scale", at, text(scale, scale), smooth);
    stage.key(node, "opacity", at, opacity);
  }
}

void flicker(Stage& stage, const Motion& m) {
  const std::string node = stage.sprite(m.image, m.x, m.y);
  Random random(m.seed);
  const double steps = 8;
  for (int i = 0; i <= steps; ++i) {
    // Both ends are held at the plain size so that the random sizes between them join up when
    // repeated.
    const bool end = i == 0 || i == steps;
    stage.key(node, "scale", stage.length() * i / steps,
              end ? "1 1" : text(random.between(0.9, 1.08), random.between(0.88, 1.14)), smooth);
  }
}

using Play = void (*)(Stage&, const Motion&);
// A kind that is not in the map falls back to breathing, so a part always gets some motion.
Play playOf(const std::string& kind) {
  static const std::map<std::string, Play> plays{
      {"breathe", breathe}, {"still", still}, {"spin", spin},      {"ripple", ripple}, {"cross", cross},
      {"twinkle", twinkle}, {"orbit", orbit}, {"shake", shake},    {"nudge", nudge},   {"land", land},
      {"row", row},         {"burst", burst}, {"flicker", flicker}};
  const auto found = plays.find(kind);
  return found == plays.end() ? breathe : found->second;
}

// The key must open the option, so "x" does not pick up "dx=5". The first match wins, and text
// that is no number counts as 0.
double numberOf(const Recipe& recipe, const char* key, double otherwise) {
  const std::string start = std::string(key) + "=";
  for (const std::string& option : recipe.options)
    if (option.starts_with(start)) return std::atof(option.c_str() + start.size());
  return otherwise;
}

// A name of its own for every look, so that one picture serves all parts that look the same.
std::string pictureName(const Recipe& recipe) {
  // Options with "=" stay out of the name, so parts that differ only in how they move share a
  // picture.
  std::string name = recipe.motif;
  for (const std::string& option : recipe.options)
    if (option.find('=') == std::string::npos) name += "_" + option;
  // The words enter as a number below 100000, which keeps the name short and free of odd
  // characters.
  if (!recipe.words.empty()) name += "_" + std::to_string(hashOf(recipe.words) % 100000);
  return name + "_" + text(recipe.width) + "x" + text(recipe.height) +
         (recipe.motif == "scene" ? ".jpg" : ".png");
}

// Keeps the closing slash. Without a slash rfind gives npos, adding 1 wraps to 0, and the folder
// is empty.
std::string folderOf(const std::string& file) {
  return file.substr(0, file.rfind('/') + 1);
}
}  // namespace

Effects::Effects() {
  // If the table cannot be opened there are no entries, and every file gets the defaults.
  std::ifstream in(std::string(ART_FOLDER) + "/effects.txt");
  // The file that the indented lines below belong to. Map entries do not move when others are
  // added, so the pointer stays good. Indented lines before the first name are dropped.
  Entry* entry = nullptr;
  for (std::string line; std::getline(in, line);) {
    const size_t start = line.find_first_not_of(" \t");
    if (start == std::string::npos || line[start] == '#') continue;
    // A line that is not indented names a file, and the whole line is the key.
    if (start == 0) {
      entry = &entries_[line];
    } else if (entry && line[start] == '<') {
      entry->particles += line.substr(start) + "\n";
    } else if (entry) {
      std::vector<std::string> words = splitTableLine(line);
      // A part needs its movement, its kind and at least one word for the recipe; shorter lines
      // are skipped.
      if (words.size() < 3) continue;
      Part part{words[0], words[1], {}};
      words.erase(words.begin(), words.begin() + 2);
      part.recipe = recipeOf(words);
      entry->parts.push_back(part);
    }
  }
}

std::vector<std::string> Effects::files() const {
  std::vector<std::string> files;
  for (const auto& [file, entry] : entries_) files.push_back(file);
  return files;
}

Effect Effects::armature(const std::string& file, const Armature& armature) const {
  static const Recipe glow{"glow", {"gold"}, "", 120, 120};
  std::vector<Part> parts;
  if (const auto found = entries_.find(file); found != entries_.end()) parts = found->second.parts;
  std::set<std::string> known;
  for (const Part& part : parts) known.insert(part.movement);
  // A copy of what the table says, since the loop below appends to `parts` and must not read its
  // own additions.
  const std::vector<Part> described = parts;
  for (const auto& [movement, loops] : armature.movements) {
    if (known.contains(movement)) continue;
    // A movement that the table leaves out looks like the armature's first.
    for (Part part : described) {
      // Stops at the first part of another movement, so the parts of the first movement have to
      // stand together in the table.
      if (part.movement != described.front().movement) break;
      part.movement = movement;
      parts.push_back(part);
    }
    if (described.empty()) parts.push_back({movement, "breathe", glow});
  }

  Effect effect;
  const std::string stem = file.substr(file.rfind('/') + 1);
  // An armature without a name takes the file's, without folder and extension.
  Stage stage(armature.name.empty() ? stem.substr(0, stem.rfind('.')) : armature.name);
  std::string current;
  uint32_t seed = 1;
  for (const Part& part : parts) {
    const Recipe& recipe = part.recipe;
    // A movement begins only where the name changes, so its parts must be neighbours, and the
    // length comes from the first of them.
    if (part.movement != current)
      stage.begin(current = part.movement, static_cast<int>(numberOf(recipe, "frames", 120)));
    Motion motion;
    motion.image = folderOf(file) + pictureName(recipe);
    motion.x = numberOf(recipe, "x", 0), motion.y = numberOf(recipe, "y", 0);
    motion.width = numberOf(recipe, "over", 0), motion.height = numberOf(recipe, "high", 0);
    motion.dx = numberOf(recipe, "dx", 0), motion.dy = numberOf(recipe, "dy", 0);
    motion.count = static_cast<int>(numberOf(recipe, "n", part.kind == "ripple" ? 3 : 1));
    // Each part gets another seed: 977, 1954 and so on. The seeds follow the order, so a part put
    // in earlier changes the random places of those after it.
    motion.seed = seed++ * 977;
    playOf(part.kind)(stage, motion);
    // Parts with the same picture name meet in one entry, so that picture is listed once.
    effect.pictures[motion.image] = recipe;
  }
  effect.text = stage.finish();
  return effect;
}

Effect Effects::particles(const std::string& file) const {
  const auto found = entries_.find(file);
  const std::string image = folderOf(file) + "spark.png";
  Effect effect;
  if (found != entries_.end() && !found->second.particles.empty()) {
    effect.text = found->second.particles;
    // Searches from the start after each replacement, so the image path must not contain the mark
    // itself. The 6 is the mark's length.
    for (size_t at; (at = effect.text.find("$IMAGE")) != std::string::npos;)
      effect.text.replace(at, 6, image);
  } else {
    effect.text =
        "<particles image=\"" + image +
        "\" rate=\"20\" life=\"1.6+-0.6\" area=\"80 20\" speed=\"40+-20\" angle=\"90+-20\" gravity=\"0 10\" "
        "size=\"14+-6 2\" spin=\"0\" colour=\"255 215 130 255\" colour-end=\"255 140 40 0\"/>\n";
  }
  // Listed for table texts and the default alike, under one name per folder.
  effect.pictures[image] = {"glow", {"white"}, "", 32, 32};
  return effect;
}
