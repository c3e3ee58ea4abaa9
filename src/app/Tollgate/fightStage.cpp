#include "app/Tollgate/fightStage.h"

#include "app/Fight/battle.h"
#include "app/shared/StoryLayer.h"
#include "game/Tollgates.h"

namespace {

std::shared_ptr<UILayer> settle(const Record& stage, const BattleResult& result) {
  if (!result.won) return defeat(result);
  const std::vector<Reward> drops = Tollgates::win(stage, Battles::stars(result));
  return victory(result, Battles::earn(result, stage, drops));
}

void begin(const Record& stage) {
  beginBattle(
      Battles::against(stage), [&stage](const BattleResult& result) { return settle(stage, result); },
      [&stage] { fightStage(stage); });
}

}  // namespace

void fightStage(const Record& stage) {
  if (!Tollgates::canFight(stage)) return;
  const std::string story = Tollgates::story(stage);
  if (story.empty()) return begin(stage);
  playStory(story, [&stage] { begin(stage); });
}
