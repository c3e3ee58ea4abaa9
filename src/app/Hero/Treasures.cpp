/*
 * Describes a servant's treasure and lets the player equip it. Here the window itself makes the
 * change: equipping takes one treasure from the role's stock and notes it in the servant's record.
 * offer chooses between this window and a message, describe builds its window from the record's
 * levels, and showGains writes the lines for both kinds of gain.
 */
#include "app/Hero/Treasures.h"

#include "app/shared/MoveMessage.h"
#include "app/shared/ScreenLayer.h"
#include "app/shared/Windows.h"
#include "game/KqEventCenter.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

// Holds a reference to the servant's record, which must therefore outlive the window. The stock is
// read once, during construction, and decides which of the two buttons shows.
class TreasureLayer : public ScreenLayer {
 public:
  explicit TreasureLayer(Record& servant) : ScreenLayer("HeroUIall/HeroUIView_baoju_unEquip") {
    const int treasure = Servants::treasureOf(servant.whole("id"));
    const bool owned = RoleData::get().amount(treasure) > 0;
    showItem(uimap.at("FileNode_baoju"), treasure);
    fill(*uimap.root, "Text_name_N", itemRecord(treasure).text("name"));
    fill(*uimap.root, "Text_illustrate_N", itemRecord(treasure).text("text"));
    uimap.at("Button_equip").setVisible(owned);
    uimap.at("Button_compound").setVisible(!owned);
    uimap.at("Button_equip").onTap([this, &servant, treasure] {
      uimap.at("Button_equip").onTap({});  // the window takes a moment to close
      close();
      RoleData::get().gain(treasure, -1);
      servant.set("treasure", "yes");
    });
    // The window name carries its argument after a space, here the id of the treasure.
    uimap.at("Button_compound").onTap([treasure] { openWindow("ItemEarn " + std::to_string(treasure)); });
  }
};

}  // namespace

void Treasures::showGains(Node& panel, const std::string& lines, const std::string& first, int gain,
                          const char* unit) {
  fill(panel, lines + "1_N", first);
  for (const char* number : {"2", "3"}) {
    fill(panel, lines + number + "_N",
         Language::text("hero", std::string("attribute") + number) + "+" + std::to_string(gain) + unit);
  }
}

// Reads the levels once, so an open window does not follow later changes of the record.
// Strengthening gains are level * strengthenGain without a unit, refining gains refine *
// refineGain in percent.
void Treasures::describe(const Record& servant) {
  const int treasure = Servants::treasureOf(servant.whole("id")), level = servant.whole("strengthen");
  const int refined = servant.whole("refine") * Servants::refineGain;
  auto window = std::make_shared<ScreenLayer>("HeroUIall/HeroUIView_baoju_equiped");
  Node& root = *window->uimap.root;
  showItem(window->uimap.at("FileNode_baoju"), treasure);
  fill(root, "Text_name_N", itemRecord(treasure).text("name"));
  fill(root, "Text_illustrate_N", itemRecord(treasure).text("text"));
  fill(root, "Text_strengthLevel_N", Language::text("hero", "strengthened", {std::to_string(level)}));
  fill(root, "Text_refineLevel_N",
       Language::text("hero", "refined", {std::to_string(servant.whole("refine"))}));
  showGains(root, "Text_strengthAttribute_0", Language::text("hero", "superSkill", {std::to_string(level)}),
            level * Servants::strengthenGain, "");
  showGains(root, "Text_refineAttribute_0",
            Language::text("hero", "attribute1") + "+" + std::to_string(refined) + "%", refined, "%");
  openWindow(window);
}

void Treasures::offer(Record& servant) {
  const int id = servant.whole("id");
  // Treasure id 0 means there is none to offer; the message then names the servant through its own
  // item record.
  if (Servants::treasureOf(id)) return openWindow(std::make_shared<TreasureLayer>(servant));
  MoveMessage::show(Language::text("hero", "noTreasure", {itemRecord(id).text("name")}));
}
