/*
 * Runs the guild war screen, where the player sends teams to strongholds or casts guild skills on
 * them. Two members steer it: team_ is the team to be sent, and skill_ is non-null while a skill
 * is being aimed. Changing either one calls updateContent, which redraws the sides, the
 * strongholds and the teams from GuildWar. Time and news are polled every frame instead. The free
 * functions build the windows for a duel, a returning team, a report and a stronghold, and keep no
 * state between calls.
 */
#include "app/Guild/GuildWarLayer.h"

#include <set>

#include "app/Guild/GuildSkillLayer.h"
#include "app/shared/KQutil.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/Armature.h"
#include "game/ConfigData.h"
#include "game/DyGuild.h"
#include "game/GuildWar.h"
#include "game/Language.h"
#include "game/Lineups.h"
#include "game/Notices.h"
#include "game/Players.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"

namespace {

constexpr float rowStep = 82, rewardStep = 80;
constexpr float duelLasts = 1.4f, resultLasts = 1.6f, spellLasts = 2;  // seconds
constexpr float aboveButton = 42;
// Indexed by side, so the order has to match the values of GuildWar::Own and GuildWar::Foes.
constexpr const char* rings[] = {"UI/GeneralUI/frame/general_frame021.png",   // blue
                                 "UI/GeneralUI/frame/general_frame020.png"};  // red

std::string say(const char* name, std::initializer_list<std::string> values = {}) {
  return Language::text("guild", name, values);
}

// Builds widget names with two digits: "Image_team_" and 3 give "Image_team_03", and the end may
// add "_N". It puts a fixed 0 in front, so numbers must stay below 10.
std::string numbered(const char* name, int number, const char* end = "") {
  return std::string(name) + "0" + std::to_string(number) + end;
}

const Record& stronghold(int place) {
  return ConfigData::get("st_guild_war", place);
}

bool isOwn(const Record& team) {
  return team.text("player") == RoleData::get().player_info.text("player_id");
}

// Reads the player's own line-ups, so it makes sense only for the number of one of the player's
// teams.
int masterOf(int team) {
  return RoleData::get().lineup(team).whole("master");
}

// The player's own teams show who leads them.
void fillHead(Node& head, const std::string& player, int side, int team = 0) {
  // A player who can't be found hides the whole head. Team 0 stands for no team and gives the
  // player's own icon instead of a team's master.
  const Record* known = findPlayer(player);
  if (!known) return head.setVisible(false);
  writeName(head, "Text_playerName_N", known->text("name"));
  fill(head, "FileNode_headIcon", std::to_string(team ? masterOf(team) : known->whole("icon_id")));
  fill(head, "Image_redBlue", rings[side]);
}

// Counts each player once, however many teams they have at the place: three teams of two players
// give 2.
size_t playersOf(const std::vector<const Record*>& teams) {
  std::set<std::string> players;
  for (const Record* team : teams) players.insert(team->text("player"));
  return players.size();
}

// Being away from home is tested first, so a tired team out in the field still gets state 1. At
// home, a vitality under a fifth of the maximum gives state 2; with a maximum of 100 that would be
// 19 or less.
const char* stateOf(const Record& team) {
  return !stronghold(team.whole("place")).has("home")          ? "teamState.1"
         : team.whole("vitality") < GuildWar::mostVitality / 5 ? "teamState.2"
                                                               : "teamState.0";
}

// Plays one duel in two stages in a window that removes itself. The field "duel" holds the number
// of the player's team, and "player" the opponent.
void showDuel(const Record& duel) {
  auto window = std::make_shared<ScreenLayer>("AssociationUIall/AssociationUIView_fight_armature");
  Layout& map = window->uimap;
  const bool won = duel.whole("won");
  const std::string& self = RoleData::get().player_info.text("player_id");
  fillHead(map.at("FileNode_player_01"), self, GuildWar::Own, duel.whole("duel"));
  fillHead(map.at("FileNode_player_02"), duel.text("player"), GuildWar::Foes);
  Node& winner = map.at("FileNode_player_success");
  won ? fillHead(winner, self, GuildWar::Own, duel.whole("duel"))
      : fillHead(winner, duel.text("player"), GuildWar::Foes);
  // Before the result both fighters show. A victory replaces them with the winner's head, while a
  // defeat leaves them and adds the failure picture. The captured map belongs to the window, so it
  // lives as long as the animation needs it.
  const auto show = [&map](bool result, bool success) {
    const bool winner = result && success;  // below a defeat the winner's head would read as the loser's
    for (const char* name : {"FileNode_player_01", "FileNode_player_02", "Text_01_N"})
      map.at(name).setVisible(!winner);
    map.at("FileNode_player_success").setVisible(winner);
    map.at("Image_success").setVisible(result && success);
    map.at("Image_fail").setVisible(result && !success);
  };
  show(false, won);
  // The fighters show for 1.4 seconds and the result until 3.0; then the window goes and false
  // ends the animation. The window is captured as a plain pointer, because a shared one held by
  // its own animation would keep it alive.
  window->animate([window = window.get(), show, won, time = 0.0f](float seconds) mutable {
    time += seconds;
    if (time > duelLasts) show(true, won);
    if (time > duelLasts + resultLasts) window->removeFromParent();
    return time <= duelLasts + resultLasts;
  });
  openWindow(window);
}

void showReturn(const Record& news) {
  auto window = makeWindow("AssociationUIall/AssociationUIView_fight_tip");
  Node& root = *window->uimap.root;
  fill(root, "Text_report_N", say("goesHome", {news.text("team"), news.text("vitality")}));
  fill(root, "FileNode_teamHead", std::to_string(masterOf(news.whole("team"))));
  fill(root, "Text_teamState_N", say("teamState.2"));
  fill(root, "Text_teamNumber_N", news.text("team"));
  openWindow(window);
}

void showReport(const Record& news) {
  auto window = makeWindow("AssociationUIall/AssociationUIView_fight_report");
  write(*window->uimap.root, "Text_report_N", news.text("report"));
  openWindow(window);
}

// Who holds it, and what it brings.
void showStronghold(int place) {
  auto window = std::make_shared<ScreenLayer>("AssociationUIall/AssociationUIView_fight_buildingInfo");
  fill(*window->uimap.root, "Text_buildingName_N", stronghold(place).text("name"));
  const std::vector<const Record*> teams = GuildWar::teamsAt(place);
  growList(window->uimap.at<ScrollView>("ScrollView_playerList"),
           "AssociationUIall/AssociationUIView_fight_buildingInfo_item", teams.size(), rowStep,
           [&](Node& row, size_t i) {
             const Record& team = *teams[i];
             // A team whose player can't be found leaves its row unfilled.
             const Record* player = findPlayer(team.text("player"));
             if (!player) return;
             // One's own teams are told apart by their master's picture; other teams show the icon
             // of their player.
             const int icon = isOwn(team) ? masterOf(team.whole("number")) : player->whole("icon_id");
             const std::string vitality = team.text("vitality");
             fill(row, "FileNode_headIcon", std::to_string(icon));
             writeName(row, "Text_associationName_N", player->text("guild"));
             writeName(row, "Text_playerName_N", player->text("name"));
             fill(row, "Text_fightPower_N", say("power", {std::to_string(GuildWar::powerOf(team))}));
             fill(row, "LoadingBar_vatility", vitality);
             fill(row, "Text_vatility_N", vitality + "/" + std::to_string(GuildWar::mostVitality));
             if (!isOwn(team)) fill(row, "Image_select", "-");
           });
  const std::vector<Reward> rewards = rewardsOf(stronghold(place));
  growList(window->uimap.at<ScrollView>("ScrollView_rewardList"), "ItemIcon", rewards.size(), rewardStep,
           [&](Node& icon, size_t i) { showItem(icon, rewards[i].item, {.amount = rewards[i].amount}); });
  openWindow(window);
}

}  // namespace

