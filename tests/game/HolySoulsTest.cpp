/*
 * Checks what fragments and materials buy for holy souls and where the buying stops.
 */
#include "game/HolySouls.h"

#include "game/Notices.h"
#include "tests/game/Rules.h"

TEST_F(Rules, FragmentsSummonAHolySoulOnce) {
  constexpr int soul = 7006, fragment = 30049;
  ASSERT_FALSE(HolySouls::find(soul));
  // Makes it exactly 29, one too few. With 31 more there are 60: the first summons takes 30, the
  // second nothing.
  player().gain(fragment, 29 - player().amount(fragment));
  HolySouls::summon(soul);
  EXPECT_FALSE(HolySouls::find(soul));
  player().gain(fragment, 31);
  HolySouls::summon(soul);
  HolySouls::summon(soul);
  ASSERT_TRUE(HolySouls::find(soul));
  EXPECT_EQ(player().amount(fragment), 30);
  EXPECT_EQ(player().souls.size(), 5u);
}

TEST_F(Rules, AFormationTechniqueHasAHighestLevel) {
  const Record& technique = HolySouls::techniqueOf(*HolySouls::find(7001));
  // Plenty of material, so the hundred tries stop at the highest level and not for want of it.
  for (const Reward& part : HolySouls::priceOfTechnique(1)) player().gain(part.item, 2000 * part.amount);
  for (int i = 0; i < 100; ++i) HolySouls::strengthen(technique);
  EXPECT_EQ(HolySouls::techniqueLevel(technique), HolySouls::mostTechniqueLevels);
  EXPECT_EQ(Notices::take().back().text, "阵法已达到最高等级");
}
