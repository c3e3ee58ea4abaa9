#include "app/Guild/GuildSkillLayer.h"

#include <ctime>
#include <map>

#include "app/shared/MoveMessage.h"
#include "game/GuildTech.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"

namespace {

std::map<int, std::time_t> ready;  // when each skill can be cast again

}  // namespace

GuildSkillLayer::GuildSkillLayer() : ScreenLayer("AssociationUIall/AssociationUIView_tech_function_05") {
  for (const Record* skill : GuildTech::ofPage(1))
    uimap.at("Image_skill_0" + skill->text("id")).onTap([this, skill] { choose(*skill); });
  choose(*GuildTech::ofPage(1).front());
  uimap.at("Button_use").onTap([this] { use(); });
  animate([this](float) {
    showCooling();
    return true;
  });
  showCooling();
}

void GuildSkillLayer::choose(const Record& skill) {
  chosen_ = &skill;
  for (const Record* other : GuildTech::ofPage(1))
    uimap.at("Image_select_0" + other->text("id")).setVisible(other == chosen_);
  fill(*uimap.root, "Text_nameLevel_N", GuildTech::nameAndLevel(skill));
  fill(*uimap.root, "Text_cd_N", Language::text("guild", "techCd", {skill.text("cd")}));
  fill(*uimap.root, "Text_state_N", GuildTech::effect(skill, GuildTech::level(skill)));
}

void GuildSkillLayer::showCooling() {
  for (const Record* skill : GuildTech::ofPage(1)) {
    std::time_t left = ready[skill->whole("id")] - ServerTime::now();
    const std::string& id = skill->text("id");
    uimap.at("Sprite_skill_cd_0" + id).setVisible(left > 0);
    fill(*uimap.root, "Text_cd_time_0" + id + "_N", left > 0 ? std::to_string(left) + "s" : "-");
  }
}

void GuildSkillLayer::use() {
  bool leads = RoleData::get().player_info.text("post") != "member";
  std::time_t& again = ready[chosen_->whole("id")];
  bool cools = again > ServerTime::now();
  if (leads && !cools) again = ServerTime::now() + chosen_->whole("cd");
  MoveMessage::show(Language::text("guild",
                                   !leads  ? "noRight"
                                   : cools ? "cooling"
                                           : "cast",
                                   {chosen_->text("name")}));
}
