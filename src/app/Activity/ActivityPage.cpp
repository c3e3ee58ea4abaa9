#include "app/Activity/ActivityPage.h"

#include "app/Activity/fillDays.h"
#include "app/Activity/fillMonthCards.h"
#include "app/Activity/fillRankings.h"
#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "app/shared/countDown.h"
#include "app/shared/fillGoals.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/TextInput.h"
#include "game/Language.h"
#include "game/ServerTime.h"
#include "game/Tollgates.h"
#include "game/Vip.h"
#include "game/exchangeGift.h"
#include "game/taken.h"
#include "game/words.h"

namespace {

constexpr int mealHours = 2;

// The hour at which the meal that is served now began; 0 between the meals.
int mealNow(const Record& activity) {
  int hour = ServerTime::getDate().hour;
  for (const std::string& meal : words(activity.text("meals"))) {
    int begins = std::stoi(meal);
    if (hour >= begins && hour < begins + mealHours) return begins;
  }
  return 0;
}

// Events last a day, or until the week ends, and begin anew.
int daysLeft(const Record& event) {
  return event.text("renews") == "week" ? 8 - ServerTime::getDate().weekday : 1;
}

// Gives the day's fights in the hidden stages back; false when none has been fought.
bool resetTries() {
  bool fought = false;
  for (int chapter = 0; chapter < Tollgates::chapters(); ++chapter) {
    for (const Record* stage : Tollgates::ofChapter(chapter)) {
      if (Tollgates::triesLeft(*stage) >= stage->whole("tries")) continue;
      Tollgates::resetTries(*stage);
      fought = true;
    }
  }
  return fought;
}

void wireGiftCode(Layout& page) {
  auto* code = dynamic_cast<TextInput*>(page["TextField_codeIn"]);
  if (!code) return;
  page.at("Button_conversion").onTap([code] {
    if (exchangeGift(code->text())) code->setText("");
  });
}

}  // namespace

ActivityPage::ActivityPage(const Record& activity) : ScreenLayer(activity.text("page")), activity_(activity) {
  for (const char* name : {"ProjectNode_time", "ProjectNode_time_01", "FileNode_time"}) {
    if (Node* piece = uimap[name])
      countDown(KQutil::createMap(*piece).at<Label>("Text_tip_N"), daysLeft(activity));
  }
  fillDays(activity.text("page"), uimap);
  follow(fillGoals(activity.text("page"), uimap));
  follow(fillRankings(activity.text("page"), uimap));
  fillMonthCards(uimap);
  wireGiftCode(uimap);
  if (!activity.has("claim")) return;
  uimap.at(activity.text("claim")).onTap([this] { claim(); });
  std::vector<Reward> rewards = rewardsOf(activity);
  for (size_t i = 0; i < rewards.size(); ++i) {
    if (Node* icon = uimap["FileNode_reward_0" + std::to_string(i + 1)])
      showItem(*icon, rewards[i].item, {.amount = rewards[i].amount});
  }
  showClaim();
}

int ActivityPage::claimable() const {
  return activity_.whole("id") + 100 * mealNow(activity_);
}

bool ActivityPage::claimed() const {
  return taken("st_activity", claimable()) > 0;
}

// What has been claimed is told in the button's place, where the page has a word for it.
void ActivityPage::showClaim() {
  auto& button = uimap.at<Button>(activity_.text("claim"));
  button.setEnabled(!claimed());
  if (!activity_.has("done")) return;
  button.setVisible(!claimed());
  uimap.at(activity_.text("done")).setVisible(claimed());
}

void ActivityPage::claim() {
  if (activity_.has("meals") && mealNow(activity_) == 0)
    return MoveMessage::show(Language::text("activity", "noMeal"));
  if (vipLevel() < activity_.whole("vip"))
    return MoveMessage::show(Language::text("activity", "vipNeeded", {activity_.text("vip")}));
  if (activity_.has("cards") && !hasBothMonthCards())
    return MoveMessage::show(Language::text("activity", "bothCards"));
  if (claimed() || (activity_.has("price") && !pay({rewardOf(activity_.text("price"))}))) return;
  if (activity_.has("resets") && !resetTries())
    return MoveMessage::show(Language::text("tollgate", "triesLeft"));
  take("st_activity", claimable());
  showClaim();
  if (activity_.has("resets")) return MoveMessage::show(Language::text("activity", "triesReset"));
  std::vector<Reward> rewards = rewardsOf(activity_);
  if (rewards.empty())
    return MoveMessage::show(Language::text("activity", "bought", {activity_.text("name")}));
  giveRewards(rewards);
}
