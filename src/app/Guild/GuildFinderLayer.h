#pragma once

#include <string>
#include <vector>

#include "app/shared/ScreenLayer.h"
#include "engine/nodes/ScrollView.h"
#include "game/Record.h"

// For players without a guild: joins one, looks for one or founds one.
class GuildFinderLayer : public ScreenLayer {
 public:
  GuildFinderLayer();

 private:
  Layout page(const char* name) const;
  void showGuilds(ScrollView& view, const std::vector<const Record*>& guilds);
  void refresh();
  void search();
  bool showFound();
  void create();
  void update();

  size_t first_ = 0;    // of the guilds listed
  std::string wanted_;  // in the search
  int flag_ = 1;
};
