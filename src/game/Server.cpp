/*
 * Passes messages to the one function set by reachBy; while none is set, send drops them silently.
 */
#include "game/Server.h"

#include <utility>

namespace {

std::function<void(std::string_view)> way;

}  // namespace

bool Server::connected() {
  return static_cast<bool>(way);
}

void Server::send(std::string_view message) {
  if (way) way(message);
}

void Server::reachBy(std::function<void(std::string_view)> to) {
  way = std::move(to);
}
