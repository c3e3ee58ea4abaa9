/*
 * Shows either the player's relation of the chosen kind or the people with whom one could begin.
 * kind_, list_ and first_ say what is on view; taps change them and call show, which reads the
 * rest from Relations. If the other player is known, show goes to showRelation, with two cards and
 * the shared tasks. Otherwise it goes to showCandidates, which picks the players and the action
 * for showCards. Taps on the cards go back to Relations through that action.
 */
#include "app/Teacher/TeacherLayer.h"

#include <algorithm>

#include "app/shared/Alert.h"
#include "app/shared/Conversation.h"
#include "app/shared/KQutil.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "app/shared/showClaim.h"
#include "engine/Stage.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/Label.h"
#include "game/Language.h"
#include "game/Players.h"

using Relations::Partner;
using Relations::School;

namespace {

constexpr float nameRoom = 220;  // on the two cards
constexpr float taskStep = 97, cardStep = 170;
constexpr size_t cards = 5;  // side by side

// Where the tick box of those who would like to teach finds room, and how far left of it its text is centred.
constexpr float besideTip = 196.5f, besideStudents = 430, betweenButtons = 82;
constexpr float textBefore = 355.5f;
constexpr float besideField = 480;

const std::string folder = "GeneralUIall/GeneralUIView_teacher/GeneralUIView_teacher_";

std::string say(const char* name, std::initializer_list<std::string> values = {}) {
  return Language::text("teacher", name, values);
}

// Ids that findPlayer does not know are left out, so the result can be shorter than the input; the
// order stays.
std::vector<const Record*> playersOf(const std::vector<std::string>& ids) {
  std::vector<const Record*> players;
  for (const std::string& id : ids) {
    if (const Record* player = findPlayer(id)) players.push_back(player);
  }
  return players;
}

}  // namespace

TeacherLayer::TeacherLayer() : ScreenLayer("GeneralUIall/GeneralUIView_teacher/GeneralUIView_teacher") {
  uimap.at("CheckBox_teacher").onTap([this] { choose(School); });
  uimap.at("CheckBox_partner").onTap([this] {
    choose(Partner);
    // choose comes first, so that the partner page already stands behind the panel that asks.
    if (Relations::with(Partner).empty()) askForPartner();
  });
  for (auto [box, list] : {std::pair("CheckBox_applied_teacher", Applied),
                           {"CheckBox_searchTeacher_teacher", Found},
                           {"CheckBox_applied_partner", Applied},
                           {"CheckBox_beApplied_partner", Asking},
                           {"CheckBox_searchTeacher_partner", Found}}) {
    uimap.at(box).onTap([this, list = list] {
      list_ = list;
      show();
    });
  }
  for (const char* button : {"Button_refresh_teacher", "Button_refresh_partner"}) {
    uimap.at(button).onTap([this] {
      // first_ only ever grows here; showCandidates brings it back into range, since the number
      // found can differ from one call to the next.
      first_ += cards;
      show();
    });
  }
  uimap.at("Button_inputID_teacher").onTap([] { openWindow(folder + "search teacher"); });
  uimap.at("Button_inputID_partner").onTap([] { openWindow(folder + "search partner"); });
  uimap.at("CheckBox_teacherOnOff").onTap([this] {
    Relations::offerToTeach(uimap.at<CheckBox>("CheckBox_teacherOnOff").selected());
  });
  // The kind and the id are read at the tap, so the button serves both pages.
  uimap.at("Button_chat").onTap([this] { openWindow(folder + "chat " + Relations::with(kind_)); });
  uimap.at("Button_sendReward").onTap([this] { Relations::sendGift(kind_); });
  uimap.at("Button_relieveRelationship").onTap([this] { askToEnd(); });
  follow([this] { show(); });
}

// The list tabs hang at the field's side, where a narrow display ends.
void TeacherLayer::place() {
  ScreenLayer::place();
  for (const char* box :
       {"CheckBox_applied_teacher", "CheckBox_searchTeacher_teacher", "CheckBox_applied_partner",
        "CheckBox_beApplied_partner", "CheckBox_searchTeacher_partner"}) {
    Node& tab = uimap.at(box);
    // On a stage 960 wide, a tab 100 wide may go to 430 at most, and that is used. At 1136 the
    // limit is 518, so besideField, 480, holds.
    const float most = (Stage::get().size().width - tab.size().width) / 2;
    tab.setPosition({std::min(besideField, most), tab.position().y});
  }
}

