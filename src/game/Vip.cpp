#include "game/Vip.h"

#include <string>

#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Notices.h"
#include "game/Promotion.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"

namespace {

std::string onDay(int weekday) {
  return "recharge on day " + std::to_string(weekday);
}

std::string onVisit(int visit) {
  return "recharge on visit " + std::to_string(visit);
}

}  // namespace

const Record& vip() {
  return ConfigData::get("st_vip", vipLevel());
}

int vipLevel() {
  return RoleData::get().vip_info.whole("vip_level");
}

void recharge(int diamonds, int bonus) {
  Record& player = RoleData::get().player_info;
  for (const char* sum : {"charge", "vip_exp"}) player.add(sum, diamonds);
  Deeds::did("recharge", diamonds);
  Calendar::count(onDay(ServerTime::getDate().weekday), diamonds, Calendar::Renews::Week);
  Calendar::count(onVisit(Deeds::ever("login")), diamonds, Calendar::Renews::Never);
  Promotion::keep();
  const int before = vipLevel();
  for (const auto& [level, row] : ConfigData::table("st_vip")) {
    if (level > vipLevel() && row.number("charge") <= player.number("vip_exp"))
      RoleData::get().vip_info.set("vip_level", level);
  }
  RoleData::get().change("diamond", diamonds + bonus);
  if (vipLevel() > before) Notices::tell({Notice::Kind::Vip, "", vipLevel(), {}});
}

int rechargedOn(int weekday, int week) {
  return Calendar::doneIn(onDay(weekday), week);
}

int rechargedOnVisit(int visit) {
  return Calendar::done(onVisit(visit));
}
