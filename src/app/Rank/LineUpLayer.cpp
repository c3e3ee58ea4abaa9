/*
 * Shows one player's master and up to five servants. The player is looked up by ID; failing that,
 * the first of the fight power ranking is taken, and with an empty ranking the player's own row.
 * All values then go through fill() as texts such as "5001 *3".
 */
#include "app/Rank/LineUpLayer.h"

#include "game/Players.h"
#include "game/Rankings.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Team.h"

namespace {

constexpr size_t places = 5;
constexpr int usualStars = 3;

std::string withStars(const Record& who) {
  return who.text("id") + " *" + who.text("stars");
}

}  // namespace

LineUpLayer::LineUpLayer(const std::string& id) : ScreenLayer("RankUIall/RankUIView_viewLineUp") {
  const Record& self = knownPlayers().front();
  const Record* known = findPlayer(id);
  const std::vector<Rankings::Entry> best = Rankings::by("fight_power");
  const Record& player = known ? *known : best.empty() ? self : *best.front().player;
  Record master;
  master.set("id", player.text("icon_id"));
  // Other players' rows give only the portrait here, so their master shows with three stars.
  master.set("stars", usualStars);
  Records servants = servantsOf(player);
  // A player found by ID is a row of the same list as self, so the address tells them apart. The
  // player's own servants and master come from the live data instead of the row.
  if (&player == &self) {
    const RoleData& own = RoleData::get();
    for (Record& servant : servants) servant = *Servants::find(servant.whole("id"));
    if (const Record* deployed = own.masters.find(RoleData::get().lineup().whole("master")))
      master = *deployed;
  }

  Node& root = *uimap.root;
  fill(root, "ProjectNode_master", withStars(master));
  fill(root, "Text_name_N", itemRecord(master.whole("id")).text("name"));
  for (size_t i = 0; i < places; ++i) {
    const std::string number = "0" + std::to_string(i + 1);
    if (i >= servants.size()) {
      // Places beyond the last servant are hidden.
      fill(root, "ProjectNode_servant_" + number, "-");
      continue;
    }
    const Record& servant = servants[i];
    fill(root, "ProjectNode_servant_" + number, withStars(servant));
    fill(root, "Text_level_" + number + "_N", "Lv." + servant.text("level"));
    fill(root, "Text_name_" + number + "_N", itemRecord(servant.whole("id")).text("name"));
  }
}
