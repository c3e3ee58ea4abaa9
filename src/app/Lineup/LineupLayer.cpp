#include "app/Lineup/LineupLayer.h"

#include <algorithm>

#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/CheckBox.h"
#include "game/KqEventCenter.h"
#include "game/Language.h"
#include "game/Masters.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Strength.h"

namespace {

constexpr int places = 6, mostServants = 5;
constexpr float candidateStep = 100;
constexpr const char *circle = "UI/LineupUI/LineUp_baseMap_fazheng_servant.png",
                     *chosenCircle = "UI/LineupUI/LineUp_baseMap_fazheng_servant_select.png";
constexpr const char* tabs[] = {"CheckBox_master", "CheckBox_servant", "CheckBox_tactical"};

std::string numbered(const char* name, int number) {
  return name + std::to_string(number);
}

std::string placeName(int place) {
  return numbered("place", place);
}

// The icon that stands on a slot of the team.
void showOn(Node& slot, int who) {
  constexpr const char* name = "Node_head";
  if (Node* before = slot.child(name)) before->removeFromParent();
  if (!who) return;
  Node* icon = slot.add(makeHeadIcon(who));
  icon->setName(name);
  icon->setPosition({slot.size().width / 2, slot.size().height / 2});
}

}  // namespace

LineupLayer::LineupLayer(const std::string& number)
    : ScreenLayer("LineupUIall/LineupUIView"), lineup_(RoleData::get().lineup(std::atoi(number.c_str()))) {
  for (int i = 0; i < 3; ++i) uimap.at(tabs[i]).onTap([this, i] { showTab(static_cast<Tab>(i)); });
  uimap.at("Button_master").onTap([this] { showTab(Tab::Master); });
  for (int place = 1; place <= places; ++place) {
    uimap.at(numbered("Panel_select0", place)).onTap([this, place] { choosePlace(place); });
    uimap.at(numbered("Button_servant", place)).onTap([this, place] { choosePlace(place); });
  }
  uimap.at("Button_relevance").onTap([this] { link(); });
  uimap.at("Button_unrelevance").onTap([this] { link(); });
  uimap.at("Button_save").onTap([this] { save(); });
  auto& pages = uimap.at<PageView>("PageView");
  uimap.at("Button_left").onTap([&pages] { pages.showPage(std::max(0, pages.page() - 1)); });
  uimap.at("Button_right").onTap([&pages] { pages.showPage(std::min(pages.pages() - 1, pages.page() + 1)); });
  showTab(Tab::Servant);
  showTeam();
}

void LineupLayer::showTab(Tab tab) {
  tab_ = tab;
  for (int i = 0; i < 3; ++i) uimap.at<CheckBox>(tabs[i]).setSelected(i == static_cast<int>(tab));
  const RoleData& role = RoleData::get();
  const Records& candidates = tab == Tab::Master ? role.masters
                              : tab == Tab::Soul ? role.souls
                                                 : role.servants;
  auto& pages = uimap.at<PageView>("PageView");
  growList(pages, "HeadUIall/HeadUI_withStar", candidates.size(), candidateStep, [&](Node& icon, size_t i) {
    const int id = candidates[i].whole("id");
    showHead(icon, id, {.stars = candidates[i].whole("stars")});
    onPieceTap(icon, [this, id] { chooseCandidate(id); });
  });
  for (const char* arrow : {"Button_left", "Button_right"}) uimap.at(arrow).setVisible(pages.pages() > 1);
  showTeam();
}

