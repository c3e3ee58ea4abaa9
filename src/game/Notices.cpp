/*
 * Collects notices in the game state in the order in which they were told. Taking them empties the
 * queue, so each is handed out once.
 */
#include "game/Notices.h"

#include <utility>

#include "game/Game.h"

namespace {

struct Waiting {
  std::vector<Notice> notices;
};

}  // namespace

void Notices::tell(Notice notice) {
  Game::state<Waiting>().notices.push_back(std::move(notice));
}

void Notices::say(const std::string& text) {
  tell({Notice::Kind::Said, text, 0, {}});
}

std::vector<Notice> Notices::take() {
  return std::exchange(Game::state<Waiting>().notices, {});
}
