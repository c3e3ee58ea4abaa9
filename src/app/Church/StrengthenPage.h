#pragma once

#include <optional>

#include "app/Hero/Servants.h"
#include "engine/Node.h"

// The church's page that strengthens the classes of servants. What a strengthening brings shows first; the
// player keeps it or drops it.
class StrengthenPage {
 public:
  explicit StrengthenPage(Node& page);

  void show();

 private:
  void choose(int career);
  void strengthen(int times);
  void settle(bool keep);

  Node& page_;
  int career_ = 1;
  std::optional<Servants::Attributes> proposed_;  // until it is kept or dropped
};

// What the class's own strengthening and that of all classes together add to its servants, in percent.
int strengtheningBonus(int career);
