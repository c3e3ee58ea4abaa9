/*
 * Shows one site of the ruins and lets the player search it, settle a team, drive a rival away or
 * raise a barrier. What can be seen depends on whether the own team is there, whether a rival is,
 * and how long ago the search began. show draws all of that when the data changes or the search
 * passes one of its two moments, while showTime renews the running figures with each frame. The
 * buttons only give orders to RemainsData or open a window; the state of the site is kept there
 * and not here.
 */
#include "app/Strategy/RemainsDetailLayer.h"

#include <utility>

#include "app/Fight/battle.h"
#include "app/shared/Alert.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Control.h"
#include "engine/nodes/Picture.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Players.h"
#include "game/RemainsData.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/Strength.h"

namespace {

// Up to 1.5 seconds the search runs. From then until 3 a site without a rival is shown as safe,
// and after that a team can be sent.
constexpr float searched = 1.5f, settled = 3;  // seconds after a search began
constexpr float masterHeight = 150;
constexpr float nameRoom = 170;  // on its plate

// What shows while the player's team is there, and while somebody else is.
constexpr const char* ofTheTeam[] = {"Image_baseMap_07",   "Text_06",        "Text_occupyTime",
                                     "Text_02_N",          "Image_daoju_02", "Text_totalEarn_N",
                                     "ArmatureNode_master"};
constexpr const char* ofTheRival[] = {"TX_remains_warning", "TX_remains_danger", "Text_danger_N",
                                      "Text_05_N",          "Image_daoju_03",    "Text_beatReward_N",
                                      "Button_driveAway"};
constexpr const char* ofEither[] = {"Sprite_baseMap_09", "Text_playerName_N", "Text_association_N",
                                    "Text_fightPower_N"};

std::string say(std::string_view name, std::initializer_list<std::string> values = {}) {
  return Language::text("remainsui", name, values);
}

}  // namespace

// The site's id is 100 more than the index: index 3 is site 103 in the tables, while the title's
// picture uses the plain 3.
RemainsDetailLayer::RemainsDetailLayer(int index)
    : ScreenLayer("StrategyUIall/StrategyUIView_Remains_item_detail"), site_(100 + index) {
  const Record& site = ConfigData::get("st_explore", site_);
  fill(*uimap.root, "Sprite_scene", RemainsData::getBackgroundSpriteFrame(site.whole("icon_id")));
  const std::string title = "UI/StrategyUI/RemainsUI/RemainsUI_word_name_00" + std::to_string(index) + ".png";
  fill(*uimap.root, "Sprite_name", title);
  Node& name = uimap.at("Sprite_name");  // as high as the layout has it, as wide as the word is
  const Size word = Picture(title).size();
  // Keeps the word's proportions: a node 40 high with a picture of 200 by 50 becomes 160 wide.
  name.setSize({name.size().height * word.width / word.height, name.size().height});
  fill(*uimap.root, "Text_exploreEarn_N", say("yield", {site.text("yield")}));
  uimap.at("Button_safeExplore").onTap([this] { RemainsData::get().sendTeam(site_); });
  uimap.at("Button_leave").onTap([this] { RemainsData::get().withdrawTeam(site_); });
  uimap.at("Button_refresh").onTap([this] { search(); });
  uimap.at("Button_driveAway").onTap([this] { rob(); });
  uimap.at("Button_adjust").onTap([this] {
    openWindow("LineupUIall/LineupUIView " + std::to_string(RemainsData::get().lineupAt(site_)));
  });
  uimap.at("Button_open").onTap([this] {
    // The answer carries its own copy of the site, so it does not need this screen.
    Alert::show(say("barrier"), say("askBarrier", {std::to_string(RemainsData::barrierPrice)}),
                Alert::TYPE_YES_NO, [site = site_](bool yes) {
                  if (yes) RemainsData::get().openBarrier(site);
                });
  });
  follow([this] { show(); });
  animate([this](float seconds) {
    showTime();
    // Moves the clock on and keeps its former value, so that the loop can tell which moments this
    // frame has passed.
    const float before = std::exchange(sinceSearch_, sinceSearch_ + seconds);
    for (const float moment : {searched, settled}) {
      // True in just one frame for each moment and search: going from 1.4 to 1.6 passes 1.5, and
      // the next frame starts beyond it. Time alone changes what show draws here, without any
      // change in the data.
      if (before < moment && sinceSearch_ >= moment) show();
    }
    return true;
  });
}

// Whatever RemainsData holds as selected is cleared when the screen is left.
void RemainsDetailLayer::onExit() {
  ScreenLayer::onExit();
  RemainsData::get().clearSelectedInfo();
}

