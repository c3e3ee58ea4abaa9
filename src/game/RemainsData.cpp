#include "game/RemainsData.h"

#include "engine/DataFile.h"
#include "game/Game.h"
#include "game/Record.h"
#include "game/ServerTime.h"

RemainsData& RemainsData::get() {
  return Game::state<RemainsData>();
}

RemainsData::RemainsData() {
  tryDataFile("player.xml", [this](const pugi::xml_node& root) {
    pugi::xml_node remains = root.child("remains");
    rob_times = remains.attribute("rob_times").as_int();
    teamsOwned_ = remains.attribute("teams").as_int();
    teams_.clear();
    for (const pugi::xml_node& team : remains.children("team"))
      teams_[team.attribute("site").as_int()] = ServerTime::now() - 60 * team.attribute("minutes").as_int();
  });
}

std::pair<int, int> RemainsData::getRemainsTeamNum() const {
  return {static_cast<int>(teams_.size()), teamsOwned_};
}

int RemainsData::secondsExplored(int site) const {
  auto team = teams_.find(site);
  return team == teams_.end() ? 0 : static_cast<int>(ServerTime::now() - team->second);
}

void RemainsData::sendTeam(int site) {
  teams_.emplace(site, ServerTime::now());
  changed();
}

void RemainsData::withdrawTeam(int site) {
  teams_.erase(site);
  changed();
}

std::string RemainsData::getBackgroundSpriteFrame(int icon_id) {
  return "UI/icon/Scenes/Scenes_0" + std::to_string(icon_id) + ".png";
}
