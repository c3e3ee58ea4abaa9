#include "app/Guild/GuildWarLayer.h"

#include <algorithm>
#include <set>

#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/Label.h"
#include "game/DyGuild.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"

namespace {

constexpr int strongholds = 8, ownBase = 1, foesBase = 5;
constexpr int teamCount = 3, teamSize = 5;
constexpr int cost = 2;     // action points
constexpr int effort = 20;  // vitality, out of 100
constexpr float rowStep = 82;

// Of this session.
struct Team {
  int vitality;
  int place = 0;  // the stronghold that it holds
} teams[teamCount] = {{100}, {60}, {10}};
int points = 6;
bool signedUp = false;
std::set<int> taken = {1, 2, 3, 7, 8};  // by the own side

std::string say(const char* name, std::initializer_list<std::string> values = {}) {
  return Language::text("guild", name, values);
}

std::string numbered(const char* name, int number, const char* end = "") {
  return std::string(name) + "0" + std::to_string(number) + end;
}

const char* stateOf(const Team& team) {
  return team.place ? "teamState.1" : team.vitality < effort ? "teamState.2" : "teamState.0";
}

int master(int team) {
  const Records& masters = RoleData::get().masters;
  return masters.empty() ? 0 : masters[static_cast<size_t>(team) % masters.size()].whole("id");
}

}  // namespace

GuildWarLayer::GuildWarLayer() : ScreenLayer("AssociationUIall/AssociationUIView_fight") {
  Node& root = *uimap.root;
  const std::string& own = DyGuild::get().guild_info.text("name");
  fill(root, "Text_associationName_01_N", say("side", {own}));
  fill(root, "Text_associationName_02_N", say("side", {foes}));
  fill(root, "Text_teamAmount_01_N", say("people", {std::to_string(membersOf(own).size())}));
  fill(root, "Text_teamAmount_05_N", say("people", {std::to_string(membersOf(foes).size())}));
  fill(root, "Text_teamVitalityConsume_N", say("cost", {std::to_string(cost)}));
  for (int place = 1; place <= strongholds; ++place) {
    uimap.at(numbered("Image_building_", place)).onTap([this, place] { showStronghold(place); });
    if (place != ownBase && place != foesBase)
      uimap.at(numbered("Button_fight_", place)).onTap([this, place] { send(place); });
  }
  for (int i = 0; i < teamCount; ++i)
    onPieceTap(uimap.at(numbered("FileNode_teamHead_", i + 1)), [this, i] { choose(i); });
  uimap.at("Button_signUp").onTap([this] {
    signedUp = true;
    MoveMessage::show(say("signedUp"));
    updateContent();
  });
  animate([this](float) {
    ServerTime::Date now = ServerTime::getDate();
    fill(*uimap.root, "Text_time_01_N", say("ends", {ServerTime::countdown(3600 - 60 * now.min - now.sec)}));
    return true;
  });
  choose(0);
}

void GuildWarLayer::choose(int team) {
  team_ = team;
  updateContent();
}

void GuildWarLayer::send(int place) {
  Team& team = teams[team_];
  std::string number = std::to_string(team_ + 1);
  if (points < cost) return MoveMessage::show(say("noPoints"));
  if (team.vitality < effort) return MoveMessage::show(say("tired", {number}));
  points -= cost;
  team.vitality -= effort;
  team.place = place;
  taken.insert(place);
  MoveMessage::show(
      say("sent", {number, uimap.at<Label>(numbered("Text_buildingName_", place, "_N")).text()}));
  updateContent();
}

// Who holds it, and what it brings.
void GuildWarLayer::showStronghold(int place) {
  auto window = std::make_shared<ScreenLayer>("AssociationUIall/AssociationUIView_fight_buildingInfo");
  std::string guild = taken.contains(place) ? DyGuild::get().guild_info.text("name") : foes;
  fill(*window->uimap.root, "Text_buildingName_N",
       uimap.at<Label>(numbered("Text_buildingName_", place, "_N")).text());
  std::vector<Record*> members = membersOf(guild);
  growList(window->uimap.at<ScrollView>("ScrollView_playerList"),
           "AssociationUIall/AssociationUIView_fight_buildingInfo_item", members.size(), rowStep,
           [&](Node& row, size_t i) {
             fill(row, "FileNode_headIcon", members[i]->text("icon_id"));
             writeName(row, "Text_associationName_N", guild);
             writeName(row, "Text_playerName_N", members[i]->text("name"));
             fill(row, "Text_fightPower_N", say("power", {members[i]->text("fight_power")}));
             fill(row, "Text_vatility_N", "100/100");
             fill(row, "Image_select", "-");
           });
  openWindow(window);
}

void GuildWarLayer::updateContent() {
  Node& root = *uimap.root;
  uimap.at("Panel_blackCover").setVisible(!signedUp);
  uimap.at("Button_signUp").setVisible(!signedUp);
  uimap.at("Button_skill").setVisible(signedUp);
  for (int place = 1; place <= strongholds; ++place) {
    fill(root, numbered("Image_building_", place, "_frame"),
         "UI/AssociationUI/AssociationUI_baseMap_building_" + numbered("", place) + "_frame_" +
             (taken.contains(place) ? "blue" : "red") + ".png");
    uimap.at(numbered("Node_", place)).removeChildren();
  }
  for (int i = 0; i < teamCount; ++i) {
    const Team& team = teams[i];
    fill(root, numbered("FileNode_teamHead_", i + 1), std::to_string(master(i)));
    fill(root, numbered("Text_teamState_", i + 1, "_N"), say(stateOf(team)));
    fill(root, numbered("LoadingBar_vitality_", i + 1), std::to_string(team.vitality));
    uimap.at(numbered("Image_select_", i + 1)).setVisible(i == team_);
    if (team.place == 0) continue;
    Node& holder =
        *uimap.at(numbered("Node_", team.place))
             .add(KQutil::createSceneNode("AssociationUIall/AssociationUIView_fight_nameHead").root);
    writeName(holder, "Text_playerName_N", RoleData::get().player_info.text("name"));
    fill(holder, "FileNode_headIcon", std::to_string(master(i)));
  }

  const Team& chosen = teams[team_];
  fill(root, "Text_currentTeamNumber_N", say("team", {std::to_string(team_ + 1)}));
  fill(root, "Text_restActionPoint_N", say("points", {std::to_string(points)}));
  fill(root, "Text_teamLife_N", std::to_string(chosen.vitality) + "/100");
  fill(root, "LoadingBar_vitality", std::to_string(chosen.vitality));
  fill(root, "FileNode_master", std::to_string(master(team_)));
  const Records& servants = RoleData::get().servants;
  for (int i = 0; i < teamSize; ++i) {
    size_t place = static_cast<size_t>(team_ * teamSize + i);
    fill(root, numbered("FileNode_servant_", i + 1),
         place < servants.size() ? servants[place].text("id") : "-");
  }
}
