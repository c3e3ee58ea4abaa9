#pragma once

#include "engine/Layout.h"
#include "engine/Node.h"

// The base of every window: a node with a built layout. The enter and exit handlers run when it comes on the
// screen and when it leaves it.
class UILayer : public Node {
 public:
  Layout uimap;
};
