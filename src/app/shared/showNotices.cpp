#include "app/shared/showNotices.h"

#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "app/shared/Shortage.h"
#include "app/shared/Windows.h"
#include "engine/Sound.h"
#include "game/Notices.h"
#include "game/RoleData.h"

namespace {

void show(const Notice& notice) {
  switch (notice.kind) {
    case Notice::Kind::Said:
    case Notice::Kind::Broadcast: return MoveMessage::show(notice.text);
    case Notice::Kind::Missing:
      Sound::get().play("refuse");
      if (const char* currency = RoleData::currencyOf(notice.about)) return Shortage::show(currency);
      return openWindow("ItemEarn " + std::to_string(notice.about));
    case Notice::Kind::Won: return showRewards(notice.rewards, notice.text);
    case Notice::Kind::Level: return MoveMessage::showLevel(notice.about - 1, notice.about);
    case Notice::Kind::Vip: return openWindow("PayUIall/PayUIView_vipUpgrade");
    case Notice::Kind::Attacker:
      return openWindow("StrategyUIall/StrategyUIView_Assault_appear " + std::to_string(notice.about));
  }
}

}  // namespace

void showNotices() {
  for (const Notice& notice : Notices::take()) show(notice);
}
