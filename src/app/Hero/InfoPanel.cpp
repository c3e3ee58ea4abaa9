/*
 * Fills three panels of the servant window: the card, the list of attributes, and the main
 * information with equipment slots and the star row. Each function writes the servant's present
 * values into the nodes and sets the tap handlers anew, so it can be called again after a change.
 * The handlers hold the record by reference and alter it through Equipment and Servants; where a
 * step succeeds, the record from before and the new one go to a window that shows the gain.
 */
#include <algorithm>

#include "app/Hero/EquipmentLayer.h"
#include "app/Hero/ServantPanels.h"
#include "app/Hero/Success.h"
#include "app/shared/IconPath.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/Rewards.h"
#include "app/shared/Windows.h"
#include "app/shared/speak.h"
#include "game/Equipment.h"
#include "game/Growth.h"
#include "game/Language.h"
#include "game/Rebirth.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Strength.h"

namespace {

constexpr float figureHeight = 165;

void showSlot(Node& slot, Record& servant, int number) {
  using enum Equipment::State;
  const int item = Equipment::item(servant, number);
  const Equipment::State state = Equipment::state(servant, number);
  const Record& record = itemRecord(item);
  const std::string grade = "_0" + record.text("quality") + ".png";
  Layout map = KQutil::createMap(slot);
  fill(slot, "Image_baseMap_01", "UI/GeneralUI/daojukuang/baseMap" + grade);
  fill(slot, "Image_itemIcon", record.text("icon"));
  fill(slot, "Image_frame", "UI/GeneralUI/daojukuang/Equipment" + grade);
  // A piece that is not worn still shows its icon, but faint; the marks below tell how near it is
  // to being worn.
  map.at("Image_itemIcon").setOpacity(state == Worn ? 255 : 110);
  map.at("Image_light").setVisible(state == Worn);
  map.at("Image_canWear").setVisible(state == Wearable);
  map.at("zhuangbei").setVisible(state == Wearable);
  map.at("Image_canCompound").setVisible(state == Compoundable);
  map.at("Image_unGet").setVisible(state == Missing);
  map.at("AtlasLabel_amount").setVisible(false);
  // Only the servant and the slot number are kept. The dialog works out item and state for itself
  // when it opens, so it does not depend on what was drawn here. The record must outlive this
  // handler.
  map.at("Image_baseMap_01").onTap([&servant, number] {
    openWindow(std::make_shared<EquipmentLayer>(servant, number));
  });
}

// One place holds the next star, the way to its fragments, and rebirth once there are no more stars.
void showStarRow(const Layout& map, Record& servant) {
  const int id = servant.whole("id"), fragment = Servants::fragmentOf(id);
  const int owned = RoleData::get().amount(fragment), needed = Servants::fragmentsForStar(servant);
  // Exactly one of the three buttons below shows. At the most stars it is rebirth; before that, 50
  // fragments of 50 needed give the star button, and 49 of 50 the way to more fragments.
  const bool all = servant.whole("stars") >= Servants::mostStars;
  fill(*map.root, "Text_starUpgrade_fenzi", std::to_string(owned));
  fill(*map.root, "Text_starUpgrade_fenmu", std::to_string(needed));
  // With all stars reached there is no next goal, so the bar gets 0 as its full amount, and the
  // line and the needed number are hidden.
  fillBar(*map.root, "LoadingBar", owned, all ? 0 : needed);
  for (const char* part : {"Text_starUpgrade_line", "Text_starUpgrade_fenmu"}) map.at(part).setVisible(!all);
  map.at("Button_reborn").setVisible(all);
  map.at("Button_upgradeStar").setVisible(!all && owned >= needed);
  map.at("Button_getFragment").setVisible(!all && owned < needed);
  map.at("Button_reborn").onTap([&servant] {
    // The button stays visible even when no rebirth is left; the tap then does nothing.
    if (Rebirth::isLeft(servant)) openWindow("HeroUIall/HeroUIView_servantInfo_reborn " + servant.text("id"));
  });
  map.at("Button_upgradeStar").onTap([&servant] {
    // A copy, not a reference: addStar works on the record itself, and showNewStar needs the old
    // values beside the new. If addStar fails, no window opens.
    const Record before = servant;
    if (Servants::addStar(servant)) showNewStar(before, servant);
  });
  map.at("Button_getFragment").onTap([fragment] { openWindow("ItemEarn " + std::to_string(fragment)); });
}

}  // namespace

