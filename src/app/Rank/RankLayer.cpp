/*
 * Shows one ranking at a time as a list of rows, with the player's own place apart from it. The
 * chosen tab's box name, kept in tab_, is the only state: tapping a tab changes it and show()
 * rebuilds the rest from it. fillRow() lays out one entry in one of three ways, for players, for
 * their best servants or for guilds. The prize buttons look at tab_ only when tapped, so they are
 * wired once and still list the prizes of the ranking on view.
 */
#include "app/Rank/RankLayer.h"

#include <cstdio>
#include <map>

#include "app/shared/KQutil.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "app/shared/showRank.h"
#include "engine/nodes/CheckBox.h"
#include "game/Guilds.h"
#include "game/Language.h"
#include "game/Rankings.h"
#include "game/RoleData.h"
#include "game/Strength.h"
#include "game/Team.h"

namespace {

constexpr float rowStep = 112, rowScale = 0.96f;  // rows are wider than the list
constexpr float prizeStep = 101, band = 28;
constexpr float nameWidth = 180;  // up to the value's column

// From a tab's check box to the key of its ranking. The same key picks the entries, the prizes and
// the name in the language table, so a new tab needs all of them.
const std::map<std::string, std::string> rankings = {{"CheckBox_playerLevel", "level"},
                                                     {"CheckBox_fightPower", "fight_power"},
                                                     {"CheckBox_daluandou", "melee"},
                                                     {"CheckBox_trials", "tower"},
                                                     {"CheckBox_attacker_daily_total", "damage"},
                                                     {"CheckBox_attacker_daily_highest", "best_damage"},
                                                     {"CheckBox_servant", "servant_power"},
                                                     {"CheckBox_association", "guild_power"},
                                                     {"CheckBox_curse_daily_total", "curse"},
                                                     {"CheckBox_curse_daily_highest", "best_curse"},
                                                     {"CheckBox_spaceCrack", "crack"}};

const Record& guildOf(const Record& player) {
  // Static, because the function returns a reference that has to outlive the call.
  static const Record none;
  const Record* guild = Guilds::find(player.text("guild"));
  return guild ? *guild : none;
}

std::string flagOf(const Record& guild) {
  char path[96];
  // Flag 7 gives the ending "_007.png".
  std::snprintf(path, sizeof path, "UI/AssociationUI/AssociationUI_baseMap_associationIcon_%03d.png",
                guild.whole("flag"));
  return path;
}

Record bestServant(const Rankings::Entry& entry) {
  // The player's own servants are read from the live data in the loop below, so no list is made
  // for them here.
  const Records others = entry.own ? Records() : servantsOf(*entry.player);
  const Record* best = nullptr;
  int most = 0;
  for (const Record& servant : entry.own ? RoleData::get().servants : others) {
    const int power = Strength::powerOf(servant);
    // The first servant is taken whatever its power, and a later one only when it is stronger, so
    // of equals the first stays.
    if (best && power <= most) continue;
    best = &servant;
    most = power;
  }
  // Returned as a copy, since best may point into the local list. Without servants the record is
  // empty.
  return best ? *best : Record();
}

void fillRow(Node& row, const std::string& ranking, const Rankings::Entry& entry, int place) {
  const Record& player = *entry.player;
  // The two special rankings; with neither, the row is about the player as such.
  const bool servant = ranking == "servant_power", guild = ranking == "guild_power";
  const Record best = servant ? bestServant(entry) : Record();
  fill(row, "Image_headIcon", servant || guild ? "-" : headPicture(player.whole("icon_id"), "touxiangRound"));
  fill(row, "ProjectNode_servantIcon", servant ? best.text("id") : "-");
  fill(row, "ProjectNode_star", servant ? best.text("stars") : "-");
  fill(row, "Image_association_flag", guild ? flagOf(guildOf(player)) : "-");
  Layout map = KQutil::createMap(row);
  map.at("Image_baseMap_02").setVisible(!servant && !guild);
  // This backdrop belongs to the guild's name, so it goes when the player has no guild.
  map.at("Image_baseMap_03").setVisible(!servant && !guild && !player.text("guild").empty());
  map.at("Image_word_master").setVisible(servant);
  map.at("Image_word_chairman").setVisible(guild);
  map.at("Image_view").setVisible(!guild);
  map.at("Image_playerLight").setVisible(entry.own);
  map.at("Image_playerLight").setSize(map.at("Image_baseMap_01").size());  // around the head too

  // A guild's row tells the level of the guild, the others that of the player, even where a
  // servant is ranked.
  fill(row, "Text_level", "Lv." + (guild ? guildOf(player) : player).text("level"));
  // The main name is that of the servant, the guild or the player. The second line then tells the
  // player behind a servant or guild, and for a player the guild.
  writeName(row, "Text_playerName",
            servant ? itemRecord(best.whole("id")).text("name") : player.text(guild ? "guild" : "name"),
            nameWidth);
  writeName(row, "Text_associationName", player.text(servant || guild ? "name" : "guild"), nameWidth);
  fill(row, "Text_rankName", Language::text("rank", ranking));
  fill(row, "Text_rankNumber", rankedValue(entry.value));
  showPlace(row, "Image_rankIcon", "Text_rankNumber_N", place);
  // The ID is copied into the callback, because the entries are gone by the time a row is tapped.
  // Guild rows open nothing.
  if (!guild)
    onPieceTap(row, [id = player.text("player_id")] { openWindow("RankUIall/RankUIView_viewLineUp " + id); });
}

}  // namespace

