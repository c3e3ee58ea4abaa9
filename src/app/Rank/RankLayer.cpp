#include "app/Rank/RankLayer.h"

#include <algorithm>
#include <map>
#include <sstream>

#include "app/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/CheckBox.h"
#include "game/Language.h"
#include "game/Players.h"

namespace {

constexpr float rowStep = 112, rowScale = 0.96f;  // rows are wider than the list

const char* const badges[] = {"first", "second", "third"};

std::string digits(double value) {
  return std::to_string(static_cast<long long>(value));
}

void showPlace(Node& row, size_t place) {
  bool badge = place < std::size(badges);
  fill(row, "Image_rankIcon",
       badge ? "UI/RankListUI/RankUI_icon_" + std::string(badges[place]) + ".png" : "-");
  fill(row, "Text_rankNumber_N", badge ? "-" : std::to_string(place + 1));
}

void showLineUp(const Record& player) {
  auto window = std::make_shared<ScreenLayer>("RankUIall/RankUIView_viewLineUp");
  Node& root = *window->uimap.root;
  const std::string& master = player.text("icon_id");
  fill(root, "ProjectNode_master", master + "*3");
  fill(root, "Text_name_N", itemRecord(player.whole("icon_id")).text("name"));
  std::istringstream lineUp(player.text("lineup"));
  for (int i = 1; i <= 5; ++i) {
    int servant = 0;
    std::string number = "0" + std::to_string(i);
    if (!(lineUp >> servant)) {
      fill(root, "ProjectNode_servant_" + number, "-");
      continue;
    }
    fill(root, "ProjectNode_servant_" + number, std::to_string(servant));
    fill(root, "Text_level_" + number + "_N", "Lv" + player.text("level"));
    fill(root, "Text_name_" + number + "_N", itemRecord(servant).text("name"));
  }
  openWindow(window);
}

}  // namespace

const std::vector<RankLayer::Kind>& RankLayer::kinds() {
  static const std::vector<Kind> all = {{"CheckBox_playerLevel", "level"},
                                        {"CheckBox_fightPower", "fight_power"},
                                        {"CheckBox_daluandou", "melee"},
                                        {"CheckBox_trials", "tower"},
                                        {"CheckBox_attacker_daily_total", "damage", true},
                                        {"CheckBox_attacker_daily_highest", "best_damage", true},
                                        {"CheckBox_servant", "servant_power"},
                                        {"CheckBox_association", "guild_power"},
                                        {"CheckBox_curse_daily_total", "curse", true},
                                        {"CheckBox_curse_daily_highest", "best_curse", true},
                                        {"CheckBox_spaceCrack", "crack"}};
  return all;
}

RankLayer::RankLayer(const std::string& tab) : ScreenLayer("RankUIall/RankUIView"), players_(knownPlayers()) {
  uimap.at<ScrollView>("ScrollView_rankList").setClips(true);
  for (const Kind& kind : kinds()) {
    uimap.at(kind.tab).onTap([this, &kind] { show(kind); });
    if (tab == kind.tab) show(kind);
  }
  uimap.at<ScrollView>("ScrollView_checkbox").scrollTo(uimap.at(tab));
}

