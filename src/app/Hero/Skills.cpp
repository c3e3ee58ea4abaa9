/*
 * Holds the rules of the servants' skills and draws their rows. The servant's colour decides which
 * places are unlocked, and the career which skills and icons stand there. A row's button takes the
 * gold, raises the stored level and then raises an event for the servants.
 */
#include "app/Hero/Skills.h"

#include <algorithm>

#include "app/ConfigData.h"
#include "app/Hero/ServantPanels.h"
#include "app/Hero/Servants.h"
#include "app/KQutil.h"
#include "app/KqEventCenter.h"
#include "app/Language.h"
#include "app/Pieces.h"
#include "app/Rewards.h"
#include "engine/nodes/Armature.h"

namespace {

constexpr int gold = 1, goldPerLevel = 300;

void showSkill(Node& panel, Record& servant, int place) {
  const std::string value = "skill" + std::to_string(place);
  // A stored 0 counts as level 1, so its first upgrade stores 2. The price grows with the level:
  // going from 4 to 5 costs 300 * 4 = 1200.
  const int level = std::max(1, servant.whole(value)), price = goldPerLevel * level;
  const bool open = Skills::unlocked(servant, place), capped = level >= servant.whole("level");
  Layout row = KQutil::createMap(*nodeAt(panel, "ProjectNode_skill_00" + std::to_string(place)));
  fill(*row.root, "Image_skillIcon", Skills::icon(servant.whole("id"), place));
  fill(*row.root, "Text_skillName_N", Skills::row(servant, place).text("name"));
  fill(*row.root, "Text_level_N",
       open ? Language::text("hero", "skillLevel", {std::to_string(level)}) : std::string("-"));
  fill(*row.root, "Text_consume_N", std::to_string(price));
  fill(*row.root, "Text_servantLevel_N",
       Language::text("hero", "skillNeedsLevel", {std::to_string(level + 1)}));
  fill(*row.root, "Text_tip",
       Language::text("hero", "skillNeedsColour",
                      {Language::text("hero", "colour" + std::to_string(Skills::colourFor(place)))}));
  row.at("Text_tip").setVisible(!open);
  row.at("Text_servantLevel_N").setVisible(open && capped);
  row.at("Node_consume").setVisible(open && !capped);
  row.at("Button_upgrade").setVisible(open && !capped);
  // Level and price are those of the drawing, so the row must be drawn again after an upgrade
  // before the next tap counts from the new level.
  row.at("Button_upgrade").onTap([&servant, &effect = row.at<Armature>("UI_jineng"), value, level, price] {
    // Paying comes first; if it fails, the level stays as it is.
    if (!pay({{gold, price}})) return;
    servant.set(value, level + 1);
    effect.play("TX", false);
    // Raised last, so that listeners find the new level in the record.
    KqEventCenter::raise(KqEvent::Servants);
  });
}

}  // namespace

int Skills::colourFor(int place) {
  // Places run from 1 to 4 and are not checked here. The fourth needs colour 5, so reaching colour
  // 4 opens nothing new.
  static constexpr int colours[] = {1, 2, 3, 5};
  return colours[place - 1];
}

bool Skills::unlocked(const Record& servant, int place) {
  return Servants::gradeOf(servant).whole("colour") >= colourFor(place);
}

int Skills::opened(const Record& before, const Record& after) {
  for (int place = 1; place <= count; ++place) {
    // Returns the lowest place that was locked before and is open now. A jump from colour 1 to 3
    // opens places 2 and 3 but yields 2; 0 means none.
    if (!unlocked(before, place) && unlocked(after, place)) return place;
  }
  return 0;
}

const Record& Skills::row(const Record& servant, int place) {
  // The list belongs to the career, so servants of one career share their skills.
  return ConfigData::get("st_skill",
                         Servants::listed(Servants::careerOf(servant.whole("id")), "skills", place));
}

std::string Skills::icon(int servant, int place) {
  return "UI/icon/jineng/" + std::to_string(Servants::listed(Servants::careerOf(servant), "icons", place)) +
         ".png";
}

void showSkills(Node& panel, Record& servant) {
  for (int place = 1; place <= Skills::count; ++place) showSkill(panel, servant, place);
}
