/*
 * Opens a fight that calls `won` at the first Level event it hears; the exchange marks it as done
 * before the call, so further events change nothing.
 */
#include "app/Fight/fightFor.h"

#include <utility>

#include "app/Fight/FightLayer.h"
#include "app/Windows.h"

namespace {

class StakedFight : public FightLayer {
 public:
  StakedFight(const std::string& fight, const std::function<void()>& won) : FightLayer(fight) {
    // Only a victory brings experience. Fighting again is for practice.
    follow(KqEvent::Level, [this, won] {
      if (!std::exchange(won_, true)) won();
    });
  }

 private:
  bool won_ = false;
};

}  // namespace

void fightFor(const std::string& fight, const std::function<void()>& won) {
  openWindow(std::make_shared<StakedFight>(fight, won));
}
