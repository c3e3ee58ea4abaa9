#include "app/shared/showNotices.h"

#include <algorithm>

#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "app/shared/Shortage.h"
#include "app/shared/Windows.h"
#include "engine/Motion.h"
#include "engine/Sound.h"
#include "engine/Stage.h"
#include "engine/nodes/Label.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"

namespace {

constexpr float announcing = 5, fading = 0.5f;  // seconds
constexpr float below = 84;                     // the display's upper edge, where no control lies

// Who has been lucky, and with what.
void announce(const Notice& notice) {
  const Layout line = KQutil::createSceneNode("ChatUIall/ChatUIView_speaker");
  line.at<Label>("Text_01").setText(Language::text("chat", "lucky", {notice.text}));
  line.at<Label>("Text_02").setText(itemRecord(notice.about).text("name"));
  const Size display = Stage::get().size();
  Node& root = *Stage::get().scene().add(line.root);
  root.setPosition({display.width / 2, display.height - below});
  root.setDrawingOrder(OrderMessage);
  tween(
      root, announcing,
      [&root](float t) {
        root.setOpacity(255 * std::clamp(std::min(t, 1 - t) * announcing / fading, 0.0f, 1.0f));
      },
      [&root] { root.removeFromParent(); });
}

void show(const Notice& notice) {
  switch (notice.kind) {
    case Notice::Kind::Said: return MoveMessage::show(notice.text);
    case Notice::Kind::Broadcast: return announce(notice);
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
