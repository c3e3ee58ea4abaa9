/*
 * Shows one day of the event at a time, with its login gift, recharge reward and offer, beside
 * goals that do not depend on the day. The buttons are wired once, in the constructor, and only
 * claim something; drawing is left to show() and its three parts, which take everything from
 * SevenDays and day_. A tap on a day changes day_ and draws again.
 */
#include "app/SevenDay/SevenDayLayer.h"

#include <algorithm>

#include "app/shared/KQutil.h"
#include "app/shared/Rewards.h"
#include "app/shared/countDown.h"
#include "app/shared/fillGoals.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/CheckBox.h"
#include "game/Language.h"
#include "game/SevenDays.h"

namespace {

using SevenDays::State;

// Day 3 gives "CheckBox_day_03". The fixed zero suits days of one digit.
std::string tabOf(int day) {
  return "CheckBox_day_0" + std::to_string(day);
}

std::string text(const char* name, std::initializer_list<std::string> values = {}) {
  return Language::text("activity", name, values);
}

void showIcons(Layout& page, const Record& row, const std::string& suffix = "") {
  std::vector<Reward> rewards = rewardsOf(row);
  for (size_t i = 0; i < rewards.size(); ++i) {
    // The slots count from 1 and the list from 0, so with the suffix "_0" the first reward goes to
    // "ProjectNode_reward_01_0". The page needs a slot for each reward of the row.
    Node& slot = page.at("ProjectNode_reward_0" + std::to_string(i + 1) + suffix);
    showItem(slot.at("ProjectNode_item"), rewards[i].item, {.amount = rewards[i].amount});
  }
}

}  // namespace

SevenDayLayer::SevenDayLayer()
    : ScreenLayer("SevenDayUIall/SevenDayUIView"), day_(std::min(SevenDays::today(), SevenDays::days)) {
  // The days that are left, today included: in an event of 7 days that is 5 on day 3 and 1 on day
  // 7. It does not fall below 1 when the event is over.
  countDown(uimap.at<Label>("Text_time"),
            [] { return std::max(1, SevenDays::days + 1 - SevenDays::today()); });
  for (int day = 1; day <= SevenDays::days; ++day) {
    uimap.at(tabOf(day)).onTap([this, day] {
      day_ = day;
      show();
    });
  }
  // Each page gets a map of its own, since names such as Button_buy occur on more than one page.
  Layout page = KQutil::createMap(uimap.at("Node_login"));
  page.at("Button_get_01").onTap([] { SevenDays::claim(SevenDays::AllDays); });
  // The day is read through the window at the tap, so the claim is for the day chosen by then, not
  // the one at the start.
  page.at("Button_get_02").onTap([this] { SevenDays::claim(SevenDays::Coming, day_); });
  page = KQutil::createMap(uimap.at("Node_pay"));
  page.at("Button_get").onTap([this] { SevenDays::claim(SevenDays::Recharging, day_); });
  page = KQutil::createMap(uimap.at("Node_half"));
  page.at("Button_buy").onTap([this] { SevenDays::claim(SevenDays::Offer, day_); });
  countDown(page.at<Label>("Text_time_N"));

  // The goals have their own function to follow, as a change of the day does not touch them.
  follow(fillGoals("SevenDayUIall/SevenDayUIView_masterWay", KQutil::createMap(uimap.at("Node_level"))));
  // Once the last day has passed, the window removes itself instead of drawing a day that is over.
  follow([this] { SevenDays::today() > SevenDays::days ? removeFromParent() : show(); });
}

void SevenDayLayer::show() {
  for (int day = 1; day <= SevenDays::days; ++day) uimap.at<CheckBox>(tabOf(day)).setSelected(day == day_);
  showLogin();
  showRecharge();
  showOffer();
}

void SevenDayLayer::showLogin() {
  Layout page = KQutil::createMap(uimap.at("Node_login"));
  // The slots of the day's gift end in "_0", unlike those of the recharge page.
  showIcons(page, SevenDays::row(SevenDays::Coming, day_), "_0");
  const bool got = SevenDays::state(SevenDays::Coming, day_) == State::Taken;
  page.at("Button_get_02").setVisible(!got);
  // The button stays visible but disabled while the gift is not open yet; after the claim the
  // picture takes its place.
  page.at<Button>("Button_get_02").setEnabled(SevenDays::state(SevenDays::Coming, day_) == State::Open);
  page.at("Image_got_02").setVisible(got);
  // Asked without a day, because this gift is a single one for the whole event.
  const bool welcomed = SevenDays::state(SevenDays::AllDays) == State::Taken;
  page.at("Button_get_01").setVisible(!welcomed);
  page.at<Button>("Button_get_01").setEnabled(SevenDays::state(SevenDays::AllDays) == State::Open);
  page.at("Image_got_01").setVisible(welcomed);
}

void SevenDayLayer::showRecharge() {
  Layout page = KQutil::createMap(uimap.at("Node_pay"));
  const Record& row = SevenDays::row(SevenDays::Recharging, day_);
  const State state = SevenDays::state(SevenDays::Recharging, day_);
  const std::string& needed = row.text("charge");
  showIcons(page, row);
  // Progress is capped at the goal: for a charge of 60, a recharge of 100 shows as 60 and one of
  // 25 as 25.
  fill(
      *page.root, "Text_status_N",
      text("dayCharge", {std::to_string(day_), needed,
                         std::to_string(std::min(row.whole("charge"), SevenDays::recharged(day_))), needed}));
  // An open reward hides the picture, since Button_get shows then.
  fill(*page.root, "Image_status",
       state == State::Taken  ? "UI/DailyCopyUI/DailyCopy_word_got.png"
       : state == State::Open ? "-"
                              : "UI/SevenDayUI/SevenDayUI_word_unget.png");
  page.at("Button_get").setVisible(state == State::Open);
  // Only today can still be filled up. On another day that was missed or is to come, both buttons
  // stay hidden.
  page.at("Button_buy").setVisible(state == State::NotYet && day_ == SevenDays::today());
}

void SevenDayLayer::showOffer() {
  Layout page = KQutil::createMap(uimap.at("Node_half"));
  const Record& row = SevenDays::row(SevenDays::Offer, day_);
  const State state = SevenDays::state(SevenDays::Offer, day_);
  // An offer is a single item, so just the first reward of the row is read.
  const int item = rewardOf(row.text("reward1")).item, price = SevenDays::price(row);
  showItem(page.at("ProjectNode_equipment"), item);
  fill(*page.root, "Text_equipmentName_N", itemRecord(item).text("name"));
  // The price before is not stored but is twice the present one: 30 now shows 60 before.
  fill(*page.root, "Text_beforePrice_N", text("price", {std::to_string(2 * price)}));
  fill(*page.root, "Text_nowPrice_N", text("price", {std::to_string(price)}));
  const bool open = state == State::Open;
  page.at("Button_buy").setVisible(open);
  page.at("Text_time_N").setVisible(open);
  // The last case takes any state that is not open, taken or still to come.
  fill(*page.root, "Text_tip_01_N",
       open                     ? "-"
       : state == State::Taken  ? text("sold")
       : state == State::NotYet ? text("notYet")
                                : text("over"));
}
