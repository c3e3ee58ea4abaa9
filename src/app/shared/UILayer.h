#pragma once

#include <functional>
#include <list>
#include <string>
#include <utility>

#include "engine/Layout.h"
#include "engine/Node.h"
#include "game/KqEventCenter.h"

class Panel;

// The base of every window: a node with a built layout. `onEnter` runs when it comes on the screen and
// `onExit` when it leaves it.
class UILayer : public Node {
 public:
  Layout uimap;
  std::string sound = "window";  // heard when it opens

  void onEnter() override;
  void onExit() override;
  // Puts the layout where it belongs; also after the display's size has changed.
  virtual void place();
  // What the platform's back key does; by default the window closes, unless it is the last one.
  virtual void back();
  // Whether news, rewards and those who turn up wait until this window has closed.
  virtual bool undisturbed() const { return false; }

 protected:
  // Keeps touches from what lies below and darkens it: 0 not at all, 255 to black.
  void cover(float opacity);
  // Runs `refresh` now, and in every frame before which the game's data have changed. It shows what is true
  // then and keeps what the player has chosen, typed or scrolled to.
  void follow(std::function<void()> refresh);
  // What another window or a dialog is to call: nothing happens once this window has gone.
  template <class Call>
  auto whileHere(Call call) {
    return [call = std::move(call), here = weak_from_this()](const auto&... values) {
      if (!here.expired()) call(values...);
    };
  }

  Panel* cover_ = nullptr;  // behind all; null until it is asked for

 private:
  std::list<std::function<void()>> followed_;  // registered by their addresses
};
