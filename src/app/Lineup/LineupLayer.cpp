/*
 * Lets the player edit a lineup in lineup_ and compares it with the saved one to decide whether to
 * offer saving or ask before leaving. Taps on candidates, places and the link buttons alter
 * lineup_ or place_, and show draws the candidates and the team from that state. place_ is the
 * chosen place, with 0 for none, and tab_ decides which candidates are listed. Changes reach the
 * saved lineup through Lineups::save, called by the save button.
 */
#include "app/Lineup/LineupLayer.h"

#include <algorithm>

#include "app/shared/Alert.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/growList.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/CheckBox.h"
#include "game/Language.h"
#include "game/Lineups.h"
#include "game/Masters.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Strength.h"

namespace {

constexpr float candidateStep = 100;
constexpr const char *circle = "UI/LineupUI/LineUp_baseMap_fazheng_servant.png",
                     *chosenCircle = "UI/LineupUI/LineUp_baseMap_fazheng_servant_select.png";
// The order must match the values of Tab, because an index into this list is cast to a Tab and
// back.
constexpr const char* tabs[] = {"CheckBox_master", "CheckBox_servant", "CheckBox_tactical"};

std::string numbered(const char* name, int number) {
  return name + std::to_string(number);
}

// The icon that stands on a slot of the team.
void showOn(Node& slot, int who) {
  constexpr const char* name = "Node_head";
  // The icon is found again by its fixed name, so repeated drawing replaces it instead of piling
  // up icons; with who = 0 the slot just ends up empty.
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
  for (int place = 1; place <= Lineups::places; ++place) {
    uimap.at(numbered("Panel_select0", place)).onTap([this, place] { choosePlace(place); });
    uimap.at(numbered("Button_servant", place)).onTap([this, place] { choosePlace(place); });
  }
  // Both buttons run the same handler; joins decides which of them shows and what link does.
  uimap.at("Button_relevance").onTap([this] { link(); });
  uimap.at("Button_unrelevance").onTap([this] { link(); });
  uimap.at("Button_save").onTap([this] { Lineups::save(lineup_); });
  uimap.at("Button_back").onTap([this] { back(); });
  // With a number given, the fight button becomes a confirm button that leads back. An empty
  // number selects lineup 0, as atoi yields 0 for it.
  if (!number.empty()) {
    auto& done = uimap.at<Button>("Button_fight");
    done.setImages("UI/GeneralUI/button/general_button_confirm_02_normal.png");
    done.setSize({});  // as the picture
    done.onTap([this] { back(); });
  }
  auto& pages = uimap.at<PageView>("PageView");
  // Stays within the pages: going left from page 0 remains at 0, going right stops at the last
  // one.
  uimap.at("Button_left").onTap([&pages] { pages.showPage(std::max(0, pages.page() - 1)); });
  uimap.at("Button_right").onTap([&pages] { pages.showPage(std::min(pages.pages() - 1, pages.page() + 1)); });
  follow([this] { show(); });
}

const Record& LineupLayer::saved() const {
  // Fetched by id at each call, so after saving the comparison is with the newly saved state.
  return RoleData::get().lineup(lineup_.whole("id"));
}

bool LineupLayer::changed() const {
  // Giving both ends of both ranges makes a difference in length count as a change too.
  return !std::equal(lineup_.begin(), lineup_.end(), saved().begin(), saved().end());
}

void LineupLayer::back() {
  if (!changed()) return ScreenLayer::back();
  Alert::show(Language::text("lineup", "leaveTitle"), Language::text("lineup", "leave"), Alert::TYPE_YES_NO,
              whileHere([this](bool yes) {
                // Calls the base class directly; this class's own back would ask the question
                // again.
                if (yes) ScreenLayer::back();
              }));
}

void LineupLayer::showTab(Tab tab) {
  // Goes back to the first page only when the tab changes, so choosing a place while the servants
  // are listed keeps the page.
  if (tab != tab_) uimap.at<PageView>("PageView").scrollTo(0);
  tab_ = tab;
  show();
}

void LineupLayer::show() {
  showCandidates();
  showTeam();
}

void LineupLayer::showCandidates() {
  for (int i = 0; i < 3; ++i) uimap.at<CheckBox>(tabs[i]).setSelected(i == static_cast<int>(tab_));
  const RoleData& role = RoleData::get();
  const Records& candidates = tab_ == Tab::Master ? role.masters
                              : tab_ == Tab::Soul ? role.souls
                                                  : role.servants;
  auto& pages = uimap.at<PageView>("PageView");
  growList(pages, "HeadUIall/HeadUI_withStar", candidates.size(), candidateStep, [&](Node& icon, size_t i) {
    const int id = candidates[i].whole("id");
    // A candidate is marked if it stands on a place or is the lineup's master or soul, whichever
    // tab is open.
    const bool deployed =
        Lineups::placeOf(lineup_, id) || id == lineup_.whole("master") || id == lineup_.whole("soul");
    showHead(icon, id, {.stars = candidates[i].whole("stars"), .selected = deployed});
    // The id is captured by value, because the handler runs long after this loop's variables are
    // gone.
    onPieceTap(icon, [this, id] { chooseCandidate(id); });
  });
  if (candidates.empty()) sayEmpty(pages, Language::text("lineup", "none"));
  for (const char* arrow : {"Button_left", "Button_right"}) uimap.at(arrow).setVisible(pages.pages() > 1);
}

void LineupLayer::showTeam() {
  // The link holds the number of a place, not a servant's id; the partner's id is looked up from
  // it further down.
  const int master = lineup_.whole("master"), linked = lineup_.whole("link");
  fill(*uimap.root, "Text_fightPower",
       Language::text("lineup", "power", {std::to_string(Strength::powerOfTeam(lineup_))}));
  showOn(uimap.at("Button_master"), master);
  for (int place = 1; place <= Lineups::places; ++place) {
    const int id = Lineups::at(lineup_, place);
    // Null if no servant of the player's has this id. The slot is then cleared, its link mark
    // hidden and its stars filled with "-", while the level text is left as it was.
    const Record* servant = Servants::find(id);
    auto& slot = uimap.at<Button>(numbered("Button_servant", place));
    slot.setImages(place == place_ ? chosenCircle : circle, chosenCircle);
    showOn(slot, servant ? id : 0);
    uimap.at(numbered("Image_relevance_0", place)).setVisible(servant && place == linked);
    fill(*uimap.root, numbered("ProjectNode_star", place), servant ? servant->text("stars") : "-");
    if (servant) fill(*uimap.root, numbered("Text_levelNumber", place), servant->text("level"));
  }
  const int partner = Lineups::at(lineup_, linked);
  fill(*uimap.root, "ProjectNode_relevanceMaster", master ? std::to_string(master) : "-");
  fill(*uimap.root, "ProjectNode_revelanceServant", partner ? std::to_string(partner) : "-");
  uimap.at("Image_revelance").setVisible(partner != 0);
  uimap.at("Button_relevance").setVisible(joins());
  uimap.at("Button_unrelevance").setVisible(!joins());

  for (int career = 1; career <= Servants::careers; ++career) {
    // Each career's icon combines two pictures: career 3 takes zhijie3.png, and its level picture
    // is named by the master's affinity to that career.
    Node& icon = uimap.at(numbered("ProjectNode_xiangxing", career));
    fill(icon, "Image_xiangxing", numbered("UI/GeneralUI/zhijie/zhijie", career) + ".png");
    fill(icon, "Image_level", "UI/LineupUI/LineUp_word_" + Masters::affinity(master, career) + ".png");
  }
  Node& soul = uimap.at("Node_tactical");
  // Emptied first, so that drawing again does not stack soul icons.
  soul.removeChildren();
  if (int id = lineup_.whole("soul")) soul.add(makeHeadIcon(id))->setScale(0.8f);

  // Saving and fighting exclude each other: the fight button is back once the lineup equals the
  // saved one.
  uimap.at("Button_save").setVisible(changed());
  uimap.at("Button_fight").setVisible(!changed());
}

void LineupLayer::chooseCandidate(int id) {
  // A master or soul has a single slot, so it is set directly and the chosen place stays; only a
  // servant is deployed with place_, which is then cleared.
  if (tab_ != Tab::Servant) return lineup_.set(tab_ == Tab::Master ? "master" : "soul", id);
  Lineups::deploy(lineup_, id, place_);
  place_ = 0;
}

void LineupLayer::choosePlace(int place) {
  // A second tap on the same place clears the choice: with place 2 chosen, a tap on 2 gives 0 and
  // a tap on 3 gives 3.
  place_ = place == place_ ? 0 : place;
  showTab(Tab::Servant);
}

// Whether the master can join somebody: it has no partner, or another one is chosen.
bool LineupLayer::joins() const {
  const int linked = lineup_.whole("link");
  // With place 2 linked, choosing 3 gives true, but choosing 2 or nothing gives false.
  return !linked || (place_ && place_ != linked);
}

void LineupLayer::link() {
  // Joining needs a chosen place with somebody on it. Without a link and without a choice, the
  // player is asked to choose a partner.
  if (joins() && !Lineups::at(lineup_, place_))
    return MoveMessage::show(Language::text("lineup", "choosePartner"));
  // With place 2 linked and 3 chosen the link moves to 3; with nothing chosen it becomes 0, which
  // parts the two. place_ may be cleared only afterwards, as both joins and the new link read it.
  lineup_.set("link", joins() ? place_ : 0);
  place_ = 0;
}
