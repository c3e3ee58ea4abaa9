/*
 * Draws the two rune panels of the servant window. showRunes() lists all runes and lets a tap
 * choose one, and showRune() shows the chosen one with the gems that make it grow. They share a
 * ChosenRune: the list writes its number, a gem sets its risen flag, and the list plays the effect
 * for that flag and clears it.
 */
#include "app/Hero/ServantPanels.h"
#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "engine/nodes/Armature.h"
#include "engine/nodes/Picture.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Runes.h"

namespace {

constexpr Size smallRune = {95, 95}, bigRune = {126, 126};

void showGem(Node& icon, Record& servant, int gem, ChosenRune& rune) {
  const Record& item = itemRecord(gem);
  const std::string grade = "_0" + item.text("quality") + ".png";
  fill(icon, "Image_icon", item.text("icon"));
  fill(icon, "Image_baseMap_00", "UI/GeneralUI/daojukuang/baseMap" + grade);
  fill(icon, "Image_baseMap_01", "UI/GeneralUI/daojukuang/Equipment" + grade);
  fill(icon, "AtlasLabel_amount", std::to_string(RoleData::get().amount(gem)));
  icon.at("Image_bigHit").setVisible(Runes::mayDouble(gem));
  // The rune's number is read at the tap, through the reference, so both the servant and the
  // shared choice must outlive this handler.
  icon.at("Image_baseMap_00").onTap([&servant, gem, &rune] {
    if (Runes::grow(servant, rune.number, gem)) rune.risen = true;
  });
}

}  // namespace

void showRune(Node& panel, Record& servant, ChosenRune& rune) {
  const int now = Runes::level(servant, rune.number), grown = Runes::grown(servant, rune.number),
            needed = Runes::growthNeeded(now);
  // The current level decides the growth needed, the values below and the bar, so all of them are
  // worked out from one reading of it.
  fill(panel, "Text_01_N", Language::text("hero", "rune" + std::to_string(rune.number)));
  fill(panel, "Text_level_fenzi_N", std::to_string(now));
  fill(panel, "Text_level_fenmu_N", std::to_string(Runes::highest(servant, rune.number)));
  // The values break off as their captions do, or they would stand lower.
  for (const char* attack : {"Physical", "Magic"}) {
    fill(panel, std::string("Text_current") + attack + "Attack_N",
         "+" + std::to_string(now * Runes::gain) + "\n");
    // At level 3 the current value is 3 times the gain and the next one 4 times. The next value is
    // shown at the highest level too.
    fill(panel, std::string("Text_next") + attack + "Attack_N",
         "+" + std::to_string((now + 1) * Runes::gain) + "\n");
  }
  fill(panel, "Text_growth_fenzi", std::to_string(grown));
  fill(panel, "Text_growth_fenmu", std::to_string(needed));
  fillBar(panel, "LoadingBar", grown, needed);
  for (size_t i = 0; i < std::size(Runes::gems); ++i)
    showGem(panel.at("ProjectNode_00" + std::to_string(i + 1)), servant, Runes::gems[i], rune);
}

void showRunes(Node& panel, Record& servant, ChosenRune& rune) {
  Layout map = KQutil::createMap(panel);
  fill(panel, "ProjectNode_servant", servant.text("id"));
  for (int i = 1; i <= Runes::count; ++i) {
    // The big rune breaks the numbering. Rune 2, if it is not the big one, uses
    // "Image_fuwenIcon_02" and "Text_level02_fenzi", while the big one uses "Image_fuwenIcon_big"
    // but "Text_levelBig_fenzi", with a capital.
    const std::string place = i == Runes::big ? "big" : "0" + std::to_string(i);
    const std::string label = "Text_level" + (i == Runes::big ? "Big" : place);
    auto& picture = map.at<Picture>("Image_fuwenIcon_" + place);
    picture.setImage(Runes::picture(i));
    picture.setSize(i == Runes::big ? bigRune : smallRune);
    fill(panel, label + "_fenzi", std::to_string(Runes::level(servant, i)));
    fill(panel, label + "_fenmu", std::to_string(Runes::highest(servant, i)));
    map.at("Image_select_" + place).setVisible(i == rune.number);
    auto choose = [&rune, i] {
      // Set before changed() is called, so that whatever answers it finds the new choice.
      rune.number = i;
      changed();
    };
    map.at("Image_fuwenIcon_" + place).onTap(choose);
    if (i != Runes::big) map.at("Image_frame_" + place).onTap(choose);

    // Only the chosen rune can have risen, as the gems always feed that one.
    if (!rune.risen || i != rune.number) continue;
    auto& effect = panel.at<Armature>("Node_fuwen_" + place + ".TX_fuwenUpgrade");
    effect.setVisible(true);
    effect.play("upgrade", false, [&effect] { effect.setVisible(false); });
  }
  // Cleared after the loop has seen every rune; otherwise each later drawing would play the effect
  // again.
  rune.risen = false;
}
