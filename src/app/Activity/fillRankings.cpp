/*
 * Picks the filling for a ranking page by its layout path and returns the function that redraws
 * it. Two of the pages share one list between two rankings, switched by check boxes; a third has a
 * fixed list of prizes beside a list of players by summon points. The player lists are first
 * filled when the caller runs the returned function, not while wiring. That function copies the
 * path but only refers to the page, so the page must outlive it.
 */
#include "app/Activity/fillRankings.h"

#include <memory>

#include "app/shared/Pieces.h"
#include "app/shared/growList.h"
#include "app/shared/makeRoom.h"
#include "app/shared/showRank.h"
#include "engine/nodes/CheckBox.h"
#include "game/Language.h"
#include "game/Players.h"
#include "game/Rankings.h"

namespace {

using Entries = std::vector<Rankings::Entry>;

constexpr float bandStep = 125, summonRowStep = 110.9f;
constexpr float nameWidth = 100, summonNameWidth = 245, badgeWidth = 64;

// Fills the nodes numbered 1 to count from the fields reward1, reward2 and so on; a place with
// fewer rewards passes "-" for the rest.
void showRewards(Node& row, const std::string& node, const Record& prize, int count) {
  for (int i = 1; i <= count; ++i) {
    const std::string& reward = prize.text("reward" + std::to_string(i));
    fill(row, node + std::to_string(i), reward.empty() ? "-" : reward);
  }
}

// Pages with two rankings, whose rows show what their place wins.
void showWinners(const std::string& path, const Layout& page, const std::string& ranking) {
  const Entries entries = Rankings::by(ranking);
  const std::string& prizes = Rankings::prizeList(ranking, "event");
  showOwnRank(page.at("FileNode_myInfo"), ranking);
  growList(page.at<ScrollView>("ScrollView_rewardList"), path + "_item", entries.size(), 0,
           [&](Node& row, size_t i) {
             const Record& player = *entries[i].player;
             // Places count from 1 while entries count from 0, so entries[0] wins the prize of
             // place 1.
             const int place = static_cast<int>(i) + 1;
             showPlace(row, "Image_baseMap_02", "Text_number_N", place);
             writeName(row, "Text_name_N", player.text("name"), nameWidth);
             fill(row, "Text_diamonds_N", Language::text("pay", "diamonds", {rankedValue(entries[i].value)}));
             fill(row, "FileNode_headIcon", player.text("icon_id"));
             showRewards(row, "FileNode_reward_0", Rankings::prizeOf(prizes, place), 4);
             row.at("Image_myMark").setVisible(entries[i].own);
           });
}

std::function<void()> fillPair(const std::string& path, const Layout& page, const char* left,
                               const char* right) {
  // The choice is shared by the returned function and both tap handlers, so a later refresh keeps
  // the ranking that was tapped last. It holds one of the two pointers left and right and nothing
  // else, which is why comparing pointers is enough in show.
  auto chosen = std::make_shared<const char*>(left);
  auto show = [=, &page] {
    page.at<CheckBox>("CheckBox_levelRank").setSelected(*chosen == left);
    page.at<CheckBox>("CheckBox_powerRank").setSelected(*chosen == right);
    showWinners(path, page, *chosen);
  };
  for (auto [box, ranking] : {std::pair("CheckBox_levelRank", left), {"CheckBox_powerRank", right}}) {
    page.at(box).onTap([=, &page, ranking = ranking] {
      *chosen = ranking;
      show();
      // Only a tap goes back to the top; a plain refresh makes no such call and leaves the
      // scrolling to growList.
      page.at<ScrollView>("ScrollView_rewardList").scrollTo(0);
    });
  }
  return show;
}

void showSummoner(Node& row, const Record& player, double points, int place) {
  fill(row, "Image_headIcon", headPicture(player.whole("icon_id"), "touxiangRound"));
  writeName(row, "Text_name", player.text("name"), summonNameWidth);
  fill(row, "Text_jifen", Language::text("rank", "points", {rankedValue(points)}));
  showPlace(row, "Image_123", "Text_ranking_N", place);
  fitWidth(row.at<Label>("Text_ranking_N"), badgeWidth);
}

void showSummoners(const std::string& path, const Layout& page) {
  const Entries entries = Rankings::by("summon_points");
  const int own = Rankings::ownPlace(entries);
  // The player's own row stands apart from the list. ownPlace gives 0 for a player without a
  // place, who then gets 0 points; place 3 reads entries[2].
  showSummoner(page.at("Node_2"), knownPlayers().front(),
               own ? entries[static_cast<size_t>(own) - 1].value : 0, own);
  growList(page.at<ScrollView>("ScrollView_rank"), path + "_item_02", entries.size(), summonRowStep,
           [&](Node& row, size_t i) {
             showSummoner(row, *entries[i].player, entries[i].value, static_cast<int>(i) + 1);
           });
}

void showBands(const std::string& path, const Layout& page) {
  const std::vector<const Record*> prizes = Rankings::prizes(Rankings::prizeList("summon_points", "event"));
  growList(page.at<ScrollView>("ScrollView_reward"), path + "_item_01", prizes.size(), bandStep,
           [&](Node& row, size_t i) {
             fill(row, "Text_rank_N", Rankings::placesOf(*prizes[i]));
             showRewards(row, "ProjectNode_reward_0", *prizes[i], 3);
           });
}

}  // namespace

std::function<void()> fillRankings(const std::string& path, const Layout& page) {
  if (path == "ActivityUI/ActivityUIView_activity_0021") return fillPair(path, page, "level", "fight_power");
  if (path == "ActivityUI/ActivityUIView_activity_0023") return fillPair(path, page, "recharge", "spent");
  if (path != "ActivityUI/ActivityUIView_activity_0005") return [] {};
  // The prizes are filled once here, while the players are filled anew on each run of the returned
  // function.
  showBands(path, page);
  return [=, &page] { showSummoners(path, page); };
}
