#pragma once

#include <string>
#include <vector>

#include "game/Record.h"

// Everybody on this server that the client knows of: the table "ranks", and what has become of them in this
// session. The first one is who plays here; the others grow stronger from day to day.
std::vector<Record>& knownPlayers();

// Who has that ID; null when there is nobody.
Record* findPlayer(const std::string& player_id);
