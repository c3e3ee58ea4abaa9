#pragma once

#include <ctime>
#include <string>
#include <vector>

#include "game/Record.h"

// What is said on this server. A channel is "world", "guild" (the player's own one), "war", or the ID of the
// player who is talked to. A line holds its `text` and the ID of the `player` who said it, none for the
// player's own.
namespace Chats {

// The oldest first, without those of players who are kept off.
std::vector<Record> lines(const std::string& channel);
// Lines to everybody since this was asked last.
std::vector<Record> news();

// What the player says. False, and the player is told why, when there is nothing to say or it is too early.
bool say(const std::string& channel, const std::string& text);
int secondsToWait(const std::string& channel);  // until the player may speak there again
bool maySpeak(const std::string& channel);      // or tells how long that takes
void hear(const std::string& channel, const std::string& player, const std::string& text);

// IDs of those whom the player talks to, and of those who are kept off.
const std::vector<std::string>& partners();
const std::vector<std::string>& keptOff();
bool isKeptOff(const std::string& player);
// IDs of those who have written to the player alone and have not been read since, and what reads one.
const std::vector<std::string>& unread();
void read(const std::string& channel);
bool meet(const std::string& player);  // as a partner, or tells why not
void keepOff(const std::string& player, bool off);

void live();  // the others speak too
// What they say, from the table "st_phrase"; the same number always gives the same phrase.
std::string phrase(const char* kind, std::time_t number);

}  // namespace Chats
