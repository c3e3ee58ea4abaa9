#pragma once

#include <ctime>
#include <map>
#include <string>
#include <utility>

#include "game/Battles.h"

// The player's part in the ruins exploration. Sites have the ids 101 to 107. Teams gather magic dust there
// until the day's close, when they come home. Others come by who want their finds, and can be robbed of their
// own. Without a server it is that of the sample player in "player.xml".
class RemainsData {
 public:
  static RemainsData& get();
  RemainsData();

  static constexpr int dust = 30040;  // the item that sites yield
  static constexpr int plundersADay = 5;
  static constexpr int openingHour = 9, closingHour = 21;

  int rob_times = 0;    // plunders used today
  int selected_id = 0;  // index, 1 to 7, of the site looked at; 0 for none
  void clearSelectedInfo() { selected_id = 0; }

  bool hasTeamExplore(int site) const { return teams_.contains(site); }
  std::pair<int, int> getRemainsTeamNum() const;  // teams out, teams owned
  int secondsExplored(int site) const;
  int lineupAt(int site) const;  // of the team there, or of the one that would go

  // How well that team suits the site, and what part of the yield it finds, in percent.
  int attribute(int site) const;
  int income(int site) const;
  int found(int site) const;

  bool isOpen() const;  // otherwise nobody goes out
  void sendTeam(int site);
  void withdrawTeam(int site);

  // A barrier keeps others away from the team for a while.
  static constexpr int barrierPrice = 5;  // diamonds
  int barrierLeft(int site) const;        // seconds
  void openBarrier(int site);

  // Who has been found at a site after a search; null for nobody.
  const Record* rival(int site) const;
  void search(int site);
  int loot(int site) const;  // what the rival has
  bool canRob() const;       // otherwise says why not
  Battles::Spoils settleRobbery(int site, const BattleResult& result);

  void live();

  static std::string getBackgroundSpriteFrame(int icon_id);  // the picture of a site's scene

 private:
  struct Team {
    int lineup = 0;
    std::time_t since = 0, shielded = 0;
    int raids = 0, robbed = 0;
  };
  void raid(int site, Team& team);
  void comeHome();

  int day_ = 0, teamsOwned_ = 0;
  std::map<int, Team> teams_;          // by site
  std::map<int, std::string> rivals_;  // player IDs, by site
};

// The mystery boxes, rows of the table "st_remains_box", that magic dust opens.
namespace RemainsBoxes {

int affordable(const Record& box);
bool open(const Record& box, int times);

}  // namespace RemainsBoxes
