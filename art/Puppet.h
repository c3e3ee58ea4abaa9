#pragma once

#include <memory>
#include <string>

#include "art/Canvas.h"

// A person cut into pieces that turn around joints. art/movements.txt says how they move.
struct Puppet {
  std::string armature, sheet;      // the texts of both files
  std::unique_ptr<Canvas> picture;  // of the sheet
};

// `sheet` is the path that the armature finds its pieces by; the picture lies beside it.
Puppet makePuppet(int number, const std::string& sheet);

// Changes whenever people move otherwise.
std::string movementsText();
