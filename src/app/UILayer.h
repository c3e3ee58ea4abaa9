#pragma once

#include <functional>
#include <list>

#include "app/KqEventCenter.h"
#include "engine/Layout.h"
#include "engine/Node.h"

class Panel;

// The base of every window: a node with a built layout. `onEnter` runs when it comes on the screen and
// `onExit` when it leaves it.
class UILayer : public Node {
 public:
  Layout uimap;

  void onEnter() override;
  void onExit() override;
  // Puts the layout where it belongs; also after the display's size has changed.
  virtual void place();
  // What the platform's back key does; by default the window closes; the last one asks whether to
  // leave the game.
  virtual void back();

 protected:
  // Keeps touches from what lies below and darkens it: 0 not at all, 255 to black.
  void cover(float opacity);
  // Runs `refresh` on every such event while the window is on the screen.
  void follow(KqEvent event, std::function<void()> refresh);

  Panel* cover_ = nullptr;  // behind all; null until it is asked for

 private:
  struct Followed {
    KqEvent event;
    std::function<void()> refresh;
  };
  std::list<Followed> followed_;  // registered by their addresses
};
