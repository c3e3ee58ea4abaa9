/*
 * Joins what the layouts need with what the tables describe into a list of tasks, each with a
 * path, a text drawn from its inputs and a function that writes the file. For a picture, need and
 * recipe are combined first, then the size is settled, then the task is added. The functions hold
 * what they need by value, so they can run after the Workshop is gone. Motif names from tables and
 * effects are checked while the list is built, because measuring and painting use the looked-up
 * motif without a test.
 */
#include "art/Workshop.h"

#include <fstream>
#include <future>
#include <set>
#include <sstream>

#include "art/Guess.h"
#include "art/Noise.h"
#include "art/Packing.h"
#include "art/People.h"
#include "art/Puppet.h"
#include "art/Tables.h"
#include "art/Words.h"
#include "art/motifs/Motifs.h"

namespace fs = std::filesystem;

namespace {
// Texture pixels per design unit. What a node draws in a stated box may be finer, for large displays; where
// the texture's own pixels count it may not.
double scaleOf(const Picture& p) {
  // An exact picture ignores a "scale" option. Otherwise a 140 by 56 button is painted at 1.5, and
  // one more than 600 wide or high at 1.
  const bool exact =
      !p.need.sized || p.need.insets.width > 0 || p.recipe.motif == "digits" || !p.need.sheet.empty();
  const bool large = p.width > 600 || p.height > 600;
  if (exact) return 1;
  if (const std::string scale = p.value("scale"); !scale.empty()) return std::atof(scale.c_str());
  return large ? 1 : 1.5;
}

void measure(Picture& p, const Motif& motif) {
  const Need& need = p.need;
  const Recipe& recipe = p.recipe;
  // The first source that states a size wins: cells, insets, the layout, the table, then the
  // motif's own size.
  if (need.cellWidth > 0) {
    p.width = need.cellWidth * 12, p.height = need.cellHeight;
  } else if (need.insets.width > 0) {
    // The insets' offset counts on both sides of the middle: an offset of 10 around a width of 4
    // gives 24.
    p.width = 2 * need.insets.x + need.insets.width, p.height = 2 * need.insets.y + need.insets.height;
  } else if (need.width > 0) {
    p.width = need.width, p.height = need.height;
  } else if (recipe.width > 0) {
    p.width = recipe.width, p.height = recipe.height;
  } else {
    p.height = motif.height;
    // A motif without a width grows with its text. The length is in bytes, and a common Chinese
    // character takes three in UTF-8, so "登录" at height 38 becomes 76 wide; no text gives the room
    // of one character.
    p.width = motif.width > 0 ? motif.width : motif.height * std::max<size_t>(1, recipe.words.size() / 3);
  }
}

// What is lit shows a switch that is on, even where a layout names it as a held button's look.
bool looksHeld(const Picture& p) {
  return p.need.state == State::Pressed && !p.has("lit");
}

void finish(Canvas& canvas, const Picture& p) {
  // The target colour takes the pixel's own alpha, so that the mix shifts the colour and leaves
  // the transparency.
  if (looksHeld(p)) canvas.recolour([](Colour c) { return mix(c, Colour(0.03, 0.03, 0.12, c.a), 0.28); });
  if (p.has("dim") || p.need.state == State::Disabled)
    canvas.recolour([](Colour c) {
      // The weights add up to 1, so a grey pixel keeps its brightness in this step.
      const double grey = 0.3 * c.r + 0.55 * c.g + 0.15 * c.b;
      return mix(Colour(grey, grey, grey * 1.08, c.a), Colour(0.25, 0.27, 0.33, c.a), 0.3);
    });
}

void paintMotif(Canvas& canvas, const Picture& p) {
  // A held button sinks by 4 percent of its height but 3 units at most: 2 at height 50, 3 at
  // height 200. The shift stays on this canvas's pen after the call.
  if (looksHeld(p)) cairo_translate(canvas.pen(), 0, std::min(3.0, p.height * 0.04));
  findMotif(p.recipe.motif)->paint(canvas, p);
}

// That many percent of the picture, as "X,Y,WIDTH,HEIGHT".
Box partOf(const Picture& p, const std::string& percent) {
  // On a 200 by 80 picture "0,30,100,70" gives a box at 0,24 that is 200 by 56. Numbers left out
  // keep the values set here.
  Box share{0, 0, 100, 100};
  std::sscanf(percent.c_str(), "%lf,%lf,%lf,%lf", &share.x, &share.y, &share.width, &share.height);
  return {p.width * share.x / 100, p.height * share.y / 100, p.width * share.width / 100,
          p.height * share.height / 100};
}

// The picture is a copy, so its new size stays in here. The motif lays itself out for the part
// instead of being squeezed into it, and having its own canvas keeps it from drawing beyond the
// part.
void paintWithin(Canvas& canvas, Picture smaller, Box part) {
  smaller.width = part.width;
  smaller.height = part.height;
  Canvas within(part.width, part.height, canvas.scale());
  paintMotif(within, smaller);
  canvas.place(within, part.x, part.y);
}

// What a picture bears beside its motif, as "WHAT,X,Y,SIZE": an icon, or the person with that number.
void drawAddition(Canvas& canvas, const Picture& p, const std::string& what) {
  // Without a comma the whole text is the name, and place and size keep their defaults.
  const size_t comma = std::min(what.find(','), what.size());
  double x = 50, y = 50, size = 10;
  std::sscanf(what.c_str() + comma, ",%lf,%lf,%lf", &x, &y, &size);
  // The size is a percentage of the width in both directions, so the box is square. On a 200 by 80
  // picture "coin,20,90,8" gives 16 by 16 at 32,64.
  size *= p.width / 100;
  const Box box{p.width * x / 100 - size / 2, p.height * y / 100 - size / 2, size, size};
  // A shape's name reads as 0 and falls through to the icon, so 0 cannot be a person's number.
  if (const int person = std::atoi(what.c_str()))
    canvas.rectangle(canvas.box().inset(6)).inside([&] { drawPerson(canvas, personOf(person), box, true); });
  else
    drawIcon(canvas, what.substr(0, comma), box, palette::gold);
}

void paint(Canvas& canvas, const Picture& p) {
  if (const std::string part = p.value("part"); !part.empty())
    paintWithin(canvas, p, partOf(p, part));
  else
    paintMotif(canvas, p);
  if (const std::string what = p.value("holds"); !what.empty()) {
    const size_t comma = std::min(what.find(','), what.size() - 1);
    // Starts from a fresh Picture, so the held motif gets none of the outer one's words, options
    // or seed.
    Picture held;
    held.recipe.motif = what.substr(0, comma);
    paintWithin(canvas, held, partOf(p, what.substr(comma + 1)));
  }
  if (const std::string part = p.value("words"); !part.empty())
    drawWords(canvas, p.recipe.words, partOf(p, part));
  if (const std::string what = p.value("bears"); !what.empty()) drawAddition(canvas, p, what);
  if (const double share = std::atof(p.value("fade").c_str()); share > 0) canvas.fadeEdges(share);
  // Comes last so that the held or disabled look also covers words and additions.
  finish(canvas, p);
}

// Lists what the painting depends on besides the code. An input newly used by paint() belongs in
// here too, or pictures that differ would have the same text.
std::string describe(const Picture& p) {
  std::ostringstream out;
  out << p.recipe.motif << ' ' << p.recipe.words << ' ' << p.width << 'x' << p.height << '*' << scaleOf(p)
      << ' ' << static_cast<int>(p.need.state) << ' ' << p.seed;
  for (const std::string& option : p.recipe.options) out << ' ' << option;
  return out.str();
}

void writeText(const fs::path& file, const std::string& text) {
  std::ofstream(file) << text;
}
// All three files are made at once, when the first of them is called for.
void addPerson(int number, const std::string& movements, std::vector<Task>& tasks) {
  const std::string path = "TX/people/" + std::to_string(number), sheet = path + ".plist";
  // Deferred work runs in the thread that first asks for it, and not at all if none does. The
  // shared future can be copied into all three tasks, and the puppet lives until the last of them
  // is gone.
  const auto puppet = std::async(std::launch::deferred, makePuppet, number, sheet).share();
  tasks.push_back({path + ".ExportJson", movements,
                   [puppet](const fs::path& file) { writeText(file, puppet.get().armature); }});
  tasks.push_back(
      {sheet, movements, [puppet](const fs::path& file) { writeText(file, puppet.get().sheet); }});
  tasks.push_back(
      {path + ".png", movements, [puppet](const fs::path& file) { puppet.get().picture->write(file); }});
}
}  // namespace

