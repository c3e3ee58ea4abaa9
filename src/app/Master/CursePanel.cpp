/*
 * Draws the curses of a master and the details of the chosen one, and connects the buttons that
 * strengthen it, put it to use or buy marks. A tap on a slot writes the choice into the caller's
 * variable and draws the whole panel again. Actions that change a master go through a lookup at
 * the moment of the tap, which answers with a notice if the player does not have that master.
 */
#include <algorithm>

#include "app/Master/MasterPanels.h"
#include "app/shared/Alert.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/Tips.h"
#include "engine/nodes/Armature.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Masters.h"
#include "game/RoleData.h"

namespace {

void buyMarks() {
  Alert::show(Language::text("master", "buyTitle"),
              Language::text("master", "buyText",
                             {std::to_string(Masters::marksPrice), std::to_string(Masters::marksSold)}),
              Alert::TYPE_YES_NO, [](bool yes) {
                if (yes) Masters::buyMarks();
              });
}

// What the player does with an own master; others have first to be summoned.
void withOwn(int master, const std::function<void(Record&)>& action) {
  Record* own = Masters::find(master);
  own ? action(*own) : MoveMessage::show(Language::text("master", "notOwned"));
}

}  // namespace

// The caller owns `chosen`. The slots' handlers keep a reference to it and to the panel, so both
// have to outlive them; MasterLayer passes its own member.
void showCurses(Node& panel, int master, int& chosen) {
  Record none;
  none.set("id", master);
  const Record* own = Masters::find(master);
  const Record& record = own ? *own : none;
  const int inUse = Masters::curseInUse(record);
  // 0 means that nothing has been chosen yet, and the curse in use takes its place.
  if (!chosen) chosen = inUse;
  for (int i = 1; i <= Masters::curses; ++i) {
    const Record& curse = ConfigData::get("st_curse", i);
    Node& slot = panel.at("ProjectNode_zhouhen0" + std::to_string(i));
    const bool open = Masters::isOpen(record, i);
    fill(slot, "Image_skillIcon", "UI/icon/jineng/" + curse.text("icon") + ".png");
    fill(slot, "Text_XstarOpen", open ? "-" : Language::text("master", "opensAt", {curse.text("stars")}));
    const Record& skill = ConfigData::get("st_skill", curse.whole("skill"));
    tellSkillWhileHeld(slot.at("Image_baseMap_01"), skill.text("name"), skill.text("text"));
    dim(slot.at("Image_skillIcon"), !open);
    slot.at("Image_select").setVisible(i == chosen);
    // A curse can count as in use while it is still closed, for instance in the bare record made
    // above, so the mark also asks for an open one.
    slot.at("Image_inUse").setVisible(i == inUse && open);
    slot.at("Image_baseMap_01").onTap([&panel, &chosen, master, i] {
      chosen = i;
      showCurses(panel, master, chosen);
    });
  }

  const Record &curse = ConfigData::get("st_curse", chosen),
               &skill = ConfigData::get("st_skill", curse.whole("skill"));
  // A curse without a level yet is described and priced as level 1.
  const int level = std::max(1, record.whole(Masters::curseLevel(chosen)));
  // Both entries are read by index below, so the price needs at least two.
  const std::vector<Reward> price = Masters::cursePrice(level);
  fill(panel, "ProjectNode_icon", "UI/icon/jineng/" + curse.text("icon") + ".png");
  fill(panel, "Text_skillName_N", skill.text("name"));
  fill(panel, "Text_skillIllustrate_N", skill.text("text"));
  fill(panel, "Text_skillLevel", Language::text("master", "level", {std::to_string(level)}));
  fill(panel, "Text_consume_01", "x" + std::to_string(price[0].amount));
  fill(panel, "Text_consume_02", "x" + std::to_string(price[1].amount));
  fill(panel, "Text_currentZhouhenNumber", std::to_string(RoleData::get().amount(Items::curseMark)));

  // The number is copied, so the button acts on the curse described here. Another choice runs
  // showCurses() again and hands over the new number.
  panel.at("Button_strengthen").onTap([&panel, master, curse = chosen] {
    withOwn(master, [&panel, curse](Record& own) {
      // A refused strengthening ends here without the glow.
      if (!Masters::strengthenCurse(own, curse)) return;
      auto& glow = panel.at<Armature>("TX_master_skillStrengthen");
      glow.setVisible(true);
      glow.play("qianghua", false, [&glow] { glow.setVisible(false); });
    });
  });
  panel.at("Button_change").onTap([master, curse = chosen] {
    withOwn(master, [curse](Record& own) { Masters::useCurse(own, curse); });
  });
  panel.at("Button_buyZhouhen").onTap(buyMarks);
}
