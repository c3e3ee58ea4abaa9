#include "app/Church/showGifts.h"

#include <algorithm>

#include "app/Church/classTabs.h"
#include "app/shared/CurrencyBar.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "app/shared/ScreenLayer.h"
#include "app/shared/Windows.h"
#include "game/ConfigData.h"
#include "game/Gifts.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Strengthening.h"

namespace {

std::string numbered(const char* name, int number) {
  return name + std::string(number < 10 ? "0" : "") + std::to_string(number);
}

std::string part(const Reward& price) {
  const double owned = RoleData::get().amount(price.item);
  return shortNumber(owned) + '/' + std::to_string(price.amount);
}

std::string effect(const Record& gift, int level) {
  return Language::text("church", "gift", {Gifts::gain(gift, level)});
}

void showDetail(Node& root, int career, int gift) {
  const Record& row = Gifts::row(career, gift);
  const int level = Gifts::level(career, gift);
  const std::vector<Reward> price = Gifts::priceOf(level);
  fill(root, "Text_gift_name_N", row.text("name"));
  fill(root, "Text_levelNumber", std::to_string(level));
  fill(root, "Image_giftIcon", "UI/icon/jineng/" + row.text("icon") + ".png");
  fill(root, "Text_giftExplain", row.text("text"));
  fill(root, "Text_currentLevelExplain_N", effect(row, level));
  fill(root, "Text_nextLevelExplain_N", effect(row, std::min(level + 1, Gifts::mostLevels)));
  fill(root, "Text_giftDiamondNumber_N", part(price[0]));
  fill(root, "Text_giftPointNumber_N", part(price[1]));
  fill(root, "Text_GoldCoinNumber_N", part(price[2]));
  root.find("Button_upgrade")->onTap([career, gift] { Gifts::raise(career, gift); });
}

class GiftLayer : public ScreenLayer {
 public:
  GiftLayer(int career, int gift) : ScreenLayer("ChurchUIall/ChurchUIView_detail") {
    follow([this, career, gift] { showDetail(*uimap.root, career, gift); });
  }
};

void openGift(int career, int gift) {
  if (!Gifts::isOpen(career, gift))
    return MoveMessage::show(
        Language::text("church", "giftClosed",
                       {Gifts::row(career, gift - 1).text("name"), std::to_string(Gifts::levelsForNext)}));
  openWindow(std::make_shared<GiftLayer>(career, gift));
}

}  // namespace

void showGifts(Node& page, int& career) {
  showClassTabs(page, career, [&page, &career](int chosen) {
    career = chosen;
    showGifts(page, career);
  });
  for (int i = 1; i <= Strengthening::classes; ++i)
    page.find("Image_redPoint_0" + std::to_string(i))->setVisible(false);
  for (int gift = 1; gift <= Gifts::count; ++gift) {
    Node& icon = *page.find(numbered("ProjectNode_", gift));
    fill(icon, "Image_giftIcon", "UI/icon/jineng/" + Gifts::row(career, gift).text("icon") + ".png");
    fill(icon, "Text_levelNumber", std::to_string(Gifts::level(career, gift)));
    icon.child("Sprite_black")->setVisible(!Gifts::isOpen(career, gift));
    icon.child("Image_select")->setVisible(false);
    icon.child("Image_gift_frame")->onTap([career = career, gift] { openGift(career, gift); });
  }
}