void RemainsDetailLayer::show() {
  const RemainsData& data = RemainsData::get();
  const bool explored = data.hasTeamExplore(site_), searching = sinceSearch_ < searched;
  // A rival is not looked up while the search runs, so he is not revealed before 1.5 seconds; with
  // the own team there he is ignored altogether.
  const Record* rival = explored || searching ? nullptr : data.rival(site_);
  // Safe is a passing state between the two moments, which then gives way to the button for
  // sending a team.
  const bool safe = !explored && !searching && !rival && sinceSearch_ < settled;
  for (const char* part : ofTheTeam) uimap.at(part).setVisible(explored);
  for (const char* part : ofTheRival) uimap.at(part).setVisible(rival);
  for (const char* part : {"TX_remains_safe", "Text_safe_N"}) uimap.at(part).setVisible(safe);
  for (const char* order : {"open", "leave"}) {  // wait for a team
    uimap.at<Control>(std::string("Button_") + order).setEnabled(explored);
    uimap.at(std::string("Image_cover_") + order).setVisible(!explored);
  }
  // These nodes are shared by the team and the rival, so they are switched on their own after both
  // lists.
  for (const char* part : ofEither) uimap.at(part).setVisible(explored || rival);
  uimap.at("TX_search").setVisible(searching);
  uimap.at("Button_refresh").setVisible(!explored && !searching);
  // With no team and no rival this appears at 3 seconds, when the notice of safety goes.
  uimap.at("Button_safeExplore").setVisible(!explored && !searching && !rival && !safe);
  fill(*uimap.root, "Text_attribute", std::to_string(data.attribute(site_)) + '%');
  fill(*uimap.root, "Text_income", std::to_string(data.income(site_)) + '%');
  fill(*uimap.root, "Text_beatReward_N", rival ? "x" + std::to_string(data.loot(site_)) : "-");
  // The rival's power comes from his record, whereas the own team's is computed below from the
  // lineup set for this site.
  if (rival) showWho(*rival, rival->whole("fight_power"));
  if (explored) {
    const Record& lineup = RoleData::get().lineup(data.lineupAt(site_));
    // The first of the known players stands for the team's owner.
    showWho(knownPlayers().front(), Strength::powerOfTeam(lineup));
    // A lineup without a master has 0 here, and no figure is drawn for it.
    if (const int master = lineup.whole("master"))
      showFigure(uimap.at("ArmatureNode_master"), master, masterHeight);
  }
  showTime();
}

void RemainsDetailLayer::showWho(const Record& player, int power) {
  const std::string& guild = player.text("guild");
  // Without a guild the line is cleared, so that no earlier player's guild stays there.
  write(*uimap.root, "Text_association_N", guild.empty() ? "" : say("guild", {guild}));
  writeName(*uimap.root, "Text_playerName_N", player.text("name"), nameRoom);
  fill(*uimap.root, "Text_fightPower_N", say("power", {std::to_string(power)}));
}

void RemainsDetailLayer::showTime() {
  const RemainsData& data = RemainsData::get();
  // 0 means that there is no barrier, and the place is then marked empty.
  const int barrier = data.barrierLeft(site_);
  fill(*uimap.root, "Text_time", barrier ? say("barrierLeft", {ServerTime::countdown(barrier)}) : "-");
  // The lines below are about the own team, and their nodes are hidden without one.
  if (!data.hasTeamExplore(site_)) return;
  fill(*uimap.root, "Text_occupyTime", say("occupied", {ServerTime::countdown(data.secondsExplored(site_))}));
  fill(*uimap.root, "Text_totalEarn_N", "x" + std::to_string(data.found(site_)));
}

void RemainsDetailLayer::search() {
  // The clock goes back to 0 first, so that a redraw brought about by the search already finds it
  // running; the two moments will then be passed anew.
  sinceSearch_ = 0;
  RemainsData::get().search(site_);
}

void RemainsDetailLayer::rob() {
  // Looks the rival up again at the tap, since he may have gone since the screen was drawn.
  const Record* rival = RemainsData::get().rival(site_);
  if (!rival || !RemainsData::get().canRob()) return;
  // Fights with the lineup assigned to this site. The callback holds only the site's number, so it
  // depends neither on the rival's record nor on this screen when the battle ends.
  beginBattle(Battles::againstPlayer(*rival, RemainsData::get().lineupAt(site_)),
              [site = site_](const BattleResult& result) {
                // The robbery is settled whether it was won or lost, and before the closing window
                // is made, as the victory shows the spoils.
                const Battles::Spoils spoils = RemainsData::get().settleRobbery(site, result);
                return result.won ? victory(result, spoils) : defeat(result);
              });
}
