/*
 * Renews a label's text through an animation on that label; countDown feeds it timeLeft, asking
 * for the number of days again each time.
 */
#include "app/shared/countDown.h"

#include <utility>

#include "game/Language.h"
#include "game/ServerTime.h"

void showEverySecond(Label& label, std::function<std::string()> text) {
  label.setText(text());
  label.animate([&label, text = std::move(text), passed = 0.0f](float seconds) mutable {
    passed += seconds;
    if (passed < 1) return true;
    passed = 0;
    label.setText(text());
    return true;
  });
}

std::string timeLeft(int days) {
  const std::string time = ServerTime::countdown(ServerTime::leftOfDay());
  // Today counts as one of the days: 3 shows two days plus the rest of today, 1 or less just the
  // time.
  return days > 1 ? Language::text("main", "daysLeft", {std::to_string(days - 1), time}) : time;
}

void countDown(Label& label, std::function<int()> days) {
  showEverySecond(label, [days = std::move(days)] { return timeLeft(days()); });
}
