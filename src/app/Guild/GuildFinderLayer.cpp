/*
 * Lets a player without a guild browse, search, ask to join or found one. The browsing list and
 * the search results share `showGuilds`, and both are filled again by `update`, so buttons and
 * member counts agree after a change. `first_` and `wanted_` carry the place in the list and the
 * last search from one update to the next. Once the player has joined a guild, `update` closes
 * this layer and opens the guild's window.
 */
#include "app/Guild/GuildFinderLayer.h"

#include <algorithm>

#include "app/Guild/GuildFlagLayer.h"
#include "app/Guild/limitGuildName.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "app/shared/makeRoom.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/TextInput.h"
#include "game/DyGuild.h"
#include "game/Guilds.h"
#include "game/Language.h"
#include "game/words.h"

namespace {

constexpr float rowStep = 79;
constexpr float noticeWidth = 390;  // up to the buttons
constexpr size_t refreshStep = 3;

// Exactly one of the two buttons shows, depending on whether the player has already asked this
// guild.
void showState(Node& row, int guild) {
  Layout map = KQutil::createMap(row);
  map.at("Button_join").setVisible(!Guilds::asked(guild));
  map.at("Button_cancel").setVisible(Guilds::asked(guild));
}

// Those that have members.
std::vector<const Record*> guilds() {
  // Holds pointers to the records, not copies; the list is gathered anew for each update and
  // search.
  std::vector<const Record*> found;
  for (const Record& guild : Guilds::all()) {
    if (!Guilds::membersOf(guild.text("name")).empty()) found.push_back(&guild);
  }
  return found;
}

}  // namespace

GuildFinderLayer::GuildFinderLayer() : ScreenLayer("AssociationUIall/AssociationUIView_unjoin") {
  uimap.at("Button_associationRefresh").onTap([this] { refresh(); });
  uimap.at("Button_search").onTap([this] { search(); });
  uimap.at("Button_create").onTap([this] { create(); });
  fill(*uimap.root, "Text_diamondConsume_N", std::to_string(DyGuild::foundingPrice));
  uimap.at("Image_baseMap_associationIcon").onTap([this] {
    // Keeps the choice in `flag_`, which `create` passes on later and which the picker gets as its
    // present flag when opened again.
    auto choose = whileHere([this](int flag) {  // a guild may take the player in meanwhile
      flag_ = flag;
      fill(*uimap.root, "Image_baseMap_associationIcon", GuildFlagLayer::picture(flag));
    });
    openWindow(std::make_shared<GuildFlagLayer>(flag_, choose));
  });
  limitGuildName(page("Page_create").at<TextInput>("TextField_input"));
  follow([this] { update(); });
}

Layout GuildFinderLayer::page(const char* name) const {
  return KQutil::createMap(uimap.at(name));
}

void GuildFinderLayer::showGuilds(ScrollView& view, const std::vector<const Record*>& guilds) {
  growList(view, "AssociationUIall/AssociationUIView_unjoin_associationItem", guilds.size(), rowStep,
           [&](Node& row, size_t i) {
             const Record& guild = *guilds[i];
             Layout map = KQutil::createMap(row);
             // The handlers below take this number by value, since they outlive the vector of
             // pointers that the row was filled from.
             int id = guild.whole("id");
             std::string members = std::to_string(Guilds::membersOf(guild.text("name")).size());
             fill(row, "Image_baseMap_02", GuildFlagLayer::picture(guild.whole("flag")));
             writeName(row, "Text_associationName", guild.text("name"));
             fill(row, "Text_memberAmount",
                  Language::text("guild", "members", {members, std::to_string(Guilds::mostMembers(guild))}));
             fill(row, "Text_announcement_N", Language::text("guild", "notice", {guild.text("notice")}));
             cutWidth(map.at<Label>("Text_announcement_N"), noticeWidth);
             map.at("Button_join").onTap([id] { Guilds::ask(id); });
             map.at("Button_cancel").onTap([id] { Guilds::withdraw(id); });
             showState(row, id);
           });
}

void GuildFinderLayer::refresh() {
  // Grows without being wrapped here; `update` takes it modulo the number of guilds, which may
  // differ by then.
  first_ += refreshStep;
  uimap.at<ScrollView>("ScrollView_joinAssociation").scrollTo(0);
  update();
}

void GuildFinderLayer::search() {
  // Stored, so that updates filter by the text last searched for and not by what is being typed.
  wanted_ = trimmed(page("Page_search").at<TextInput>("TextField_input").text());
  if (!showFound()) MoveMessage::show(Language::text("guild", "notFound"));
}

bool GuildFinderLayer::showFound() {
  std::vector<const Record*> found = guilds();
  // An empty search finds nothing. Otherwise a part of the name is enough, but the number must
  // match whole: "12" finds the guild 12 and one named "Team12", not the guild 123.
  std::erase_if(found, [&](const Record* guild) {
    return wanted_.empty() ||
           (guild->text("name").find(wanted_) == std::string::npos && guild->text("id") != wanted_);
  });
  showGuilds(page("Page_search").at<ScrollView>("ScrollView"), found);
  return !found.empty();
}

void GuildFinderLayer::create() {
  DyGuild::get().found(trimmed(page("Page_create").at<TextInput>("TextField_input").text()), flag_);
}

// Whoever has been taken in sees the guild.
void GuildFinderLayer::update() {
  // Checked before anything is filled, and the function returns at once, so no list is built in a
  // layer that has just been removed.
  if (DyGuild::get().joined()) {
    removeFromParent();
    return openWindow("AssociationUIall/AssociationUIView");
  }
  std::vector<const Record*> all = guilds();
  // Also keeps the modulo from dividing by zero. With 7 guilds and `first_` at 9, the list starts
  // with the third, index 2, and the first two move to its end.
  if (!all.empty())
    std::rotate(all.begin(), all.begin() + static_cast<std::ptrdiff_t>(first_ % all.size()), all.end());
  showGuilds(uimap.at<ScrollView>("ScrollView_joinAssociation"), all);
  // The answer is ignored here, so the message about finding nothing comes only from the search
  // button.
  showFound();
}
