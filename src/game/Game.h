#pragma once

#include <functional>
#include <memory>

// The running game: all that a game server would know and decide. Without one, the sample player plays among
// people of the tables.
namespace Game {

// Begins anew, as a player finds it who has just been given the sample account.
void begin();

// Runs when the game begins anew.
void atBegin(std::function<void()> action);

// What a rule remembers from call to call: one T a game, made when it is first asked for.
template <class T>
T& state() {
  static std::unique_ptr<T> one;
  if (!one) {
    one = std::make_unique<T>();
    atBegin([] { one.reset(); });
  }
  return *one;
}

}  // namespace Game
