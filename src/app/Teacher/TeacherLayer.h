#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"
#include "game/Relations.h"

// The relations with a student and with a partner: finds one, or shows what the two do together.
class TeacherLayer : public ScreenLayer {
 public:
  TeacherLayer();

 private:
  void showTasks();
  void show(Relations::Kind kind);
  void showRelation(const Record& other);
  void showCandidates();
  void fillSide(const std::string& side, const char* role, const Record& player);
  void showCards(const std::vector<const Record*>& players, const char* button,
                 std::function<void(const Record&)> action);
  void accept(const Record& player);
  void sendReward();
  void askToEnd();

  Relations::Kind kind_ = Relations::Student;
  std::string list_ = "CheckBox_searchTeacher_partner";  // of the search for a partner
  size_t first_ = 0;                                     // of those found
};
