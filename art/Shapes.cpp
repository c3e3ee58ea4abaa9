/*
 * Draws shapes that are described as text. The files are read once, on the first question for a
 * shape, into lists of layers that stay for the rest of the run. drawShape stretches the grid of
 * 100 by 100 over the box and sends the layers through paintLayer in their order, where colourOf
 * finds the colours and addPath hands the path to cairo. addPath knows nothing of shapes and also
 * serves callers with a path of their own.
 */
#include "art/Shapes.h"

#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <vector>

namespace {
struct Layer {
  std::string kind;
  std::vector<std::string> words;
  std::string path;
  std::string body;  // the path of the solid or form before it, which shades stay inside
  bool mirrored = false;
};
using Shape = std::vector<Layer>;

// Splits "form skin 1.2 M10 20 L30 40" into the kind, the words "skin" and "1.2", and the path
// from the M on.
Layer parseLayer(std::string line) {
  Layer layer;
  if (line[0] == '|') {
    layer.mirrored = true;
    line.erase(0, 1);
  }
  std::istringstream in(line);
  in >> layer.kind;
  std::string word;
  while (in >> word) {
    // A path begins with a capital M or O that no letter follows, so a name such as "Oak" remains
    // a word.
    const bool path = std::strchr("MO", word[0]) && (word.size() == 1 || !std::isalpha(word[1]));
    if (path) {
      std::string rest;
      std::getline(in, rest);
      layer.path = word + rest;
      break;
    }
    layer.words.push_back(word);
  }
  return layer;
}

std::map<std::string, Shape> readShapes() {
  std::map<std::string, Shape> shapes;
  for (const auto& file : std::filesystem::directory_iterator(std::string(ART_FOLDER) + "/shapes")) {
    std::ifstream in(file.path());
    // Starts empty for each file, so layers above its first "shape" line are ignored. The pointer
    // stays good while other shapes are added, as a map does not move its entries.
    Shape* shape = nullptr;
    for (std::string line; std::getline(in, line);) {
      const size_t start = line.find_first_not_of(" \t");
      if (start == std::string::npos || line[start] == '#') continue;
      line.erase(0, start);
      if (line.starts_with("shape "))
        shape = &shapes[line.substr(6)];
      else if (shape) {
        Layer layer = parseLayer(line);
        const bool body = layer.kind == "solid" || layer.kind == "form";
        // Handed from layer to layer, so a shade finds its body even when a line or a glow stands
        // between them.
        if (!body && !shape->empty()) layer.body = shape->back().body;
        if (body) layer.body = layer.path;
        shape->push_back(std::move(layer));
      }
    }
  }
  return shapes;
}

const std::map<std::string, Shape>& allShapes() {
  // Read only once; changes to the files while the program runs are not seen.
  static const std::map<std::string, Shape> shapes = readShapes();
  return shapes;
}

Colour colourOf(const std::string& word, const Colours& colours) {
  if (word[0] == '#') {
    const uint32_t value = static_cast<uint32_t>(std::strtoul(word.c_str() + 1, nullptr, 16));
    // More than six digits carry the opacity in the last two: "#ff000080" is ff0000 at 128 / 255,
    // about a half.
    return word.size() > 7 ? Colour(value >> 8, (value & 255) / 255.0) : Colour(value);
  }
  // These signs end a name, so no colour name may contain them. "skin--:50" looks up "skin",
  // darkens it twice and makes it half transparent.
  const size_t end = word.find_first_of("+-:");
  const auto found = colours.find(word.substr(0, end));
  // An unknown name gives a bluish grey instead of an error.
  Colour colour = found == colours.end() ? Colour(0.5, 0.5, 0.6) : found->second;
  // Without a sign `end` is the largest size_t, and the loop does not run.
  for (size_t i = end; i < word.size() && word[i] != ':'; ++i)
    colour = word[i] == '+' ? lighter(colour, 0.25) : darker(colour, 0.25);
  if (const size_t opacity = word.find(':'); opacity != std::string::npos)
    colour.a = std::atof(word.c_str() + opacity + 1) / 100;
  return colour;
}

// Begins and ends without a path, so nothing of one layer runs into the next. A missing first
// colour throws, a missing number takes its default, and an unknown kind paints nothing.
void paintLayer(Canvas& canvas, const Layer& layer, const Colours& colours) {
  const auto colour = [&](size_t i) { return colourOf(layer.words.at(i), colours); };
  const auto number = [&](size_t i, double otherwise) {
    return layer.words.size() > i ? std::atof(layer.words[i].c_str()) : otherwise;
  };
  canvas.clear();
  addPath(canvas, layer.path.c_str());
  if (layer.kind == "solid") {
    const std::string& name = layer.words.at(0);
    // A colour from the caller goes before a material of the same name.
    const bool open = name[0] == '#' || colours.contains(name.substr(0, name.find_first_of("+-:")));
    canvas.solid(open ? materialOf(colour(0)) : material(name), number(1, 1.6));
  } else if (layer.kind == "flat") {
    canvas.fill(colour(0));
  } else if (layer.kind == "down") {
    canvas.fillDown(colour(0), colour(1));
  } else if (layer.kind == "line") {
    canvas.stroke(colour(0), number(1, 2));
  } else if (layer.kind == "soft") {
    canvas.soft(colour(0), number(1, 6));
  } else if (layer.kind == "form") {
    const Colour c = colour(0);
    // Half of a stroke falls inside the path, where the fill then covers it. Twice the width
    // therefore leaves the wanted edge outside, and the stroke has to come first.
    canvas.stroke(darker(mix(c, {0x7a2f3c}, 0.25), 0.5), 2 * number(1, 0.8));
    // Squaring pulls the parts of a colour away from each other: 0.8, 0.5, 0.4 becomes 0.64, 0.25,
    // 0.16.
    const Colour deep(c.r * c.r, c.g * c.g, c.b * c.b);  // darker and richer, not greyer
    canvas.fillDown(lighter(c, 0.16), c, mix(c, deep, 0.3));
  } else if (layer.kind == "shade") {
    // The shade's own path was added above and would otherwise count as part of the body.
    canvas.clear();
    addPath(canvas, layer.body.c_str());
    canvas.inside([&] {
      addPath(canvas, layer.path.c_str());
      canvas.soft(colour(0), number(1, 4)).clear();
    });
  }
  canvas.clear();
}
}  // namespace

