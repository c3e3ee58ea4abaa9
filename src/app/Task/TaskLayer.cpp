/*
 * Lists the tasks of one kind and lets the player go to them or claim their rewards. kind_ is the
 * only state: a tab sets it and calls show, which marks the tabs, fetches the tasks, sorts them
 * and fills a row for each. The rows hold no state of their own, as fillRow asks Tasks for it
 * every time.
 */
#include "app/Task/TaskLayer.h"

#include <algorithm>

#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/CheckBox.h"
#include "game/Tasks.h"

namespace {

constexpr float rowStep = 114;

void fillRow(Node& row, const Record& task) {
  fill(row, "Text_taskName_N", task.text("name"));
  fill(row, "Text_taskIllustrate_N", task.text("text"));
  fill(row, "AtlasLabel_processFenzi", std::to_string(Tasks::progress(task)));
  fill(row, "AtlasLabel_processFenmu", task.text("need"));
  fill(row, "ProjectNode_reward_01", task.text("reward1"));
  fill(row, "ProjectNode_reward_02", task.has("reward2") ? task.text("reward2") : "-");
  const Tasks::State state = Tasks::state(task);
  Layout map = KQutil::createMap(row);
  map.at("Button_go").setVisible(state == Tasks::State::Going);
  map.at("Button_get").setVisible(state == Tasks::State::Claimable);
  map.at("Image_alreadyGet").setVisible(state == Tasks::State::Claimed);
  // task refers to the table's record and not to the list built in show, so the handlers may keep
  // the reference after show returns.
  map.at("Button_go").onTap([&task] { openWindow(task.text("go")); });
  map.at("Button_get").onTap([&task] { Tasks::claim(task); });
}

}  // namespace

TaskLayer::TaskLayer(const std::string& kind) : ScreenLayer("TaskUIall/TaskUIView"), kind_(kind) {
  for (auto [box, kind] : {std::pair("CheckBox_task", "achievement"), {"CheckBox_everydayTask", "daily"}}) {
    uimap.at(box).onTap([this, kind = kind] {
      kind_ = kind;
      show();
      // The other kind has its own list, so the player starts again at its top.
      uimap.at<ScrollView>("ScrollView").scrollTo(0);
    });
  }
  follow([this] { show(); });
}

void TaskLayer::show() {
  uimap.at<CheckBox>("CheckBox_task").setSelected(kind_ == "achievement");
  uimap.at<CheckBox>("CheckBox_everydayTask").setSelected(kind_ == "daily");
  std::vector<const Record*> tasks = Tasks::ofKind(kind_);
  // The order of Tasks::State decides: claimable first, then going, then claimed. The sort is
  // stable, so tasks of the same state keep the order of ofKind.
  std::stable_sort(tasks.begin(), tasks.end(),
                   [](const Record* a, const Record* b) { return Tasks::state(*a) < Tasks::state(*b); });
  growList(uimap.at<ScrollView>("ScrollView"), "TaskUIall/TaskUIView_task", tasks.size(), rowStep,
           [&](Node& row, size_t i) { fillRow(row, *tasks[i]); });
}