// Adds the effects' own files to the needs, so that they are made even if no layout names them. An
// armature that a layout names already keeps its entry, as try_emplace does not overwrite.
Workshop::Workshop(Needs needs) : needs_(std::move(needs)), recipes_(readTables()) {
  for (const std::string& file : effects_.files())
    if (file.ends_with(".ExportJson"))
      needs_.armatures.try_emplace(file);
    else
      needs_.particles.insert(file);
}

Picture Workshop::picture(const std::string& path) const {
  Picture p;
  p.path = path;
  if (const auto found = needs_.pictures.find(path); found != needs_.pictures.end()) p.need = found->second;
  // A picture with a recipe of its own uses it; otherwise it borrows the look of the one named in
  // "of". Recipe and seed then come from that look, while the state stays its own, so a disabled
  // button matches its normal one but for the grey.
  const std::string look = p.need.of.empty() || recipes_.contains(path) ? path : p.need.of;
  const auto found = recipes_.find(look);
  p.recipe = found != recipes_.end() ? found->second : guess(look, p.need);
  p.seed = hashOf(look);
  return p;
}

void Workshop::addPicture(const Picture& p, std::vector<Task>& tasks) const {
  tasks.push_back({p.path, describe(p), [p](const fs::path& file) {
                     Canvas canvas(p.width, p.height, scaleOf(p));
                     paint(canvas, p);
                     canvas.write(file);
                   }});
}

