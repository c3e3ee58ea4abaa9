#include "app/KQutil.h"
#include "app/Master/MasterPanels.h"
#include "app/shared/Pieces.h"
#include "app/shared/Tips.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Masters.h"
#include "game/RoleData.h"
#include "game/Servants.h"

void showAffinity(Node& panel, const Record& master) {
  const int id = master.whole("id"), fragment = Servants::fragmentOf(id);
  const int owned = RoleData::get().amount(fragment);
  const int needed =
      master.whole("stars") ? Servants::fragmentsForStar(master) : itemRecord(fragment).whole("needed");
  fill(panel, "Text_compoundName_N", Language::text("master", "group", {Masters::row(id).text("group")}));
  fill(panel, "Text_fenzi_N", std::to_string(owned));
  fill(panel, "Text_fenmu_N", std::to_string(needed));
  const bool enough = needed > 0 && owned >= needed;
  panel.find("Button_upgradeStar")->setVisible(enough);
  panel.find("Button_getFragment")->setVisible(!enough);
  for (int career = 1; career <= Masters::careers; ++career) {
    const std::string number = std::to_string(career);
    fill(panel, "Image_0" + number, "UI/MasterUI/MasterUI_word_" + Masters::affinity(id, career) + ".png");
    fill(panel, "Text_attribute0" + number, std::to_string(Masters::bonus(master, career)) + '%');
  }
}

void showMasterSkill(Node& panel, const Record& master) {
  const Record &row = Masters::row(master.whole("id")),
               &skill = ConfigData::get("st_skill", row.whole("skill"));
  fill(panel, "Text_masterName_N", itemRecord(master.whole("id")).text("name"));
  fill(panel, "Text_masterIllustrate_N", itemRecord(master.whole("id")).text("text"));
  fill(panel, "ProjectNode_skillIcon", "UI/icon/jineng/" + row.text("icon") + ".png");
  tellSkillWhileHeld(*panel.find("ProjectNode_skillIcon"), skill.text("name"), skill.text("text"));
  fill(panel, "Text_skillName_N", skill.text("name"));
  fill(panel, "Text_illustrate_N", skill.text("text"));
}
