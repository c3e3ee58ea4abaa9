#pragma once

#include <string>
#include <vector>

#include "game/Rewards.h"

// What the game has to say to the player. It waits here until the client shows it, in the next frame.
struct Notice {
  enum class Kind {
    Said,       // `text`, a message that floats by
    Missing,    // `about` is the item or currency that there is too little of
    Won,        // `rewards`, with `text` below them
    Level,      // the player has risen from the level `from` to the level `about`
    Vip,        // or the VIP level `about`
    Attacker,   // the attacker with the id `about` has appeared
    Broadcast,  // `text`, for everybody on the server
  };

  Kind kind;
  std::string text;
  int about = 0;
  std::vector<Reward> rewards;
  int from = 0;
};

namespace Notices {

void tell(Notice notice);
void say(const std::string& text);
// Hands out what has been told since the last call.
std::vector<Notice> take();

}  // namespace Notices
