#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"
#include "game/Relations.h"

// Looks for a player by the ID and asks for a relation.
class TeacherSearchLayer : public ScreenLayer {
 public:
  // A "teacher" or a "partner".
  explicit TeacherSearchLayer(const std::string& role = "partner");

 private:
  void search();
  void show(const Record* found);

  Relations::Kind kind_;
};
