/*
 * Picks the unclaimed daily task or achievement with the largest share done and shows it with a
 * button that leads on. show works the choice out anew each time, so nothing is stored between
 * calls.
 */
#include "app/Task/TaskHintLayer.h"

#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "game/Tasks.h"

namespace {

float shareDone(const Record& task) {
  return static_cast<float>(Tasks::progress(task)) / task.number("need");
}

// Null when every task is done and claimed.
const Record* nearest() {
  const Record* best = nullptr;
  for (const char* kind : {"daily", "achievement"}) {
    for (const Record* task : Tasks::ofKind(kind)) {
      if (Tasks::state(*task) == Tasks::State::Claimed) continue;
      // 2 of 4 (0.5) beats 3 of 10 (0.3). On a tie the earlier one stays, so daily tasks win over
      // achievements.
      if (!best || shareDone(*task) > shareDone(*best)) best = task;
    }
  }
  return best;
}

}  // namespace

TaskHintLayer::TaskHintLayer() : ScreenLayer("GeneralUIall/GeneralUIView_roleTip") {
  follow([this] { show(); });
}

void TaskHintLayer::show() {
  const Record* task = nearest();
  uimap.at("Node_taskTip").setVisible(task);
  if (!task) return;
  fill(*uimap.root, "Text_title_N", task->text("name"));
  fill(*uimap.root, "Text_content_N", task->text("text"));
  fill(*uimap.root, "ProjectNode_item", task->text("reward1"));
  bool done = Tasks::state(*task) == Tasks::State::Claimable;
  // A finished task leads to the task list opened at its own kind, where the reward can be
  // claimed; an unfinished one leads to where it is done.
  uimap.at("Button_go")
      .onTap([this, target = done ? "TaskUIall/TaskUIView " + task->text("kind") : task->text("go")] {
        close();
        openWindow(target);
      });
}
