#pragma once

#include <string>
#include <vector>

#include "game/Record.h"

// The game servers of "servers.xml". Each has an `id`, its number; a `name`; a `state`: free, crowd, full or
// maintain; `recommended` where new players are welcome; and a `host` and `port` where one is to be
// connected.
namespace Servers {

std::vector<Record> all();  // by number, without those that this build skips
Record lastLogin();         // empty when there is none
void rememberLogin(const Record& server);
Record suggested();  // the one of the last login, else a recommended one

std::string number(const Record& server);  // as players read it

}  // namespace Servers
