/*
 * Fills the ranking parts of a row or card. showOwnRank looks the player up among the entries and
 * hands the place on to showPlace, where 0 stands for unranked.
 */
#include "app/shared/showRank.h"

#include <algorithm>

#include "app/shared/Pieces.h"
#include "game/Language.h"
#include "game/Players.h"
#include "game/Rankings.h"

namespace {

constexpr const char* badges[] = {"first", "second", "third"};
constexpr float nameWidth = 168;  // up to the value's column

}  // namespace

void showPlace(Node& row, const char* picture, const char* number, int place) {
  // Places count from 1, so place 3 takes badges[2]; 0 and 4 get no badge.
  const bool badge = place >= 1 && place <= static_cast<int>(std::size(badges));
  fill(row, picture, badge ? "UI/RankListUI/RankUI_icon_" + std::string(badges[place - 1]) + ".png" : "-");
  fill(row, number, badge ? "-" : place == 0 ? Language::text("rank", "unranked") : std::to_string(place));
}

void showOwnRank(Node& card, const std::string& ranking) {
  const std::vector<Rankings::Entry> entries = Rankings::by(ranking);
  const int place = Rankings::ownPlace(entries);
  const Record& own = knownPlayers().front();
  fill(card, "Image_association_flag", "-");
  fill(card, "Image_headIcon", headPicture(own.whole("icon_id"), "touxiangRound"));
  fill(card, "Text_level", "Lv." + own.text("level"));
  writeName(card, "Text_playerName", own.text("name"), nameWidth);
  writeName(card, "Text_associationName", own.text("guild"), nameWidth);
  card.at("Image_baseMap_03").setVisible(!own.text("guild").empty());  // the word before its name
  fill(card, "Text_rankName", Language::text("rank", ranking));
  // Place 1 is entries[0]; without a place the value is 0 and no entry is touched.
  fill(card, "Text_rankNumber", rankedValue(place ? entries[static_cast<size_t>(place) - 1].value : 0));
  showPlace(card, "Image_rankIcon", "Text_rankNumber_N", place);
}

std::string rankedValue(double value) {
  // The cast drops the fraction, 1234.9 becoming 1234; to_string of the double would add six
  // decimals.
  return std::to_string(static_cast<long long>(value));
}
