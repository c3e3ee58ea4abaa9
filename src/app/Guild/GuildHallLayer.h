#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// What members see of their guild: its data, who is in it, and who asks to join.
class GuildHallLayer : public ScreenLayer {
 public:
  GuildHallLayer();

 private:
  void updateContent();
  void showInfo();
  void showMembers();
  void fillMember(Node& row, Record& member);
  void showOperations();
  void showRequests();

  std::string opened_;  // the member whose operations show; empty for none
};