void Workshop::addSheet(const std::string& sheet, const std::vector<std::string>& names,
                        std::vector<Task>& tasks) const {
  std::vector<Picture> pictures;
  std::vector<Box> boxes;
  for (const std::string& name : names) {
    Picture& p = pictures.emplace_back(picture(name));
    measure(p, *findMotif(p.recipe.motif));
    boxes.push_back({0, 0, p.width, p.height});
  }
  // Sets the places in the boxes, so it must run before the text is written. Box i has to stay
  // with picture i, since both loops below pair them by index.
  const Box size = pack(boxes, 1024);
  const std::string image = fs::path(sheet).replace_extension(".png").string();
  std::ostringstream text;
  std::string inputs;
  text << "<sheet image=\"" << fs::path(image).filename().string() << "\">\n";
  for (size_t i = 0; i < boxes.size(); ++i) {
    // Sizes are rounded to whole pixels: 33.6 becomes 34.
    text << "  <frame name=\"" << pictures[i].path << "\" x=\"" << boxes[i].x << "\" y=\"" << boxes[i].y
         << "\" width=\"" << std::floor(boxes[i].width + 0.5) << "\" height=\""
         << std::floor(boxes[i].height + 0.5) << "\"/>\n";
    inputs += describe(pictures[i]) + '\n';
  }
  text << "</sheet>\n";
  // The sheet's text is complete already and serves as its own input text; only the image is left
  // to be painted later.
  tasks.push_back({sheet, text.str(), [text = text.str()](const fs::path& file) { writeText(file, text); }});
  tasks.push_back({image, inputs, [pictures, boxes, size](const fs::path& file) {
                     Canvas canvas(size.width, size.height);
                     for (size_t i = 0; i < boxes.size(); ++i) {
                       Canvas picture(boxes[i].width, boxes[i].height);
                       paint(picture, pictures[i]);
                       canvas.place(picture, boxes[i].x, boxes[i].y);
                     }
                     canvas.write(file);
                   }});
}

void Workshop::addEffect(const std::string& file, const Effect& effect, std::vector<Task>& tasks) const {
  tasks.push_back({file, effect.text, [text = effect.text](const fs::path& to) { writeText(to, text); }});
  for (const auto& [path, recipe] : effect.pictures) {
    Picture p;
    p.path = path;
    p.recipe = recipe;
    // Makes scaleOf() give 1, so the texture has just the pixels that measure() settles on.
    p.need.sized = false;
    p.seed = hashOf(path);
    const Motif* motif = findMotif(recipe.motif);
    // Has to be tested before the motif is used for measuring.
    if (!motif) throw std::runtime_error(file + ": no motif \"" + recipe.motif + "\"");
    measure(p, *motif);
    addPicture(p, tasks);
  }
}

std::vector<Task> Workshop::tasks() const {
  std::vector<Task> tasks;
  std::set<std::string> paths;
  std::map<std::string, std::vector<std::string>> sheets;
  for (const auto& [path, need] : needs_.pictures) {
    // A picture may be a frame in a sheet, a file of its own, or both.
    if (!need.sheet.empty()) sheets[need.sheet].push_back(path);
    if (need.alone) paths.insert(path);
  }
  for (const auto& [path, recipe] : recipes_) {
    if (!findMotif(recipe.motif)) throw std::runtime_error(path + ": no motif \"" + recipe.motif + "\"");
    // Table entries that no layout needs are painted as well. For those that a layout names, the
    // loop above has decided, so one that is only in a sheet gets no separate file.
    if (!needs_.pictures.contains(path)) paths.insert(path);
  }
  for (const std::string& path : paths) {
    Picture p = picture(path);
    measure(p, *findMotif(p.recipe.motif));
    addPicture(p, tasks);
  }
  for (const auto& [sheet, frames] : sheets) addSheet(sheet, frames, tasks);
  const std::string movements = movementsText();
  for (const int number : describedPeople()) addPerson(number, movements, tasks);
  for (const auto& [file, armature] : needs_.armatures)
    addEffect(file, effects_.armature(file, armature), tasks);
  for (const std::string& file : needs_.particles) addEffect(file, effects_.particles(file), tasks);
  // Effects share pictures, and layouts may name one of them: the first description holds.
  std::set<std::string> seen;
  std::erase_if(tasks, [&](const Task& task) { return !seen.insert(task.path).second; });
  return tasks;
}
