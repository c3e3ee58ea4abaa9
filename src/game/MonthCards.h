#pragma once

#include <array>

// The two month cards: once bought, each gives diamonds every day.
namespace MonthCards {

struct Card {
  const char *name, *title;
  int money;      // its price
  int recharged;  // the diamonds that it brings at once
  int daily;      // and on every day of its month
};
constexpr std::array<Card, 2> cards = {{{"svip", "SVIP", 68, 680, 200}, {"vip", "VIP", 30, 300, 100}}};

int daysLeft(const Card& card);  // today being one of them
void buy(const Card& card);

bool claimed(const Card& card);  // today's diamonds
void claim(const Card& card);

void passDays();  // lets the days that have gone by count

}  // namespace MonthCards
