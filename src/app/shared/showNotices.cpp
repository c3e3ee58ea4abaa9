#include "app/shared/showNotices.h"

#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "app/shared/Shortage.h"
#include "app/shared/Windows.h"
#include "engine/Sound.h"
#include "engine/Stage.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/Tasks.h"

namespace {

// With the next reward for a level.
void showLevel(int from, int to) {
  const Record* next = nullptr;
  for (const Record* task : Tasks::ofKind("achievement")) {
    if (task->text("counts") == "level" && task->whole("need") > to &&
        (!next || task->whole("need") < next->whole("need")))
      next = task;
  }
  if (!next) return MoveMessage::showLevel(from, to);
  MoveMessage::showLevel(from, to, next->whole("need") - to, rewardsOf(*next));
}

void show(const Notice& notice) {
  switch (notice.kind) {
    case Notice::Kind::Said:
    case Notice::Kind::Broadcast: return MoveMessage::show(notice.text);
    case Notice::Kind::Missing:
      Sound::get().play("refuse");
      if (const char* currency = RoleData::currencyOf(notice.about)) return Shortage::show(currency);
      return openWindow("ItemEarn " + std::to_string(notice.about));
    case Notice::Kind::Won: return showRewards(notice.rewards, notice.text);
    case Notice::Kind::Level: return showLevel(notice.from, notice.about);
    case Notice::Kind::Vip: return openWindow("PayUIall/PayUIView_vipUpgrade");
    case Notice::Kind::Attacker:
      return openWindow("StrategyUIall/StrategyUIView_Assault_appear " + std::to_string(notice.about));
  }
}

bool disturbs() {
  for (const NodePtr& child : Stage::get().scene().children()) {
    const auto* window = dynamic_cast<const UILayer*>(child.get());
    if (window && window->undisturbed()) return true;
  }
  return false;
}

}  // namespace

void showNotices() {
  for (const Notice& notice : Notices::take())
    notice.kind == Notice::Kind::Attacker&& disturbs() ? Notices::tell(notice) : show(notice);
}
