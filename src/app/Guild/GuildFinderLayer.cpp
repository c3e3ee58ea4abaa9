#include "app/Guild/GuildFinderLayer.h"

#include <algorithm>
#include <set>

#include "app/Guild/GuildFlagLayer.h"
#include "app/Guild/limitGuildName.h"
#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "app/shared/makeRoom.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/TextInput.h"
#include "game/ConfigData.h"
#include "game/DyGuild.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/checkGuildName.h"
#include "game/words.h"

namespace {

constexpr float rowStep = 79;
constexpr float noticeWidth = 390;  // up to the buttons
constexpr int price = 500;
constexpr size_t refreshStep = 3;

constexpr std::pair<const char*, int> newGuild[] = {{"id", 20260301},  {"level", 1}, {"exp", 0},
                                                    {"needed", 1000},  {"most", 20}, {"auto", 20},
                                                    {"tech_points", 0}};

std::set<int> asked;  // ids of guilds, in this session

void showState(Node& row, int guild) {
  Layout map = KQutil::createMap(row);
  map.at("Button_join").setVisible(!asked.contains(guild));
  map.at("Button_cancel").setVisible(asked.contains(guild));
}

// Those that still have members.
std::vector<const Record*> guilds() {
  std::vector<const Record*> found;
  for (const auto& [id, guild] : ConfigData::table("guilds")) {
    if (!membersOf(guild.text("name")).empty()) found.push_back(&guild);
  }
  return found;
}

}  // namespace

GuildFinderLayer::GuildFinderLayer() : ScreenLayer("AssociationUIall/AssociationUIView_unjoin") {
  showGuilds(uimap.at<ScrollView>("ScrollView_joinAssociation"), guilds());
  uimap.at("Button_associationRefresh").onTap([this] { refresh(); });
  uimap.at("Button_search").onTap([this] { search(); });
  uimap.at("Button_create").onTap([this] { create(); });
  fill(*uimap.root, "Text_diamondConsume_N", std::to_string(price));
  uimap.at("Image_baseMap_associationIcon").onTap([this] {
    openWindow(std::make_shared<GuildFlagLayer>(flag_, [this](int flag) {
      flag_ = flag;
      fill(*uimap.root, "Image_baseMap_associationIcon", GuildFlagLayer::picture(flag));
    }));
  });
  limitGuildName(page("Page_create").at<TextInput>("TextField_input"));
}

Layout GuildFinderLayer::page(const char* name) const {
  return KQutil::createMap(uimap.at(name));
}

void GuildFinderLayer::showGuilds(ScrollView& view, const std::vector<const Record*>& guilds) {
  growList(
      view, "AssociationUIall/AssociationUIView_unjoin_associationItem", guilds.size(), rowStep,
      [&](Node& row, size_t i) {
        const Record& guild = *guilds[i];
        Layout map = KQutil::createMap(row);
        int id = guild.whole("id");
        std::string members = std::to_string(membersOf(guild.text("name")).size());
        fill(row, "Image_baseMap_02", GuildFlagLayer::picture(guild.whole("flag")));
        writeName(row, "Text_associationName", guild.text("name"));
        fill(row, "Text_memberAmount", Language::text("guild", "members", {members, guild.text("most")}));
        fill(row, "Text_announcement_N", Language::text("guild", "notice", {guild.text("notice")}));
        fitWidth(map.at<Label>("Text_announcement_N"), noticeWidth);
        map.at("Button_join").onTap([this, &row, &guild, id] {
          if (guild.has("auto") && RoleData::get().player_info.whole("level") >= guild.whole("auto")) {
            DyGuild::get().join(guild);
            MoveMessage::show(Language::text("guild", "joined", {guild.text("name")}));
            return enter();
          }
          asked.insert(id);
          showState(row, id);
          MoveMessage::show(Language::text("guild", "asked"));
        });
        map.at("Button_cancel").onTap([&row, id] {
          asked.erase(id);
          showState(row, id);
        });
        showState(row, id);
      });
}

void GuildFinderLayer::refresh() {
  std::vector<const Record*> all = guilds();
  if (all.empty()) return;
  first_ = (first_ + refreshStep) % all.size();
  std::rotate(all.begin(), all.begin() + static_cast<std::ptrdiff_t>(first_), all.end());
  showGuilds(uimap.at<ScrollView>("ScrollView_joinAssociation"), all);
}

void GuildFinderLayer::search() {
  Layout map = page("Page_search");
  const std::string& wanted = map.at<TextInput>("TextField_input").text();
  std::vector<const Record*> found = guilds();
  std::erase_if(found, [&](const Record* guild) {
    return wanted.empty() ||
           (guild->text("name").find(wanted) == std::string::npos && guild->text("id") != wanted);
  });
  if (found.empty()) MoveMessage::show(Language::text("guild", "notFound"));
  showGuilds(map.at<ScrollView>("ScrollView"), found);
}

void GuildFinderLayer::create() {
  const std::string name = trimmed(page("Page_create").at<TextInput>("TextField_input").text());
  if (!checkGuildName(name)) return;
  if (!pay({{Items::diamond, price}})) return;
  Record guild;
  guild.set("name", name);
  guild.set("flag", flag_);
  for (auto [value, first] : newGuild) guild.set(value, first);
  DyGuild::get().join(guild, "leader");
  enter();
}

void GuildFinderLayer::enter() {
  removeFromParent();
  openWindow("AssociationUIall/AssociationUIView");
}
