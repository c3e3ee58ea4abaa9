/*
 * Runs the player's guild: joining, leaving, posts, names and requests. Membership is not a list
 * in the guild but the guild's name and a post in each player's own record, and a request is the
 * guild's id in "asks". So changes to the guild mostly write to players, and a new name has to
 * reach all members. An object holds a reference to the guild found by get and does not follow the
 * player into another one.
 */
#include "game/DyGuild.h"

#include <algorithm>
#include <string_view>

#include "game/Calendar.h"
#include "game/Game.h"
#include "game/Guilds.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Players.h"
#include "game/Rankings.h"
#include "game/Rewards.h"
#include "game/RoleData.h"

namespace {

// Gives guild_info something to refer to without a guild. It must stay without a "name", as joined
// goes by that.
struct NoGuild {
  Record empty;
};

struct Asked {
  // Starts at the current day, so live first acts when the day after has come.
  int day = Calendar::number(Calendar::Renews::Day);
};

int order(const Record& member) {
  const std::string& post = member.text("post");
  // Lower numbers stand first; an unknown post counts as a member.
  return post == "leader" ? 0 : post == "vice" ? 1 : 2;
}

void say(const char* text, std::initializer_list<std::string> values = {}) {
  Notices::say(Language::text("guild", text, values));
}

bool isFree(const std::string& name) {
  if (!name.empty() && !Guilds::find(name)) return true;
  say(name.empty() ? "nameMissing" : "nameTaken");
  return false;
}

}  // namespace

DyGuild DyGuild::get() {
  Record* own = Guilds::find(RoleData::get().player_info.text("guild"));
  return {own ? *own : Game::state<NoGuild>().empty};
}

std::vector<Record*> DyGuild::members() const {
  std::vector<Record*> members = Guilds::membersOf(guild_info.text("name"));
  const auto contribution = [&](const Record* member) {
    return Guilds::contribution(guild_info, member->text("player_id"));
  };
  std::stable_sort(members.begin(), members.end(), [&](const Record* a, const Record* b) {
    // Post decides first, then the higher contribution. The stable sort leaves equal members in
    // the order in which Guilds gave them.
    return order(*a) != order(*b) ? order(*a) < order(*b) : contribution(a) > contribution(b);
  });
  return members;
}

int DyGuild::rank() const {
  return Rankings::ownPlace(Rankings::by("guild_power"));
}

bool DyGuild::mayLead() const {
  if (joined() && RoleData::get().player_info.text("post") != "member") return true;
  say("noRight");
  return false;
}

// Tech points that the player has kept come into the guild's pool.
void DyGuild::join(const Record& guild, const std::string& post) {
  RoleData& role = RoleData::get();
  // joined speaks of the guild held before this call. Only a player without one has points of
  // their own to bring along.
  const int kept = joined() ? 0 : role.amount(Items::techPoint);
  // The points are taken out while the player has no guild and given again once the name is set,
  // so that the second gain already happens inside the guild.
  if (kept) role.gain(Items::techPoint, -kept);
  role.player_info.set("guild", guild.text("name"));
  role.player_info.set("post", post);
  if (kept) role.gain(Items::techPoint, kept);
  Guilds::withdrawAll();  // another guild's late answer takes nobody away
}

void DyGuild::leave() {
  Record& player = RoleData::get().player_info;
  if (player.text("post") == "leader") {
    // Members are found by the guild's name, so they are released before the guild is removed.
    // After that guild_info may refer to nothing, and only the player's own record is touched.
    for (Record* member : members()) member->set("guild", "");
    Guilds::all().remove(guild_info.whole("id"));
  }
  player.set("guild", "");
  player.set("post", "");
}

void DyGuild::setPost(Record& member, const char* post) {
  // There is one leader: the player steps down before the other takes the post.
  if (std::string_view(post) == "leader") RoleData::get().player_info.set("post", "member");
  member.set("post", post);
}

void DyGuild::dismiss(Record& member) {
  member.set("guild", "");
}

bool DyGuild::found(const std::string& name, int flag) {
  // The name is tested before paying, so a bad one costs nothing.
  if (!isFree(name) || !pay({{Items::diamond, foundingPrice}})) return false;
  // guild_info still refers to the empty record afterwards; a new get is needed to see the founded
  // guild.
  join(Guilds::found(name, flag), "leader");
  return true;
}

bool DyGuild::rename(const std::string& name) {
  if (!isFree(name) || !pay({{Items::diamond, namePrice}})) return false;
  // members looks for the old name, so the guild's own name has to change last. Otherwise it would
  // find nobody to rename.
  for (Record* member : members()) member->set("guild", name);
  RoleData::get().player_info.set("guild", name);
  guild_info.set("name", name);
  say("renamed", {name});
  return true;
}

std::vector<Record*> DyGuild::requests() const {
  std::vector<Record*> asking;
  for (Record& player : knownPlayers()) {
    // "asks" is compared with the guild's id, whereas "guild" holds a name.
    if (joined() && player.text("guild").empty() && player.text("asks") == guild_info.text("id"))
      asking.push_back(&player);
  }
  return asking;
}

bool DyGuild::accept(Record& player) {
  // The size is counted anew for each player, so accepting several in a row stops at the limit.
  if (static_cast<int>(members().size()) >= Guilds::mostMembers(guild_info)) {
    say("full");
    return false;
  }
  player.set("guild", guild_info.text("name"));
  player.set("post", "member");
  player.set("asks", "");
  say("accepted", {player.text("name")});
  return true;
}

void DyGuild::refuse(Record& player) {
  player.set("asks", "");
}

void DyGuild::answerAll(bool yes) {
  if (!mayLead()) return;
  const std::vector<Record*> asking = requests();
  if (asking.empty()) return say("noRequests");
  for (Record* player : asking) {
    if (!yes) {
      refuse(*player);
    } else if (!accept(*player)) {
      // The guild is full, and going on would only repeat that message for everyone left.
      break;
    }
  }
}

void DyGuild::acceptFrom(int level) {
  guild_info.set("auto", level);
  // Leaves the switch as it was, but applies the new level at once to those who are already
  // asking.
  acceptAutomatically(guild_info.whole("auto_on"));
}

void DyGuild::acceptAutomatically(bool on) {
  guild_info.set("auto_on", on);
  for (Record* player : requests()) {
    // Players below the level are passed over and keep asking; a full guild ends the loop.
    if (on && player->whole("level") >= guild_info.whole("auto") && !accept(*player)) break;
  }
}

// Whoever has no guild asks again the next day.
void DyGuild::live() {
  const int today = Calendar::number(Calendar::Renews::Day);
  int& day = Game::state<Asked>().day;
  // Makes repeated calls on the same day harmless. The day is noted even without a guild, so one
  // joined later that day gets its askers the next day.
  if (today == day) return;
  day = today;
  if (!joined()) return;
  for (Record& player : knownPlayers()) {
    // Replaces whatever was in "asks", so players who were refused ask again too.
    if (player.text("guild").empty()) player.set("asks", guild_info.text("id"));
  }
  if (guild_info.whole("auto_on")) acceptAutomatically(true);
}
