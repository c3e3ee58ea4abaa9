#include "app/Activity/ActivityLayer.h"

#include <set>

#include "app/Activity/fillDays.h"
#include "app/ConfigData.h"
#include "app/KQutil.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/Rewards.h"
#include "app/Role/exchangeGift.h"
#include "app/Windows.h"
#include "app/growList.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/TextInput.h"

namespace {

// A screen of its own, but for its place.
class ActivityPage : public ScreenLayer {
 public:
  using ScreenLayer::ScreenLayer;
  void place() override {}
};

const std::pair<const char*, const char*> tabs[] = {{"CheckBox_immobilization", "always"},
                                                    {"CheckBox_period", "event"}};

std::set<int> claimed;  // in this session

// The button of a page that hands something out does so once.
void wireClaim(Layout& page, const Record& activity) {
  if (!activity.has("claim")) return;
  auto& button = page.at<Button>(activity.text("claim"));
  button.setEnabled(!claimed.contains(activity.whole("id")));
  button.onTap([&button, &activity] {
    claimed.insert(activity.whole("id"));
    button.setEnabled(false);
    giveRewards(rewardsOf(activity));
  });
}

void wireGiftCode(Layout& page) {
  auto* code = dynamic_cast<TextInput*>(page["TextField_codeIn"]);
  if (!code) return;
  page.at("Button_conversion").onTap([code] {
    if (exchangeGift(code->text())) code->setText("");
  });
}

}  // namespace

ActivityLayer::ActivityLayer() : ScreenLayer("ActivityUI/ActivityUIView") {
  for (auto [box, tab] : tabs) uimap.at(box).onTap([this, tab = tab] { showTab(tab); });
  showTab("always");
}

void ActivityLayer::showTab(const std::string& shown) {
  for (auto [box, tab] : tabs) uimap.at<CheckBox>(box).setSelected(tab == shown);
  std::vector<const Record*> activities;
  for (const auto& [id, activity] : ConfigData::table("st_activity")) {
    if (activity.text("tab") == shown) activities.push_back(&activity);
  }
  auto& list = uimap.at<ScrollView>("ScrollView_activity");
  growList(list, "ActivityUI/ActivityUIView_activityIcon", activities.size(), 0, [&](Node& entry, size_t i) {
    const Record& activity = *activities[i];
    fill(entry, "Image_activityIcon", activity.text("icon"));
    fill(entry, "Text_activityName_N", activity.text("name"));
    KQutil::createMap(entry).at("Image_unOpen").setVisible(!windowExists(activity.text("page")));
    onPieceTap(entry, [this, &entry, &activity] { choose(&entry, activity); });
  });
  if (!activities.empty()) choose(list.children().front().get(), *activities.front());
}

void ActivityLayer::choose(const Node* chosen, const Record& activity) {
  if (!windowExists(activity.text("page"))) return MoveMessage::show(Language::text("common", "notOpen"));
  for (const NodePtr& entry : uimap.at("ScrollView_activity").children())
    KQutil::createMap(*entry).at("Image_select").setVisible(entry.get() == chosen);
  fill(*uimap.root, "Text_title", activity.text("name"));
  Node& place = uimap.at("Node_activity");
  place.removeChildren();
  auto page = std::make_shared<ActivityPage>(activity.text("page"));
  fillDays(activity.text("page"), page->uimap);
  wireClaim(page->uimap, activity);
  wireGiftCode(page->uimap);
  place.add(page);
}
