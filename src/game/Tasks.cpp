#include "game/Tasks.h"

#include <algorithm>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Progress.h"
#include "game/RoleData.h"
#include "game/taken.h"

namespace {

std::string completion(const Record& task) {
  return "completed task " + task.text("id");
}

int counted(const Record& task) {
  if (!task.has("deed")) return progressIn(task.text("counts"));
  return task.text("renews") == "day" ? Deeds::today(task.text("deed")) : Deeds::ever(task.text("deed"));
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
  if (taken("tasks", task.whole("id"))) return State::Claimed;
  return progress(task) >= task.whole("need") ? State::Claimable : State::Going;
}

int Tasks::progress(const Record& task) {
  if (Calendar::done(completion(task))) return task.whole("need");
  return std::min(counted(task), task.whole("need"));
}

bool Tasks::rewardWaits() {
  for (const auto& [id, task] : ConfigData::table("tasks")) {
    bool listed = task.text("kind") == "achievement" || task.text("kind") == "daily";
    if (listed && state(task) == State::Claimable) return true;
  }
  return false;
}

void Tasks::complete(const Record& task) {
  Calendar::count(completion(task), 1, Calendar::Renews::Never);
}

void Tasks::claim(const Record& task) {
  if (state(task) != State::Claimable) return;
  take("tasks", task.whole("id"));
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
