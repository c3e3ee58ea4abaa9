/*
 * Fills one row of the skill panel for each skill place of a servant. A row is in one of three
 * states: locked until the servant has the needed colour, held back by the servant's level, or
 * open to an upgrade at the price shown. The tap leaves the raising to Skills::raise and plays an
 * effect if it succeeds.
 */
#include <algorithm>

#include "app/Hero/ServantPanels.h"
#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "engine/nodes/Armature.h"
#include "game/Language.h"
#include "game/Servants.h"
#include "game/Skills.h"

namespace {

void showRow(Node& panel, Record& servant, int place) {
  // A level below 1 is shown and priced as level 1.
  const int level = std::max(1, Skills::level(servant, place));
  // A skill may not pass its servant: at level 10 for both it is capped, and the row asks for
  // servant level 11.
  const bool open = Skills::unlocked(servant, place), capped = level >= servant.whole("level");
  Layout row = KQutil::createMap(panel.at("ProjectNode_skill_00" + std::to_string(place)));
  showSkill(row.at("Image_skillIcon"), servant.whole("id"), place);
  fill(*row.root, "Text_skillName_N", Skills::row(servant.whole("id"), place).text("name"));
  fill(*row.root, "Text_level_N",
       open ? Language::text("hero", "skillLevel", {std::to_string(level)}) : std::string("-"));
  fill(*row.root, "Text_consume_N", std::to_string(Skills::price(level)));
  fill(*row.root, "Text_servantLevel_N",
       Language::text("hero", "skillNeedsLevel", {std::to_string(level + 1)}));
  fill(*row.root, "Text_tip",
       Language::text("hero", "skillNeedsColour",
                      {Language::text("hero", "colour" + std::to_string(Skills::colourFor(place)))}));
  // Locked comes first: a locked row shows only the tip, even if its level is capped as well.
  row.at("Text_tip").setVisible(!open);
  row.at("Text_servantLevel_N").setVisible(open && capped);
  row.at("Node_consume").setVisible(open && !capped);
  row.at("Button_upgrade").setVisible(open && !capped);
  row.at("Button_upgrade").onTap([&servant, &effect = row.at<Armature>("UI_jineng"), place] {
    if (Skills::raise(servant, place)) effect.play("TX", false);
  });
}

}  // namespace

void showSkills(Node& panel, Record& servant) {
  for (int place = 1; place <= Skills::count; ++place) showRow(panel, servant, place);
}
