#include "app/Teacher/TeacherLayer.h"

#include <algorithm>

#include "app/KQutil.h"
#include "app/shared/Alert.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "app/shared/showClaim.h"
#include "engine/nodes/CheckBox.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Players.h"
#include "game/RoleData.h"

namespace {

constexpr float taskStep = 97, cardStep = 170;
constexpr size_t cards = 5;  // side by side
constexpr int gift = 30010;  // restores stamina
constexpr int giftTask = 604;
constexpr const char* admirer = "10086011";  // who asks to be the player's partner

const char* const lists[] = {"CheckBox_applied_partner", "CheckBox_beApplied_partner",
                             "CheckBox_searchTeacher_partner"};

std::string say(const char* name, std::initializer_list<std::string> values = {}) {
  return Language::text("teacher", name, values);
}

std::vector<const Record*> playersOf(const std::vector<std::string>& ids) {
  std::vector<const Record*> players;
  for (const std::string& id : ids) {
    if (const Record* player = findPlayer(id)) players.push_back(player);
  }
  return players;
}

std::vector<const Record*> others(const std::function<bool(const Record&)>& wanted) {
  std::vector<const Record*> found;
  const Record& self = knownPlayers().front();
  for (const Record& player : knownPlayers()) {
    if (&player != &self && wanted(player)) found.push_back(&player);
  }
  return found;
}

}  // namespace

TeacherLayer::TeacherLayer() : ScreenLayer("GeneralUIall/GeneralUIView_teacher/GeneralUIView_teacher") {
  uimap.at("CheckBox_teacher").onTap([this] { show(Relations::Student); });
  uimap.at("CheckBox_partner").onTap([this] { show(Relations::Partner); });
  for (const char* list : lists) {
    uimap.at(list).onTap([this, list] {
      list_ = list;
      showCandidates();
    });
  }
  uimap.at("Button_refresh_partner").onTap([this] {
    first_ += cards;
    showCandidates();
  });
  uimap.at("Button_chat").onTap([this] {
    openWindow("GeneralUIall/GeneralUIView_teacher/GeneralUIView_teacher_chat " + Relations::with(kind_));
  });
  uimap.at("Button_sendReward").onTap([this] { sendReward(); });
  uimap.at("Button_relieveRelationship").onTap([this] { askToEnd(); });

  showTasks();
  show(kind_);
}

void TeacherLayer::showTasks() {
  std::vector<const Record*> tasks = Tasks::ofKind("mentoring");
  growList(uimap.at<ScrollView>("ScrollView_taskList"),
           "GeneralUIall/GeneralUIView_teacher/GeneralUIView_teacher_dayTask", tasks.size(), taskStep,
           [&](Node& row, size_t i) {
             fill(row, "Text_taskContent_N", tasks[i]->text("text"));
             fill(row, "FileNode_reward", tasks[i]->text("reward1"));
             showClaim(row, *tasks[i]);
           });
}

void TeacherLayer::show(Relations::Kind kind) {
  kind_ = kind;
  uimap.at<CheckBox>("CheckBox_teacher").setSelected(kind == Relations::Student);
  uimap.at<CheckBox>("CheckBox_partner").setSelected(kind == Relations::Partner);
  const Record* other = findPlayer(Relations::with(kind));
  uimap.at("Node_relationship").setVisible(other);
  uimap.at("ScrollView_list").setVisible(!other);
  uimap.at("Node_selectStudent").setVisible(!other && kind == Relations::Student);
  uimap.at("Node_selectPartner").setVisible(!other && kind == Relations::Partner);
  other ? showRelation(*other) : showCandidates();
}

void TeacherLayer::showRelation(const Record& other) {
  bool teaches = kind_ == Relations::Student;
  fillSide("teacher", teaches ? "teacher" : "partner", knownPlayers().front());
  fillSide("student", teaches ? "student" : "partner", other);
}

