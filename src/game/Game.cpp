/*
 * Keeps the actions registered for a new beginning, runs them in the order they came, and then
 * calls changed().
 */
#include "game/Game.h"

#include <utility>
#include <vector>

#include "game/Record.h"

namespace {

std::vector<std::function<void()>>& beginnings() {
  static std::vector<std::function<void()>> all;
  return all;
}

}  // namespace

void Game::begin() {
  // The list is emptied first, so what an action registers meanwhile waits for the next beginning.
  for (const auto& action : std::exchange(beginnings(), {})) action();
  changed();
}

void Game::atBegin(std::function<void()> action) {
  beginnings().push_back(std::move(action));
}
