/*
 * Wires the buy and claim buttons once, then returns a function that redraws texts and button
 * states for the cards in MonthCards::cards. A tap to buy passes through a yes/no question first,
 * while a claim goes straight to MonthCards. Neither handler redraws the page, so the caller runs
 * the returned function for that. It keeps a reference to the page, which must outlive it.
 */
#include "app/Activity/fillMonthCards.h"

#include "app/shared/Alert.h"
#include "app/shared/Pieces.h"
#include "engine/nodes/Button.h"
#include "game/Language.h"
#include "game/MonthCards.h"
#include "game/ServerTime.h"

namespace {

using MonthCards::Card;

std::string named(const char* node, const Card& card) {
  return std::string(node) + card.name;
}

// The line above a card's diamonds: what it offers, or how long it lasts.
std::string line(const Card& card) {
  const int left = MonthCards::daysLeft(card);
  // The running day is counted in left, so it is taken off and told in hours: 30 days with 7200
  // seconds of today left give 29 and (7200 - 1) / 3600 = 1.
  return left ? Language::text("activity", "cardLeft",
                               {card.title, std::to_string(left - 1),
                                std::to_string((ServerTime::leftOfDay() - 1) / 3600)})
              : Language::text("activity", "cardOffer", {card.title});
}

void showCard(const Layout& page, const Card& card) {
  const bool bought = MonthCards::daysLeft(card) > 0;
  // This compares addresses, so card must be the element of MonthCards::cards itself; a copy would
  // never count as the first.
  const bool first = &card == &MonthCards::cards.front();
  fill(*page.root, first ? "Text_svipRemainTime_N" : "Text_01_N", line(card));
  fill(*page.root, named("Text_price_", card) + "_N", std::to_string(card.daily));
  auto& get = page.at<Button>(named("Button_get_", card));
  get.setVisible(bought);
  get.setEnabled(!MonthCards::claimed(card));
  page.at(named("Button_buy_", card)).setVisible(!bought);
}

void offer(const Card& card) {
  Alert::show(Language::text("pay", "title"),
              Language::text("activity", "cardBuy",
                             {std::to_string(card.money), card.title, std::to_string(card.recharged),
                              std::to_string(card.daily)}),
              Alert::TYPE_YES_NO, [&card](bool yes) {
                if (yes) MonthCards::buy(card);
              });
}

}  // namespace

std::function<void()> fillMonthCards(const Layout& page) {
  if (!page["Button_buy_svip"]) return [] {};
  for (const Card& card : MonthCards::cards) {
    page.at(named("Button_buy_", card)).onTap([&card] { offer(card); });
    page.at(named("Button_get_", card)).onTap([&card] { MonthCards::claim(card); });
  }
  return [&page] {
    for (const Card& card : MonthCards::cards) showCard(page, card);
  };
}
