/*
 * Works out from a servant's record, its grade and its career which skills are open, at what
 * level, and which table row and picture belong to them.
 */
#include "game/Skills.h"

#include <algorithm>

#include "game/ConfigData.h"
#include "game/Servants.h"

int Skills::colourFor(int place) {
  static constexpr int colours[] = {1, 2, 3, 5};
  // Places run from 1 to 4. Colour 4 opens nothing new; the last skill waits for 5.
  return colours[place - 1];
}

bool Skills::unlocked(const Record& servant, int place) {
  return Servants::gradeOf(servant).whole("colour") >= colourFor(place);
}

int Skills::level(const Record& servant, int place) {
  // An open skill with no level noted yet counts as level 1.
  return unlocked(servant, place) ? std::max(1, servant.whole("skill" + std::to_string(place))) : 0;
}

int Skills::opened(const Record& before, const Record& after) {
  for (int place = 1; place <= count; ++place) {
    // Stops at the lowest place, even if an advance opens several.
    if (!unlocked(before, place) && unlocked(after, place)) return place;
  }
  return 0;
}

const Record& Skills::row(int servant, int place) {
  return ConfigData::get("st_skill", Servants::listed(Servants::careerOf(servant), "skills", place));
}

std::string Skills::icon(int servant, int place) {
  return "UI/icon/jineng/" + std::to_string(Servants::listed(Servants::careerOf(servant), "icons", place)) +
         ".png";
}
