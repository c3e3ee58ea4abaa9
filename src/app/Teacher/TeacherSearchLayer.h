#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// Looks for a player by the ID and asks for a relation.
class TeacherSearchLayer : public ScreenLayer {
 public:
  TeacherSearchLayer();

 private:
  void search();
  void show(const Record* found);
};
