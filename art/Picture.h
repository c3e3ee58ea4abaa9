#pragma once

#include <string>
#include <vector>

#include "art/Canvas.h"
#include "art/Needs.h"

// What a picture shows: a motif with its options and words, from a table or guessed from the name.
struct Recipe {
  std::string motif;
  std::vector<std::string> options;
  std::string words;
  double width = 0, height = 0;  // 0 leaves the size to the layouts
};

// One picture on the painter's desk.
struct Picture {
  std::string path;
  Need need;
  Recipe recipe;
  double width = 0, height = 0;
  uint32_t seed = 0;  // the same for every state of one control

  std::string option(size_t i, const std::string& otherwise = "") const {
    return i < recipe.options.size() ? recipe.options[i] : otherwise;
  }
  bool has(const std::string& option) const {
    for (const std::string& o : recipe.options)
      if (o == option) return true;
    return false;
  }
  // The first option that is a colour's name.
  Colour tone(Colour otherwise) const {
    for (const std::string& o : recipe.options)
      if (const Colour colour = colourNamed(o, {0, 0, 0, 0}); colour.a > 0) return colour;
    return otherwise;
  }
  // What follows "KEY=" among the options.
  std::string value(const std::string& key) const {
    for (const std::string& o : recipe.options)
      if (o.starts_with(key + "=")) return o.substr(key.size() + 1);
    return "";
  }
  // How far along a frame of a flip book is, from "phase=FRAME/FRAMES".
  double phase() const {
    const std::string text = value("phase");
    const size_t slash = text.find('/');
    return slash == std::string::npos ? 0 : std::atof(text.c_str()) / std::atof(text.c_str() + slash + 1);
  }
  double number(size_t i, double otherwise) const {
    return i < recipe.options.size() ? std::atof(recipe.options[i].c_str()) : otherwise;
  }
};
