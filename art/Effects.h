#pragma once

#include <map>
#include <string>
#include <vector>

#include "art/Needs.h"
#include "art/Picture.h"

// One thing that moves in one movement of an armature.
struct Part {
  std::string movement, kind;  // the kind of motion: "breathe", "spin", "fall"
  Recipe recipe;               // what moves; its options also hold the motion's numbers
};

// An animation or particle file and the pictures that it shows.
struct Effect {
  std::string text;
  std::map<std::string, Recipe> pictures;
};

// The effects that art/effects.txt describes; the rest gets a breathing glow or plain sparks.
class Effects {
 public:
  Effects();

  Effect armature(const std::string& file, const Armature& armature) const;
  Effect particles(const std::string& file) const;
  // Every file that the table names.
  std::vector<std::string> files() const;

 private:
  struct Entry {
    std::vector<Part> parts;
    std::string particles;
  };
  std::map<std::string, Entry> entries_;
};
