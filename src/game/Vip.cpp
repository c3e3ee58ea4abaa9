/*
 * Reads the level from the role's data at each call, so a new level counts at once.
 */
#include "game/Vip.h"

#include "game/ConfigData.h"
#include "game/RoleData.h"

const Record& vip() {
  return ConfigData::get("st_vip", vipLevel());
}

int vipLevel() {
  return RoleData::get().vip_info.whole("vip_level");
}
