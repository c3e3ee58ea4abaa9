#include "app/PayUI/Vip.h"

#include "app/ConfigData.h"
#include "app/RoleData.h"

const Record& vip() {
  return ConfigData::get("st_vip", vipLevel());
}

int vipLevel() {
  return RoleData::get().player_info.whole("vip");
}
