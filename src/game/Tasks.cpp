#include "game/Tasks.h"

#include <algorithm>
#include <set>

#include "game/ConfigData.h"
#include "game/Game.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/RoleData.h"

namespace {

struct Done {
  std::set<int> completed, claimed;  // ids
};

Done& done() {
  return Game::state<Done>();
}

}  // namespace

std::vector<const Record*> Tasks::ofKind(std::string_view kind) {
  std::vector<const Record*> found;
  for (const auto& [id, task] : ConfigData::table("tasks")) {
    if (task.text("kind") == kind) found.push_back(&task);
  }
  return found;
}

Tasks::State Tasks::state(const Record& task) {
  if (done().claimed.contains(task.whole("id"))) return State::Claimed;
  return progress(task) >= task.whole("need") ? State::Claimable : State::Going;
}

int Tasks::progress(const Record& task) {
  if (done().completed.contains(task.whole("id"))) return task.whole("need");
  int counted =
      task.has("counts") ? RoleData::get().player_info.whole(task.text("counts")) : task.whole("done");
  return std::min(counted, task.whole("need"));
}

bool Tasks::rewardWaits() {
  for (const auto& [id, task] : ConfigData::table("tasks")) {
    bool listed = task.text("kind") == "achievement" || task.text("kind") == "daily";
    if (listed && state(task) == State::Claimable) return true;
  }
  return false;
}

void Tasks::complete(const Record& task) {
  done().completed.insert(task.whole("id"));
  changed();
}

void Tasks::claim(const Record& task) {
  if (state(task) != State::Claimable) return;
  done().claimed.insert(task.whole("id"));
  std::string told;
  for (Reward reward : rewardsOf(task)) {
    RoleData::get().gain(reward.item, reward.amount);
    told += (told.empty() ? "" : "　") + rewardText(reward);
  }
  Notices::say(Language::text("main", "gained", {told}));
}

std::string Tasks::rewardText(Reward reward) {
  return itemRecord(reward.item).text("name") + "×" + std::to_string(reward.amount);
}
