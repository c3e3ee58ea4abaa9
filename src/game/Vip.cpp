#include "game/Vip.h"

#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Notices.h"
#include "game/RoleData.h"

const Record& vip() {
  return ConfigData::get("st_vip", vipLevel());
}

int vipLevel() {
  return RoleData::get().player_info.whole("vip");
}

void recharge(int diamonds, int bonus) {
  Record& player = RoleData::get().player_info;
  for (const char* sum : {"charge", "vip_exp"}) player.add(sum, diamonds);
  Deeds::did("recharge", diamonds);
  const int before = vipLevel();
  for (const auto& [level, row] : ConfigData::table("st_vip")) {
    if (level > vipLevel() && row.number("charge") <= player.number("vip_exp")) player.set("vip", level);
  }
  RoleData::get().change("diamond", diamonds + bonus);
  if (vipLevel() > before) Notices::tell({Notice::Kind::Vip, "", vipLevel(), {}});
}
