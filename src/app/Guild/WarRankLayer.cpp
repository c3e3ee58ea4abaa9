/*
 * Fills a scrolling list from the guild war's ranking, one row for each score in the order in
 * which the ranking gives them. The followed refresh fetches the ranking anew, so nothing is kept
 * in between.
 */
#include "app/Guild/WarRankLayer.h"

#include "app/shared/growList.h"
#include "game/GuildWar.h"
#include "game/Language.h"
#include "game/Rankings.h"

namespace {

constexpr float rowStep = 87;

}  // namespace

WarRankLayer::WarRankLayer() : ScreenLayer("AssociationUIall/AssociationUIView_fight_rank") {
  follow([this] { updateContent(); });
}

void WarRankLayer::updateContent() {
  const std::vector<GuildWar::Score> ranking = GuildWar::ranking();
  growList(
      uimap.at<ScrollView>("ScrollView_list"), "AssociationUIall/AssociationUIView_fight_rank_item",
      ranking.size(), rowStep, [&](Node& row, size_t i) {
        const Record& player = *ranking[i].player;
        // Places count from 1 and indexes from 0, so the score at index 0 gets the number and the
        // prize of place 1.
        const int place = static_cast<int>(i) + 1;
        const Record& prize = Rankings::prizeOf("guild war", place);
        fill(row, "Image_headIcon", headPicture(player.whole("icon_id"), "touxiangRound"));
        writeName(row, "Text_playerName_N", player.text("name"));
        write(row, "Text_associationName_N", Language::text("guild", "rankSide", {player.text("guild")}));
        fill(row, "Text_score_N", Language::text("guild", "score", {std::to_string(ranking[i].points)}));
        fill(row, "Text_rank_N", std::to_string(place));
        // The field reward1 goes into FileNode_reward_01, and so on up to the third.
        for (const char* number : {"1", "2", "3"})
          fill(row, std::string("FileNode_reward_0") + number, prize.text(std::string("reward") + number));
      });
}
