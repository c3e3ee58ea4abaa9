/*
 * Keeps a level for each gift of each class in player_info and draws the gift page and the detail
 * window from it. A tap on a gift leads through openGift to showDetail, whose button pays, raises
 * the level and draws both views again. No class is stored here: the chosen one travels in the
 * arguments and in the handlers, which are wired anew on each drawing.
 */
#include "app/Church/Gifts.h"

#include <algorithm>

#include "app/Church/classTabs.h"
#include "app/ConfigData.h"
#include "app/CurrencyBar.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/Rewards.h"
#include "app/RoleData.h"
#include "app/ScreenLayer.h"
#include "app/Windows.h"

namespace {

constexpr int gifts = 20;
constexpr int levelsForNext = 5;  // that open the gift after this one
constexpr int levelsAPercent = 5, mostLevels = 20;
constexpr int gem = 30004, point = 39903, gold = 1;  // items

// Pads to two digits: 7 gives "07" and 12 stays "12".
std::string numbered(const char* name, int number) {
  return name + std::string(number < 10 ? "0" : "") + std::to_string(number);
}

// Gifts that nobody has raised have no level.
std::string levelName(int career, int gift) {
  return "gift" + std::to_string(career) + '_' + std::to_string(gift);
}

int levelOf(int career, int gift) {
  return RoleData::get().player_info.whole(levelName(career, gift));
}

// Gift 1 has no forerunner, and the short circuit keeps levelOf from being asked for gift 0.
bool isOpen(int career, int gift) {
  return gift == 1 || levelOf(career, gift - 1) >= levelsForNext;
}

// The classes learn the same gifts, each in an order of its own.
const Record& rowOf(int career, int gift) {
  // At least 1, since an empty table would otherwise make the remainder below divide by zero.
  const int count = std::max(1, static_cast<int>(ConfigData::table("st_gift").size()));
  // Class 1 follows the table; each further class starts one row later and wraps round. With 20
  // rows, gift 19 of class 3 is row (19 + 3 - 2) % 20 + 1 = 1.
  return ConfigData::get("st_gift", (gift + career - 2) % count + 1);
}

// The price of leaving this level: at 7 it is 4 gems, 3 points and 24000 gold. showDetail picks
// the parts by position, so their order must stay.
std::vector<Reward> priceOf(int level) {
  return {{gem, 1 + level / 2}, {point, 1 + level / 3}, {gold, 3000 * (level + 1)}};
}

std::string part(const Reward& price) {
  // Gold is counted in player_info, the other items through amount().
  const char* currency = price.item == gold ? "gold" : nullptr;
  const double owned =
      currency ? RoleData::get().player_info.number(currency) : RoleData::get().amount(price.item);
  return shortNumber(owned) + '/' + std::to_string(price.amount);
}

std::string effect(const Record& gift, int level) {
  return Language::text("church", "gift", {gift.text("effect"), std::to_string(level)});
}

void showDetail(Node& root, Node& page, int career, int gift) {
  const Record& row = rowOf(career, gift);
  const int level = levelOf(career, gift);
  const std::vector<Reward> price = priceOf(level);
  fill(root, "Text_gift_name_N", row.text("name"));
  fill(root, "Text_levelNumber", std::to_string(level));
  fill(root, "Image_giftIcon", "UI/icon/jineng/" + row.text("icon") + ".png");
  fill(root, "Text_giftExplain", row.text("text"));
  fill(root, "Text_currentLevelExplain_N", effect(row, level));
  // At the highest level this repeats the current effect instead of promising level 21.
  fill(root, "Text_nextLevelExplain_N", effect(row, std::min(level + 1, mostLevels)));
  fill(root, "Text_giftDiamondNumber_N", part(price[0]));
  fill(root, "Text_giftPointNumber_N", part(price[1]));
  fill(root, "Text_GoldCoinNumber_N", part(price[2]));
  root.find("Button_upgrade")->onTap([&root, &page, career, gift, level, price] {
    if (level == mostLevels) return MoveMessage::show(Language::text("church", "highest"));
    if (!pay(price)) return;
    // The handler holds the level and price of its own drawing, so showDetail must run after the
    // raise to wire the button with the next ones.
    RoleData::get().player_info.set(levelName(career, gift), level + 1);
    showGifts(page, career);
    showDetail(root, page, career, gift);
  });
}

void openGift(Node& page, int career, int gift) {
  // A closed gift is never the first, so gift - 1 below names a real one.
  if (!isOpen(career, gift))
    return MoveMessage::show(Language::text(
        "church", "giftClosed", {rowOf(career, gift - 1).text("name"), std::to_string(levelsForNext)}));
  auto window = std::make_shared<ScreenLayer>("ChurchUIall/ChurchUIView_detail");
  showDetail(*window->uimap.root, page, career, gift);
  openWindow(window);
}

}  // namespace

int giftBonus(int career) {
  int levels = 0;
  for (int gift = 1; gift <= gifts; ++gift) levels += levelOf(career, gift);
  // Whole percents only: 14 levels give 2, and all 20 gifts at level 20 give 400 / 5 = 80.
  return levels / levelsAPercent;
}

void showGifts(Node& page, int career) {
  showClassTabs(page, career, [&page](int chosen) { showGifts(page, chosen); });
  for (int i = 1; i <= classes; ++i) page.find("Image_redPoint_0" + std::to_string(i))->setVisible(false);
  for (int gift = 1; gift <= gifts; ++gift) {
    Node& icon = *page.find(numbered("ProjectNode_", gift));
    fill(icon, "Image_giftIcon", "UI/icon/jineng/" + rowOf(career, gift).text("icon") + ".png");
    fill(icon, "Text_levelNumber", std::to_string(levelOf(career, gift)));
    // A closed gift is covered but still takes taps, and openGift then says what it waits for.
    icon.child("Sprite_black")->setVisible(!isOpen(career, gift));
    icon.child("Image_select")->setVisible(false);
    icon.child("Image_gift_frame")->onTap([&page, career, gift] { openGift(page, career, gift); });
  }
}
