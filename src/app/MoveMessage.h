#pragma once

#include <string>

// The short notice over the current screen: it rises, stays for a moment and fades.
namespace MoveMessage {

void show(const std::string& text);

}  // namespace MoveMessage
