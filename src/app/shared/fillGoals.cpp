/*
 * Fills a page's list of goals in two stages. fillGoals finds the page among the boards and has
 * growList build one row for each goal, where showGoal sets titles, rewards and taps. The function
 * it returns runs showState over the same rows and sets what changes with progress: signs, counts
 * and grades. Rows and goals are paired by index, so the view must live as long as that function
 * is used and keep these rows in this order.
 */
#include "app/shared/fillGoals.h"

#include <algorithm>

#include "app/shared/IconPath.h"
#include "app/shared/Pieces.h"
#include "app/shared/Rewards.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "game/ConfigData.h"
#include "game/Goals.h"
#include "game/Language.h"

namespace {

// Ties a page to its scroll view and to the layout of its rows; pages may share a row layout, as
// activity_0003 and activity_0010 do.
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

constexpr const char *plate = "UI/ActivityUI/ActivityUI_baseMap_40.png",
                     *todaysPlate = "UI/ActivityUI/ActivityUI_baseMap_44.png";

std::string text(const char* name, int value) {
  return Language::text("activity", name, {std::to_string(value)});
}

// The name completes the node names: "current" fills "Image_classLevel_current" and
// "Text_classLevel_current_N".
void showGrade(Node& row, const std::string& name, int grade) {
  const Record& record = ConfigData::get("st_grade", grade);
  fill(row, "Image_classLevel_" + name, IconPath::gradePlate(record));
  fill(row, "Text_classLevel_" + name + "_N", record.text("tier"));
}

// One of these stands at a row's end.
constexpr const char* signs[] = {"Image_got",  "Button_conversion", "Text_tip_N", "Button_get",
                                 "Button_pay", "Button_go",         "Image_unget"};

// The order of the tests decides: a goal with nothing left counts as got whatever else holds, and
// a price comes before the day. A goal whose day has passed shows Image_unget only if it was not
// reached; a reached one still gets the claim button.
std::string signOf(Node& row, const Record& goal) {
  if (Goals::left(goal) == 0) return "Image_got";
  if (goal.has("price")) return "Button_conversion";
  if (Goals::daysUntil(goal) > 0) return "Text_tip_N";
  if (Goals::reached(goal) < Goals::needed(goal)) {
    if (Goals::daysUntil(goal) < 0) return "Image_unget";
    // Takes the first of these that the row has, so Button_go shows where there is no Button_pay.
    // A row with none of them falls through to Button_get, which showState then dims unless the
    // goal is ready.
    for (const char* way : {"Button_pay", "Button_go", "Image_unget"}) {
      if (row.find(way)) return way;
    }
  }
  return "Button_get";
}

void showState(Node& row, const Record& goal) {
  const int days = Goals::daysUntil(goal);
  if (goal.has("day")) fill(row, "Image_baseMap_01", days == 0 ? todaysPlate : plate);
  if (days > 0)
    fill(row, "Text_tip_N", days == 1 ? Language::text("activity", "tomorrow") : text("later", days));
  const std::string shown = signOf(row, goal);
  for (const char* sign : signs) {
    // Compares contents, not pointers, since `shown` is a std::string. Every other sign in the row
    // is hidden, so signs of an earlier state do not linger.
    if (Node* node = row.find(sign)) node->setVisible(sign == shown);
  }
  if (Node* claim = row.find("Button_get")) dim(*claim, !Goals::ready(goal));
  fill(row, "Text_times", text("timesLeft", Goals::left(goal)));
  if (goal.has("grade")) {
    showGrade(row, "current", Goals::reached(goal));
    showGrade(row, "target", Goals::needed(goal));
  } else {
    // The count is capped at the goal: 120 reached of 100 needed shows as 100 of 100.
    fill(row, "Text_progress",
         Language::text("main", "progress",
                        {std::to_string(std::min(Goals::reached(goal), Goals::needed(goal))),
                         std::to_string(Goals::needed(goal))}));
  }
}

void showGoal(Node& row, const Board& board, const Record& goal) {
  for (const char* label : {"Text_condition", "Text_title_N"}) {
    // An empty board text leaves the words of the layout as they are.
    if (*board.text) fill(row, label, text(board.text, Goals::needed(goal)));
  }
  fill(row, "Text_number_N", goal.text("day"));
  fill(row, "Text_discount", goal.text("discount"));
  fill(row, "ProjectNode_diamond", goal.text("price"));
  std::vector<Reward> rewards = rewardsOf(goal);
  // Names the amount of the first reward only; the icons below show the others.
  if (!rewards.empty())
    fill(row, "Text_reward", Language::text("pay", "diamonds", {std::to_string(rewards.front().amount)}));
  // Rows have up to four places for rewards, named either equip or reward and numbered from 01;
  // missing ones are skipped.
  for (size_t i = 0; i < 4; ++i) {
    std::string number = std::to_string(i + 1);
    Node* icon = row.find("ProjectNode_equip_0" + number);
    if (!icon) icon = row.find("ProjectNode_reward_0" + number);
    if (!icon) continue;
    // Done before `icon` turns to its inner node, so that an unused place vanishes with all its
    // surroundings.
    icon->setVisible(i < rewards.size());
    if (Node* inner = icon->find("ProjectNode_item")) icon = inner;
    if (i < rewards.size()) showItem(*icon, rewards[i].item, {.amount = rewards[i].amount});
  }
  for (const char* button : {"Button_get", "Button_conversion"}) {
    // The reference leads to the record itself and not into the caller's vector of pointers, so it
    // is the record that has to outlive the row.
    if (Node* node = row.find(button)) node->onTap([&goal] { Goals::claim(goal); });
  }
  if (Node* pay = row.find("Button_pay")) pay->onTap([] { openWindow("PayUIall/PayUIView"); });
  if (Node* go = row.find("Button_go")) go->onTap([] { openWindow("TollgateUIall/Tollgate_main"); });
}

}  // namespace

std::function<void()> fillGoals(const std::string& path, const Layout& page) {
  auto board =
      std::find_if(std::begin(boards), std::end(boards), [&](const Board& b) { return path == b.page; });
  // An unknown page gets an empty function, so callers can call the answer without a test.
  if (board == std::end(boards)) return [] {};
  const std::vector<const Record*> goals = Goals::ofPage(path);
  auto& view = page.at<ScrollView>(board->view);
  growList(view, board->row, goals.size(), 0, [&](Node& row, size_t i) { showGoal(row, *board, *goals[i]); });
  // Days that have passed lie above.
  const auto now = std::find_if(goals.begin(), goals.end(),
                                [](const Record* goal) { return Goals::daysUntil(*goal) >= 0; });
  // With days -2, -1, 0, 1 this scrolls to the third row. Nothing is to be done when the first
  // goal is already current, and when all have passed there is no row to point to.
  if (now != goals.begin() && now != goals.end())
    view.scrollTo(*view.children()[static_cast<size_t>(now - goals.begin())]);
  // Holds the view by reference but its own copy of the goal pointers, as the local vector ends
  // with this call.
  return [&view, goals] {
    for (size_t i = 0; i < goals.size(); ++i) showState(*view.children()[i], *goals[i]);
  };
}
