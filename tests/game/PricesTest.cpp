#include <functional>

#include "game/Items.h"
#include "game/Strengthening.h"
#include "game/Tasks.h"
#include "game/Tollgates.h"
#include "tests/game/Rules.h"

// Two windows, or a question that waits past midnight, can ask for the same thing again.
TEST_F(Rules, NothingIsPaidForWhatThePlayerHasAlready) {
  const Record &hidden = *Tollgates::ofChapter(1).back(), &mission = *Tasks::ofKind("epic").back();
  player().vip_info.set("vip_level", 10);  // completes as many missions as it likes
  for (int item : {Items::gold, Items::diamond, 30003}) player().gain(item, 1'000'000);
  Tollgates::win(hidden, 3, Tollgates::triesLeft(hidden));
  const struct {
    const char* name;
    std::function<void()> buy;
  } all[] = {{"tries", [&] { Tollgates::buyTries(hidden); }},
             {"mission", [&] { Tasks::complete(mission); }},
             {"strengthening", [] { Strengthening::strengthen(1, 1); }}};
  for (const auto& [name, buy] : all) {
    const int before = player().amount(Items::diamond);
    buy();
    const int after = player().amount(Items::diamond);
    EXPECT_LT(after, before) << name;
    buy();
    EXPECT_EQ(player().amount(Items::diamond), after) << name;
  }
}
