#pragma once

#include <functional>
#include <string_view>

// The game server, as the rules know it. Without one they decide alone.
namespace Server {

bool connected();
void send(std::string_view message);  // nowhere while there is no connection

// Whoever holds the connection gives the way there, and an empty one when it is lost.
void reachBy(std::function<void(std::string_view)> way);

}  // namespace Server
