#pragma once

#include <map>
#include <pugixml.hpp>
#include <string>
#include <vector>

// Numbers as layout files have them.
std::string text(double value);
std::string text(double a, double b);

constexpr const char* smooth = "0.42 0 0.58 1";  // eases in and out

// Writes one armature file: movements follow one another on its timeline.
class Stage {
 public:
  explicit Stage(const std::string& name);

  // For nodes that stand in every movement.
  pugi::xml_node root() { return root_; }

  void begin(const std::string& movement, int length);
  int length() const { return ranges_.back().to - start_; }

  // Adds a picture that shows only in the current movement.
  std::string sprite(const std::string& image, double x, double y);

  // `at` counts from the movement's first frame.
  void key(const std::string& node, const std::string& property, double at, const std::string& value,
           const char* curve = "");
  void jump(const std::string& node, const std::string& property, double at, const std::string& value);

  std::string finish();

 private:
  struct Range {
    std::string name;
    int from, to;
  };
  struct Key {
    std::string value, curve;
  };

  pugi::xml_document document_;
  pugi::xml_node root_;
  std::vector<Range> ranges_;
  std::map<std::string, size_t> shown_;  // the movement of every sprite
  std::map<std::pair<std::string, std::string>, std::map<int, Key>> keys_;
  int start_ = 0, count_ = 0;
};
