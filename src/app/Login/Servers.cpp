/*
 * Reads the server table and the remembered id, and picks the server to offer first. Only the id
 * is stored, so the record is looked up anew each time, and a server that is no longer listed
 * counts as no last login.
 */
#include "app/Login/Servers.h"

#include <algorithm>

#include "app/shared/Settings.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "info.h"

std::vector<Record> Servers::all() {
  std::vector<Record> servers;
  int skip = buildInfo()->skip_server;
  for (const auto& [id, server] : ConfigData::table("servers")) {
    // With 2 to skip, the counter goes 1, 0, -1, and the third row is the first one kept.
    if (--skip < 0) servers.push_back(server);
  }
  return servers;
}

Record Servers::lastLogin() {
  const std::string last = Settings::text("server");
  for (Record& server : all()) {
    // The list is a temporary of this loop, so its record can be moved out.
    if (server.text("id") == last) return std::move(server);
  }
  return {};
}

void Servers::rememberLogin(const Record& server) {
  Settings::set("server", server.text("id"));
}

Record Servers::suggested() {
  Record last = lastLogin();
  if (last.has("id")) return last;
  std::vector<Record> servers = all();
  if (servers.empty()) return {};
  auto welcoming = std::find_if(servers.begin(), servers.end(),
                                [](const Record& server) { return server.has("recommended"); });
  // Where none is recommended, the last of the list is offered.
  return welcoming == servers.end() ? servers.back() : *welcoming;
}

std::string Servers::number(const Record& server) {
  return Language::text("login", "number", {server.text("id")});
}
