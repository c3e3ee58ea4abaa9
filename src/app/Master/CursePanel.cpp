#include <algorithm>

#include "app/KQutil.h"
#include "app/Master/MasterPanels.h"
#include "app/shared/Alert.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/Rewards.h"
#include "app/shared/Tips.h"
#include "engine/nodes/Armature.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Masters.h"
#include "game/RoleData.h"

namespace {

constexpr int diamond = 2, mark = 30031;  // items
constexpr int marksSold = 5, marksPrice = 50;

const Record& skillOf(const Record& curse) {
  return ConfigData::get("st_skill", curse.whole("skill"));
}

int level(const Record& master, int curse) {
  return std::max(1, master.whole(Masters::curseLevel(curse)));
}

bool opened(const Record& master, const Record& curse) {
  if (master.whole("stars") >= curse.whole("stars")) return true;
  MoveMessage::show(Language::text("master", "needStars",
                                   {itemRecord(master.whole("id")).text("name"), curse.text("stars")}));
  return false;
}

void buyMarks(const std::function<void()>& bought) {
  Alert::show(Language::text("master", "buyTitle"),
              Language::text("master", "buyText", {std::to_string(marksPrice), std::to_string(marksSold)}),
              Alert::TYPE_YES_NO, [bought](bool yes) {
                if (!yes || !pay({{diamond, marksPrice}})) return;
                RoleData::get().gain(mark, marksSold);
                bought();
              });
}

}  // namespace

void showCurses(Node& panel, Record& master, int chosen) {
  const int inUse = Masters::curseInUse(master);
  if (!chosen) chosen = inUse;
  for (int i = 1; i <= Masters::curses; ++i) {
    const Record& curse = ConfigData::get("st_curse", i);
    Node& slot = *panel.find("ProjectNode_zhouhen0" + std::to_string(i));
    const bool open = master.whole("stars") >= curse.whole("stars");
    fill(slot, "Image_skillIcon", "UI/icon/jineng/" + curse.text("icon") + ".png");
    tellSkillWhileHeld(*slot.child("Image_baseMap_01"), curse.text("name"), curse.text("text"));
    fill(slot, "Text_XstarOpen", open ? "-" : Language::text("master", "opensAt", {curse.text("stars")}));
    slot.child("Image_select")->setVisible(i == chosen);
    slot.child("Image_inUse")->setVisible(i == inUse && open);
    slot.child("Image_baseMap_01")->onTap([&panel, &master, i] { showCurses(panel, master, i); });
  }

  const Record& curse = ConfigData::get("st_curse", chosen);
  const int now = level(master, chosen);
  fill(panel, "ProjectNode_icon", "UI/icon/jineng/" + curse.text("icon") + ".png");
  fill(panel, "Text_skillName_N", skillOf(curse).text("name"));
  fill(panel, "Text_skillIllustrate_N", skillOf(curse).text("text"));
  fill(panel, "Text_skillLevel", Language::text("master", "level", {std::to_string(now)}));
  fill(panel, "Text_consume_01", "x" + std::to_string(Masters::cursePrice(now)[0].amount));
  fill(panel, "Text_consume_02", "x" + std::to_string(Masters::cursePrice(now)[1].amount));
  fill(panel, "Text_currentZhouhenNumber", std::to_string(RoleData::get().amount(mark)));

  auto& glow = dynamic_cast<Armature&>(*panel.find("TX_master_skillStrengthen"));
  glow.setVisible(false);
  panel.find("Button_strengthen")->onTap([&panel, &master, &curse, &glow, chosen, now] {
    if (!opened(master, curse) || !pay(Masters::cursePrice(now))) return;
    master.set(Masters::curseLevel(chosen), now + 1);
    showCurses(panel, master, chosen);
    glow.setVisible(true);
    glow.play("qianghua", false, [&glow] { glow.setVisible(false); });
  });
  panel.find("Button_change")->onTap([&panel, &master, &curse, chosen] {
    if (!opened(master, curse)) return;
    master.set("curse", chosen);
    MoveMessage::show(Language::text("master", "changed", {skillOf(curse).text("name")}));
    showCurses(panel, master, chosen);
  });
  panel.find("Button_buyZhouhen")->onTap([&panel, &master, chosen] {
    buyMarks([&panel, &master, chosen] { showCurses(panel, master, chosen); });
  });
}
