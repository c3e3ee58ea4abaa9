/*
 * Holds all channels in one list of lines, oldest first, together with the player's partners,
 * those kept off and the answers still to come. Whatever is said goes through `add`, which limits
 * each channel and marks private messages as unread. Those kept off are filtered out when lines
 * are read, so their lines come back once they are let in again. `live` has to be called
 * regularly, for it delivers answers and lets others speak.
 */
#include "game/Chats.h"

#include <algorithm>
#include <ctime>
#include <utility>

#include "game/ConfigData.h"
#include "game/DyGuild.h"
#include "game/Game.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Players.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/words.h"

namespace {

constexpr int silence = 10;        // seconds between two lines to the world
constexpr int answerAfter = 8;     // seconds
constexpr int talkEvery = 300;     // seconds between what others say to the world
constexpr size_t remembered = 60;  // lines of a channel

struct Answer {
  std::time_t at;
  std::string player;
};

struct Talk {
  Talk() {
    for (const auto& [id, line] : ConfigData::table("chat")) lines.push_back(line);
    // What the table brings is old already, so `news` does not report it.
    told = lines.size();
    const Record& player = RoleData::get().player_info;
    partners = words(player.text("friends"));
    keptOff = words(player.text("blocked"));
  }
  std::vector<Record> lines;  // each with its "channel"
  size_t told = 0;            // of them, as news
  std::vector<std::string> partners, keptOff, unread;
  std::vector<Answer> answers;  // still to come
  std::time_t freeAt = 0;       // when the player may speak to the world again
  std::time_t spoken = ServerTime::now() / talkEvery;
};

Talk& talk() {
  return Game::state<Talk>();
}

bool has(const std::vector<std::string>& ids, const std::string& id) {
  return std::find(ids.begin(), ids.end(), id) != ids.end();
}

// What is said in a guild stays there.
std::string placeOf(const std::string& channel) {
  // The guild's ID is part of the place, as "guild 12", so lines of one guild do not show up in
  // another.
  return channel == "guild" ? "guild " + DyGuild::get().guild_info.text("id") : channel;
}

void add(const std::string& channel, const std::string& player, const std::string& text) {
  std::vector<Record>& lines = talk().lines;
  Record line;
  line.set("channel", placeOf(channel));
  if (!player.empty()) line.set("player", player);
  line.set("text", text);
  auto same = [&](const Record& other) { return other.text("channel") == line.text("channel"); };
  if (static_cast<size_t>(std::count_if(lines.begin(), lines.end(), same)) >= remembered) {
    const auto oldest = std::find_if(lines.begin(), lines.end(), same);
    // Erasing moves later lines forward. If the oldest was already told, `told` moves with them,
    // from 10 to 9, or `news` would miss a line.
    if (static_cast<size_t>(oldest - lines.begin()) < talk().told) --talk().told;
    lines.erase(oldest);
  }
  lines.push_back(std::move(line));
  // A private channel bears the other player's ID, so both being equal means that this player has
  // written. The player's own lines have no ID and do not count as unread.
  if (player == channel) {  // to the player alone
    if (!has(talk().partners, player)) talk().partners.push_back(player);
    if (!has(talk().unread, player)) talk().unread.push_back(player);
  }
  changed();
}

}  // namespace

std::vector<Record> Chats::lines(const std::string& channel) {
  std::vector<Record> heard;
  for (const Record& line : talk().lines) {
    if (line.text("channel") == placeOf(channel) && !isKeptOff(line.text("player"))) heard.push_back(line);
  }
  return heard;
}

std::vector<Record> Chats::news() {
  std::vector<Record> fresh;
  // The old mark is where the reading starts and the new one is the end of the list, so each line
  // is reported once. Lines on other channels are passed over for good.
  for (size_t i = std::exchange(talk().told, talk().lines.size()); i < talk().lines.size(); ++i) {
    const Record& line = talk().lines[i];
    const std::string& channel = line.text("channel");
    if ((channel == "world" || channel == placeOf("guild")) && !isKeptOff(line.text("player")))
      fresh.push_back(line);
  }
  return fresh;
}

