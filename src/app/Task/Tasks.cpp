/*
 * Works out how far each task is and pays its rewards. The table holds the tasks, while two sets
 * of ids hold what was completed or claimed; they live in memory only. state builds on progress,
 * and claim and rewardWaits build on state, so a change to progress reaches all of them. complete
 * and claim change the sets and then raise KqEvent::Task.
 */
#include "app/Task/Tasks.h"

#include <algorithm>
#include <set>

#include "app/ConfigData.h"
#include "app/KQutil.h"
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
  // This comes first because a claimed task still has its full progress and would otherwise count
  // as claimable again.
  if (claimed.contains(task.whole("id"))) return State::Claimed;
  return progress(task) >= task.whole("need") ? State::Claimable : State::Going;
}

int Tasks::progress(const Record& task) {
  if (completed.contains(task.whole("id"))) return task.whole("need");
  // A task with "counts" reads that number of the player; the others carry their own "done". With
  // 14 counted and 10 needed the result is 10.
  int done = task.has("counts") ? RoleData::get().player_info.whole(task.text("counts")) : task.whole("done");
  return std::min(done, task.whole("need"));
}

bool Tasks::rewardWaits() {
  for (const auto& [id, task] : ConfigData::table("tasks")) {
    bool listed = task.text("kind") == "achievement" || task.text("kind") == "daily";
    if (listed && state(task) == State::Claimable) return true;
  }
  return false;
}

void Tasks::complete(const Record& task) {
  // This only makes the task claimable; the rewards still wait for claim.
  completed.insert(task.whole("id"));
  KqEventCenter::raise(KqEvent::Task);
}

void Tasks::claim(const Record& task) {
  if (state(task) != State::Claimable) return;
  // Once the id is in the set, a second call stops at the check above and pays nothing.
  claimed.insert(task.whole("id"));
  std::string told;
  for (Reward reward : rewardsOf(task)) {
    RoleData::get().gain(reward.item, reward.amount);
    told += (told.empty() ? "" : "　") + rewardText(reward);
  }
  MoveMessage::show(Language::text("main", "gained", {told}));
  KqEventCenter::raise(KqEvent::Task);
}

std::string Tasks::rewardText(Reward reward) {
  return itemRecord(reward.item).text("name") + "×" + std::to_string(reward.amount);
}

void Tasks::showClaim(Node& row, const Record& task) {
  auto show = [&row, &task] {
    Layout map = KQutil::createMap(row);
    map.at("Image_unAchieve").setVisible(state(task) == State::Going);
    map.at("Button_get").setVisible(state(task) == State::Claimable);
    map.at("Image_got").setVisible(state(task) == State::Claimed);
  };
  KQutil::createMap(row).at("Button_get").onTap([show, &task] {
    claim(task);
    show();
  });
  show();
}