void RankLayer::show(const Kind& kind) {
  for (const Kind& other : kinds()) uimap.at<CheckBox>(other.tab).setSelected(&other == &kind);
  std::vector<Entry> entries = entriesOf(kind);
  growList(uimap.at<ScrollView>("ScrollView_rankList"), "RankUIall/RankUIView_othersCard", entries.size(),
           rowStep, [&](Node& row, size_t i) {
             row.setScale(rowScale);
             fillRow(row, kind, entries[i], i);
           });

  const Record& own = players_.front();
  auto mine = std::find_if(entries.begin(), entries.end(), [&](const Entry& entry) {
    return entry.player == &own ||
           (kind.value == "guild_power" && entry.player->text("guild") == own.text("guild"));
  });
  Node& card = uimap.at("ProjectNode_player");
  fill(card, "Image_association_flag", "-");
  fill(card, "Image_headIcon", headPicture(own.whole("icon_id"), "touxiangRound"));
  fill(card, "Text_level", "LV:" + own.text("level"));
  writeName(card, "Text_playerName", own.text("name"));
  writeName(card, "Text_associationName", own.text("guild"));
  fill(card, "Text_rankName", Language::text("rank", kind.value));
  bool ranked = mine != entries.end();  // not in a guild's ranking without a guild
  fill(card, "Text_rankNumber", digits(ranked ? mine->value : 0));
  showPlace(card, static_cast<size_t>(mine - entries.begin()));

  uimap.at("Text_servantTip").setVisible(kind.value == "servant_power");
  uimap.at("Button_checkReward").setVisible(!kind.daily);
  uimap.at("Node_checkDayWeekReward").setVisible(kind.daily);
  for (const char* button : {"Button_checkReward", "Button_checkDayReward", "Button_checkWeekReward"}) {
    uimap.at(button).onTap([title = Language::text("rank", button, {Language::text("rank", kind.value)})] {
      auto window = std::make_shared<ScreenLayer>("RankUIall/RankUIView_rewardView");
      fill(*window->uimap.root, "Text_name_N", title);
      openWindow(window);
    });
  }
}

std::vector<RankLayer::Entry> RankLayer::entriesOf(const Kind& kind) const {
  std::vector<Entry> entries;
  if (kind.value == "guild_power") {
    std::map<std::string, Entry> guilds;
    for (const Record& player : players_) {
      if (player.text("guild").empty()) continue;
      Entry& guild = guilds.try_emplace(player.text("guild"), Entry{&player, 0}).first->second;
      guild.value += player.number("fight_power");
      if (player.number("fight_power") > guild.player->number("fight_power")) guild.player = &player;
    }
    for (const auto& [name, guild] : guilds) entries.push_back(guild);
  } else {
    for (const Record& player : players_) entries.push_back({&player, player.number(kind.value)});
  }
  std::stable_sort(entries.begin(), entries.end(),
                   [](const Entry& a, const Entry& b) { return a.value > b.value; });
  return entries;
}

void RankLayer::fillRow(Node& row, const Kind& kind, const Entry& entry, size_t place) const {
  const Record& player = *entry.player;
  bool servant = kind.value == "servant_power", guild = kind.value == "guild_power";
  int best = player.whole("lineup");  // its first servant
  std::string name = servant ? itemRecord(best).text("name") : player.text(guild ? "guild" : "name");
  fill(row, "Image_headIcon", servant || guild ? "-" : headPicture(player.whole("icon_id"), "touxiangRound"));
  Layout map = KQutil::createMap(row);
  map.at("Image_baseMap_02").setVisible(!servant && !guild);
  fill(row, "ProjectNode_servantIcon", servant ? std::to_string(best) : "-");
  fill(row, "ProjectNode_star", servant ? "5" : "-");
  fill(row, "Image_association_flag",
       guild ? "UI/AssociationUI/AssociationUI_baseMap_associationIcon_00" + std::to_string(place % 4 + 1) +
                   ".png"
             : "-");
  map.at("Image_baseMap_03").setVisible(!servant && !guild);
  map.at("Image_word_master").setVisible(servant);
  map.at("Image_word_chairman").setVisible(guild);
  map.at("Image_view").setVisible(!guild);
  map.at("Image_playerLight").setVisible(&player == &players_.front());

  fill(row, "Text_level", "LV:" + player.text("level"));
  writeName(row, "Text_playerName", name);
  fill(row, "Text_associationName", player.text(servant || guild ? "name" : "guild"));
  fill(row, "Text_rankName", Language::text("rank", kind.value));
  fill(row, "Text_rankNumber", digits(entry.value));
  showPlace(row, place);
  if (!guild) onPieceTap(row, [&player] { showLineUp(player); });
}