void TeacherLayer::choose(Relations::Kind kind) {
  kind_ = kind;
  // Asking has a tab only for partners, so a list chosen on one page must not carry over to the
  // other.
  list_ = Found;
  show();
}

void TeacherLayer::show() {
  uimap.at<CheckBox>("CheckBox_teacher").setSelected(kind_ == School);
  uimap.at<CheckBox>("CheckBox_partner").setSelected(kind_ == Partner);
  // An id without a known player counts as no relation: the page then offers candidates.
  const Record* other = findPlayer(Relations::with(kind_));
  // seeks is the school page without a relation. Whether the player teaches then decides between
  // looking for a teacher and answering students.
  const bool seeks = !other && kind_ == School, students = !Relations::asking(School).empty();
  uimap.at("Node_relationship").setVisible(other);
  uimap.at("ScrollView_list").setVisible(!other);
  uimap.at("Node_selectPartner").setVisible(!other && kind_ == Partner);
  uimap.at("Node_selectTeacher").setVisible(seeks && !Relations::teaches());
  uimap.at("Node_selectStudent").setVisible(seeks && Relations::teaches() && students);
  // This node shows for all of seeks, even when students are asking; only the box's place and text
  // differ.
  uimap.at("Node_noStudent").setVisible(seeks);
  // The box stands at 82 for somebody who looks for a teacher, at 430 beside a list of students
  // and at 196.5 when no student asks. Only the last case gets the text for being alone.
  if (seeks)
    showOffer(!Relations::teaches() ? betweenButtons
              : students            ? besideStudents
                                    : besideTip,
              Relations::teaches() && !students);
  other ? showRelation(*other) : showCandidates();
}

// The player can always change between teaching and looking for a teacher.
void TeacherLayer::showOffer(float x, bool alone) {
  auto& box = uimap.at<CheckBox>("CheckBox_teacherOnOff");
  box.setSelected(Relations::teaches());
  box.setPosition({x, box.position().y});
  auto& text = uimap.at<Label>("Text_tip_03_N");
  text.setText(say(alone ? "offerAlone" : "offer"));
  // The text moves along with the box: at 430 it stands at 74.5, at 82 it stands at -273.5.
  text.setPosition({x - textBefore, text.position().y});
  uimap.at("Text_tip_04_N").setVisible(alone);
}

void TeacherLayer::showRelation(const Record& other) {
  const Record& self = knownPlayers().front();
  // Partners have no ranks, so the player takes the first card. In a school the first card is the
  // teacher's, which is the player's only if the player teaches.
  const bool partners = kind_ == Partner, first = partners || Relations::teaches();
  fillSide("teacher", partners ? "partner" : "teacher", first ? self : other);
  fillSide("student", partners ? "partner" : "student", first ? other : self);
  showTasks();
}

// side chooses the nodes to fill and role the word before the name; they differ for partners, who
// use the same two cards.
void TeacherLayer::fillSide(const std::string& side, const char* role, const Record& player) {
  Node& root = *uimap.root;
  writeName(root, "Text_name_" + side + "_N", say("who", {say(role), player.text("name")}), nameRoom);
  fill(root, "Text_level_" + side + "_N", say("level", {player.text("level")}));
  fill(root, "Text_fightPower_" + side + "_N", say("power", {player.text("fight_power")}));
  fill(root, "Image_headIcon_" + side, headPicture(player.whole("icon_id"), "touxiangRound"));
  uimap.at("Image_vipHeadFrame_" + side).setVisible(wearsVipFrame(player));
}

void TeacherLayer::showTasks() {
  std::vector<const Record*> tasks = Tasks::ofKind(kind_ == School ? "school" : "partner");
  growList(uimap.at<ScrollView>("ScrollView_taskList"), folder + "dayTask", tasks.size(), taskStep,
           [&](Node& row, size_t i) {
             fill(row, "Text_taskContent_N", tasks[i]->text("text"));
             fill(row, "FileNode_reward", tasks[i]->text("reward1"));
             showClaim(row, *tasks[i]);
             row.at("Button_get").set({"normal", "UI/GeneralUI/button/general_button_10_normal.png"});
           });
}

