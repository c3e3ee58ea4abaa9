#include "app/shared/showNotices.h"

#include <algorithm>
#include <utility>

#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "app/shared/Shortage.h"
#include "app/shared/Windows.h"
#include "engine/Motion.h"
#include "engine/Sound.h"
#include "engine/Stage.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Panel.h"
#include "game/Attackers.h"
#include "game/ConfigData.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/Tasks.h"
#include "game/words.h"

namespace {

constexpr float announcing = 5, fading = 0.5f;  // seconds
constexpr float below = 84;                     // the display's upper edge, clear of the currencies
constexpr float shade = 190;                    // of 255
constexpr Size margin = {16, 8};                // between a line and its strip's sides
constexpr const char* announcement = "announcement";

// Who has been lucky, and with what: on a strip that sets it off from the window's own words.
void announce(const Notice& notice) {
  const Layout line = KQutil::createSceneNode("ChatUIall/ChatUIView_speaker");
  auto& who = line.at<Label>("Text_01");
  auto& what = line.at<Label>("Text_02");
  who.setText(Language::text("chat", "lucky", {notice.text}));
  what.setText(itemRecord(notice.about).text("name"));
  const float left = who.size().width + line.at("Image_baseMap_01").size().width;
  const Size display = Stage::get().size();
  Node& scene = Stage::get().scene();
  Panel& strip = *scene.make<Panel>();
  strip.setName(announcement);
  strip.setTouch(false);
  strip.setFill({0, 0, 0}, shade);
  strip.setSize({left + what.size().width + 2 * margin.width, who.size().height + 2 * margin.height});
  strip.setAnchor({0.5f, 0.5f});
  strip.setPosition({display.width / 2, display.height - below});
  strip.setDrawingOrder(OrderWindow);  // below whatever opens meanwhile
  line.root->setPosition({margin.width + left - who.position().x, strip.size().height / 2});
  strip.add(line.root);
  tween(
      strip, announcing,
      [&strip](float t) {
        strip.setOpacity(255 * std::clamp(std::min(t, 1 - t) * announcing / fading, 0.0f, 1.0f));
      },
      [&strip] { strip.removeFromParent(); });
}

// With the next reward for a level: an achievement's, or what comes by mail.
void showLevel(int from, int to) {
  int next = 0;
  std::vector<Reward> rewards;
  const auto offer = [&](int level, const Record& row) {
    if (level <= to || (next && level >= next)) return;
    next = level;
    rewards = rewardsOf(row);
    if (rewards.size() > 3) rewards.resize(3);  // the plate has no room for more
  };
  for (const Record* task : Tasks::ofKind("achievement"))
    if (task->text("counts") == "level") offer(task->whole("need"), *task);
  for (const auto& [id, activity] : ConfigData::table("st_activity"))
    for (const std::string& level : words(activity.text("levels"))) offer(wholeOf(level), activity);
  if (!next) return MoveMessage::showLevel(from, to);
  MoveMessage::showLevel(from, to, next - to, rewards);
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

// Others' luck is told in the city alone: elsewhere its strip would lie over a countdown or a window's head.
bool mustWait(const Notice& notice) {
  if (notice.kind == Notice::Kind::Said || notice.kind == Notice::Kind::Missing) return false;
  const bool hides = notice.kind == Notice::Kind::Broadcast &&
                     (openWindows() > 1 || Stage::get().scene().child(announcement));
  const bool hidden = notice.kind == Notice::Kind::Attacker && MoveMessage::showsLevel();
  return hides || hidden || disturbs();
}

}  // namespace

void showNotices() {
  bool attacked = false;
  for (const Notice& notice : Notices::take()) {
    // Who has gone by now is passed over, and whoever comes with another waits in the list of them all.
    if (notice.kind == Notice::Kind::Attacker &&
        (!Attackers::all().find(notice.about) || std::exchange(attacked, true)))
      continue;
    mustWait(notice) ? Notices::tell(notice) : show(notice);
  }
}