bool Chats::say(const std::string& channel, const std::string& text) {
  const std::string said = trimmed(text);
  if (said.empty()) {
    Notices::say(Language::text("chat", "empty"));
    return false;
  }
  if (!maySpeak(channel)) return false;
  // Only lines to the world make the player wait, and only those that are really said.
  if (channel == "world") talk().freeAt = ServerTime::now() + silence;
  // Anyone the player writes to answers after 8 seconds, through `live`.
  if (findPlayer(channel)) talk().answers.push_back({ServerTime::now() + answerAfter, channel});
  add(channel, "", said);
  return true;
}

bool Chats::maySpeak(const std::string& channel) {
  const int left = secondsToWait(channel);
  if (left > 0) Notices::say(Language::text("chat", "wait", {std::to_string(left)}));
  return left == 0;
}

int Chats::secondsToWait(const std::string& channel) {
  const std::time_t left = talk().freeAt - ServerTime::now();
  // More is left only where the clock has been set back.
  return channel == "world" && left > 0 && left <= silence ? static_cast<int>(left) : 0;
}

void Chats::hear(const std::string& channel, const std::string& player, const std::string& text) {
  add(channel, player, text);
}

const std::vector<std::string>& Chats::partners() {
  return talk().partners;
}

const std::vector<std::string>& Chats::keptOff() {
  return talk().keptOff;
}

bool Chats::isKeptOff(const std::string& player) {
  return has(keptOff(), player);
}

const std::vector<std::string>& Chats::unread() {
  return talk().unread;
}

void Chats::read(const std::string& channel) {
  if (std::erase(talk().unread, channel) > 0) changed();
}

bool Chats::meet(const std::string& id) {
  const Record* player = findPlayer(id);
  // The first problem counts. The player is recognised by address, so `findPlayer` has to return
  // an entry of `knownPlayers` itself.
  const char* problem = !player                             ? "nobody"
                        : player == &knownPlayers().front() ? "self"
                        : isKeptOff(id)                     ? "blocked"
                                                            : nullptr;
  if (problem) {
    Notices::say(Language::text("chat", problem));
    return false;
  }
  // The comma puts both under the condition: somebody already met keeps the same place in the
  // list, and nothing changes.
  if (!has(partners(), id)) talk().partners.insert(talk().partners.begin(), id), changed();
  return true;
}

void Chats::keepOff(const std::string& player, bool off) {
  // Moves the player from one list to the other. Letting somebody in again therefore also makes a
  // partner.
  std::erase(off ? talk().partners : talk().keptOff, player);
  std::vector<std::string>& list = off ? talk().keptOff : talk().partners;
  if (!has(list, player)) list.push_back(player);
  std::erase(talk().unread, player);
  changed();
}

void Chats::live() {
  const std::time_t now = ServerTime::now();
  // The list is emptied first, and answers that are not yet due are put back.
  for (const Answer& answer : std::exchange(talk().answers, {})) {
    // An answer due at 108 waits at 103. If the clock is set back to 50, it is more than 8 seconds
    // away and comes at once.
    if (answer.at > now && answer.at <= now + answerAfter) {
      talk().answers.push_back(answer);
    } else if (!isKeptOff(answer.player)) {
      add(answer.player, answer.player, phrase("answer", answer.at));
    }
  }
  if (now / talkEvery == talk().spoken) return;
  const std::time_t number = talk().spoken = now / talkEvery;
  const std::vector<Record>& players = knownPlayers();
  if (players.size() < 2) return;
  // Entry 0 is the player, who is left out: number 10 with 5 players gives 1 + 70 % 4 = 3.
  const size_t speaker = 1 + static_cast<size_t>(number * 7) % (players.size() - 1);
  add("world", players[speaker].text("player_id"), phrase("world", number));
}

std::string Chats::phrase(const char* kind, std::time_t number) {
  std::vector<const std::string*> found;
  for (const auto& [id, row] : ConfigData::table("st_phrase")) {
    if (row.text("kind") == kind) found.push_back(&row.text("text"));
  }
  // With 4 phrases of a kind, number 10 gives the third. Without any, the text is empty.
  return found.empty() ? "" : *found[static_cast<size_t>(number) % found.size()];
}
