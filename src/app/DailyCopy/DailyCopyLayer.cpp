/*
 * Shows which two class battlefields belong to a weekday and opens the one that is tapped. The day
 * boxes and the change of the server's weekday both lead to showDay, which stores the day in
 * `day_`; enter later works out the class from that stored day.
 */
#include "app/DailyCopy/DailyCopyLayer.h"

#include <algorithm>
#include <utility>

#include "app/shared/Windows.h"
#include "engine/nodes/CheckBox.h"
#include "game/ConfigData.h"
#include "game/Dungeons.h"
#include "game/Language.h"
#include "game/ServerTime.h"

namespace {

constexpr int week = 7;
// Indexed by class number minus one, so class 1 takes 6005 and class 7 takes 6011.
constexpr int fighters[] = {6005, 6038, 6008, 6003, 6031, 6010, 6011};  // by their classes
constexpr float figureHeight = 190;

// Every class has two days.
std::string daysOf(int career) {
  // Days are searched in order, so the earlier one comes first. The remainder keeps the index
  // within the array: should a class turn up more often, later days overwrite earlier ones.
  std::string days[Dungeons::entries];
  size_t found = 0;
  for (int day = 1; day <= week; ++day) {
    for (int entry = 1; entry <= Dungeons::entries; ++entry) {
      if (Dungeons::careerOn(day, entry) == career)
        days[found++ % Dungeons::entries] = Language::text("daily", "day" + std::to_string(day));
    }
  }
  return Language::text("daily", "days", {days[0], days[1]});
}

}  // namespace

DailyCopyLayer::DailyCopyLayer() : ScreenLayer("DailyCopyUIall/DailyCopyUIView") {
  for (int day = 1; day <= week; ++day)
    uimap.at("CheckBox_" + std::to_string(day)).onTap([this, day] { showDay(day); });
  uimap.at("Image_baseMap_08").onTap([this] { enter(1); });
  uimap.at("Image_baseMap_09").onTap([this] { enter(2); });
  follow([this] {  // a new day shows itself
    const int now = ServerTime::getDate().weekday;
    // `today_` starts at 0, which no weekday box has, so the first run shows the current day.
    // Later runs with the same weekday change nothing and leave the player's own selection in
    // place.
    if (std::exchange(today_, now) != now) showDay(now);
  });
}

void DailyCopyLayer::showDay(int day) {
  day_ = day;
  for (int i = 1; i <= week; ++i) uimap.at<CheckBox>("CheckBox_" + std::to_string(i)).setSelected(i == day);
  const bool today = day == ServerTime::getDate().weekday;
  for (const char* word : {"Image_baseMap_14", "Image_baseMap_15"}) uimap.at(word).setVisible(today);
  for (int entry = 1; entry <= Dungeons::entries; ++entry) {
    const int career = Dungeons::careerOn(day, entry);
    const std::string number = "0" + std::to_string(entry);
    fill(*uimap.root, "Text_battle_" + number + "_N",
         Language::text("daily", "field", {ConfigData::get("st_career", career).text("name")}));
    fill(*uimap.root, "Text_tip_" + number, daysOf(career));
    showFigure(uimap.at("Node_armature_" + number), fighters[career - 1], figureHeight);
  }
}

// The shown day need not be today, so isOpen decides whether the window appears. The class number
// follows the window's name after a space.
void DailyCopyLayer::enter(int entry) {
  const int career = Dungeons::careerOn(day_, entry);
  if (Dungeons::isOpen(career))
    openWindow("DailyCopyUIall/DailyCopyUIView_classBattle " + std::to_string(career));
}