bool hasShape(const std::string& name) {
  return allShapes().contains(name);
}

bool drawShape(Canvas& canvas, const std::string& name, Box box, const Colours& colours) {
  const auto found = allShapes().find(name);
  if (found == allShapes().end()) return false;
  cairo_t* pen = canvas.pen();
  cairo_save(pen);
  cairo_translate(pen, box.x, box.y);
  cairo_scale(pen, box.width / 100, box.height / 100);
  for (const Layer& layer : found->second) {
    paintLayer(canvas, layer, colours);
    if (!layer.mirrored) continue;
    cairo_save(pen);
    // x becomes 100 - x, so 30 lands on 70. The mirror image follows its layer at once, so later
    // layers cover both halves.
    cairo_translate(pen, 100, 0);
    cairo_scale(pen, -1, 1);
    paintLayer(canvas, layer, colours);
    cairo_restore(pen);
  }
  cairo_restore(pen);
  return true;
}

// Walks through the text with `p` and keeps the current point in x, y. Numbers without a new
// letter repeat the last command.
void addPath(Canvas& canvas, const char* p) {
  cairo_t* pen = canvas.pen();
  double x = 0, y = 0, startX = 0, startY = 0;
  double lastX = 0, lastY = 0;  // the last control point, which S and T mirror
  char command = 0;
  const auto skip = [&] {
    while (*p && (std::isspace(static_cast<unsigned char>(*p)) || *p == ',')) ++p;
  };
  const auto number = [&] {
    skip();
    char* end = nullptr;
    const double value = std::strtod(p, &end);
    // Where no number can be read, `p` jumps to the end and the path stops there with a 0.
    p = end == p ? p + std::strlen(p) : end;
    return value;
  };
  for (skip(); *p; skip()) {
    if (std::isalpha(static_cast<unsigned char>(*p))) command = *p++;
    const bool relative = std::islower(static_cast<unsigned char>(command));
    // Taken before x and y change: all points of a relative curve count from where the curve
    // begins.
    const double ox = relative ? x : 0, oy = relative ? y : 0;
    const char kind = static_cast<char>(std::toupper(command));
    // Commands without a control point leave the current point in its place, so an S or T after a
    // line mirrors nothing and starts at that point.
    double cx = x, cy = y;
    if (kind == 'M') {
      // The commas keep the numbers in order. As arguments of one call they could be read in any
      // order.
      x = ox + number(), y = oy + number();
      cairo_move_to(pen, startX = x, startY = y);
      // Further pairs after a move are lines.
      command = relative ? 'l' : 'L';
      cx = x, cy = y;
    } else if (kind == 'L') {
      x = ox + number(), y = oy + number();
      cairo_line_to(pen, cx = x, cy = y);
    } else if (kind == 'H') {
      cairo_line_to(pen, cx = x = ox + number(), cy = y);
    } else if (kind == 'V') {
      cairo_line_to(pen, cx = x, cy = y = oy + number());
    } else if (kind == 'C' || kind == 'S') {
      // With the point at 50 and the last control at 40, the mirrored one is at 60.
      double ax = 2 * x - lastX, ay = 2 * y - lastY;
      if (kind == 'C') ax = ox + number(), ay = oy + number();
      cx = ox + number(), cy = oy + number();
      x = ox + number(), y = oy + number();
      cairo_curve_to(pen, ax, ay, cx, cy, x, y);
    } else if (kind == 'Q' || kind == 'T') {
      const double fromX = x, fromY = y;
      cx = 2 * x - lastX, cy = 2 * y - lastY;
      if (kind == 'Q') cx = ox + number(), cy = oy + number();
      x = ox + number(), y = oy + number();
      // cairo knows only cubic curves. From 0 to 60 with the control at 30, the two new controls
      // are 20 and 40.
      cairo_curve_to(pen, fromX + (cx - fromX) * 2 / 3, fromY + (cy - fromY) * 2 / 3, x + (cx - x) * 2 / 3,
                     y + (cy - y) * 2 / 3, x, y);
    } else if (kind == 'O') {
      // Its numbers count from the grid's zero even in lower case, and the current point stays.
      const double mx = number(), my = number(), rx = number(), ry = number();
      canvas.ellipse(mx, my, rx, ry);
    } else if (kind == 'Z') {
      cairo_close_path(pen);
      // A relative command after this counts from the start of the closed part.
      cx = x = startX, cy = y = startY;
    } else {
      // Any other letter, the arc's A among them, ends the reading; what was added before stays.
      return;
    }
    lastX = cx, lastY = cy;
  }
}
