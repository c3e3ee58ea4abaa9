/*
 * Compares the score that a row names with what it needs, and hands out its reward once,
 * remembering the claim by row id.
 */
#include "game/ScoreRewards.h"

#include "game/Attackers.h"
#include "game/Invasion.h"
#include "game/Rewards.h"
#include "game/taken.h"

namespace {

constexpr const char* table = "st_score_reward";

}  // namespace

bool ScoreRewards::reached(const Record& row) {
  // Every name other than "invasion_score" means the attackers' score.
  const int score = row.text("score") == "invasion_score" ? Invasion::score() : Attackers::score();
  return score >= row.whole("needed");
}

bool ScoreRewards::claimed(const Record& row) {
  return taken(table, row.whole("id")) > 0;
}

void ScoreRewards::claim(const Record& row) {
  if (!reached(row) || claimed(row)) return;
  take(table, row.whole("id"));
  giveRewards({rewardOf(row.text("reward"))});
}
