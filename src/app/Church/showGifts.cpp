/*
 * Shows the gifts of one class on the church page and lets them be inspected, raised and reset. A
 * tap on a class tab or a gift writes into `chosen` and then fills the whole page again from it,
 * so `chosen` is the one place that remembers the selection. A tapped gift also opens a detail
 * window, which refreshes itself through `follow`. showGifts sets up no such refresh, so its
 * caller has to call it again when a change should show on the page.
 */
#include "app/Church/showGifts.h"

#include <algorithm>

#include "app/Church/classTabs.h"
#include "app/shared/Alert.h"
#include "app/shared/CurrencyBar.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/ScreenLayer.h"
#include "app/shared/Windows.h"
#include "game/ConfigData.h"
#include "game/Gifts.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/words.h"

namespace {

// Just the owned amount is shortened. The price stays exact: three owned of twenty needed reads
// "3/20".
std::string part(const Reward& price) {
  const double owned = RoleData::get().amount(price.item);
  return shortNumber(owned) + '/' + std::to_string(price.amount);
}

std::string effect(const Record& gift, int level) {
  return Language::text("church", "gift", {Gifts::gain(gift, level)});
}

// The name of the gift that opens it, and how far that has to rise.
std::string condition(const char* text, int career, int gift) {
  return Language::text(
      "church", text,
      {Gifts::row(career, Gifts::opener(gift)).text("name"), std::to_string(Gifts::levelsForNext)});
}

// The names must stand in the order in which priceOf lists its rewards, and a price may hold three
// at most, or the index runs past them. A closed gift and one at mostLevels have no next level to
// buy, so their numbers, icons and caption are hidden together.
void showPrice(Node& root, int level, bool open) {
  const std::vector<Reward> price = Gifts::priceOf(level);
  const bool shows = open && level < Gifts::mostLevels;
  const char* names[] = {"giftDiamond", "giftPoint", "GoldCoin"};
  for (size_t i = 0; i < price.size(); ++i) {
    fill(root, std::string("Text_") + names[i] + "Number_N", shows ? part(price[i]) : "-");
    root.at(std::string("Text_") + names[i] + "_N").setVisible(shows);
  }
  for (const char* icon : {"Image_giftDiamond", "Image_giftPoint", "Image_goldCoin", "Text_upgradeCost"})
    root.at(icon).setVisible(shows);
}

void showDetail(Node& root, int career, int gift) {
  const Record& row = Gifts::row(career, gift);
  const int level = Gifts::level(career, gift);
  const bool open = Gifts::isOpen(career, gift);
  fill(root, "Text_gift_name_N", row.text("name"));
  fill(root, "Text_levelNumber", std::to_string(level));
  fill(root, "Image_giftIcon", "UI/icon/jineng/" + row.text("icon") + ".png");
  root.at("Sprite_black").setVisible(!open);
  fill(root, "Text_giftExplain", row.text("text"));
  fill(root, "Text_currentLevelExplain_N", effect(row, level));
  fill(root, "Text_nextLevelExplain_N",
       level == Gifts::mostLevels ? Language::text("church", "highest") : effect(row, level + 1));
  fill(root, "Text_openLevel_N", open ? "-" : condition("giftOpens", career, gift));
  showPrice(root, level, open);
  // Each refresh replaces this handler along with the texts, so its copy of `open` matches what
  // the window shows.
  root.at("Button_upgrade").onTap([career, gift, open] {
    open ? Gifts::raise(career, gift) : MoveMessage::show(condition("giftClosed", career, gift));
  });
}

class GiftLayer : public ScreenLayer {
 public:
  GiftLayer(int career, int gift) : ScreenLayer("ChurchUIall/ChurchUIView_detail") {
    follow([this, career, gift] { showDetail(*uimap.root, career, gift); });
  }
};

// The question comes up when something has been spent on this class, and anything but yes leaves
// the gifts as they are.
void askForReset(int career) {
  if (Gifts::spent(career).empty()) return Gifts::reset(career);  // which says so
  Alert::show(
      Language::text("church", "giftResetTitle"),
      Language::text("church", "giftReset",
                     {std::to_string(Gifts::resetPrice), ConfigData::get("st_career", career).text("name")}),
      Alert::TYPE_YES_NO, [career](bool yes) {
        if (yes) Gifts::reset(career);
      });
}

}  // namespace

// The tap handlers keep both references, so `page` and `chosen` must outlive them.
void showGifts(Node& page, ChosenGift& chosen) {
  const int career = chosen.career;
  showClassTabs(page, career, [&page, &chosen](int other) {
    // Giving the class alone puts the gift back to its default: {3} means career 3, gift 0, and no
    // icon is framed after a change of class.
    chosen = {other};
    showGifts(page, chosen);
  });
  for (int i = 1; i <= Servants::careers; ++i)
    page.at("Image_redPoint_0" + std::to_string(i)).setVisible(Gifts::canRaise(i));
  page.at("Button_allRestore").onTap([career] { askForReset(career); });
  for (int gift = 1; gift <= Gifts::count; ++gift) {
    Node& icon = page.at("ProjectNode_" + twoDigits(gift));
    fill(icon, "Image_giftIcon", "UI/icon/jineng/" + Gifts::row(career, gift).text("icon") + ".png");
    fill(icon, "Text_levelNumber", std::to_string(Gifts::level(career, gift)));
    icon.at("Sprite_black").setVisible(!Gifts::isOpen(career, gift));
    icon.at("Image_select").setVisible(gift == chosen.gift);
    icon.at("Image_gift_frame").onTap([&page, &chosen, career, gift] {
      // The choice must be stored before the refill, which frames the icon whose number equals it.
      chosen.gift = gift;
      showGifts(page, chosen);
      openWindow(std::make_shared<GiftLayer>(career, gift));
    });
  }
}
