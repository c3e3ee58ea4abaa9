#pragma once

#include "game/Record.h"

// The seven-day event. Its days are the first seven on which the player comes; each has rewards for coming
// and for what is recharged on it, and an offer at half price. They are rows of the table "st_seven_day".
namespace SevenDays {

constexpr int days = 7;

enum Kind {
  Coming = 0,
  Recharging = 10,
  Offer = 20,
  AllDays = 30
};  // a day's row is its number after one of these
const Record& row(Kind kind, int day = 0);

int today();  // above seven once the event is over
int recharged(int day);
int price(const Record& offer);  // diamonds

enum class State { NotYet, Open, Taken, Over };
State state(Kind kind, int day = 0);
void claim(Kind kind, int day = 0);  // tells the player what is missing

void close();  // sends what has been earned but not claimed, once the event is over

}  // namespace SevenDays