GuildWarLayer::GuildWarLayer() : ScreenLayer("AssociationUIall/AssociationUIView_fight") {
  fill(*uimap.root, "Text_teamVitalityConsume_N", say("cost", {std::to_string(GuildWar::cost)}));
  for (const auto& [place, row] : ConfigData::table("st_guild_war")) {
    uimap.at(numbered("Image_building_", place)).onTap([this, place = place] { tapStronghold(place); });
    // Homes get no fight button handler, since teams are sent only to the other strongholds.
    if (!row.has("home"))
      uimap.at(numbered("Button_fight_", place)).onTap([this, place = place] {
        // While a skill is aimed, the fight button acts like a tap on the stronghold, so the skill
        // is cast there and no team is sent by mistake.
        skill_ ? tapStronghold(place) : GuildWar::send(team_, place);
      });
  }
  for (int team = 1; team <= GuildWar::teamsEach; ++team)
    uimap.at(numbered("Image_team_", team)).onTap([this, team] {
      // Redraws everything and not just the teams, because the fight buttons depend on where the
      // chosen team stands.
      team_ = team;
      updateContent();
    });
  uimap.at("Button_signUp").onTap([] { GuildWar::signUp(); });
  uimap.at("Button_lineUp").onTap([this] {
    openWindow("LineupUIall/LineupUIView " + std::to_string(team_));
  });
  uimap.at("Button_skill").onTap([this] {
    // Confirming in the skill window doesn't cast yet. It starts the aiming, and the next
    // stronghold tapped is the target.
    openWindow(std::make_shared<GuildSkillLayer>(whileHere([this](const Record& skill) { aim(&skill); })));
  });
  uimap.at("Button_cancel").onTap([this] { aim(nullptr); });
  animate([this](float) {
    showTime();
    // News is fetched only while this window is on top, so a duel or report that is showing isn't
    // covered by the next one.
    if (topWindow() == this) showNews();
    return true;
  });
  follow([this] { updateContent(); });
}

