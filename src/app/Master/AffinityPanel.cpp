/*
 * Fills two panels of the master screen, one with fragments and affinities, the other with the
 * skill, from the config tables and the player's data. Neither function keeps anything between
 * calls, so both can run again whenever the master or the data changes.
 */
#include "app/Master/MasterPanels.h"
#include "app/shared/Pieces.h"
#include "app/shared/Tips.h"
#include "engine/nodes/Button.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Masters.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

constexpr Size starButton = {172, 122}, callButton = {140, 68};

}  // namespace

void showAffinity(Node& panel, int master) {
  const int owned = RoleData::get().amount(Servants::fragmentOf(master)),
            needed = Masters::fragmentsNeeded(master);
  fill(panel, "Text_compoundName_N", Language::text("master", "group", {Masters::row(master).text("group")}));
  fill(panel, "Text_fenzi_N", std::to_string(owned));
  fill(panel, "Text_fenmu_N", std::to_string(needed));
  // A need of 0 leaves just the owned amount on show.
  for (const char* part : {"Text_line_N", "Text_fenmu_N"}) panel.at(part).setVisible(needed > 0);
  const Record* own = Masters::find(master);
  // One button serves two purposes, so its pictures and its size change together with ownership.
  const std::string picture =
      own ? "UI/MasterUI/MasterUI_button_upgradeStar_" : "UI/HeroUI/InfoUI/InfoUI_button_call_";
  auto& rise = panel.at<Button>("Button_upgradeStar");
  rise.setImages(picture + "normal.png", picture + "press.png");
  rise.setSize(own ? starButton : callButton);
  // With 30 needed, 30 owned shows this button and 29 the one for getting fragments. With 0 needed
  // neither appears.
  rise.setVisible(needed > 0 && owned >= needed);
  panel.at("Button_getFragment").setVisible(owned < needed);
  // Masters::bonus() takes a record, so a master that the player lacks gets one with nothing but
  // its id.
  Record absent;
  absent.set("id", master);
  for (int career = 1; career <= Servants::careers; ++career) {
    const std::string number = std::to_string(career);
    fill(panel, "Image_0" + number,
         "UI/MasterUI/MasterUI_word_" + Masters::affinity(master, career) + ".png");
    fill(panel, "Text_attribute0" + number,
         std::to_string(Masters::bonus(own ? *own : absent, career)) + '%');
  }
}

void showMasterSkill(Node& panel, int master) {
  const Record &row = Masters::row(master), &skill = ConfigData::get("st_skill", row.whole("skill"));
  fill(panel, "Text_masterName_N", itemRecord(master).text("name"));
  fill(panel, "Text_masterIllustrate_N", itemRecord(master).text("text"));
  fill(panel, "ProjectNode_skillIcon", "UI/icon/jineng/" + row.text("icon") + ".png");
  tellSkillWhileHeld(panel.at("ProjectNode_skillIcon"), skill.text("name"), skill.text("text"));
  fill(panel, "Text_skillName_N", skill.text("name"));
  fill(panel, "Text_illustrate_N", skill.text("text"));
}