void TeacherLayer::showCandidates() {
  // The kind is copied, so a card accepts for the page it was made on even if kind_ changes later.
  const auto accept = [kind = kind_](const std::string& id) { Relations::begin(kind, id); };
  // A teacher sees only the students who ask; list_ and the tabs play no part.
  if (kind_ == School && Relations::teaches())
    return showCards(playersOf(Relations::asking(School)), "accept", accept);
  const std::string kind = kind_ == School ? "_teacher" : "_partner";
  uimap.at<CheckBox>("CheckBox_applied" + kind).setSelected(list_ == Applied);
  uimap.at<CheckBox>("CheckBox_searchTeacher" + kind).setSelected(list_ == Found);
  uimap.at<CheckBox>("CheckBox_beApplied_partner").setSelected(list_ == Asking);
  if (list_ == Applied) return showCards(playersOf(Relations::applied(kind_)), "", {});
  if (list_ == Asking) return showCards(playersOf(Relations::asking(kind_)), "accept", accept);
  std::vector<const Record*> found = Relations::candidates(kind_);
  // The remainder below would divide by zero for an empty list.
  if (!found.empty()) {
    // With 12 found and first_ at 10, the cards show 10, 11, 0, 1 and 2, so a refresh runs on past
    // the end. With only 3 found and first_ at 5, they show 2, 0 and 1.
    const size_t first = first_ % found.size();
    std::rotate(found.begin(), found.begin() + static_cast<std::ptrdiff_t>(first), found.end());
    found.resize(std::min(found.size(), cards));
  }
  showCards(found, "apply", [kind = kind_](const std::string& id) { Relations::apply(kind, id); });
}

// Without a button the cards say that an answer is awaited.
void TeacherLayer::showCards(const std::vector<const Record*>& players, const char* button,
                             const std::function<void(const std::string&)>& action) {
  growList(uimap.at<ScrollView>("ScrollView_list"), folder + "player", players.size(), cardStep,
           [&](Node& card, size_t i) {
             const Record& player = *players[i];
             Layout map = KQutil::createMap(card);
             card.setName(player.text("player_id"));
             fill(card, "Image_headIcon", headPicture(player.whole("icon_id"), "touxiangRound"));
             writeName(card, "Text_name_N", player.text("name"));
             fill(card, "Text_level_N", "Lv." + player.text("level"));
             // An empty action is what marks cards without a button: the text goes in here, the
             // button is hidden, and the return below skips its handler.
             fill(card, "Text_state_N", action ? "-" : say("waits"));
             map.at("Image_vipHeadFrame").setVisible(wearsVipFrame(player));
             map.at("Image_select").setVisible(false);
             map.at("Button_apply").setVisible(action != nullptr);
             if (!action) return;
             fill(card, "Text_apply", say(button));
             // Both are copied, as action is only a reference to the caller's function and the tap
             // comes after this call has ended.
             map.at("Button_apply").onTap([action, id = player.text("player_id")] { action(id); });
           });
}

// Whether to look for somebody or at who asks.
void TeacherLayer::askForPartner() {
  std::shared_ptr<UILayer> panel = makeWindow(folder + "partner");
  for (auto [button, list] : {std::pair("Button_searchPartner", Found), {"Button_checkApply", Asking}}) {
    // The panel is held as a plain pointer, so that its own buttons do not keep it alive.
    panel->uimap.at(button).onTap([this, list = list, panel = panel.get()] {
      list_ = list;
      panel->back();
      show();
    });
  }
  openWindow(panel);
}

void TeacherLayer::askToEnd() {
  const Record* other = findPlayer(Relations::with(kind_));
  // The name is left empty if the player is not known. The callback keeps the kind that was asked
  // about, so a change of tab before the answer cannot end the other relation.
  Alert::show(say("end"), say("endText", {other ? other->text("name") : ""}), Alert::TYPE_YES_NO,
              [kind = kind_](bool yes) {
                if (yes) Relations::end(kind);
              });
}
