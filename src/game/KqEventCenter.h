#pragma once

#include <functional>

enum class KqEvent { ChangeName, ChangeHeadIcon, VIPLevel, UpdateRemainsLayer, Changed };

// Tells registered targets, as a rule windows, that something has changed. Nobody has to raise an event for a
// change of the game's data: before the next frame it raises them all.
namespace KqEventCenter {

void RegisterEvent(KqEvent event, const void* target, std::function<void()> handler);
void RemoveEvent(KqEvent event, const void* target);
void raise(KqEvent event);

// Calls every target once if data have changed since the last call.
void tellChanges();

}  // namespace KqEventCenter