RankLayer::RankLayer(const std::string& tab) : ScreenLayer("RankUIall/RankUIView"), tab_(tab) {
  uimap.at<ScrollView>("ScrollView_rankList").setClips(true);
  for (const auto& [box, ranking] : rankings) {
    // The box's name is copied for the callback, which runs long after the loop.
    uimap.at(box).onTap([this, box = box] {
      tab_ = box;
      show();
      // Scrolls only here and not in show(), so that a mere refresh leaves the list where the
      // player has moved it.
      uimap.at<ScrollView>("ScrollView_rankList").scrollTo(0);
    });
  }
  showPrizes("Button_checkReward", "week");
  showPrizes("Button_checkDayReward", "day");
  showPrizes("Button_checkWeekReward", "week");
  follow([this] { show(); });
  uimap.at<ScrollView>("ScrollView_checkbox").scrollTo(uimap.at(tab));
}

void RankLayer::show() {
  for (const auto& [box, ranking] : rankings) uimap.at<CheckBox>(box).setSelected(box == tab_);
  // at() throws for an unknown name, so a tab passed to the constructor has to be a key of the map
  // above.
  const std::string& ranking = rankings.at(tab_);
  const std::vector<Rankings::Entry> entries = Rankings::by(ranking);
  growList(uimap.at<ScrollView>("ScrollView_rankList"), "RankUIall/RankUIView_othersCard", entries.size(),
           rowStep, [&](Node& row, size_t i) {
             row.setScale(rowScale);
             // Entries come in the order of their rank: index 0 is place 1.
             fillRow(row, ranking, entries[i], static_cast<int>(i) + 1);
           });
  // The last row stands clear of the band over the list's lower edge.
  auto& list = uimap.at<ScrollView>("ScrollView_rankList");
  list.setInner({list.inner().width, list.inner().height + band});
  showOwnRank(uimap.at("ProjectNode_player"), ranking);

  // A ranking with prizes for the day gets the pair of day and week buttons, any other the single
  // button, which lists the week's.
  const bool daily = !Rankings::prizeList(ranking, "day").empty();
  uimap.at("Text_servantTip").setVisible(ranking == "servant_power");
  uimap.at("Button_checkReward").setVisible(!daily);
  uimap.at("Node_checkDayWeekReward").setVisible(daily);
}

// The button lists what the chosen ranking gives each day or week.
void RankLayer::showPrizes(const char* button, const char* time) {
  uimap.at(button).onTap([this, button, time] {
    const std::string& ranking = rankings.at(tab_);
    auto window = std::make_shared<ScreenLayer>("RankUIall/RankUIView_rewardView");
    // The button's own name is the key of the title, so each button can word it differently.
    fill(*window->uimap.root, "Text_name_N",
         Language::text("rank", button, {Language::text("rank", ranking)}));
    const std::vector<const Record*> prizes = Rankings::prizes(Rankings::prizeList(ranking, time));
    auto& list = window->uimap.at<ScrollView>("ScrollView");
    growList(list, "RankUIall/RankUIView_rewardViewItem", prizes.size(), prizeStep, [&](Node& row, size_t i) {
      fill(row, "Text_rank", Language::text("rank", "place", {Rankings::placesOf(*prizes[i])}));
      for (const char* number : {"1", "2", "3"}) {
        const std::string& reward = prizes[i]->text(std::string("reward") + number);
        // "reward1" fills "ProjectNode_0001"; a reward that the row lacks hides its icon.
        fill(row, std::string("ProjectNode_000") + number, reward.empty() ? "-" : reward);
      }
    });
    openWindow(window);
  });
}
