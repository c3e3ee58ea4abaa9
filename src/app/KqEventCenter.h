#pragma once

#include <functional>

// What the player's data tell the windows that show them.
enum class KqEvent {
  ChangeName,
  ChangeHeadIcon,
  Level,
  VIPLevel,
  Currency,  // gold, diamonds or stamina
  Items,
  Servants,
  HolySouls,
  Task,
  Tollgate,  // a stage was won or a star chest opened
  Lineup,
  Mail,
  Guild,  // the guild, its members or who asks to join
  UpdateRemainsLayer,
};

// Tells registered targets, as a rule windows, that something has changed.
namespace KqEventCenter {

void RegisterEvent(KqEvent event, const void* target, std::function<void()> handler);
void RemoveEvent(KqEvent event, const void* target);
void raise(KqEvent event);

}  // namespace KqEventCenter
