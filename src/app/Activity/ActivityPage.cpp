/*
 * Builds one page from a row of the table, where fields such as "claim", "done", "waits" and
 * "dates" hold the names of the nodes to use. The constructor wires whatever pieces the layout has
 * and skips the optional ones it lacks, so one class serves differently built pages. What can
 * change later is registered with follow: the functions which the fill helpers return, and show
 * for the claim button and what replaces it.
 */
#include "app/Activity/ActivityPage.h"

#include "app/Activity/fillDays.h"
#include "app/Activity/fillMonthCards.h"
#include "app/Activity/fillRankings.h"
#include "app/shared/Alert.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/countDown.h"
#include "app/shared/fillGoals.h"
#include "app/shared/growList.h"
#include "engine/Clipboard.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/TextInput.h"
#include "game/Activities.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Vip.h"
#include "game/exchangeGift.h"

namespace {

std::string text(const char* name, const std::string& value) {
  return Language::text("activity", name, {value});
}

void showRewards(const Layout& page, const Record& activity) {
  const std::vector<Reward> rewards = rewardsOf(activity);
  for (size_t i = 0; i < rewards.size(); ++i) {
    // Layouts name their reward icons in different ways, so the three names are tried in turn.
    // Numbers start at 1: the first reward goes to "FileNode_reward_01" and its like.
    for (const char* name : {"FileNode_reward_0", "FileNode_fixedReward_0", "ProjectNode_reward_0"}) {
      Node* icon = page[name + std::to_string(i + 1)];
      if (!icon) continue;
      // Some icons are wrapped in another node; the item is then shown on the inner one.
      if (Node* inner = icon->find("ProjectNode_icon")) icon = inner;
      showItem(*icon, rewards[i].item, {.amount = rewards[i].amount});
    }
  }
}

void wireGiftCode(const Layout& page) {
  auto* code = dynamic_cast<TextInput*>(page["TextField_codeIn"]);
  if (!code) return;
  page.at("Button_conversion").onTap([code] {
    // The field is emptied only on success, so a refused code stays there to be corrected.
    if (exchangeGift(code->text())) code->setText("");
  });
}

// There is no other client to share with, so the player hands the words on.
void wireShare(const Layout& page) {
  if (!page["Button_share"]) return;
  page.at("Button_share").onTap([] {
    const bool copied = copyToClipboard(text("shareText", RoleData::get().player_info.text("name")));
    MoveMessage::show(text(copied ? "copied" : "notCopied", ""));
    // Counts as shared only once the words are on the clipboard, since the share can open the way
    // to the claim in ActivityPage::show.
    if (copied) Activities::share();
  });
}

// What the tasks for a level give.
void listLevelTasks(const Layout& page) {
  if (!page["ScrollView_levelReward"]) return;
  std::vector<const Record*> tasks;
  for (const auto& [id, task] : ConfigData::table("tasks")) {
    // Keeps pointers into the table, which must stay as it is while the rows are filled.
    if (task.text("counts") == "level") tasks.push_back(&task);
  }
  growList(page.at<ScrollView>("ScrollView_levelReward"), "ActivityUI/ActivityUIView_activity_0020_item",
           tasks.size(), 0, [&](Node& row, size_t i) {
             fill(row, "Text_tip_N", text("levelTask", tasks[i]->text("need")));
             for (const char* number : {"1", "2"})
               fill(row, std::string("FileNode_reward_0") + number,
                    tasks[i]->has(std::string("reward") + number)
                        ? tasks[i]->text(std::string("reward") + number)
                        : "-");
           });
}

// Asks first where it costs something, unless the VIP level is lacking anyway.
void claim(const Record& activity) {
  // Without a price there is nothing to confirm. With too low a VIP level the question is left out
  // as well, and Activities::claim deals with the request.
  if (!activity.has("price") || vipLevel() < activity.whole("vip")) return Activities::claim(activity);
  const std::string price = std::to_string(rewardOf(activity.text("price")).amount);
  Alert::show(activity.text("name"), Language::text("activity", "buy", {price, activity.text("name")}),
              Alert::TYPE_YES_NO, [&activity](bool yes) {
                if (yes) Activities::claim(activity);
              });
}

}  // namespace

ActivityPage::ActivityPage(const Record& activity) : ScreenLayer(activity.text("page")), activity_(activity) {
  for (const char* name : {"ProjectNode_time", "ProjectNode_time_01", "FileNode_time"}) {
    Node* piece = uimap[name];
    if (!piece) continue;
    // An activity that does not renew hides its time, though the countdown below is still set up
    // on the hidden piece.
    if (!activity.has("renews")) piece->setVisible(false);
    countDown(KQutil::createMap(*piece).at<Label>("Text_tip_N"),
              [&activity] { return Activities::daysLeft(activity); });
  }
  showRewards(uimap, activity);
  wireGiftCode(uimap);
  wireShare(uimap);
  listLevelTasks(uimap);
  if (Node* caption = uimap["Text_get_N"]) caption->set({"ink", "255 255 255"});  // pale on orange as built
  if (activity.has("claim")) uimap.at(activity.text("claim")).onTap([&activity] { claim(activity); });

  const std::string& page = activity.text("page");
  // The helpers run once here to build their parts, and what they return brings those parts up to
  // date. fillDays and fillGoals return an empty function for pages that are not theirs. Within
  // this loop "show" is the loop's variable and hides the method of that name, which is followed
  // separately below.
  for (auto& show :
       {fillDays(activity, uimap), fillGoals(page, uimap), fillRankings(page, uimap), fillMonthCards(uimap)})
    follow(show);
  follow([this] { show(); });
}

void ActivityPage::show() {
  if (activity_.has("dates"))
    fill(*uimap.root, activity_.text("dates"), text("period", Activities::datesOf(activity_)));
  if (activity_.has("features"))
    fill(*uimap.root, activity_.text("features"), headPicture(Activities::featuredServant(), "lihui"));
  // The rest deals with the claim button, whose name stands in this field.
  if (!activity_.has("claim")) return;

  // One of these stands on the spot; pages without a word for what was claimed keep the button.
  const bool claimed = Activities::claimed(activity_), done = claimed && activity_.has("done");
  // With a needed level of 3, a player at 2 sees the "waits" node in place of the button; at 3 the
  // button comes back.
  const bool waits = !claimed && activity_.has("waits") && vipLevel() < activity_.whole("vip");
  const bool shares = !claimed && activity_.has("shared") && !Activities::shared();
  auto& button = uimap.at<Button>(activity_.text("claim"));
  // Matters where a row has no "done": the button then stays in sight after the claim but takes no
  // more taps.
  button.setEnabled(!claimed);
  button.setVisible(!done && !waits && !shares);
  const bool closed = Activities::closed(activity_);
  // A closed activity dims the button without disabling it, so a tap still reaches claim.
  dim(button, closed);
  if (Node* light = uimap["Image_baseMap_light"]) light->setVisible(!claimed && !closed);
  if (activity_.has("waits")) uimap.at(activity_.text("waits")).setVisible(waits);
  if (activity_.has("shared")) uimap.at("Button_share").setVisible(shares);
  if (activity_.has("done")) uimap.at(activity_.text("done")).setVisible(done);
}
