/*
 * Draws the dresses of a master with the gains, price and level limit of the chosen one, and
 * connects the button that activates or strengthens it. A tap on a dress stores the choice in the
 * caller's variable and draws everything again. A master that the player lacks is shown through a
 * record that holds only the id, and the button then answers with a notice.
 */
#include "app/Master/MasterPanels.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Masters.h"
#include "game/RoleData.h"

namespace {

constexpr size_t materials = 4;
constexpr const char* slots[materials] = {"Image_baseMap_07", "Image_baseMap_08", "Image_baseMap_09",
                                          "Image_baseMap_10"};

// Gains grow in proportion to the level: with 50 life and 8 attack for each level, level 3 gives
// 150 and 24.
std::string gain(const char* text, int dress, int level) {
  const Servants::Attributes each = Masters::dressGain(dress);
  return Language::text(
      "master", text,
      {std::to_string(level * each[Servants::Life]), std::to_string(level * each[Servants::PhysicalAttack])});
}

}  // namespace

// `chosen` has to be a dress number from 1 on, as 0 has no special meaning here, and it must
// outlive the handlers that refer to it.
void showDresses(Node& panel, int master, int& chosen) {
  Record none;
  none.set("id", master);
  const Record* own = Masters::find(master);
  const Record& record = own ? *own : none;
  for (int i = 1; i <= Masters::dresses; ++i) {
    const Record& dress = ConfigData::get("st_dress", i);
    const std::string number = "0" + std::to_string(i);
    // Level 0 stands for a dress that is not active: its icon is dimmed and no level is told.
    const int level = record.whole(Masters::dressLevel(i));
    fill(panel, "Image_dressIcon_" + number, "UI/icon/magicDress/" + dress.text("icon") + ".png");
    fill(panel, "Image_frame_" + number, "UI/MasterUI/MasterUI_baseMap_frame_" + number + ".png");
    fill(panel, "Text_dressName_" + number + "_N", dress.text("name"));
    fill(panel, "Text_dressLevel_" + number + "_N", level ? "Lv." + std::to_string(level) : "-");
    dim(panel.at("Image_dressIcon_" + number), level == 0);
    for (const char* mark : {"Image_select_", "Image_arrow_"})
      panel.at(mark + number).setVisible(i == chosen);
    panel.at("Image_dress_" + number).onTap([&panel, &chosen, master, i] {
      chosen = i;
      showDresses(panel, master, chosen);
    });
  }

  // The limit belongs to the next level, so a dress at level 4 asks for the player level that
  // level 5 needs.
  const int level = record.whole(Masters::dressLevel(chosen)),
            playerLevel = Masters::levelForDress(level + 1);
  fill(panel, "Text_attribute_01_N", gain("all", chosen, 1));
  fill(panel, "Text_attribute_02_N", gain("gain", chosen, level));
  fill(panel, "Text_attribute_03_N", gain("gain", chosen, level + 1));
  fill(panel, "Text_attribute_05_N", Masters::traitOf(record));
  const std::vector<Reward> price = Masters::dressPrice(chosen, level);
  // A price may have fewer entries than there are places. With two entries, the backgrounds of the
  // third and fourth are hidden.
  for (size_t i = 0; i < materials; ++i) {
    const std::string slot = "FileNode_material_0" + std::to_string(i + 1);
    panel.at(slots[i]).setVisible(i < price.size());
    // The text holds the item, the amount owned and the amount needed: item 5 with 12 of 20
    // becomes "5 12/20".
    fill(panel, slot,
         i < price.size()
             ? std::to_string(price[i].item) + ' ' + std::to_string(RoleData::get().amount(price[i].item)) +
                   '/' + std::to_string(price[i].amount)
             : "-");
  }
  fill(panel, "Image_word_activeStrengthen",
       level ? "UI/MasterUI/MasterUI_word_strengthMaterial.png"
             : "UI/MasterUI/MasterUI_word_activeMaterial.png");
  fill(panel, "Text_activeStrengthen_N", Language::text("master", level ? "strengthen" : "activate"));
  const bool ripe = RoleData::get().player_info.whole("level") >= playerLevel;
  fill(panel, "Text_tip_N",
       ripe ? "-" : Language::text("master", "levelLimit", {std::to_string(playerLevel)}));
  Node& button = panel.at("Button_activeStrengthen");
  button.setVisible(ripe);
  // Only numbers are captured, and the record is looked up at the tap, so the handler keeps no
  // pointer into the player's data.
  button.onTap([master, dress = chosen] {
    if (Record* own = Masters::find(master)) return Masters::strengthenDress(*own, dress);
    MoveMessage::show(Language::text("master", "notOwned"));
  });
}
