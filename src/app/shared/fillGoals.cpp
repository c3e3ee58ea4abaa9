#include "app/shared/fillGoals.h"

#include <algorithm>

#include "app/shared/IconPath.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/Rewards.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Progress.h"
#include "game/taken.h"

namespace {

struct Board {
  const char *page, *view, *row;
  const char* text;  // what a goal asks for, where the layout does not say
} const boards[] = {
    {"ActivityUI/ActivityUIView_activity_0002", "ScrollView_reward",
     "ActivityUI/ActivityUIView_activity_0002_item", "fundGoal"},
    {"ActivityUI/ActivityUIView_activity_0003", "ScrollView_list",
     "ActivityUI/ActivityUIView_activity_0003_item", ""},
    {"ActivityUI/ActivityUIView_activity_0004", "ScrollView_list",
     "ActivityUI/ActivityUIView_activity_0004_item", "chargeGoal"},
    {"ActivityUI/ActivityUIView_activity_0006", "ScrollView_list",
     "ActivityUI/ActivityUIView_activity_0006_item", ""},
    {"ActivityUI/ActivityUIView_activity_0010", "ScrollView_list",
     "ActivityUI/ActivityUIView_activity_0003_item", ""},
    {"ActivityUI/ActivityUIView_activity_0013", "ScrollView_list",
     "ActivityUI/ActivityUIView_activity_0004_item", "chargeGoal"},
    {"ActivityUI/ActivityUIView_activity_0014", "ScrollView_list",
     "ActivityUI/ActivityUIView_activity_0014_item", ""},
    {"ActivityUI/ActivityUIView_activity_0018", "ScrollView_list",
     "ActivityUI/ActivityUIView_activity_0018_item", "chargeGoal"},
    {"SevenDayUIall/SevenDayUIView_masterWay", "ScrollView_loginReward",
     "SevenDayUIall/SevenDayUIView_masterWay_item", "levelGoal"},
};

std::string text(const char* name, int value) {
  return Language::text("activity", name, {std::to_string(value)});
}

int left(const Record& goal) {
  return std::max(1, goal.whole("limit")) - taken("st_goal", goal.whole("id"));
}

const char* measure(const Record& goal) {
  return goal.has("level") ? "level" : goal.has("grade") ? "grade" : "charge";
}

int needed(const Record& goal) {
  return goal.whole(measure(goal));
}

int reached(const Record& goal) {
  return progressIn(measure(goal));
}

void showGrade(Node& row, const std::string& name, int grade) {
  const Record& record = ConfigData::get("st_grade", grade);
  fill(row, "Image_classLevel_" + name, IconPath::gradePlate(record));
  fill(row, "Text_classLevel_" + name + "_N", record.text("tier"));
}

// One of these stands at a row's end.
constexpr const char* signs[] = {"Image_got",  "Button_conversion", "Text_tip_N", "Button_get",
                                 "Button_pay", "Button_go",         "Image_unget"};

std::string signOf(Node& row, const Record& goal) {
  if (left(goal) <= 0) return "Image_got";
  if (goal.has("price")) return "Button_conversion";
  if (goal.whole("day") > 1) return "Text_tip_N";
  if (reached(goal) < needed(goal)) {
    for (const char* way : {"Button_pay", "Button_go", "Image_unget"}) {
      if (row.find(way)) return way;
    }
  }
  return "Button_get";
}

void showState(Node& row, const Record& goal) {
  std::string shown = signOf(row, goal);
  for (const char* sign : signs) {
    if (Node* node = row.find(sign)) node->setVisible(sign == shown);
  }
  fill(row, "Text_times", text("timesLeft", left(goal)));
  if (goal.has("grade")) {
    showGrade(row, "current", reached(goal));
    showGrade(row, "target", needed(goal));
  } else {
    fill(row, "Text_progress",
         Language::text(
             "main", "progress",
             {std::to_string(std::min(reached(goal), needed(goal))), std::to_string(needed(goal))}));
  }
}

void take(Node& row, const Record& goal) {
  if (left(goal) <= 0) return;
  if (goal.has("fund") && !taken("st_activity", goal.whole("fund")))
    return MoveMessage::show(Language::text("activity", "fundFirst"));
  if (reached(goal) < needed(goal)) return MoveMessage::show(Language::text("common", "level_not_get"));
  if (goal.has("price") && !pay({rewardOf(goal.text("price"))})) return;
  ::take("st_goal", goal.whole("id"));
  showState(row, goal);
  giveRewards(rewardsOf(goal));
}

void showGoal(Node& row, const Board& board, const Record& goal) {
  for (const char* label : {"Text_condition", "Text_title_N"}) {
    if (*board.text) fill(row, label, text(board.text, needed(goal)));
  }
  fill(row, "Text_number_N", goal.text("day"));
  fill(row, "Text_discount", goal.text("discount"));
  fill(row, "ProjectNode_diamond", goal.text("price"));
  std::vector<Reward> rewards = rewardsOf(goal);
  fill(row, "Text_reward", Language::text("pay", "diamonds", {std::to_string(rewards.front().amount)}));
  for (size_t i = 0; i < 4; ++i) {
    std::string number = std::to_string(i + 1);
    Node* icon = row.find("ProjectNode_equip_0" + number);
    if (!icon) icon = row.find("ProjectNode_reward_0" + number);
    if (!icon) continue;
    icon->setVisible(i < rewards.size());
    if (Node* inner = icon->find("ProjectNode_item")) icon = inner;
    if (i < rewards.size()) showItem(*icon, rewards[i].item, {.amount = rewards[i].amount});
  }
  for (const char* button : {"Button_get", "Button_conversion"}) {
    if (Node* node = row.find(button)) node->onTap([&row, &goal] { take(row, goal); });
  }
  if (Node* pay = row.find("Button_pay")) pay->onTap([] { openWindow("PayUIall/PayUIView"); });
  if (Node* go = row.find("Button_go")) go->onTap([] { openWindow("TollgateUIall/Tollgate_main"); });
  showState(row, goal);
}

}  // namespace

std::function<void()> fillGoals(const std::string& path, const Layout& page) {
  auto board =
      std::find_if(std::begin(boards), std::end(boards), [&](const Board& b) { return path == b.page; });
  if (board == std::end(boards)) return [] {};
  std::vector<const Record*> goals;
  for (const auto& [id, goal] : ConfigData::table("st_goal")) {
    if (goal.text("page") == path) goals.push_back(&goal);
  }
  auto& view = page.at<ScrollView>(board->view);
  growList(view, board->row, goals.size(), 0, [&](Node& row, size_t i) { showGoal(row, *board, *goals[i]); });
  return [&view, goals] {
    for (size_t i = 0; i < goals.size(); ++i) showState(*view.children()[i], *goals[i]);
  };
}
