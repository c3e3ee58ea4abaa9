/*
 * Checks where items can be got: that each has a source whose window has a layout, and that a
 * source's reason for being closed and its window follow the player's level and bag.
 */
#include "game/Sources.h"

#include <algorithm>

#include "engine/FileUtils.h"
#include "game/ConfigData.h"
#include "tests/game/Rules.h"

namespace {

Source called(int item, const std::string& name) {
  const std::vector<Source> all = sourcesOf(item);
  auto found = std::find_if(all.begin(), all.end(), [&](const Source& one) { return one.name == name; });
  return found == all.end() ? Source{} : *found;
}

}  // namespace

TEST_F(Rules, EveryItemComesFromSomewhereThatCanBeOpened) {
  for (const auto& [id, item] : ConfigData::table("st_item")) {
    const std::vector<Source> sources = sourcesOf(id);
    EXPECT_FALSE(sources.empty()) << id << ' ' << item.text("name");
    for (const Source& source : sources) {
      // The first word names the layout, the rest is passed to it: "ItemEarn 20013" needs
      // ItemEarn.xml.
      const std::string layout = source.window.substr(0, source.window.find(' '));
      EXPECT_FALSE(fullPath("res/screens/" + layout + ".xml").empty()) << layout;
    }
  }
}

TEST_F(Rules, AWayThatIsClosedSaysWhyAndComesLast) {
  constexpr int badge = 30047, crown = 39910, helmet = 10013;
  EXPECT_EQ(called(badge, "时空裂痕").closed, "");
  player().player_info.set("level", 5);
  EXPECT_EQ(called(badge, "时空裂痕").closed, "开启等级：40");
  EXPECT_NE(sourcesOf(crown).back().closed, "");

  // Sets the count to 49. One more makes 50, and the way leads to the bag instead of to earning
  // more.
  player().gain(20013, 50 - player().amount(20013) - 1);
  EXPECT_EQ(called(helmet, "破晓战盔碎片").window, "ItemEarn 20013");
  player().gain(20013, 1);
  EXPECT_EQ(called(helmet, "破晓战盔碎片").window, "BagUIall/BagUIView fragment");
}