void showCard(Node& panel, Record& servant) {
  const std::string id = servant.text("id");
  fill(panel, "Image_card",
       "UI/icon/kapai/" + std::to_string(Servants::lookOf(servant.whole("id"))) + ".jpg");
  // This id is the whole number and hides the text of the same name, which the next handler needs
  // for its window's argument.
  panel.at("Button_trumpet").onTap([id = servant.whole("id")] { speak(id); });
  panel.at("Button_clothesSelect").onTap([id] { openWindow("HeroUIall/HeroUIView_clothes " + id); });
}

void showAttributes(Node& panel, Record& servant) {
  const int id = servant.whole("id");
  const Attributes values = Strength::sum(Strength::of(servant));
  std::string list = Language::text("hero", "career", {Servants::careerOf(id).text("name")});
  // The captions are numbered from 1 while Strength::shown is indexed from 0, so entry 0 takes the
  // caption "attribute1". The order of Strength::shown must therefore match the numbering of the
  // texts.
  for (size_t i = 0; i < Strength::shown.size(); ++i)
    list += '\n' + Language::text("hero", "attribute" + std::to_string(i + 1)) + "：" +
            std::to_string(values[Strength::shown[i]]);
  fill(panel, "Text_servantIllustrate_N", itemRecord(id).text("text"));
  fill(panel, "Text_illustrate_N", list);
}

void showInfo(Node& panel, Record& servant) {
  const int id = servant.whole("id");
  const Growth growth = growthOf(servant);
  Layout map = KQutil::createMap(panel);
  showFigure(map.at("Node_Armature"), Servants::lookOf(id), figureHeight);
  fill(panel, "Text_class", Servants::careerOf(id).text("name"));
  fill(panel, "Text_name", itemRecord(id).text("name"));
  fill(panel, "Text_level_N", std::to_string(growth.level));
  fill(panel, "Text_fightPower_N", std::to_string(Strength::powerOf(servant)));
  // The casts cut off fractions instead of rounding, so 99.9 reads as 99.
  fill(panel, "Text_experience_N",
       std::to_string(static_cast<int>(growth.exp)) + "/" + std::to_string(static_cast<int>(growth.needed)));
  fill(panel, "Image_classLevel", IconPath::gradePlate(Servants::gradeOf(servant)));
  fill(panel, "Text_classLevel_N", Servants::gradeOf(servant).text("tier"));
  fill(panel, "Text_rebornLevel_N", std::to_string(servant.whole("reborn")));
  showBreakthroughLevel(map.at("Image_breakthroughLevel"), servant);
  // Slots count from 1, as do the names of their nodes.
  for (int slot = 1; slot <= Equipment::slots; ++slot)
    showSlot(map.at("ProjectNode_item_0" + std::to_string(slot)), servant, slot);

  // The two buttons exclude each other: advancing is offered once the equipment is complete, and
  // until then putting on whatever can be worn.
  const bool complete = Equipment::complete(servant);
  map.at("Button_upgradeClass").setVisible(complete);
  map.at("Button_oneKey").setVisible(!complete);
  map.at("Button_upgradeClass").onTap([&servant] {
    // Copied before advance() changes the record, so that showAdvance can set old against new.
    const Record before = servant;
    if (Equipment::advance(servant)) showAdvance(before, servant);
  });
  map.at("Button_oneKey").onTap([&servant] {
    // A false result is taken to mean that no piece could be put on, and the player is told so.
    if (!Equipment::wearAll(servant)) MoveMessage::show(Language::text("hero", "nothingToWear"));
  });
  showStarRow(map, servant);
}
