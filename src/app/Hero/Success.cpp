/*
 * Builds two result popups by comparing a servant's record from before a change with the one from
 * after it. Both entry points start from makePopup, which fills in what the layouts share (figure,
 * fighting power, turning halo), then add their own texts and hand the window to openWindow last.
 * The records are only read, and no callback set here captures them.
 */
#include "app/Hero/Success.h"

#include "app/Hero/ServantPanels.h"
#include "app/shared/IconPath.h"
#include "app/shared/ScreenLayer.h"
#include "app/shared/Windows.h"
#include "app/shared/playEffect.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Servants.h"
#include "game/Skills.h"
#include "game/Strength.h"

namespace {

constexpr float figureHeight = 190;
constexpr float turning = 20;  // degrees a second

// Alternatives that the popup shows only with a new skill.
constexpr const char* skillParts[] = {"Image_baseMap_12", "Image_baseMap_13", "Image_baseMap_17",
                                      "Image_skillIcon",  "Text_skillName",   "Text_skillIllustrate"};

std::string digits(int number) {
  return std::to_string(number);
}

// The popup comes back unopened, so that the caller can still fill its own parts. The figure
// follows the id in the later record, while the power is worked out from each record separately,
// so both have to be complete servant records.
std::shared_ptr<ScreenLayer> makePopup(const std::string& layout, const Record& before, const Record& after) {
  auto popup = std::make_shared<ScreenLayer>(layout);
  Node& root = *popup->uimap.root;
  showFigure(popup->uimap.at("Node_heroArmature"), Servants::lookOf(after.whole("id")), figureHeight);
  fill(root, "Text_fightPower_before", digits(Strength::powerOf(before)));
  fill(root, "Text_fightPower_after", digits(Strength::powerOf(after)));
  Node& halo = popup->uimap.at("Image_baseMap_rotate");
  // The angle lives in the closure, so each popup turns its own halo from 0. A step of 0.05 s adds
  // 20 * 0.05 = 1 degree.
  halo.animate([&halo, angle = 0.0f](float seconds) mutable {
    halo.setRotation(angle += turning * seconds);
    return true;
  });
  return popup;
}

void showGrades(Node& root, const Record& before, const Record& after) {
  fill(root, "Image_classLevel_old", IconPath::gradePlate(Servants::gradeOf(before)));
  fill(root, "Image_classLevel_current", IconPath::gradePlate(Servants::gradeOf(after)));
  fill(root, "Text_class_before", Servants::gradeOf(before).text("tier"));
  fill(root, "Text_class_after", Servants::gradeOf(after).text("tier"));
}

}  // namespace

void showAdvance(const Record& before, const Record& after) {
  auto popup = makePopup("HeroUIall/HeroUIView_advancedSuccess", before, after);
  Node& root = *popup->uimap.root;
  const std::string id = after.text("id");
  fill(root, "ProjectNode_headIcon_before", id);
  fill(root, "ProjectNode_headIcon_after", id);

  // A different grade means an advance, an equal one a breakthrough. One layout holds the nodes of
  // both cases, so either group is shown or hidden explicitly; the texts are filled in both cases.
  bool advanced = before.text("grade") != after.text("grade");
  showGrades(root, before, after);
  for (const char* part : {"Image_classLevel_old", "Image_classLevel_current", "Text_class_before",
                           "Text_class_after", "Image_baseMap_06_0", "Text_02"})
    popup->uimap.at(part).setVisible(advanced);
  popup->uimap.at("Node_breakthrough").setVisible(!advanced);
  showBreakthroughLevel(popup->uimap.at("Image_breakthroughLevel_before"), before);
  showBreakthroughLevel(popup->uimap.at("Image_breakthroughLevel_after"), after);

  const Attributes from = Strength::sum(Strength::of(before)), to = Strength::sum(Strength::of(after));
  for (size_t i = 0; i < Strength::shown.size(); ++i) {
    // The index counts from 0, the node names and language keys from 1: i = 0 fills
    // Text_attribute_01 with its _before and _after nodes from the key attribute1. The fixed 0 in
    // the name suits one-digit numbers.
    std::string label = "Text_attribute_0" + digits(static_cast<int>(i) + 1);
    fill(root, label, Language::text("hero", "attribute" + digits(static_cast<int>(i) + 1)));
    fill(root, label + "_before", digits(from[Strength::shown[i]]));
    fill(root, label + "_after", digits(to[Strength::shown[i]]));
  }

  // 0 stands for no new skill: the skill parts are then hidden and no skill row is looked up.
  int skill = Skills::opened(before, after);
  for (const char* part : skillParts) popup->uimap.at(part).setVisible(skill > 0);
  if (skill) {
    const Record& row = Skills::row(after.whole("id"), skill);
    showSkill(popup->uimap.at("Image_skillIcon"), after.whole("id"), skill);
    fill(root, "Text_skillName", row.text("name"));
    fill(root, "Text_skillIllustrate", row.text("text"));
  }
  openWindow(popup);
}

// The star count after the change feeds both the star row and the tip; the earlier record serves
// only for the power in makePopup.
void showNewStar(const Record& before, const Record& after) {
  auto popup = makePopup("HeroUIall/HeroUIView_starUpgrade", before, after);
  fill(*popup->uimap.root, "ProjectNode_star", after.text("stars"));
  fill(*popup->uimap.root, "Text_tip", Language::text("hero", "talentOpened", {after.text("stars")}));
  playEffect("TX/TX_bigStar", *popup->uimap.root, popup->uimap.at("ProjectNode_star").position());
  openWindow(popup);
}
