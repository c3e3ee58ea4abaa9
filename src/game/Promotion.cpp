/*
 * Watches the week's recharges and, once they reach the charge, mails the featured servant's
 * fragments. A counter that renews with the week marks the offer as kept.
 */
#include "game/Promotion.h"

#include <string>
#include <utility>

#include "game/Activities.h"
#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Game.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Mails.h"
#include "game/Servants.h"

namespace {

constexpr const char* promise = "promotion";

struct Told {
  bool once = false;
};

}  // namespace

int Promotion::servant() {
  return Activities::featuredServant();
}

bool Promotion::announce() {
  // The flag is set only while the offer is open, since kept is asked first.
  return !kept() && !std::exchange(Game::state<Told>().once, true);
}

bool Promotion::kept() {
  return Calendar::done(promise) > 0;
}

void Promotion::keep() {
  if (kept() || Deeds::thisWeek("recharge") < charge) return;
  // Counted before the mail goes out, so that the next call in this week stops above.
  Calendar::count(promise, 1, Calendar::Renews::Week);
  const int fragment = Servants::fragmentOf(servant());
  int amount = itemRecord(fragment).whole("needed");
  // Adds the rows for stars 2 to 5 to what the servant itself needs.
  for (int star = 2; star <= stars; ++star) amount += ConfigData::get("st_star", star).whole("fragments");
  Mails::send(
      Language::text("main", "offerTheme"), Language::text("main", "system"),
      Language::text("main", "offerMail", {itemRecord(servant()).text("name"), std::to_string(stars)}),
      {{fragment, amount}});
}
