#include "app/Activity/fillMonthCards.h"

#include "app/shared/Alert.h"
#include "app/shared/Pieces.h"
#include "app/shared/Rewards.h"
#include "engine/nodes/Button.h"
#include "game/Calendar.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Vip.h"

namespace {

constexpr int days = 30, diamond = 2;

struct Card {
  const char *name, *title;
  int money, recharged, daily;  // the price, what it counts as, and what it gives a day
  const char* state;            // the label that tells how long it lasts
} const cards[] = {{"svip", "SVIP", 68, 680, 200, "Text_svipRemainTime_N"},
                   {"vip", "VIP", 30, 300, 100, "Text_01_N"}};

std::string value(const Card& card) {
  return std::string(card.name) + "_days";  // left, among the player's own
}

int daysLeft(const Card& card) {
  return RoleData::get().player_info.whole(value(card));
}

bool claimed(const Card& card) {
  return Calendar::done(card.name) > 0;
}

void showCard(const Layout& page, const Card& card) {
  int left = daysLeft(card);
  fill(*page.root, card.state,
       Language::text("activity", left ? "cardLeft" : "cardOffer", {card.title, std::to_string(left)}));
  fill(*page.root, std::string("Text_price_") + card.name + "_N", std::to_string(card.daily));
  auto& get = page.at<Button>(std::string("Button_get_") + card.name);
  get.setVisible(left > 0);
  get.setEnabled(!claimed(card));
  page.at(std::string("Button_buy_") + card.name).setVisible(left == 0);
}

void buy(const Layout& page, const Card& card) {
  Alert::show(Language::text("pay", "title"),
              Language::text("activity", "cardBuy", {std::to_string(card.money), card.title}),
              Alert::TYPE_YES_NO, [&page, &card](bool yes) {
                if (!yes) return;
                RoleData::get().player_info.set(value(card), days);
                showCard(page, card);
                recharge(card.recharged, 0);
              });
}

}  // namespace

void fillMonthCards(const Layout& page) {
  if (!page["Button_buy_svip"]) return;
  for (const Card& card : cards) {
    page.at(std::string("Button_buy_") + card.name).onTap([&page, &card] { buy(page, card); });
    page.at(std::string("Button_get_") + card.name).onTap([&page, &card] {
      if (claimed(card)) return;
      Calendar::count(card.name);
      showCard(page, card);
      giveRewards({{diamond, card.daily}});
    });
    showCard(page, card);
  }
}

bool hasBothMonthCards() {
  return daysLeft(cards[0]) > 0 && daysLeft(cards[1]) > 0;
}
