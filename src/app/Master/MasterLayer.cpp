#include "app/Master/MasterLayer.h"

#include <cstdlib>
#include <iterator>

#include "app/Master/MasterPanels.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "app/shared/Windows.h"
#include "app/shared/speak.h"
#include "game/ConfigData.h"
#include "game/KqEventCenter.h"
#include "game/Language.h"
#include "game/Masters.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

constexpr Colour absentShade = {120, 120, 130};

}  // namespace

MasterLayer::MasterLayer(const std::string& master) : ScreenLayer("MasterUIall/MasterUIView") {
  uimap.at("Button_left").onTap([this] { step(-1); });
  uimap.at("Button_right").onTap([this] { step(1); });
  uimap.at("Button_trumpet").onTap([this] { speak(master_->whole("id")); });
  uimap.at("Button_upgradeStar").onTap([this] { raiseStar(); });
  uimap.at("Button_getFragment").onTap([this] {
    openWindow("ItemEarn " + std::to_string(Servants::fragmentOf(master_->whole("id"))));
  });
  show(std::atoi(master.c_str()));
}

void MasterLayer::show(int master) {
  absent_ = {};
  absent_.set("id", master);
  Record* own = Masters::find(master);
  master_ = own ? own : &absent_;
  fill(*uimap.root, "Image_lihui", headPicture(master, "lihui"));
  uimap.at("Image_lihui").setColour(own ? Colour{} : absentShade);
  fill(*uimap.root, "Text_Name_N", itemRecord(master).text("name"));
  fill(*uimap.root, "ProjectNode_star_horizonal", own ? own->text("stars") : "-");
  showAffinity(uimap.at("ProjectNode_xiangxing"), *master_);
  showMasterSkill(uimap.at("ProjectNode_skilUpgrade"), *master_);
  showCurses(uimap.at("ProjectNode_lingzhou"), *master_);
  showDresses(uimap.at("ProjectNode_dress"), *master_);
}

void MasterLayer::step(int by) {
  const ConfigData::Table& all = ConfigData::table("st_master");
  auto here = all.find(master_->whole("id"));
  if (here == all.end()) return;
  if (by < 0) return show(here == all.begin() ? all.rbegin()->first : std::prev(here)->first);
  show(std::next(here) == all.end() ? all.begin()->first : std::next(here)->first);
}

void MasterLayer::raiseStar() {
  const int id = master_->whole("id"), fragment = Servants::fragmentOf(id);
  const bool own = master_ != &absent_;
  if (!pay({{fragment, own ? Servants::fragmentsForStar(*master_) : itemRecord(fragment).whole("needed")}}))
    return;
  const std::string& name = itemRecord(id).text("name");
  if (own) {
    master_->set("stars", master_->whole("stars") + 1);
    MoveMessage::show(Language::text("master", "star", {name, master_->text("stars")}));
  } else {
    absent_.set("level", 1);
    absent_.set("stars", 1);
    RoleData::get().masters.add(absent_);
    MoveMessage::show(Language::text("master", "joined", {name}));
  }
  show(id);
}
