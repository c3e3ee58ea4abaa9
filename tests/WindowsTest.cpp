#include "app/shared/Windows.h"

#include "engine/Stage.h"
#include "tests/Player.h"

namespace {
using Windows = Player;
}  // namespace

TEST_F(Windows, EveryLayoutOpensAsAWindow) {
  start("MainUIView");
  const size_t before = Stage::get().scene().children().size();
  for (const std::string& layout : layoutPaths()) {
    SCOPED_TRACE(layout);
    EXPECT_NO_THROW(openWindow(layout));
    Stage::get().frame(0);
    while (Stage::get().scene().children().size() > before)
      Stage::get().scene().children().back()->removeFromParent();
  }
}
