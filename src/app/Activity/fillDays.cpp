#include "app/Activity/fillDays.h"

#include <algorithm>

#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/Rewards.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/ScrollView.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Language.h"
#include "game/ServerTime.h"
#include "game/Vip.h"
#include "game/taken.h"

namespace {

struct SignIn {
  const char* page;
  const char* view;
  const char* cell;
  int firstRow;  // of the table "st_sign_in"
  int days, columns;
  Vec2 first, step;      // from the top left corner of the list
  bool paid = false;     // only those who have recharged may sign
  bool playing = false;  // counts the days on which the player came
} const calendars[] = {
    {"ActivityUI/ActivityUIView_everydaySign",
     "ScrollView",
     "ActivityUI/ActivityUIView_everydaySign_item",
     1,
     31,
     5,
     {52.36f, 45.65f},
     {100.36f, 99.7f}},
    {"ActivityUI/ActivityUIView_activity_0016",
     "ScrollView_signList",
     "ActivityUI/ActivityUIView_everydaySign_item",
     101,
     14,
     7,
     {60.76f, 57.29f},
     {99.6f, 106},
     true},
    {"ActivityUI/ActivityUIView_activity_0017",
     "ScrollView_signList",
     "ActivityUI/ActivityUIView_activity_0017_item",
     201,
     7,
     4,
     {49.98f, 62.06f},
     {96, 122},
     false,
     true},
};

bool claimed(const Record& reward) {
  return taken("st_sign_in", reward.whole("id")) > 0;
}

void showDay(const Layout& cell, const Record& reward, int daysAgo) {
  int vip = reward.whole("vip");
  bool over = daysAgo > 0 || claimed(reward);
  showItem(cell.at("ProjectNode_icon"), reward.whole("item"), {.amount = reward.whole("amount")});
  fill(*cell.root, "Text_tip", vip ? Language::text("activity", "double", {std::to_string(vip)}) : "-");
  cell.at("Image_baseMap_02").setVisible(vip);
  cell.at("Image_blackCover").setVisible(over);
  cell.at("TX_everydaySign").setVisible(daysAgo == 0 && !over);
}

void claim(const Record& reward) {
  if (claimed(reward)) return;
  take("st_sign_in", reward.whole("id"));
  bool doubled = reward.has("vip") && vipLevel() >= reward.whole("vip");
  giveRewards({{reward.whole("item"), reward.whole("amount") * (doubled ? 2 : 1)}});
}

}  // namespace

void fillDays(const std::string& path, const Layout& page) {
  auto found = std::find_if(std::begin(calendars), std::end(calendars),
                            [&](const SignIn& c) { return path == c.page; });
  if (found == std::end(calendars)) return;
  const SignIn& calendar = *found;
  const int today = calendar.playing ? std::min(Deeds::ever("login"), calendar.days) - 1
                                     : (ServerTime::getDate().day - 1) % calendar.days;

  auto& view = page.at<ScrollView>(calendar.view);
  view.removeChildren();
  int lines = (calendar.days + calendar.columns - 1) / calendar.columns;
  float height = 2 * calendar.first.y + calendar.step.y * static_cast<float>(lines - 1);
  view.setInner({view.size().width, std::max(view.size().height, height)});
  for (int day = 0; day < calendar.days; ++day) {
    const Record& reward = ConfigData::get("st_sign_in", calendar.firstRow + day);
    Layout cell = KQutil::createSceneNode(calendar.cell);
    cell.root->setPosition({calendar.first.x + calendar.step.x * static_cast<float>(day % calendar.columns),
                            view.inner().height - calendar.first.y -
                                calendar.step.y * static_cast<float>(day / calendar.columns)});
    view.add(cell.root);
    showDay(cell, reward, today - day);
    if (Node* label = cell["Text_day_N"])
      fill(*label->parent(), "Text_day_N", Language::text("activity", "day", {std::to_string(day + 1)}));
    if (day != today) continue;

    auto* button = dynamic_cast<Button*>(page["Button_get"]);
    if (button) button->setEnabled(!claimed(reward));
    auto take = [&place = *cell.root, button, &reward, &calendar] {
      if (calendar.paid && Deeds::today("recharge") == 0)
        return MoveMessage::show(Language::text("activity", "chargeFirst"));
      claim(reward);
      showDay(KQutil::createMap(place), reward, 0);
      if (button) button->setEnabled(false);
    };
    if (button) button->onTap(take);
    onPieceTap(*cell.root, take);
  }
  view.scrollTo(static_cast<float>(today / calendar.columns) / static_cast<float>(lines - 1));
}
