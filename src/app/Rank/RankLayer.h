#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/shared/ScreenLayer.h"

// The rankings: one list of players, or of their guilds, for each of the tabs.
class RankLayer : public ScreenLayer {
 public:
  // The tab of the ranking that opens first.
  explicit RankLayer(const std::string& tab = "CheckBox_daluandou");

 private:
  struct Kind {
    const char* tab;
    std::string_view value;  // by which players are ranked
    bool daily = false;      // has rewards for the day and for the week
  };
  struct Entry {
    const Record* player;  // of a guild its leader
    double value;
  };
  static const std::vector<Kind>& kinds();

  void show(const Kind& kind);
  std::vector<Entry> entriesOf(const Kind& kind) const;
  void fillRow(Node& row, const Kind& kind, const Entry& entry, size_t place) const;

  std::vector<Record> players_;  // the first one is who plays here
};
