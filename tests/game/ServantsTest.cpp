/*
 * Takes servants of the sample player through rebirth, skills, runes, treasures and teaching,
 * mostly to find where each of these stops. The usual pattern is to give more than enough of the
 * means, try more often than can succeed, and then check both the level reached and what was used
 * up. This way a refused try that still takes its price is noticed too.
 */
#include "game/Servants.h"

#include "fight/BattleLogic.h"
#include "game/Bag.h"
#include "game/Battles.h"
#include "game/ConfigData.h"
#include "game/Equipment.h"
#include "game/Items.h"
#include "game/Rebirth.h"
#include "game/Runes.h"
#include "game/Skills.h"
#include "game/Strength.h"
#include "game/Treasures.h"
#include "tests/game/Rules.h"

namespace {

class ServantsTest : public Rules {
 protected:
  // The id must belong to a servant the player has, since the result of find is dereferenced at
  // once.
  static Record& servant(int id) { return *Servants::find(id); }
};

}  // namespace

TEST_F(ServantsTest, AreRebornOnceTheyHaveComeFarEnoughAndNotForEver) {
  Record& all = servant(6004);
  // Enough for a hundred rebirths, so the money is neither why the first try fails nor what ends
  // the loop below.
  player().player_info.set("diamond", 100 * Rebirth::price);
  EXPECT_FALSE(Rebirth::begin(all, true));
  all.set("level", 100);
  all.set("grade", 14);
  for (int slot = 1; slot <= Equipment::slots; ++slot) all.set("slot" + std::to_string(slot), "yes");
  const int power = Strength::powerOf(all);
  int times = 0;
  while (Rebirth::begin(all, true)) ++times;
  EXPECT_EQ(times, Rebirth::most);
  EXPECT_GT(Strength::powerOf(all), power);
  // One price for each success; the refused tries at both ends took nothing.
  EXPECT_EQ(player().amount(2), (100 - times) * Rebirth::price);

  // The loop used up the rebirths, so the count goes back to 0. With false the servant starts over
  // at level 1 and loses what it wore.
  all.set("reborn", 0.0);
  all.set("rune1", 32);
  EXPECT_TRUE(Rebirth::begin(all, false));
  EXPECT_EQ(all.whole("level"), 1);
  EXPECT_EQ(Runes::highest(all, 1), 32);  // which it keeps
  EXPECT_FALSE(all.has("slot1"));
  EXPECT_EQ(all.whole("breakthrough"), 4);
}

TEST_F(ServantsTest, RaiseOnlyWhatIsOpenAndWithinTheirLevel) {
  Record& archer = servant(6007);  // of level 38, whose last skill is locked
  EXPECT_FALSE(Skills::raise(archer, Skills::super));
  EXPECT_TRUE(Skills::raise(archer, Skills::big));
  EXPECT_EQ(Skills::level(archer, Skills::big), 2);
  // The skill now equals the servant's level of 38, which is as far as it may go.
  archer.set("skill3", 38);
  EXPECT_FALSE(Skills::raise(archer, Skills::big));

  player().gain(30075, 20);
  for (int i = 0; i < 20; ++i) Runes::grow(archer, Runes::big, 30075);
  EXPECT_EQ(Runes::level(archer, Runes::big), 0);  // the small ones come first
  archer.set("rune1", 10);
  for (int i = 0; i < 20; ++i) Runes::grow(archer, Runes::big, 30075);
  EXPECT_EQ(Runes::level(archer, Runes::big), 2);
  // There were 2 before the 20 were added. Of the forty tries one took a piece: the first twenty
  // were refused, and the others stop at the limit.
  EXPECT_EQ(player().amount(30075), 22 - 1);  // 500 suffice for both levels
}

TEST_F(ServantsTest, BeginATryOutWithTheirSuperSkill) {
  BattleLogic battle;
  battle.begin(Battles::tryOut(servant(6013)));
  int first = 0;
  // Ends at the first skill used by side 0. If the battle is decided before, first stays 0 and the
  // check fails.
  while (!first && battle.Update() == FIGHTRESULT::PASS) {
    for (const BattleEvent& event : battle.events())
      if (!first && event.kind == BattleEvent::Kind::Skill && event.actor.side == 0) first = event.skill_id;
  }
  EXPECT_EQ(first, Skills::row(6013, Skills::super).whole("id"));
}

TEST_F(ServantsTest, WearATreasureAndRaiseItUpToTheirLevel) {
  Record& archer = servant(6007);
  Treasures::wear(archer);
  EXPECT_FALSE(Treasures::worn(archer));  // the player has none yet
  player().gain(16007, 1);
  Treasures::wear(archer);
  // The second call finds the treasure worn already and must change nothing.
  Treasures::wear(archer);
  EXPECT_TRUE(Treasures::worn(archer));
  EXPECT_EQ(player().amount(16007), 0);

  player().player_info.set("gold", 1e9);
  // A hundred tries go well past level 38, where the strength has to stop.
  for (int i = 0; i < 100; ++i) Treasures::strengthen(archer, false);
  EXPECT_EQ(archer.whole("strengthen"), archer.whole("level"));
  const int stones = player().amount(30007);
  for (int i = 0; i < 5; ++i) Treasures::refine(archer);
  EXPECT_EQ(archer.whole("refine"), 3);  // what it takes is used up
  // The three steps take 2, 4 and 6 stones. The last two tries take none.
  EXPECT_EQ(player().amount(30007), stones - 2 - 4 - 6);
}

TEST_F(ServantsTest, RiseAsFarAsTheirPlayerAndTakeNoMoreThanServesThem) {
  constexpr int scroll = 30002, potion = 30001;
  Record& pupil = servant(6001);  // of level 41, one below the player's
  player().gain(scroll, 100);
  const int scrolls = player().amount(scroll);
  // The whole stock is offered, but only what lifts the pupil from 41 to 42 may be taken.
  Bag::teach(scroll, scrolls, 6001);
  EXPECT_EQ(pupil.whole("level"), 42);
  EXPECT_GT(player().amount(scroll), scrolls - 12);
  const int potions = player().amount(potion);
  // The pupil stands at the player's level, so the potion must stay in the bag.
  Bag::teach(potion, 1, 6001);
  EXPECT_EQ(player().amount(potion), potions);

  player().player_info.set("level", 43);
  Bag::teach(potion, 1, 6001);
  EXPECT_EQ(pupil.whole("level"), 43);
  EXPECT_EQ(player().amount(potion), potions - 1);
}

TEST_F(ServantsTest, CanAllBeSummonedForTheirFragments) {
  for (const auto& [id, row] : ConfigData::table("st_servant")) {
    if (!row.has("career")) continue;  // a master
    EXPECT_GT(itemRecord(Servants::fragmentOf(id)).whole("needed"), 0) << row.text("name");
  }
}
