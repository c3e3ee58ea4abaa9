/*
 * Lets the player trade for gold once or ten times and lists the results with their factors. The
 * buttons only pass the wish on to GoldHand; show() reads the counts and results back and is run
 * through follow().
 */
#include "app/PayUI/GoldHandLayer.h"

#include <algorithm>

#include "app/shared/Pieces.h"
#include "app/shared/growList.h"
#include "game/GoldHand.h"
#include "game/Items.h"
#include "game/Language.h"

GoldHandLayer::GoldHandLayer() : ScreenLayer("GeneralUIall/GeneralUIView_goldHand") {
  showItem(uimap.at("ProjectNode_itemIcon"), Items::gold);
  fill(*uimap.root, "Text_click_One_number", std::to_string(GoldHand::cost));
  uimap.at("Button_one").onTap([] { GoldHand::use(1); });
  uimap.at("Button_ten").onTap([] { GoldHand::use(10); });
  follow([this] { show(); });
}

// With 4 uses left the button for ten shows four times the cost. With none left it still shows the
// cost of one, as the clamp stops at 1.
void GoldHandLayer::show() {
  fill(*uimap.root, "Text_leftTimes_fenzi", std::to_string(GoldHand::used()));
  fill(*uimap.root, "Text_leftTimes_fenmu", std::to_string(GoldHand::usesADay()));
  // Ten or what is left of them.
  fill(*uimap.root, "Text_click_ten_number",
       std::to_string(GoldHand::cost * std::clamp(GoldHand::usesLeft(), 1, 10)));
  const std::vector<int>& factors = GoldHand::results();
  growList(uimap.at<ScrollView>("ScrollView"), "GeneralUIall/GeneralUIView_goldHand_result", factors.size(),
           0, [&](Node& row, size_t i) {
             const int factor = factors[i];
             fill(row, "Text_use_N", Language::text("pay", "spent", {std::to_string(GoldHand::cost)}));
             // A factor of 3 shows three times the basic gold.
             fill(row, "Text_get_N", Language::text("pay", "won", {std::to_string(GoldHand::gold * factor)}));
             fill(row, "AtlasLabel_bigHitNumber", std::to_string(factor));
             // A factor of 1 is an ordinary result, so the marks of a big hit, including the
             // number just filled in, are blanked.
             if (factor > 1) return;
             for (const char* mark : {"Image_word_bigHit", "AtlasLabel_X", "AtlasLabel_bigHitNumber"})
               fill(row, mark, "-");
           });
}