// While aiming, going back only cancels the aim; it takes another step back to leave the screen.
void GuildWarLayer::back() {
  skill_ ? aim(nullptr) : ScreenLayer::back();
}

// Shows who holds the stronghold or, while aiming, casts the skill on it.
void GuildWarLayer::tapStronghold(int place) {
  if (!skill_) return showStronghold(place);
  // Keeps hold of the record before aim(nullptr) clears skill_. Aiming ends before the cast is
  // tried, so it's over even if the cast is refused.
  const Record& skill = *skill_;
  aim(nullptr);
  // A refused cast plays no effect.
  if (!GuildWar::cast(skill, place)) return;
  const std::string& effect = skill.text("effect");
  auto spell = std::make_shared<Armature>("TX/" + effect + "/" + effect + ".ExportJson", effect,
                                          skill.text("movement"));
  Node& ground = uimap.at(numbered("Image_building_", place));
  spell->setPosition(ground.position());
  uimap.root->add(spell);
  // Removes the effect after two seconds. As with the duel, a plain pointer keeps the animation
  // from owning the node it runs on.
  spell->animate([spell = spell.get(), left = spellLasts](float seconds) mutable {
    left -= seconds;
    if (left <= 0) spell->removeFromParent();
    return left > 0;
  });
}

// Starts aiming with a record, or ends it with null. Only the pointer is kept, so the record must
// outlive the aiming. The redraw swaps the skill and cancel buttons and shows or hides the arrows
// over the strongholds.
void GuildWarLayer::aim(const Record* skill) {
  skill_ = skill;
  if (skill) Notices::say(say("aim", {skill->text("name")}));
  updateContent();
}

void GuildWarLayer::showNews() {
  // The fields are tested one by one and not as alternatives, so one record can bring several
  // messages. A record with none of them shows nothing.
  const Record news = GuildWar::nextNews();
  if (news.has("duel")) showDuel(news);
  if (news.has("team")) showReturn(news);
  if (news.has("said")) Notices::say(news.text("said"));
  if (news.has("report")) showReport(news);
}

void GuildWarLayer::showTime() {
  // The same countdown serves both cases: to the end while the war runs, otherwise to its
  // beginning.
  fill(*uimap.root, "Text_time_01_N",
       say(GuildWar::running() ? "ends" : "begins", {ServerTime::countdown(GuildWar::secondsLeft())}));
  fill(*uimap.root, "Text_restActionPoint_N", say("points", {std::to_string(GuildWar::pointsLeft())}));
}

void GuildWarLayer::updateContent() {
  Node& root = *uimap.root;
  // Indexed by side like the rings, with one's own guild first; the widgets count from 1, hence
  // side + 1 below.
  const Record* guilds[] = {&DyGuild::get().guild_info, &GuildWar::foes()};
  for (GuildWar::Side side : {GuildWar::Own, GuildWar::Foes}) {
    const int bonus = GuildWar::bonus(side);
    write(root, numbered("Text_associationName_", side + 1, "_N"), say("side", {guilds[side]->text("name")}));
    fill(root, numbered("Text_info_", side + 1, "_N"), bonus ? say("bonus", {std::to_string(bonus)}) : "");
  }
  const bool signedUp = GuildWar::signedUp();
  uimap.at("Panel_blackCover").setVisible(!signedUp);
  uimap.at("Button_signUp").setVisible(!signedUp);
  // The skill button gives way to the cancel button while aiming, so the two don't show together.
  uimap.at("Button_skill").setVisible(signedUp && !skill_);
  uimap.at("Button_cancel").setVisible(skill_);
  showStrongholds();
  showTeams();
}

