#include "app/SevenDay/SevenDayLayer.h"

#include <algorithm>

#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "app/shared/countDown.h"
#include "app/shared/fillGoals.h"
#include "engine/nodes/CheckBox.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/taken.h"

namespace {

constexpr int days = 7;

// Rows of the table "st_seven_day": a day's are its number after one of these.
constexpr int login = 0, recharge = 10, offer = 20, allDays = 30;

const Record& rowOf(int kind, int day) {
  return ConfigData::get("st_seven_day", kind + day);
}

bool isTaken(const Record& row) {
  return taken("st_seven_day", row.whole("id")) > 0;
}

int today() {
  return std::clamp(RoleData::get().player_info.whole("login_days"), 1, days);
}

std::string tabOf(int day) {
  return "CheckBox_day_0" + std::to_string(day);
}

std::string text(const char* name, std::initializer_list<std::string> values = {}) {
  return Language::text("activity", name, values);
}

void showIcons(Layout& page, const Record& row, const std::string& suffix = "") {
  std::vector<Reward> rewards = rewardsOf(row);
  for (size_t i = 0; i < rewards.size(); ++i) {
    Node& slot = page.at("ProjectNode_reward_0" + std::to_string(i + 1) + suffix);
    showItem(*slot.find("ProjectNode_item"), rewards[i].item, {.amount = rewards[i].amount});
  }
}

}  // namespace

SevenDayLayer::SevenDayLayer() : ScreenLayer("SevenDayUIall/SevenDayUIView") {
  countDown(uimap.at<Label>("Text_time"), [] { return days + 1 - today(); });
  for (int day = 1; day <= days; ++day) uimap.at(tabOf(day)).onTap([this, day] { showDay(day); });

  Layout page = KQutil::createMap(uimap.at("Node_login"));
  page.at("Button_get_02").onTap([this] {
    if (day_ > today()) return MoveMessage::show(text("loginFirst", {std::to_string(day_)}));
    claim(rowOf(login, day_));
  });
  page.at("Button_get_01").onTap([this] {
    if (today() < days) return MoveMessage::show(text("loginFirst", {std::to_string(days)}));
    claim(rowOf(allDays, 0));
  });
  KQutil::createMap(uimap.at("Node_pay")).at("Button_get").onTap([this] { claim(rowOf(recharge, day_)); });
  page = KQutil::createMap(uimap.at("Node_half"));
  page.at("Button_buy").onTap([this] { claim(rowOf(offer, day_)); });
  countDown(page.at<Label>("Text_time_N"));

  follow(fillGoals("SevenDayUIall/SevenDayUIView_masterWay", KQutil::createMap(uimap.at("Node_level"))));
  day_ = today();
  follow([this] { showDay(day_); });
}

void SevenDayLayer::showDay(int day) {
  day_ = day;
  for (int i = 1; i <= days; ++i) uimap.at<CheckBox>(tabOf(i)).setSelected(i == day);
  showLogin();
  showRecharge();
  showOffer();
}

void SevenDayLayer::showLogin() {
  Layout page = KQutil::createMap(uimap.at("Node_login"));
  const Record& row = rowOf(login, day_);
  showIcons(page, row, "_0");
  page.at("Button_get_02").setVisible(!isTaken(row));
  page.at("Image_got_02").setVisible(isTaken(row));
  bool welcomed = isTaken(rowOf(allDays, 0));
  page.at("Button_get_01").setVisible(!welcomed);
  page.at("Image_got_01").setVisible(welcomed);
}

void SevenDayLayer::showRecharge() {
  Layout page = KQutil::createMap(uimap.at("Node_pay"));
  const Record& row = rowOf(recharge, day_);
  int needed = row.whole("charge");
  int reached = std::min(needed, RoleData::get().player_info.whole("charge"));
  showIcons(page, row);
  fill(*page.root, "Text_status_N",
       text("dayCharge",
            {std::to_string(day_), std::to_string(needed), std::to_string(reached), std::to_string(needed)}));
  fill(*page.root, "Image_status",
       isTaken(row)        ? "UI/DailyCopyUI/DailyCopy_word_got.png"
       : reached >= needed ? "-"
                           : "UI/SevenDayUI/SevenDayUI_word_unget.png");
  page.at("Button_get").setVisible(reached >= needed && !isTaken(row));
  page.at("Button_buy").setVisible(reached < needed);
}

// Each offer holds for its own day.
void SevenDayLayer::showOffer() {
  Layout page = KQutil::createMap(uimap.at("Node_half"));
  const Record& row = rowOf(offer, day_);
  int item = rewardOf(row.text("reward1")).item, price = rewardOf(row.text("price")).amount;
  showItem(page.at("ProjectNode_equipment"), item);
  fill(*page.root, "Text_equipmentName_N", itemRecord(item).text("name"));
  fill(*page.root, "Text_beforePrice_N", text("price", {std::to_string(2 * price)}));
  fill(*page.root, "Text_nowPrice_N", text("price", {std::to_string(price)}));
  bool open = day_ == today() && !isTaken(row);
  page.at("Button_buy").setVisible(open);
  page.at("Text_time_N").setVisible(open);
  fill(*page.root, "Text_tip_01_N",
       open             ? "-"
       : isTaken(row)   ? text("sold")
       : day_ > today() ? text("notYet")
                        : text("over"));
}

void SevenDayLayer::claim(const Record& row) {
  if (isTaken(row) || (row.has("price") && !pay({rewardOf(row.text("price"))}))) return;
  take("st_seven_day", row.whole("id"));
  showDay(day_);
  giveRewards(rewardsOf(row));
}
