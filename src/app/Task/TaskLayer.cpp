#include "app/Task/TaskLayer.h"

#include <algorithm>

#include "app/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/CheckBox.h"
#include "game/Tasks.h"

namespace {

constexpr float rowStep = 114;

void showState(Node& row, const Record& task) {
  Tasks::State state = Tasks::state(task);
  Layout map = KQutil::createMap(row);
  map.at("Button_go").setVisible(state == Tasks::State::Going);
  map.at("Button_get").setVisible(state == Tasks::State::Claimable);
  map.at("Image_alreadyGet").setVisible(state == Tasks::State::Claimed);
}

}  // namespace

TaskLayer::TaskLayer() : ScreenLayer("TaskUIall/TaskUIView") {
  uimap.at("CheckBox_task").onTap([this] { show("achievement"); });
  uimap.at("CheckBox_everydayTask").onTap([this] { show("daily"); });
  show("achievement");
}

void TaskLayer::show(const std::string& kind) {
  uimap.at<CheckBox>("CheckBox_task").setSelected(kind == "achievement");
  uimap.at<CheckBox>("CheckBox_everydayTask").setSelected(kind == "daily");
  std::vector<const Record*> tasks = Tasks::ofKind(kind);
  std::stable_sort(tasks.begin(), tasks.end(),
                   [](const Record* a, const Record* b) { return Tasks::state(*a) < Tasks::state(*b); });
  growList(uimap.at<ScrollView>("ScrollView"), "TaskUIall/TaskUIView_task", tasks.size(), rowStep,
           [&](Node& row, size_t i) { fillRow(row, *tasks[i]); });
}

void TaskLayer::fillRow(Node& row, const Record& task) {
  fill(row, "Text_taskName_N", task.text("name"));
  fill(row, "Text_taskIllustrate_N", task.text("text"));
  fill(row, "AtlasLabel_processFenzi", std::to_string(Tasks::progress(task)));
  fill(row, "AtlasLabel_processFenmu", task.text("need"));
  fill(row, "ProjectNode_reward_01", task.text("reward1"));
  fill(row, "ProjectNode_reward_02", task.has("reward2") ? task.text("reward2") : "-");
  Layout map = KQutil::createMap(row);
  map.at("Button_go").onTap([&task] { openWindow(task.text("go")); });
  map.at("Button_get").onTap([&row, &task] {
    Tasks::claim(task);
    showState(row, task);
  });
  showState(row, task);
}
