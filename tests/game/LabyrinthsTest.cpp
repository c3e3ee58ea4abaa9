/*
 * Walks a labyrinth fork by fork and checks what is kept, paid and reset. enter() starts or
 * resumes a walk, go() tries a way and closes it when it proves a dead end, and at 05:00 a
 * finished walk can begin anew.
 */
#include "game/Labyrinths.h"

#include "game/ConfigData.h"
#include "game/luck.h"
#include "tests/game/Rules.h"

namespace {

class Maze : public Rules {
 protected:
  // A fixed seed, so the walks turn out alike on each run.
  Maze() { luck() = Random(1); }

  const Record& labyrinth = ConfigData::get("st_labyrinth", 1);

  static int amount(int item) { return player().amount(item); }
  // The first way not yet closed. The fork must have an open one, since the search has no other
  // end.
  int openWay() const {
    int way = 0;
    while (Labyrinths::closed(labyrinth, way)) ++way;
    return way;
  }
};

}  // namespace

TEST_F(Maze, AWalkGoesOnWhereItWasLeftUntilTheExitAndBeginsAnewInTheMorning) {
  EXPECT_EQ(Labyrinths::state(labyrinth), Labyrinths::New);
  ASSERT_TRUE(Labyrinths::enter(labyrinth));
  while (Labyrinths::go(labyrinth, openWay()) != Labyrinths::DeadEnd) {
  }
  int closed = 0;
  for (int way = 0; way < Labyrinths::ways; ++way) closed += Labyrinths::closed(labyrinth, way);
  EXPECT_EQ(closed, 1);

  setClock("2026-03-03 12:10");
  EXPECT_TRUE(Labyrinths::enter(labyrinth));
  // Coming back goes on with the time that is left and does not start it again.
  EXPECT_EQ(Labyrinths::secondsLeft(labyrinth), 30 * 60);
  EXPECT_FALSE(Labyrinths::closed(labyrinth, openWay()));

  player().gain(Labyrinths::die, 100);
  player().gain(Labyrinths::endurance, 500);
  const int talent = amount(39903);
  while (Labyrinths::state(labyrinth) == Labyrinths::Begun) Labyrinths::go(labyrinth, openWay());
  EXPECT_EQ(amount(39903), talent + 10);
  EXPECT_FALSE(Labyrinths::enter(labyrinth));
  setClock("2026-03-04 04:59");
  // Once the walk is done, the time counts down to 05:00 instead.
  EXPECT_EQ(Labyrinths::secondsLeft(labyrinth), 60);
  setClock("2026-03-04 05:00");
  EXPECT_EQ(Labyrinths::state(labyrinth), Labyrinths::New);
}

TEST_F(Maze, ADivinationIsPaidForOnceAFork) {
  Labyrinths::enter(labyrinth);
  const int diamonds = amount(2);
  EXPECT_TRUE(Labyrinths::divine(labyrinth));
  EXPECT_FALSE(Labyrinths::divine(labyrinth));
  EXPECT_EQ(amount(2), diamonds - Labyrinths::divinationPrice);
  EXPECT_EQ(Labyrinths::go(labyrinth, openWay()), Labyrinths::Further);
  EXPECT_FALSE(Labyrinths::divined(labyrinth));
}

TEST_F(Maze, WhatWalkingCostsCanBeHadAgain) {
  Labyrinths::enter(labyrinth);
  // A negative gain empties the stock, however much there was.
  player().gain(Labyrinths::endurance, -amount(Labyrinths::endurance));
  EXPECT_EQ(Labyrinths::go(labyrinth, 0), Labyrinths::Refused);
  Labyrinths::buySupply(Labyrinths::endurance);
  EXPECT_NE(Labyrinths::go(labyrinth, 0), Labyrinths::Refused);
  // The morning's stock does not depend on what was bought or left the day before.
  setClock("2026-03-04 05:00");
  EXPECT_EQ(amount(Labyrinths::endurance), Labyrinths::supply(Labyrinths::endurance).morning);

  Labyrinths::enter(labyrinth);
  setClock("2026-03-04 05:40");  // its time is over
  EXPECT_EQ(Labyrinths::go(labyrinth, 0), Labyrinths::Refused);
}
