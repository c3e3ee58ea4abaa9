/*
 * Gathers movements, sprites and keys in maps and turns them into one XML tree at the end. A
 * movement has to be begun before a sprite or key is added, since both place themselves by the
 * current range. Finishing first adds the keys that hide each sprite outside its own movement,
 * then writes the ranges and tracks. It appends to the document, so a second call would add a
 * second timeline.
 */
#include "art/Stage.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <sstream>

std::string text(double value) {
  char buffer[32];
  // Adding 0.0 turns a negative zero into a plain one: -0.0001 gives "0", not "-0".
  std::snprintf(buffer, sizeof buffer, "%.6g", std::round(value * 1000) / 1000 + 0.0);
  return buffer;
}

std::string text(double a, double b) {
  return text(a) + " " + text(b);
}

Stage::Stage(const std::string& name) : root_(document_.append_child("root")) {
  root_.append_attribute("name") = name.c_str();
}

void Stage::begin(const std::string& movement, int length) {
  // The end frame belongs to the movement, so lengths 10 and 5 give the ranges 0 to 10 and 11 to
  // 16.
  start_ = ranges_.empty() ? 0 : ranges_.back().to + 1;
  ranges_.push_back({movement, start_, start_ + length});
}

std::string Stage::sprite(const std::string& image, double x, double y) {
  pugi::xml_node node = root_.append_child("sprite");
  const std::string name = "part_" + std::to_string(++count_);
  node.append_attribute("name") = name.c_str();
  if (x != 0) node.append_attribute("x") = text(x).c_str();
  if (y != 0) node.append_attribute("y") = text(y).c_str();
  node.append_attribute("image") = image.c_str();
  shown_[name] = ranges_.size() - 1;
  key(name, "opacity", 0, "255");
  return name;
}

void Stage::key(const std::string& node, const std::string& property, double at, const std::string& value,
                const char* curve) {
  // In a movement from frame 11 with length 5, 2.6 lands on frame 14 and 9 is held at 16. A later
  // key on the same frame replaces the earlier one.
  const int frame = start_ + static_cast<int>(std::lround(std::clamp(at, 0.0, double(length()))));
  keys_[{node, property}][frame] = {value, curve};
}

void Stage::jump(const std::string& node, const std::string& property, double at, const std::string& value) {
  key(node, property, at, value, "none");
}

std::string Stage::finish() {
  for (const auto& [node, movement] : shown_) {
    std::map<int, Key>& opacity = keys_[{node, "opacity"}];
    // The map is not empty, as sprite() has set a key. This has to come before the loop, whose key
    // for a later movement would otherwise be the last one.
    opacity.rbegin()->second.curve = "none";  // does not fade towards the next movement
    for (size_t i = 0; i < ranges_.size(); ++i)
      if (i != movement) opacity[ranges_[i].from] = {"0", "none"};
  }
  pugi::xml_node timeline = root_.append_child("timeline");
  timeline.append_attribute("duration") = ranges_.empty() ? 0 : ranges_.back().to;
  timeline.append_attribute("speed") = "1";
  for (const Range& range : ranges_) {
    pugi::xml_node node = timeline.append_child("range");
    node.append_attribute("name") = range.name.c_str();
    node.append_attribute("from") = range.from;
    node.append_attribute("to") = range.to;
  }
  for (const auto& [target, keys] : keys_) {
    pugi::xml_node track = timeline.append_child("track");
    track.append_attribute("node") = target.first.c_str();
    track.append_attribute("property") = target.second.c_str();
    for (const auto& [frame, key] : keys) {
      pugi::xml_node node = track.append_child("key");
      node.append_attribute("frame") = frame;
      node.append_attribute("value") = key.value.c_str();
      if (key.curve == "none")
        node.append_attribute("tween") = "no";
      else if (!key.curve.empty())
        node.append_attribute("curve") = key.curve.c_str();
    }
  }
  std::ostringstream out;
  document_.save(out, "  ", pugi::format_default | pugi::format_no_declaration);
  return out.str();
}
