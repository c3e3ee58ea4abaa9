/*
 * Runs the screen of a single master, with arrows that lead through the master table in a ring.
 * The master, curse and dress chosen are kept here, while the panel functions draw them and write
 * the player's choices back through references. Every change of master ends in refresh(), which
 * fills all panels anew.
 */
#include "app/Master/MasterLayer.h"

#include <cstdlib>
#include <iterator>

#include "app/Master/MasterPanels.h"
#include "app/shared/Windows.h"
#include "app/shared/speak.h"
#include "game/ConfigData.h"
#include "game/Masters.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

constexpr Colour absentShade = {120, 120, 130};

}  // namespace

MasterLayer::MasterLayer(const std::string& master) : ScreenLayer("MasterUIall/MasterUIView") {
  uimap.at("Button_left").onTap([this] { step(-1); });
  uimap.at("Button_right").onTap([this] { step(1); });
  uimap.at("Button_trumpet").onTap([this] { speak(master_); });
  uimap.at("Button_upgradeStar").onTap([this] { Masters::raiseStar(master_); });
  uimap.at("Button_getFragment").onTap([this] {
    openWindow("ItemEarn " + std::to_string(Servants::fragmentOf(master_)));
  });
  uimap.at("TX_master_skillStrengthen").setVisible(false);
  const ConfigData::Table& all = ConfigData::table("st_master");
  // The first id with a row in the table wins: the word given, then the master of the team, then
  // the first row. A word that is no number gives 0. The table must not be empty, because its
  // first row is read in any case.
  for (int id : {std::atoi(master.c_str()), RoleData::get().lineup().whole("master"), all.begin()->first}) {
    if (!master_ && all.contains(id)) master_ = id;
  }
  follow([this] { refresh(); });
}

// The curse goes back to 0 so that showCurses() picks the one in use by the new master; the dress
// number stays.
void MasterLayer::show(int master) {
  master_ = master;
  curse_ = 0;
  refresh();
}

void MasterLayer::refresh() {
  const Record* own = Masters::find(master_);
  fill(*uimap.root, "Image_lihui", headPicture(master_, "lihui"));
  uimap.at("Image_lihui").setColour(own ? Colour{} : absentShade);
  fill(*uimap.root, "Text_Name_N", itemRecord(master_).text("name"));
  fill(*uimap.root, "ProjectNode_star_horizonal", own ? own->text("stars") : "-");
  showAffinity(uimap.at("ProjectNode_xiangxing"), master_);
  showMasterSkill(uimap.at("ProjectNode_skilUpgrade"), master_);
  showCurses(uimap.at("ProjectNode_lingzhou"), master_, curse_);
  showDresses(uimap.at("ProjectNode_dress"), master_, dress_);
}

void MasterLayer::step(int by) {
  const ConfigData::Table& all = ConfigData::table("st_master");
  const auto here = all.find(master_);
  // With the ids 1, 2 and 5, a step back from 1 leads to 5, and a step on from 5 leads to 1.
  if (by < 0) return show(here == all.begin() ? all.rbegin()->first : std::prev(here)->first);
  show(std::next(here) == all.end() ? all.begin()->first : std::next(here)->first);
}
