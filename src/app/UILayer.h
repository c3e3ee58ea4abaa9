#pragma once

#include "engine/Layout.h"
#include "engine/Node.h"

// The base of every window: a node with a built layout. `onEnter` runs when it comes on the screen and
// `onExit` when it leaves it.
class UILayer : public Node {
 public:
  Layout uimap;

  // Puts the layout where it belongs; also after the display's size has changed.
  virtual void place();
  // What the platform's back key does; by default the window closes; the last one asks whether to
  // leave the game.
  virtual void back();
};
