/*
 * Fills the list of the chosen tab and puts the page of one activity into the frame beside it. A
 * tap on a tab and the constructor both go through showTab, which rebuilds the list and hands one
 * entry to choose; a tap on an entry goes to choose directly.
 */
#include "app/Activity/ActivityLayer.h"

#include <cstdlib>

#include "app/Activity/ActivityPage.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/Panel.h"
#include "game/Activities.h"
#include "game/ConfigData.h"
#include "game/Language.h"

namespace {

const std::pair<const char*, const char*> tabs[] = {{"CheckBox_immobilization", "always"},
                                                    {"CheckBox_period", "event"}};

}  // namespace

ActivityLayer::ActivityLayer(const std::string& activity) : ScreenLayer("ActivityUI/ActivityUIView") {
  for (auto [box, tab] : tabs) uimap.at(box).onTap([this, tab = tab] { showTab(tab); });
  const int id = std::atoi(activity.c_str());
  // The activity's own row tells which tab it is on, so that the tab opens with it selected.
  showTab(ConfigData::get("st_activity", id).text("tab"), id);
}

void ActivityLayer::showTab(const std::string& shown, int chosen) {
  for (auto [box, tab] : tabs) uimap.at<CheckBox>(box).setSelected(tab == shown);
  const std::vector<const Record*> activities = Activities::ofTab(shown);
  auto& list = uimap.at<ScrollView>("ScrollView_activity");
  growList(list, "ActivityUI/ActivityUIView_activityIcon", activities.size(), 0, [&](Node& entry, size_t i) {
    const Record& activity = *activities[i];
    fill(entry, "Image_activityIcon", activity.text("icon"));
    fill(entry, "Text_activityName_N", activity.text("name"));
    KQutil::createMap(entry).at("Image_unOpen").setVisible(!windowExists(activity.text("page")));
    // Holds the record itself and not the local vector, which is gone by the time of a tap. The
    // records must outlive the rows.
    onPieceTap(entry, [this, &entry, &activity] { choose(&entry, activity); });
  });
  // An empty tab leaves the page that was shown before in its place.
  if (activities.empty()) return;
  size_t place = 0;
  while (place < activities.size() && activities[place]->whole("id") != chosen) ++place;
  // An id that is not on this tab, such as the 0 of a tap on the tab, falls back to the first
  // entry.
  if (place == activities.size()) place = 0;
  list.scrollTo(*list.children()[place]);
  choose(list.children()[place].get(), *activities[place]);
}

void ActivityLayer::choose(const Node* chosen, const Record& activity) {
  // Leaves before anything changes, so the former entry stays marked and its page stays open.
  if (!windowExists(activity.text("page"))) return MoveMessage::show(Language::text("common", "notOpen"));
  for (const NodePtr& entry : uimap.at("ScrollView_activity").children())
    KQutil::createMap(*entry).at("Image_select").setVisible(entry.get() == chosen);
  fill(*uimap.root, "Text_title", activity.text("name"));
  Node& place = uimap.at("Node_activity");
  place.removeChildren();
  // Nothing of the page reaches beyond its frame.
  const Size frame = uimap.at("Image_baseMap_05").size();
  auto* view = place.make<Panel>();
  view->setSize(frame);
  // The two shifts cancel out: in a frame of 800 by 500 the panel goes to -400, -250 and the page
  // to 400, 250 within it, so the page's origin falls on that of Node_activity.
  view->setPosition(Vec2{frame.width, frame.height} * -0.5f);
  view->setClips(true);
  auto page = std::make_shared<ActivityPage>(activity);
  page->setPosition(Vec2{frame.width, frame.height} * 0.5f);
  view->add(page);
}
