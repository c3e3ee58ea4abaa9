/*
 * Answers the player's VIP level and that level's row of grants, and books a recharge, in which
 * the bonus adds diamonds but no VIP progress.
 */
#include "app/PayUI/Vip.h"

#include "app/ConfigData.h"
#include "app/KqEventCenter.h"
#include "app/RoleData.h"
#include "app/Windows.h"

const Record& vip() {
  return ConfigData::get("st_vip", vipLevel());
}

int vipLevel() {
  return RoleData::get().player_info.whole("vip");
}

void recharge(int diamonds, int bonus) {
  Record& player = RoleData::get().player_info;
  for (const char* sum : {"charge", "vip_exp"}) player.set(sum, player.number(sum) + diamonds);
  int before = vipLevel();
  for (const auto& [level, row] : ConfigData::table("st_vip")) {
    // Comparing with the level held so far ends at the highest one reached, whatever the order of
    // the table.
    if (level > vipLevel() && row.number("charge") <= player.number("vip_exp")) player.set("vip", level);
  }
  RoleData::get().change("diamond", diamonds + bonus);
  if (vipLevel() == before) return;
  KqEventCenter::raise(KqEvent::VIPLevel);
  openWindow("PayUIall/PayUIView_vipUpgrade");
}
