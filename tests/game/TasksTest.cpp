/*
 * Feeds wins and deeds to the tasks and checks what counts towards each kind: the present day for
 * daily ones, all time for achievements. The epic missions are finished with diamonds instead.
 */
#include "game/Tasks.h"

#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Items.h"
#include "game/Tollgates.h"
#include "tests/game/Rules.h"

TEST_F(Rules, DailyTasksCountTheDayAndBeginAnew) {
  const Record& fights = ConfigData::get("tasks", 201);
  Tasks::claim(fights);  // ten were won before
  EXPECT_EQ(Tasks::state(fights), Tasks::State::Claimed);

  setClock("2026-03-04 00:00");
  EXPECT_EQ(Tasks::progress(fights), 0);
  // Nine wins leave the task one short, so the claim below pays nothing. The tenth win makes it
  // claimable, and the second of the two claims after it must not add another 20000.
  Tollgates::win(Tollgates::stage(1), 3, 9);
  EXPECT_EQ(Tasks::progress(fights), 9);
  const int gold = player().amount(1);
  Tasks::claim(fights);
  EXPECT_EQ(player().amount(1), gold);
  Tollgates::win(Tollgates::stage(1), 3);
  Tasks::claim(fights);
  Tasks::claim(fights);
  EXPECT_EQ(player().amount(1), gold + 20000);
}

TEST_F(Rules, AchievementsCountForEver) {
  const Record& attackers = ConfigData::get("tasks", 302);
  const int before = Tasks::progress(attackers);
  Deeds::did("attacker", 3);
  setClock("2026-05-01 12:00");
  EXPECT_EQ(Tasks::progress(attackers), before + 3);
  EXPECT_EQ(Tasks::state(attackers), Tasks::State::Going);
}

TEST_F(Rules, OneEpicMissionADayCanBeCompletedForDiamonds) {
  const std::vector<const Record*> missions = Tasks::ofKind("epic");
  const Record &first = *missions[missions.size() - 2], &second = *missions.back();
  player().player_info.set("diamond", 0);
  Tasks::complete(first);
  EXPECT_EQ(Tasks::state(first), Tasks::State::Going);
  player().player_info.set("diamond", 10000);
  // Both are asked for on one day, but the price is taken once and the second mission goes on.
  for (const Record* mission : {&first, &second}) Tasks::complete(*mission);
  EXPECT_EQ(player().amount(Items::diamond), 10000 - first.whole("diamonds"));
  EXPECT_EQ(Tasks::state(first), Tasks::State::Claimable);
  EXPECT_EQ(Tasks::state(second), Tasks::State::Going);
}
