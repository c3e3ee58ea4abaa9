/*
 * Works out how far tasks have come and lets the player claim their rewards or pay to finish an
 * epic mission. progress() measures a task by what its row names, state() compares that with the
 * need, and complete() and claim() act only in the state that fits them. Completions bought and
 * rewards taken are recorded apart from the deeds, so neither changes what the player is counted
 * to have done.
 */
#include "game/Tasks.h"

#include <algorithm>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Mails.h"
#include "game/Notices.h"
#include "game/Progress.h"
#include "game/Relations.h"
#include "game/RoleData.h"
#include "game/Vip.h"
#include "game/taken.h"

namespace {

constexpr int epicActivity = 11;  // which rewards every epic mission by mail

constexpr int unlimitedFromVip = 6;  // completes as many missions a day as it likes
constexpr const char* completions = "epic mission";

std::string completion(const Record& task) {
  return "completed task " + task.text("id");
}

// A row without "deed" is measured by its "counts" instead.
int counted(const Record& task) {
  if (!task.has("deed")) return progressIn(task.text("counts"));
  const std::string& deed = task.text("deed");
  if (task.has("each")) {
    const Relations::Kind kind = task.text("kind") == "partner" ? Relations::Partner : Relations::School;
    const int each = task.whole("each");
    // Each side is capped by itself, so neither can do the other's share: with each = 5, own 8 and
    // theirs 3 give 5 + 3 = 8.
    return std::min(each, Deeds::today(deed)) + std::min(each, Relations::did(kind, deed));
  }
  return task.text("renews") == "day" ? Deeds::today(deed) : Deeds::ever(deed);
}

}  // namespace

std::vector<const Record*> Tasks::ofKind(std::string_view kind) {
  std::vector<const Record*> found;
  for (const auto& [id, task] : ConfigData::table("tasks")) {
    // These point into the table; the caller does not own them.
    if (task.text("kind") == kind) found.push_back(&task);
  }
  return found;
}

Tasks::State Tasks::state(const Record& task) {
  // Asked first, since a claimed task still has its full progress.
  if (taken("tasks", task.whole("id"))) return State::Claimed;
  return progress(task) >= task.whole("need") ? State::Claimable : State::Going;
}

int Tasks::progress(const Record& task) {
  // A bought completion counts as the whole need, which makes state() report the task as
  // claimable.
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

bool Tasks::canComplete() {
  const bool can = vipLevel() >= unlimitedFromVip || Calendar::done(completions) == 0;
  if (!can) Notices::say(Language::text("main", "completedToday"));
  return can;
}

void Tasks::complete(const Record& mission) {
  // The state is asked first, so that the notice of canComplete() appears only for a mission still
  // going.
  if (state(mission) != State::Going || !canComplete()) return;
  if (!pay({{Items::diamond, mission.whole("diamonds")}})) return;
  Calendar::count(completions);
  // Never renewed, unlike the daily count above, so the mission stays completed on later days.
  Calendar::count(completion(mission), 1, Calendar::Renews::Never);
}

void Tasks::claim(const Record& task) {
  if (state(task) != State::Claimable) return;
  // Marked before anything is given, so a second call finds it claimed.
  take("tasks", task.whole("id"));
  giveInPassing(rewardsOf(task));
  if (task.text("kind") == "epic")
    Mails::send(Language::text("main", "epicMail"), Language::text("main", "system"),
                Language::text("main", "epicText", {task.text("text")}),
                rewardsOf(ConfigData::get("st_activity", epicActivity)));
}
