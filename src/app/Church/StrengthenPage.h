#pragma once

#include "engine/Node.h"

// The church's page that strengthens the classes of servants.
class StrengthenPage {
 public:
  explicit StrengthenPage(Node& page);

  void show();

 private:
  void choose(int career);
  void strengthenAll();

  Node& page_;
  int career_ = 1;
};
