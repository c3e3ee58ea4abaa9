/*
 * Checks how many pieces the materials in the bag allow.
 */
#include "game/Smelting.h"

#include "tests/game/Rules.h"

TEST_F(Rules, AsManyPiecesCanBeSmeltedAsTheSlotsCanBeFilledFor) {
  constexpr int target = 3;
  std::vector<int> items;
  for (int item : Smelting::materialsFor(target)) player().items.remove(item);
  // Keeps the ids that lengthen the list of materials, until there are twelve kinds.
  for (int item = 10001; items.size() < 12; ++item) {
    player().gain(item, 1);
    if (Smelting::materialsFor(target).size() > items.size()) items.push_back(item);
  }
  EXPECT_EQ(Smelting::most(target), 1);  // no two of a kind
  for (size_t i = 0; i < Smelting::slots; ++i) player().gain(items[i], 1);
  EXPECT_EQ(Smelting::most(target), 2);
  EXPECT_TRUE(Smelting::smelt(target, 2, {items.begin(), items.begin() + Smelting::slots}));
  player().gain(items[0], 2'000'000'000);
  // A slot keeps to one item for all pieces, so 2,000,000,000 are split over six slots.
  EXPECT_EQ(Smelting::most(target), 333'333'333);
}
