/*
 * Lets the player pick one guild skill and hands it to the callback once it can be cast. Choosing
 * redraws the level and effect of that skill only, while the cooling times of all skills are
 * redrawn every frame, since they run down without any change of data.
 */
#include "app/Guild/GuildSkillLayer.h"

#include "game/GuildTech.h"
#include "game/GuildWar.h"
#include "game/Language.h"

GuildSkillLayer::GuildSkillLayer(std::function<void(const Record& skill)> cast)
    : ScreenLayer("AssociationUIall/AssociationUIView_tech_function_05") {
  for (const Record* skill : GuildTech::ofPage(GuildTech::skills))
    uimap.at("Image_skill_0" + skill->text("id")).onTap([this, skill] { choose(*skill); });
  // Gives chosen_ its first value, which the use button relies on; the page of skills must
  // therefore not be empty.
  choose(*GuildTech::ofPage(GuildTech::skills).front());
  uimap.at("Button_use").onTap([this, cast = std::move(cast)] {
    // Asked at the tap, as a skill may have cooled down since it was chosen. If it can't be cast,
    // the window stays open for another choice.
    if (!GuildWar::canCast(*chosen_)) return;
    if (cast) cast(*chosen_);
    close();
  });
  animate([this](float) {
    showCooling();
    return true;
  });
  // Fills the times at once instead of leaving the layout's own texts until the first frame.
  showCooling();
}

void GuildSkillLayer::choose(const Record& skill) {
  chosen_ = &skill;
  for (const Record* other : GuildTech::ofPage(GuildTech::skills))
    uimap.at("Image_select_0" + other->text("id")).setVisible(other == chosen_);
  const int level = GuildTech::level(skill);
  fill(*uimap.root, "Text_nameLevel_N", GuildTech::nameAndLevel(skill));
  fill(*uimap.root, "Text_cd_N", Language::text("guild", "techCd", {skill.text("cd")}));
  // Level 0 means the skill isn't learned, so there is no effect to describe.
  fill(*uimap.root, "Text_state_N",
       level ? GuildTech::effect(skill, level) : Language::text("guild", "notLearned"));
}

void GuildSkillLayer::showCooling() {
  for (const Record* skill : GuildTech::ofPage(GuildTech::skills)) {
    const int left = GuildWar::secondsToCast(*skill);
    const std::string& id = skill->text("id");
    uimap.at("Sprite_skill_cd_0" + id).setVisible(left > 0);
    fill(*uimap.root, "Text_cd_time_0" + id + "_N", left > 0 ? std::to_string(left) + "s" : "-");
  }
}