void GuildWarLayer::showStrongholds() {
  Node& root = *uimap.root;
  for (const auto& [place, row] : ConfigData::table("st_guild_war")) {
    const GuildWar::Side holder = GuildWar::holder(place);
    const std::vector<const Record*> teams = GuildWar::teamsAt(place);
    if (!row.has("home"))
      fill(root, numbered("Image_building_", place, "_frame"),
           "UI/AssociationUI/AssociationUI_baseMap_building_" + numbered("", place) + "_frame_" +
               (holder == GuildWar::Own ? "blue" : "red") + ".png");
    // Where nobody can be sent, the button's place tells how many stand there.
    const bool open = GuildWar::running() && GuildWar::team(team_).whole("place") != place;
    Node& amount = uimap.at(numbered("Text_teamAmount_", place, "_N"));
    fill(root, amount.name(), say("people", {std::to_string(playersOf(teams))}));
    // The count and the fight button share one spot, so exactly one of them shows. A home has no
    // button, and its count is left alone.
    if (!row.has("home")) {
      amount.setVisible(!open);
      uimap.at(numbered("Button_fight_", place)).setVisible(open);
    }
    KQutil::createMap(uimap.at(numbered("Image_building_", place)))
        .at("TX_general_arrow")
        .setVisible(skill_ != nullptr);
    // Whoever stands there; one's own team first.
    Node& ground = uimap.at(numbered("Node_", place));
    // Emptied before the early way out below, so that a head from the last refresh neither stays
    // at a deserted place nor piles up under a new one.
    ground.removeChildren();
    if (row.has("home") || teams.empty() || !GuildWar::signedUp()) continue;
    // Starts with the first team and lets one's own replace it; with several of one's own there,
    // the last is shown.
    const Record* shown = teams.front();
    for (const Record* team : teams)
      if (isOwn(*team)) shown = team;
    Node& head =
        *ground.add(KQutil::createSceneNode("AssociationUIall/AssociationUIView_fight_nameHead").root);
    // The button's height is measured from the lower edge of its building, so it's first brought
    // to the building's own scale. With the building at 300, 100 high, and the button at 20, that
    // is 270.
    const Node& building = uimap.at(numbered("Image_building_", place));
    const float button = building.position().y - building.size().height / 2 +
                         uimap.at(numbered("Button_fight_", place)).position().y;
    // Lifts the head clear of the button but not below the ground node. With the button at 270 and
    // the ground at 280, it sits at 270 + 42 - 280 = 32; a ground at 330 would give -18, so 0 is
    // used.
    head.setPosition({0, std::max(0.0f, button + aboveButton - ground.position().y)});
    // The number goes along only for one's own team, because fillHead looks it up in the player's
    // own line-ups.
    fillHead(head, shown->text("player"), holder, isOwn(*shown) ? shown->whole("number") : 0);
  }
}

// Fills the row of all the player's teams, then the details of the chosen one. Teams count from 1
// to teamsEach, and team_ must be one of them.
void GuildWarLayer::showTeams() {
  Node& root = *uimap.root;
  for (int number = 1; number <= GuildWar::teamsEach; ++number) {
    const Record& team = GuildWar::team(number);
    fill(root, numbered("FileNode_teamHead_", number), std::to_string(masterOf(number)));
    fill(root, numbered("Text_teamState_", number, "_N"), say(stateOf(team)));
    fill(root, numbered("LoadingBar_vitality_", number), std::to_string(team.whole("vitality")));
    uimap.at(numbered("Image_select_", number)).setVisible(number == team_);
  }
  const std::string vitality = std::to_string(GuildWar::team(team_).whole("vitality"));
  fill(root, "Text_currentTeamNumber_N", say("team", {std::to_string(team_)}));
  fill(root, "Text_teamLife_N", vitality + "/" + std::to_string(GuildWar::mostVitality));
  fill(root, "LoadingBar_vitality", vitality);
  fill(root, "FileNode_master", std::to_string(masterOf(team_)));
  const Record& lineup = RoleData::get().lineup(team_);
  // Servants are packed to the front: with places 1, 3 and 4 taken, they fill widgets 01, 02 and
  // 03. An empty place gives 0 and uses up no widget.
  int shown = 0;
  for (int place = 1; place <= Lineups::places; ++place) {
    if (const int servant = Lineups::at(lineup, place))
      fill(root, numbered("FileNode_servant_", ++shown), std::to_string(servant));
  }
  // Widgets past the last servant are hidden, and the others are shown again in case a team with
  // fewer servants was chosen before.
  for (int place = 1; place <= Lineups::mostServants; ++place)
    uimap.at(numbered("FileNode_servant_", place)).setVisible(place <= shown);
}
