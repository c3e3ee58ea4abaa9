/*
 * Opens the windows for a servant's treasure: one describes it with the gains of its levels, the
 * other offers to equip or compound it. offerTreasure opens the second if the servant has a
 * treasure of its own and otherwise shows a message. showTreasureGains writes the gain lines here
 * and in the strengthening and refining panels, so a change to it shows in all of these places.
 */
#include "app/Hero/TreasureWindows.h"

#include "app/shared/MoveMessage.h"
#include "app/shared/ScreenLayer.h"
#include "app/shared/Windows.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Treasures.h"

namespace {

// Keeps the servant's id instead of its record and looks the record up at the tap. The result of
// that search is used directly, so the servant has to be among those that find knows.
class TreasureLayer : public ScreenLayer {
 public:
  explicit TreasureLayer(int servant) : ScreenLayer("HeroUIall/HeroUIView_baoju_unEquip") {
    const int treasure = Treasures::of(servant);
    showItem(uimap.at("FileNode_baoju"), treasure);
    fill(*uimap.root, "Text_name_N", itemRecord(treasure).text("name"));
    fill(*uimap.root, "Text_illustrate_N", itemRecord(treasure).text("text"));
    uimap.at("Button_equip").onTap([this, servant] {
      close();
      Treasures::wear(*Servants::find(servant));
    });
    uimap.at("Button_compound").onTap([treasure] {
      openWindow("HeroUIall/HeroUIView_compound " + std::to_string(treasure));
    });
    // The stock is read inside the callback, so each run goes by the current amount: 0 shows the
    // compound button, 1 or more the equip button.
    follow([this, treasure] {
      const bool owned = RoleData::get().amount(treasure) > 0;
      uimap.at("Button_equip").setVisible(owned);
      uimap.at("Button_compound").setVisible(!owned);
    });
  }
};

}  // namespace

// The first line comes ready-made because its wording differs between callers; the other two share
// gain and unit. With lines "Text_after_0", gain 20 and unit "%", Text_after_02_N gets the name of
// attribute2 and "+20%".
void showTreasureGains(Node& panel, const std::string& lines, const std::string& first, int gain,
                       const char* unit) {
  fill(panel, lines + "1_N", first);
  for (const char* number : {"2", "3"}) {
    fill(panel, lines + number + "_N",
         Language::text("hero", std::string("attribute") + number) + "+" + std::to_string(gain) + unit);
  }
}

void describeTreasure(const Record& servant) {
  const int treasure = Treasures::of(servant.whole("id")), level = servant.whole("strengthen");
  // Refining gains grow evenly with the level and are shown as percentages, while those of
  // strengthening below are plain amounts.
  const int refined = servant.whole("refine") * Treasures::refineGain;
  auto window = std::make_shared<ScreenLayer>("HeroUIall/HeroUIView_baoju_equiped");
  Node& root = *window->uimap.root;
  showItem(window->uimap.at("FileNode_baoju"), treasure);
  fill(root, "Text_name_N", itemRecord(treasure).text("name"));
  fill(root, "Text_illustrate_N", itemRecord(treasure).text("text"));
  fill(root, "Text_strengthLevel_N", Language::text("hero", "strengthened", {std::to_string(level)}));
  fill(root, "Text_refineLevel_N",
       Language::text("hero", "refined", {std::to_string(servant.whole("refine"))}));
  showTreasureGains(root, "Text_strengthAttribute_0",
                    Language::text("hero", "superSkill", {std::to_string(Treasures::rate + level)}),
                    level * Treasures::strengthenGain, "");
  showTreasureGains(root, "Text_refineAttribute_0",
                    Language::text("hero", "attribute1") + "+" + std::to_string(refined) + "%", refined, "%");
  openWindow(window);
}

void offerTreasure(const Record& servant) {
  const int id = servant.whole("id");
  // An id of 0 means that the servant has no treasure of its own.
  if (Treasures::of(id)) return openWindow(std::make_shared<TreasureLayer>(id));
  MoveMessage::show(Language::text("hero", "noTreasure", {itemRecord(id).text("name")}));
}
