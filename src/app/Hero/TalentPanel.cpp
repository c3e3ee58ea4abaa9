/*
 * Fills four talent rows, each with a box for attack and one for defence, from the servant's stars
 * and its stored choices. A choice is kept in the record under "talent" plus the row number.
 */
#include <sstream>

#include "app/Hero/ServantPanels.h"
#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "engine/nodes/CheckBox.h"
#include "game/Language.h"
#include "game/Servants.h"

void showTalents(Node& panel, Record& servant) {
  std::istringstream tiers(Language::text("hero", "tiers"));
  for (int number = 1; number <= 4; ++number) {
    const int stars = Servants::starsForTalent(number);
    const bool open = servant.whole("stars") >= stars;
    Layout row = KQutil::createMap(panel.at("ProjectNode_0" + std::to_string(number)));
    fill(*row.root, "ProjectNode_star", std::to_string(stars));
    std::string tier;
    // Takes the next word of the tiers text, so the rows have to run in order.
    tiers >> tier;
    row.at("Image_lock").setVisible(!open);
    for (const std::string choice : {"attack", "defend"}) {
      fill(*row.root, "Text_" + choice + "Level_N", Language::text("hero", "talentTier", {tier}));
      fill(*row.root, choice == "attack" ? "Text_01_N" : "Text_02_N",
           Language::text("hero", choice, {std::to_string(Servants::talentGain)}));
      auto& box = row.at<CheckBox>("CheckBox_" + choice);
      box.setSelected(open && servant.text("talent" + std::to_string(number)) == choice);
      // Record and box are captured by reference and must outlive the handler. Whether the row is
      // open is fixed when it is filled.
      box.onTap([&servant, &box, number, choice, open] {
        box.setSelected(open);  // a tap turns it over
        Servants::chooseTalent(servant, number, choice);
      });
    }
  }
}
