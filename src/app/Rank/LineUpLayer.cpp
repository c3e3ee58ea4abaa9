#include "app/Rank/LineUpLayer.h"

#include "game/Players.h"
#include "game/Rankings.h"
#include "game/words.h"

namespace {

constexpr int places = 5, usualStars = 3;

}  // namespace

LineUpLayer::LineUpLayer(const std::string& id) : ScreenLayer("RankUIall/RankUIView_viewLineUp") {
  const Record* known = findPlayer(id);
  const Record& player = known ? *known : *Rankings::by("fight_power").front().player;
  Node& root = *uimap.root;
  fill(root, "ProjectNode_master", player.text("icon_id") + '*' + std::to_string(usualStars));
  fill(root, "Text_name_N", itemRecord(player.whole("icon_id")).text("name"));
  const std::vector<std::string> servants = words(player.text("lineup"));
  for (size_t i = 0; i < places; ++i) {
    const std::string number = "0" + std::to_string(i + 1);
    if (i >= servants.size()) {
      fill(root, "ProjectNode_servant_" + number, "-");
      continue;
    }
    fill(root, "ProjectNode_servant_" + number, servants[i] + '*' + std::to_string(usualStars));
    fill(root, "Text_level_" + number + "_N", "Lv" + player.text("level"));
    fill(root, "Text_name_" + number + "_N", itemRecord(std::stoi(servants[i])).text("name"));
  }
}
