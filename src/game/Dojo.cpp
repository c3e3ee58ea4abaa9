/*
 * Turns the time servants spend at a place into experience. Each place keeps its servant, its
 * grade and "since", the moment up to which it has been paid out. Whatever changes the servant or
 * the grade calls collect first, so that past time is paid to the right servant at the old rate.
 * Medicines give experience at once and can be brewed into the next kind.
 */
#include "game/Dojo.h"

#include <algorithm>
#include <cmath>

#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/ServerTime.h"
#include "game/Vip.h"

namespace {

constexpr double secondsAnHour = 3600;
constexpr size_t brews = 4;
constexpr int medicinesForNext = 2;

Records& places() {
  return RoleData::get().dojo;
}

}  // namespace

const Record& Dojo::grade(size_t place) {
  return ConfigData::get("st_dojo", places()[place].whole("grade"));
}

int Dojo::vipFor(size_t place) {
  // The table's rows serve twice: by the place's number for the VIP level, and by the place's
  // grade for price and experience.
  return ConfigData::get("st_dojo", static_cast<int>(place) + 1).whole("vip");
}

int Dojo::placesWith(int vipLevel) {
  const ConfigData::Table& all = ConfigData::table("st_dojo");
  return static_cast<int>(std::count_if(
      all.begin(), all.end(), [vipLevel](const auto& row) { return row.second.whole("vip") <= vipLevel; }));
}

bool Dojo::isOpen(size_t place) {
  return vipLevel() >= vipFor(place);
}

Record* Dojo::trainee(size_t place) {
  return Servants::find(places()[place].whole("servant"));
}

int Dojo::placeOf(int servant) {
  for (size_t i = 0; i < places().size(); ++i) {
    if (places()[i].whole("servant") == servant) return static_cast<int>(i);
  }
  return -1;
}

void Dojo::collect() {
  const auto now = static_cast<double>(ServerTime::now());
  for (size_t i = 0; i < places().size(); ++i) {
    Record& place = places()[i];
    // A place that has no "since" yet starts with its "minutes" already passed: 30 put the start
    // 1800 seconds back.
    const double since = place.has("since") ? place.number("since") : now - 60 * place.number("minutes");
    const double anHour = grade(i).number("exp"), gained = std::floor(anHour * (now - since) / secondsAnHour);
    Record* servant = trainee(i);
    // Restarting the clock here keeps time without a trainee from being paid to whoever comes
    // next.
    if (!servant || gained < 0) {  // the clock may have been set back
      place.set("since", now);
    } else if (gained > 0) {
      Servants::train(*servant, gained);
      // At 100 an hour, 90 seconds are worth 2.5: the servant gets 2, "since" moves on by 72
      // seconds and the other 18 count next time. A gain above 0 also means that anHour is not 0,
      // so the division holds.
      place.set("since", since + gained / anHour * secondsAnHour);  // part of a point is not lost
    }
  }
}

void Dojo::send(size_t place, int servant) {
  collect();
  if (servant) Deeds::did("training");
  const int before = placeOf(servant);
  // A servant trains at one place at a time. Removing it first also works when it is sent to where
  // it already stands, as the next line puts it back.
  if (servant && before >= 0) places()[static_cast<size_t>(before)].remove("servant");
  places()[place].set("servant", servant);
  places()[place].set("since", static_cast<double>(ServerTime::now()));
}

void Dojo::upgrade(size_t place) {
  const Record& now = grade(place);
  // A grade without a "price" cannot be raised, and nothing is paid then.
  if (!now.has("price") || !pay({{Items::diamond, now.whole("price")}})) return;
  collect();
  places()[place].set("grade", now.whole("id") + 1);
}

bool Dojo::treat(size_t place, int medicine) {
  Record* servant = trainee(place);
  if (!servant) {
    Notices::say(Language::text("dojo", "nobody"));
    return false;
  }
  const Record& item = itemRecord(medicine);
  const int level = servant->whole("level");
  // A medicine has either a fixed "exp" or "hours", which count at the place's own rate: 8 hours
  // at 100 give 800.
  const double exp = item.has("exp") ? item.number("exp") : item.number("hours") * grade(place).number("exp");
  return Servants::teach(*servant, exp, {medicine, 1}) && servant->whole("level") > level;
}

std::optional<Dojo::Brew> Dojo::brewable() {
  // Stops at the third medicine, since the fourth is only ever a result and the fifth takes no
  // part.
  for (size_t i = 0; i + 1 < brews; ++i) {
    // Whole pairs only: 5 of a kind make 2 and need 4, and one stays in the bag.
    const int made = RoleData::get().amount(medicines[i]) / medicinesForNext;
    if (made) return Brew{i, made * medicinesForNext, made};
  }
  return {};
}

void Dojo::brew(const Brew& brew) {
  if (pay({{medicines[brew.from], brew.needed}})) giveRewards({{medicines[brew.from + 1], brew.made}});
}
