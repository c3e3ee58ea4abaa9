/*
 * Carries out a summons of one kind and shows the result, with a button that repeats it.
 * Summons::draw() delivers what came; everything here only displays it. Repeating removes the
 * window and calls summon() again, which builds a new one.
 */
#include "app/Call/summon.h"

#include <iterator>

#include "app/shared/ScreenLayer.h"
#include "app/shared/Windows.h"
#include "app/shared/welcome.h"
#include "game/Items.h"
#include "game/Language.h"

namespace {

// The ninth slot bears another number.
constexpr const char* slots[] = {"ProjectNode_01", "ProjectNode_02", "ProjectNode_03", "ProjectNode_04",
                                 "ProjectNode_05", "ProjectNode_06", "ProjectNode_07", "ProjectNode_08",
                                 "ProjectNode_19", "ProjectNode_10"};
constexpr size_t middle = 2;

// Looks at the first entry of the price only, so each kind needs at least one. A price in another
// item hides the diamond and its number.
void showPrice(Layout& map, Summons::Kind kind) {
  const Reward price = Summons::priceOf(kind).front();
  const bool diamonds = price.item == Items::diamond;
  map.at("Image_diamond").setVisible(diamonds);
  fill(*map.root, "Text_diamondCost", diamonds ? std::to_string(price.amount) : "-");
}

}  // namespace

void summon(Summons::Kind kind) {
  const std::vector<Summons::Summoned> all = Summons::draw(kind);
  // Nothing drawn means no window.
  if (all.empty()) return;
  auto window = std::make_shared<ScreenLayer>("CallUIall/CallUIView_earn");
  Node& root = *window->uimap.root;
  fill(root, "Text_number_N", Language::text("call", "souls", {std::to_string(Summons::souls * all.size())}));
  for (const char* slot : slots) fill(root, slot, "-");
  // The slots allow for at most ten results; a single one takes the third slot.
  for (size_t i = 0; i < all.size(); ++i)
    fill(root, slots[all.size() == 1 ? middle : i], asText(all[i].reward));
  showPrice(window->uimap, kind);
  window->uimap.at("Button_again").onTap([kind, shown = window.get()] {
    shown->removeFromParent();
    summon(kind);
  });
  openWindow(window);
  // With new arrivals at places 2 and 7, the seventh is welcomed first and the second after it, on
  // top. Results whose servant is 0 are passed over.
  for (auto one = all.rbegin(); one != all.rend(); ++one)  // the first one lies on top
    if (one->servant) welcome(one->servant, one->known);
}