void TeacherLayer::fillSide(const std::string& side, const char* role, const Record& player) {
  Node& root = *uimap.root;
  fill(root, "Text_name_" + side + "_N", say("who", {say(role), player.text("name")}));
  fill(root, "Text_level_" + side + "_N", say("level", {player.text("level")}));
  fill(root, "Text_fightPower_" + side + "_N", say("power", {player.text("fight_power")}));
  fill(root, "Image_headIcon_" + side, headPicture(player.whole("icon_id"), "touxiangRound"));
  uimap.at("Image_vipHeadFrame_" + side).setVisible(player.whole("vip") > 0);
}

void TeacherLayer::showCandidates() {
  auto take = [this](const Record& player) { accept(player); };
  if (kind_ == Relations::Student) {
    int level = RoleData::get().player_info.whole("level");
    return showCards(others([level](const Record& player) { return player.whole("level") < level; }),
                     "accept", take);
  }
  for (const char* list : lists) uimap.at<CheckBox>(list).setSelected(list == list_);
  if (list_ == lists[0]) return showCards(playersOf(Relations::applied()), "", {});
  if (list_ == lists[1]) return showCards(playersOf({admirer}), "accept", take);
  std::vector<const Record*> found = others([](const Record& player) {
    const std::vector<std::string>& asked = Relations::applied();
    return std::find(asked.begin(), asked.end(), player.text("player_id")) == asked.end();
  });
  if (found.empty()) return showCards(found, "", {});
  std::rotate(found.begin(), found.begin() + static_cast<std::ptrdiff_t>(first_ % found.size()), found.end());
  found.resize(std::min(found.size(), cards));
  showCards(found, "apply", [this](const Record& player) {
    Relations::apply(player);
    showCandidates();
  });
}

// Without a button the cards say that an answer is awaited.
void TeacherLayer::showCards(const std::vector<const Record*>& players, const char* button,
                             std::function<void(const Record&)> action) {
  growList(uimap.at<ScrollView>("ScrollView_list"),
           "GeneralUIall/GeneralUIView_teacher/GeneralUIView_teacher_player", players.size(), cardStep,
           [&](Node& card, size_t i) {
             const Record& player = *players[i];
             Layout map = KQutil::createMap(card);
             card.setName(player.text("player_id"));
             fill(card, "Image_headIcon", headPicture(player.whole("icon_id"), "touxiangRound"));
             writeName(card, "Text_name_N", player.text("name"));
             fill(card, "Text_level_N", "Lv." + player.text("level"));
             fill(card, "Text_state_N", action ? "-" : say("waits"));
             for (const char* mark : {"Image_vipHeadFrame", "Image_select"}) map.at(mark).setVisible(false);
             map.at("Button_apply").setVisible(action != nullptr);
             if (!action) return;
             fill(card, "Text_apply", say(button));
             map.at("Button_apply").onTap([action, &player] { action(player); });
           });
}

void TeacherLayer::accept(const Record& player) {
  Relations::begin(kind_, player.text("player_id"));
  MoveMessage::show(
      say("began", {player.text("name"), say(kind_ == Relations::Student ? "student" : "partner")}));
  show(kind_);
}

void TeacherLayer::sendReward() {
  if (RoleData::get().amount(gift) == 0) return openWindow("ItemEarn " + std::to_string(gift));
  RoleData::get().gain(gift, -1);
  const Record* other = findPlayer(Relations::with(kind_));
  MoveMessage::show(say("sent", {other ? other->text("name") : "", itemRecord(gift).text("name")}));
  Tasks::complete(ConfigData::get("tasks", giftTask));
  showTasks();
}

void TeacherLayer::askToEnd() {
  const Record* other = findPlayer(Relations::with(kind_));
  Alert::show(say("end"), say("endText", {other ? other->text("name") : ""}), Alert::TYPE_YES_NO,
              [this](bool yes) {
                if (!yes) return;
                Relations::end(kind_);
                show(kind_);
              });
}
