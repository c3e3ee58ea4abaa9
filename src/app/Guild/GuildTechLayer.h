#pragma once

#include "app/shared/ScreenLayer.h"
#include "game/Record.h"

// Raises the guild's technology, for diamonds or for the guild's tech points.
class GuildTechLayer : public ScreenLayer {
 public:
  GuildTechLayer();

 private:
  void pay(const char* currency);
  void updateContent();
  void showSkill(const Layout& page, const Record& skill);
  void showWelfare(const Layout& page, const Record& tech);

  static constexpr int pages = 4;
  const Record* chosen_[pages];  // of each page
  const char* currency_ = "diamond";
};
