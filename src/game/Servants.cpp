/*
 * Works on the servant records in RoleData, with costs and limits looked up in the config tables.
 * Summoning and new stars are paid in fragments, teaching in items, all through pay, which tells
 * what is missing. The record is changed after pay has agreed. Training is bounded by room, which
 * ties a servant's level to the player's.
 */
#include "game/Servants.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "game/ConfigData.h"
#include "game/Growth.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/RoleData.h"

Record* Servants::find(int id) {
  return RoleData::get().servants.find(id);
}

void Servants::add(int id) {
  Record servant;
  for (const char* value : {"level", "stars", "grade"}) servant.set(value, 1);
  servant.set("id", id);
  RoleData::get().servants.add(servant);
}

bool Servants::summon(int id) {
  const int fragment = fragmentOf(id);
  // A servant the player already has is refused before any fragments are taken.
  if (find(id) || !pay({{fragment, itemRecord(fragment).whole("needed")}})) return false;
  add(id);
  return true;
}

// Adds up what each level needs up to and including the player's, less what is gathered and 1. At
// level 3 with 20 gathered, a player on level 4 and needs of 100 and 120, that leaves 199.
double Servants::room(const Record& servant) {
  double exp = -1 - servant.number("exp");  // the next level waits for the player
  for (int level = servant.whole("level"); level <= RoleData::get().player_info.whole("level"); ++level)
    exp += ConfigData::get("st_player_level_config", level).number("exp");
  // A servant above the player's level skips the loop and would end below zero.
  return std::max(0.0, exp);
}

void Servants::train(Record& servant, double exp) {
  ::train(servant, std::min(exp, room(servant)));
}

// Here exp is what one item brings and must be above 0, as it divides the room left.
bool Servants::teach(Record& servant, double exp, Reward price) {
  const std::string& name = ConfigData::get("st_servant", servant.whole("id")).text("name");
  const double left = onLastLevel(servant) ? 0 : room(servant);
  if (left == 0) {
    Notices::say(Language::text("hero", onLastLevel(servant) ? "highestLevel" : "levelCapped", {name}));
    return false;
  }
  // With room for 250 and 100 from each, five offered items become three.
  price.amount = static_cast<int>(std::min<double>(price.amount, std::ceil(left / exp)));
  if (!pay({price})) return false;
  // The last item may bring more than fits: three of 100 teach 250, and the message names that
  // figure.
  const double learned = std::min(left, exp * price.amount);
  Servants::train(servant, learned);
  Notices::say(Language::text("hero", "trained", {name, std::to_string(static_cast<int>(learned))}));
  return true;
}

int Servants::lookOf(int id) {
  const Record* servant = find(id);
  const int outfit = servant ? servant->whole("outfit") : 0;
  // An outfit counts when its row names a servant; otherwise, as with 0 for none worn, the
  // servant's own number is used.
  return ConfigData::get("st_outfit", outfit).has("servant") ? outfit : id;
}

const Record& Servants::careerOf(int id) {
  return ConfigData::get("st_career", ConfigData::get("st_servant", id).whole("career"));
}

const Record& Servants::gradeOf(const Record& servant) {
  // A record without a grade is treated as grade 1.
  return ConfigData::get("st_grade", std::max(1, servant.whole("grade")));
}

int Servants::fragmentOf(int whole) {
  // Goes through the item table on each call until an item "makes" the wanted one.
  for (const auto& [id, item] : ConfigData::table("st_item")) {
    if (item.whole("makes") == whole) return id;
  }
  return 0;
}

int Servants::fragmentsForStar(const Record& servant) {
  // Looks at the row of the next star: a servant with 2 stars reads row 3.
  return ConfigData::get("st_star", servant.whole("stars") + 1).whole("fragments");
}

bool Servants::addStar(Record& servant) {
  const int fragments = fragmentsForStar(servant);
  // No fragments listed means no further star, and the answer is false without a notice.
  if (!fragments || !pay({{fragmentOf(servant.whole("id")), fragments}})) return false;
  servant.add("stars", 1);
  return true;
}

void Servants::chooseTalent(Record& servant, int talent, const std::string& choice) {
  // Talent 1 needs 2 stars, talent 2 needs 3.
  const int stars = starsForTalent(talent);
  if (servant.whole("stars") < stars)
    return Notices::say(Language::text("hero", "talentLocked", {std::to_string(stars)}));
  servant.set("talent" + std::to_string(talent), choice);
}

// Reads number after number until the place is reached: "12 7 30" with place 2 gives 7. A list
// that ends sooner gives 0.
int Servants::listed(const Record& row, const std::string& name, int place) {
  const std::string& numbers = row.text(name);
  const char *next = numbers.data(), *end = next + numbers.size();
  int number = 0;
  while (place-- > 0) {
    // from_chars does not skip leading spaces itself and would report an error at them.
    next = std::find_if(next, end, [](char c) { return c != ' '; });
    const auto [after, error] = std::from_chars(next, end, number);
    if (error != std::errc()) return 0;
    next = after;
  }
  return number;
}
