#include "app/Fight/fightFor.h"

#include "app/Fight/FightLayer.h"
#include "app/KqEventCenter.h"
#include "app/Windows.h"

namespace {

class StakedFight : public FightLayer {
 public:
  StakedFight(const std::string& fight, std::function<void()> won)
      : FightLayer(fight), won_(std::move(won)) {}

  void onEnter() override {
    FightLayer::onEnter();
    KqEventCenter::RegisterEvent(KqEvent::Level, this, won_);  // a victory brings experience
  }
  void onExit() override {
    KqEventCenter::RemoveEvent(KqEvent::Level, this);
    FightLayer::onExit();
  }

 private:
  std::function<void()> won_;
};

}  // namespace

void fightFor(const std::string& fight, std::function<void()> won) {
  openWindow(std::make_shared<StakedFight>(fight, std::move(won)));
}
