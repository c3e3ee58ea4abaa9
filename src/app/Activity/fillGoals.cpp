/*
 * Lists the goals of a page, each with its rewards and one sign for its state, and hands out the
 * rewards. fillGoals picks the board by the page's path, collects the goals and lets showGoal
 * build a row for each. showState alone chooses the sign, both after a take and when the returned
 * function runs, while the counts behind it are kept in taken.
 */
#include "app/Activity/fillGoals.h"

#include <algorithm>
#include <memory>

#include "app/ConfigData.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/Pieces.h"
#include "app/Rewards.h"
#include "app/RoleData.h"
#include "app/Shortage.h"
#include "app/Windows.h"
#include "app/growList.h"
#include "app/taken.h"

namespace {

// Ties a page to its list and to the layout of its rows, so that a further page of this kind needs
// just another entry.
struct Board {
  const char *page, *view, *row;
  const char* icon;  // the first reward's, up to its number
  const char* text;  // what a goal asks for
} const boards[] = {
    {"ActivityUI/ActivityUIView_activity_0002", "ScrollView_reward",
     "ActivityUI/ActivityUIView_activity_0002_item", "", "fundGoal"},
    {"ActivityUI/ActivityUIView_activity_0003", "ScrollView_list",
     "ActivityUI/ActivityUIView_activity_0003_item", "ProjectNode_equip_0", ""},
    {"ActivityUI/ActivityUIView_activity_0004", "ScrollView_list",
     "ActivityUI/ActivityUIView_activity_0004_item", "ProjectNode_equip_0", "chargeGoal"},
    {"ActivityUI/ActivityUIView_activity_0006", "ScrollView_list",
     "ActivityUI/ActivityUIView_activity_0006_item", "ProjectNode_equip_0", ""},
    {"ActivityUI/ActivityUIView_activity_0010", "ScrollView_list",
     "ActivityUI/ActivityUIView_activity_0003_item", "ProjectNode_equip_0", ""},
    {"ActivityUI/ActivityUIView_activity_0013", "ScrollView_list",
     "ActivityUI/ActivityUIView_activity_0004_item", "ProjectNode_equip_0", "chargeGoal"},
    {"ActivityUI/ActivityUIView_activity_0018", "ScrollView_list",
     "ActivityUI/ActivityUIView_activity_0018_item", "ProjectNode_equip_0", "chargeGoal"},
    {"SevenDayUIall/SevenDayUIView_masterWay", "ScrollView_loginReward",
     "SevenDayUIall/SevenDayUIView_masterWay_item", "ProjectNode_reward_0", "levelGoal"},
};

std::string text(const char* name, int value) {
  return Language::text("activity", name, {std::to_string(value)});
}

// A limit below 1 counts as 1, so such a goal can be taken once. With a limit of 5 and 2 taken, 3
// are left.
int left(const Record& goal) {
  return std::max(1, goal.whole("limit")) - taken("st_goal", goal.whole("id"));
}

// The answer names a field in the goal and in the player's data alike, so the two can be compared
// directly.
const char* measure(const Record& goal) {
  return goal.has("level") ? "level" : "charge";
}

// One of these stands at a row's end.
constexpr const char* signs[] = {"Image_got",  "Button_conversion", "Text_tip_N", "Button_get",
                                 "Button_pay", "Button_go",         "Image_unget"};

// The order decides: a goal with nothing left shows as got whatever else holds, and one with a
// price offers the exchange even before its level or charge is reached.
std::string signOf(Node& row, const Record& goal) {
  if (left(goal) <= 0) return "Image_got";
  if (goal.has("price")) return "Button_conversion";
  if (goal.whole("day") > 1) return "Text_tip_N";
  if (RoleData::get().player_info.whole(measure(goal)) < goal.whole(measure(goal))) {
    // Rows have different buttons that lead to the goal, and the first one found is taken. A row
    // with neither falls through to "Button_get", where take answers with a message.
    for (const char* way : {"Button_pay", "Button_go"}) {
      if (row.find(way)) return way;
    }
  }
  return "Button_get";
}

void showState(Node& row, const Record& goal) {
  std::string shown = signOf(row, goal);
  for (const char* sign : signs) {
    // Rows lack some of the signs, so each is looked up before it is shown or hidden.
    if (Node* node = row.find(sign)) node->setVisible(sign == shown);
  }
  fill(row, "Text_times", text("timesLeft", left(goal)));
  const char* value = measure(goal);
  // Capped at what is needed: a player at level 45 sees 30 of 30 for a goal of 30.
  int needed = goal.whole(value), reached = std::min(needed, RoleData::get().player_info.whole(value));
  fill(row, "Text_progress",
       Language::text("main", "progress", {std::to_string(reached), std::to_string(needed)}));
}

// Checks everything again, as a button such as the exchange stands there before the goal is
// reached. Payment comes after the other checks, so a refusal costs nothing.
void take(Node& row, const Record& goal) {
  if (left(goal) <= 0) return;
  // The goal belongs to a fund, an activity that must have been taken before.
  if (goal.has("fund") && !taken("st_activity", goal.whole("fund")))
    return MoveMessage::show(Language::text("activity", "fundFirst"));
  if (RoleData::get().player_info.whole(measure(goal)) < goal.whole(measure(goal)))
    return MoveMessage::show(Language::text("common", "level_not_get"));
  if (goal.has("price") && !Shortage::pay(rewardOf(goal.text("price")))) return;
  // Raises the stored count through the reference that taken returns. This comes before the
  // rewards go out, so whatever they set off finds the goal already taken.
  ++taken("st_goal", goal.whole("id"));
  showState(row, goal);
  giveRewards(rewardsOf(goal));
}

void showGoal(Node& row, const Board& board, const Record& goal) {
  std::string condition = *board.text ? text(board.text, goal.whole(measure(goal))) : "";
  // Rows name this label differently, so the same words go to both names.
  fill(row, "Text_condition", condition);
  fill(row, "Text_title_N", condition);
  fill(row, "Text_number_N", goal.text("day"));
  fill(row, "Text_discount", goal.text("discount"));
  fill(row, "ProjectNode_diamond", goal.text("price"));
  std::vector<Reward> rewards = rewardsOf(goal);
  // Takes the first reward, so a goal must have at least one.
  fill(row, "Text_reward", Language::text("pay", "diamonds", {std::to_string(rewards.front().amount)}));
  for (size_t i = 0; i < 4; ++i) {
    Node* icon = row.find(board.icon + std::to_string(i + 1));
    if (!icon) continue;
    // With two rewards, icons 3 and 4 are hidden where the row has them.
    icon->setVisible(i < rewards.size());
    if (Node* inner = icon->find("ProjectNode_item")) icon = inner;
    if (i < rewards.size()) showItem(*icon, rewards[i].item, {.amount = rewards[i].amount});
  }
  for (const char* button : {"Button_get", "Button_conversion"}) {
    // Both buttons lead to take, which tells by the price whether to ask for payment. Row and goal
    // are held by reference and must outlive the tap.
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
  // Matches rows to goals by index, so the list must keep the rows in the order in which they were
  // built. The goals are copied as pointers, so their records must stay in place.
  return [&view, goals] {
    for (size_t i = 0; i < goals.size(); ++i) showState(*view.children()[i], *goals[i]);
  };
}
