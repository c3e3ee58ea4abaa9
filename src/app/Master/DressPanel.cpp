#include "app/KQutil.h"
#include "app/Master/MasterPanels.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/Rewards.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Masters.h"
#include "game/RoleData.h"

namespace {

constexpr size_t materials = 4;
constexpr int playerLevelsALevel = 4;  // that a further level takes

std::string gain(const char* text, const Record& dress, int level) {
  return Language::text(
      "master", text,
      {std::to_string(level * dress.whole("life")), std::to_string(level * dress.whole("attack"))});
}

}  // namespace

void showDresses(Node& panel, Record& master, int chosen) {
  for (int i = 1; i <= Masters::dresses; ++i) {
    const Record& dress = ConfigData::get("st_dress", i);
    const std::string number = "0" + std::to_string(i);
    const int level = master.whole(Masters::dressLevel(i));
    fill(panel, "Image_dressIcon_" + number, "UI/icon/magicDress/" + dress.text("icon") + ".png");
    fill(panel, "Image_frame_" + number, "UI/MasterUI/MasterUI_baseMap_frame_" + number + ".png");
    fill(panel, "Text_dressName_" + number + "_N", dress.text("name"));
    fill(panel, "Text_dressLevel_" + number + "_N", level ? "Lv." + std::to_string(level) : "-");
    panel.find("Image_select_" + number)->setVisible(i == chosen);
    panel.find("Image_arrow_" + number)->setVisible(false);
    panel.find("Image_dress_" + number)->onTap([&panel, &master, i] { showDresses(panel, master, i); });
  }

  const Record& dress = ConfigData::get("st_dress", chosen);
  const int level = master.whole(Masters::dressLevel(chosen)), playerLevel = playerLevelsALevel * (level + 1);
  fill(panel, "Text_attribute_01_N", gain("all", dress, 1));
  fill(panel, "Text_attribute_02_N", gain("gain", dress, level));
  fill(panel, "Text_attribute_03_N", gain("gain", dress, level + 1));
  fill(panel, "Text_attribute_05_N", Masters::traitOf(master));
  const std::vector<Reward> price = Masters::dressPrice(chosen, level);
  for (size_t i = 0; i < materials; ++i) {
    const std::string slot = "FileNode_material_0" + std::to_string(i + 1);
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
  Node& button = *panel.find("Button_activeStrengthen");
  button.setVisible(ripe);
  button.onTap([&panel, &master, &dress, chosen, level, price] {
    if (!master.whole("stars")) return MoveMessage::show(Language::text("master", "notOwned"));
    if (!pay(price)) return;
    master.set(Masters::dressLevel(chosen), level + 1);
    MoveMessage::show(
        Language::text("master", "strengthened", {dress.text("name"), std::to_string(level + 1)}));
    showDresses(panel, master, chosen);
  });
}
