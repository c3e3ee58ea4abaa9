/*
 * Checks that equipment is made from fragments or from lesser pieces, that nothing is taken when
 * parts are missing, and that the table allows no endless profit.
 */
#include "game/Compounding.h"

#include <algorithm>
#include <functional>

#include "game/ConfigData.h"
#include "game/Items.h"
#include "tests/game/Rules.h"

namespace {

constexpr int lance = 10010, lanceFragment = 20010, axe = 10009, dagger = 10008, bow = 10006;

}  // namespace

TEST_F(Rules, EquipmentIsMadeOfFragmentsOrOfLesserPieces) {
  const double gold = player().player_info.number("gold");
  const int lances = player().amount(lance), fragments = player().amount(lanceFragment);
  // The fragments suffice here, so 40 of them go and no gold is spent. The second lance takes the
  // other way, with an axe, a bow, a dagger and 660 gold.
  EXPECT_TRUE(Compounding::make(lance));
  EXPECT_EQ(player().amount(lanceFragment), fragments - 40);
  EXPECT_EQ(player().player_info.number("gold"), gold);

  EXPECT_FALSE(Compounding::hasParts(lance));
  const int daggers = player().amount(dagger);
  EXPECT_FALSE(Compounding::make(lance));
  EXPECT_EQ(player().amount(dagger), daggers);  // nothing is taken while a part is missing
  player().gain(axe, 1);
  player().gain(bow, 1);
  EXPECT_TRUE(Compounding::make(lance));
  EXPECT_EQ(player().amount(lance), lances + 2);
  EXPECT_EQ(player().amount(dagger), daggers - 1);
  EXPECT_EQ(player().player_info.number("gold"), gold - 660);
}

TEST_F(Rules, TheWayToTheBestPieceHasSevenLevelsAndBringsNoGold) {
  // An item without parts counts 1, and another counts one more than its deepest part. The table
  // must hold no circle, or this would not end.
  const std::function<int(int)> levels = [&](int item) {
    int most = 0;
    for (const Reward& part : rewardsOf(ConfigData::get("st_compound", item), "part"))
      most = std::max(most, levels(part.item));
    return most + 1;
  };
  int longest = 0;
  for (const auto& [id, row] : ConfigData::table("st_compound")) {
    const std::vector<Reward> parts = rewardsOf(row, "part");
    longest = std::max(longest, levels(id));
    EXPECT_LE(parts.size(), 4u) << id;
    // Gold plus the price of the parts: 100 gold and two parts of 50 make 200, so the piece may be
    // priced at 200 at most.
    int worth = row.whole("gold");
    for (const Reward& part : parts) worth += part.amount * itemRecord(part.item).whole("price");
    EXPECT_GE(worth, itemRecord(id).whole("price")) << id;  // or it could be made and sold for ever
  }
  EXPECT_EQ(longest, 7);
}
