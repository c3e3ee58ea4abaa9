/*
 * Shows the mark that fits the task's present state, hides the others and lets the button claim
 * the task.
 */
#include "app/shared/showClaim.h"

#include "app/shared/KQutil.h"

void showClaim(Node& row, const Record& task) {
  const Tasks::State state = Tasks::state(task);
  Layout map = KQutil::createMap(row);
  map.at("Image_unAchieve").setVisible(state == Tasks::State::Going);
  map.at("Button_get").setVisible(state == Tasks::State::Claimable);
  map.at("Image_got").setVisible(state == Tasks::State::Claimed);
  // The record is held by reference, so it must outlive the button.
  map.at("Button_get").onTap([&task] { Tasks::claim(task); });
}
