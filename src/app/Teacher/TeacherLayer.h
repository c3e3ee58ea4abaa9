#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"
#include "game/Relations.h"

// The relations of school and partnership: finds somebody, or shows what the two do together.
class TeacherLayer : public ScreenLayer {
 public:
  TeacherLayer();

  void place() override;

 private:
  void choose(Relations::Kind kind);
  void show();
  void showRelation(const Record& other);
  void fillSide(const std::string& side, const char* role, const Record& player);
  void showTasks();
  void showOffer(float x, bool alone);
  void showCandidates();
  void showCards(const std::vector<const Record*>& players, const char* button,
                 const std::function<void(const std::string& player)>& action);
  void askForPartner();
  void askToEnd();

  Relations::Kind kind_ = Relations::School;
  enum List { Applied, Asking, Found } list_ = Found;
  size_t first_ = 0;  // of those found
};
