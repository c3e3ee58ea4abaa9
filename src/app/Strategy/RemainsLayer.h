#pragma once

#include <map>

#include "app/shared/UILayer.h"
#include "engine/Scheduler.h"
#include "game/Record.h"

// The map of the daily ruins exploration: seven sites, open until 21:00 server time.
class RemainsLayer : public UILayer {
 public:
  RemainsLayer();
  ~RemainsLayer() override { stopClocks(); }

  // Shows how many teams are out, and where, and the plunders left.
  void updateRemainsLayer();

  void onEnter() override;
  void onExit() override;
  void place() override;
  void back() override;

 private:
  void leave();
  void setUpSite(int index);
  void tapSite(int index);
  void openSite(int index);
  void startCountdown();
  void tickCountdown();
  void randomMetorPosition();
  void showerMeteors();
  void stopClocks();

  std::map<int, Node*> flagImage;                        // the marks of explored sites, by index
  bool timeIsOpen = true;                                // until the day's close
  Scheduler::Handle timeHandler1 = 0, timeHandler2 = 0;  // countdown, meteors
  int level_;                                            // the player's when the map was opened
  int secondsLeft_;                                      // until the close
};
