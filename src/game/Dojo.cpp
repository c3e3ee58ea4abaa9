#include "game/Dojo.h"

#include <cmath>

#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Growth.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/ServerTime.h"

namespace {

constexpr double secondsAnHour = 3600;

Records& places() {
  return RoleData::get().dojo;
}

}  // namespace

const Record& Dojo::grade(size_t place) {
  return ConfigData::get("st_dojo", places()[place].whole("grade"));
}

int Dojo::vipFor(size_t place) {
  return ConfigData::get("st_dojo", static_cast<int>(place) + 1).whole("vip");
}

bool Dojo::isOpen(size_t place) {
  return RoleData::get().player_info.whole("vip") >= vipFor(place);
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
    const double since = place.has("since") ? place.number("since") : now - 60 * place.number("minutes");
    const double gained = std::floor(grade(i).number("exp") * (now - since) / secondsAnHour);
    Record* servant = trainee(i);
    if (servant && gained < 1) continue;  // less than a point is not lost
    if (servant) train(*servant, gained);
    place.set("since", now);
  }
}

void Dojo::send(size_t place, int servant) {
  collect();
  if (servant) Deeds::did("training");
  const int before = placeOf(servant);
  if (servant && before >= 0) places()[static_cast<size_t>(before)].remove("servant");
  places()[place].set("servant", servant);
  places()[place].set("since", static_cast<double>(ServerTime::now()));
}

void Dojo::upgrade(size_t place) {
  collect();
  places()[place].set("grade", places()[place].whole("grade") + 1);
}
