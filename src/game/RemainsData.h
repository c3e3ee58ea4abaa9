#pragma once

#include <ctime>
#include <map>
#include <string>
#include <utility>

// The player's part in the ruins exploration. Sites have the ids 101 to 107. Without a server it is that of
// the sample player in "player.xml".
class RemainsData {
 public:
  static RemainsData& get();
  RemainsData();

  int rob_times = 0;    // plunders used today
  int selected_id = 0;  // index, 1 to 7, of the site looked at; 0 for none
  void clearSelectedInfo() { selected_id = 0; }

  bool hasTeamExplore(int site) const { return teams_.contains(site); }
  std::pair<int, int> getRemainsTeamNum() const;  // teams out, teams owned
  int secondsExplored(int site) const;

  void sendTeam(int site);
  void withdrawTeam(int site);

  static std::string getBackgroundSpriteFrame(int icon_id);  // the picture of a site's scene

 private:
  int teamsOwned_ = 0;
  std::map<int, std::time_t> teams_;  // where they are, and since when
};
