#pragma once

#include "game/Record.h"

// Pages to sign once a day: each day's reward is a row of the table "st_sign_in", taken in their order.
namespace SignIn {

enum class Page {
  Month,     // as many rewards as the month has days
  Recharge,  // on days on which the player recharges; begins anew at its end
  Newcomer,  // seven, once
};

int days(Page page);
int done(Page page);                       // the rewards taken
bool ready(Page page);                     // whether the next one can still be taken today
const Record& reward(Page page, int day);  // days count from 0

void sign(Page page);

}  // namespace SignIn
