#include "app/Task/Tasks.h"

#include <algorithm>
#include <set>

#include "app/ConfigData.h"
#include "app/KqEventCenter.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/Pieces.h"
#include "app/Rewards.h"
#include "app/RoleData.h"

namespace {

std::set<int> completed, claimed;  // ids

}  // namespace

std::vector<const Record*> Tasks::ofKind(std::string_view kind) {
  std::vector<const Record*> found;
  for (const auto& [id, task] : ConfigData::table("tasks")) {
    if (task.text("kind") == kind) found.push_back(&task);
  }
  return found;
}

Tasks::State Tasks::state(const Record& task) {
  if (claimed.contains(task.whole("id"))) return State::Claimed;
  return progress(task) >= task.whole("need") ? State::Claimable : State::Going;
}

int Tasks::progress(const Record& task) {
  if (completed.contains(task.whole("id"))) return task.whole("need");
  int done = task.has("counts") ? RoleData::get().player_info.whole(task.text("counts")) : task.whole("done");
  return std::min(done, task.whole("need"));
}

bool Tasks::rewardWaits() {
  for (const auto& [id, task] : ConfigData::table("tasks")) {
    if (task.text("kind") != "epic" && state(task) == State::Claimable) return true;
  }
  return false;
}

void Tasks::complete(const Record& task) {
  completed.insert(task.whole("id"));
  KqEventCenter::raise(KqEvent::Task);
}

void Tasks::claim(const Record& task) {
  if (state(task) != State::Claimable) return;
  claimed.insert(task.whole("id"));
  std::string told;
  for (const char* name : {"reward1", "reward2"}) {
    if (!task.has(name)) continue;
    Reward reward = rewardOf(task.text(name));
    RoleData::get().gain(reward.item, reward.amount);
    told += (told.empty() ? "" : "　") + rewardText(task.text(name));
  }
  MoveMessage::show(Language::text("main", "gained", {told}));
  KqEventCenter::raise(KqEvent::Task);
}

std::string Tasks::rewardText(const std::string& text) {
  Reward reward = rewardOf(text);
  return itemRecord(reward.item).text("name") + "×" + std::to_string(reward.amount);
}
