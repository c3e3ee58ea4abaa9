/*
 * Hands out one random generator from the game's state, seeded by the system's random device.
 */
#include "game/luck.h"

#include <random>

#include "game/Game.h"

namespace {

struct Luck {
  Random random{std::random_device{}()};
};

}  // namespace

Random& luck() {
  return Game::state<Luck>().random;
}
