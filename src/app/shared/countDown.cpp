#include "app/shared/countDown.h"

#include "game/Language.h"
#include "game/ServerTime.h"

void countDown(Label& label, int days) {
  auto show = [&label, days] {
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
