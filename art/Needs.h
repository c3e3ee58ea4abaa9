#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "art/Canvas.h"

enum class Role { Picture, Button, Tab, Mark, Bar, Track, Digits };
// In the order in which they win where one picture serves several.
enum class State { Normal, Selected, Pressed, Disabled };

// What the layouts tell about one picture.
struct Need {
  Role role = Role::Picture;
  State state = State::Normal;
  double width = 0, height = 0;  // the largest size it is drawn at, 0 where no node states one
  bool sized = true;             // every node that shows it states its size
  Box insets;                    // its nine-slice middle, in texture pixels
  double cellWidth = 0, cellHeight = 0;
  std::string of;      // the normal picture of the control that this is another state of
  std::string node;    // name of the first node that shows it
  std::string sheet;   // the sprite sheet it is a frame of
  bool alone = false;  // a node shows it from a file of its own
};

struct Armature {
  std::string name;
  std::map<std::string, bool> movements;  // to whether a node loops it
};

struct Needs {
  std::map<std::string, Need> pictures;
  std::map<std::string, Armature> armatures;  // by file
  std::set<std::string> particles;
};

Needs readNeeds(const std::vector<std::filesystem::path>& layoutFolders);