void LineupLayer::showTeam() {
  const int master = lineup_.whole("master"), linked = lineup_.whole("link");
  fill(*uimap.root, "Text_fightPower",
       Language::text("lineup", "power", {std::to_string(Strength::powerOfTeam(lineup_))}));
  showOn(uimap.at("Button_master"), master);
  for (int place = 1; place <= places; ++place) {
    const int id = lineup_.whole(placeName(place));
    const Record* servant = Servants::find(id);
    auto& slot = uimap.at<Button>(numbered("Button_servant", place));
    slot.setImages(place == place_ ? chosenCircle : circle, chosenCircle);
    showOn(slot, servant ? id : 0);
    uimap.at(numbered("Image_relevance_0", place)).setVisible(servant && place == linked);
    fill(*uimap.root, numbered("ProjectNode_star", place), servant ? servant->text("stars") : "-");
    if (servant) fill(*uimap.root, numbered("Text_levelNumber", place), servant->text("level"));
  }
  const int partner = lineup_.whole(placeName(linked));
  fill(*uimap.root, "ProjectNode_relevanceMaster", std::to_string(master));
  fill(*uimap.root, "ProjectNode_revelanceServant", partner ? std::to_string(partner) : "-");
  const bool joins = !partner || (place_ && place_ != linked);
  uimap.at("Button_relevance").setVisible(joins);
  uimap.at("Button_unrelevance").setVisible(!joins);

  for (int career = 1; career <= Masters::careers; ++career) {
    Node& icon = uimap.at(numbered("ProjectNode_xiangxing", career));
    fill(icon, "Image_xiangxing", numbered("UI/GeneralUI/zhijie/zhijie", career) + ".png");
    fill(icon, "Image_level", "UI/LineupUI/LineUp_word_" + Masters::affinity(master, career) + ".png");
  }
  Node& soul = uimap.at("Node_tactical");
  soul.removeChildren();
  if (int id = lineup_.whole("soul")) soul.add(makeHeadIcon(id))->setScale(0.8f);

  const Record& saved = RoleData::get().lineup(lineup_.whole("id"));
  const bool changed = !std::equal(lineup_.begin(), lineup_.end(), saved.begin(), saved.end());
  uimap.at("Button_save").setVisible(changed);
  uimap.at("Button_fight").setVisible(!changed);
}

// Somebody who stands in the team steps aside; others take the chosen place or the first free one.
void LineupLayer::chooseCandidate(int id) {
  if (tab_ != Tab::Servant) {
    lineup_.set(tab_ == Tab::Master ? "master" : "soul", id);
    return showTeam();
  }
  int count = 0, free = 0;
  for (int place = places; place >= 1; --place) {
    const int there = lineup_.whole(placeName(place));
    count += there != 0;
    if (!there) free = place;
  }
  const int at = placeOf(id), partner = lineup_.whole(placeName(lineup_.whole("link")));
  const int target = place_ ? place_ : free;
  if (at) {
    lineup_.set(placeName(at), 0);
    if (place_ && place_ != at) {
      lineup_.set(placeName(at), lineup_.whole(placeName(place_)));
      lineup_.set(placeName(place_), id);
    }
  } else if (count == mostServants && !lineup_.whole(placeName(target))) {
    return MoveMessage::show(Language::text("lineup", "full", {std::to_string(mostServants)}));
  } else {
    lineup_.set(placeName(target), id);
  }
  lineup_.set("link", placeOf(partner));  // the master goes with its partner
  place_ = 0;
  showTeam();
}

int LineupLayer::placeOf(int servant) const {
  for (int place = 1; servant && place <= places; ++place) {
    if (lineup_.whole(placeName(place)) == servant) return place;
  }
  return 0;
}

void LineupLayer::choosePlace(int place) {
  place_ = place == place_ ? 0 : place;
  if (tab_ != Tab::Servant) return showTab(Tab::Servant);
  showTeam();
}

void LineupLayer::link() {
  const int linked = lineup_.whole("link");
  if (uimap.at("Button_unrelevance").visible()) {
    lineup_.set("link", 0);
  } else if (place_ && lineup_.whole(placeName(place_))) {
    lineup_.set("link", place_);
  } else {
    return MoveMessage::show(Language::text("lineup", "choosePartner"));
  }
  if (linked != lineup_.whole("link")) place_ = 0;
  showTeam();
}

void LineupLayer::save() {
  int standing = 0;
  for (int place = 1; place <= places; ++place) standing += lineup_.whole(placeName(place)) != 0;
  if (!standing) return MoveMessage::show(Language::text("lineup", "empty"));
  RoleData::get().lineup(lineup_.whole("id")) = lineup_;
  MoveMessage::show(Language::text("lineup", "saved"));
  showTeam();
}
