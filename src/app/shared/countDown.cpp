#include "app/shared/countDown.h"

#include <utility>

#include "game/Language.h"
#include "game/ServerTime.h"

void countDown(Label& label, std::function<int()> days) {
  auto show = [&label, days = std::move(days)] {
    const std::string time = ServerTime::countdown(ServerTime::leftOfDay());
    const int left = days();
    label.setText(left > 1 ? Language::text("main", "daysLeft", {std::to_string(left - 1), time}) : time);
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
