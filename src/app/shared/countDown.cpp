#include "app/shared/countDown.h"

#include <utility>

#include "game/Language.h"
#include "game/ServerTime.h"

void countDown(Label& label, std::function<int()> left) {
  auto show = [&label, left = std::move(left)] {
    const int days = left();
    std::string time = ServerTime::countdown(ServerTime::leftOfDay());
    label.setText(days > 1 ? Language::text("main", "daysLeft", {std::to_string(days - 1), time}) : time);
  };
  show();
  label.animate([show, passed = 0.0f](float seconds) mutable {
    passed += seconds;
    if (passed < 1) return true;
    passed = 0;
    show();
    return true;
  });
}

int daysOfWeekLeft() {
  return 8 - ServerTime::getDate().weekday;
}
