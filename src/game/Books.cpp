/*
 * Keeps one book level for each class in the player's record and raises it against payment. A
 * level needs one more servant of the class with enough stars and grade, so the size of the class
 * is also the highest level.
 */
#include "game/Books.h"

#include <algorithm>

#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

std::string key(int career) {
  return "book" + std::to_string(career);
}

bool meets(int id) {
  const Record* own = Servants::find(id);
  return own && own->whole("stars") >= Books::neededStars && own->whole("grade") >= Books::neededGrade;
}

}  // namespace

int Books::level(int career) {
  return RoleData::get().player_info.whole(key(career));
}

std::vector<int> Books::servants(int career) {
  std::vector<int> ids;
  for (const auto& [id, servant] : ConfigData::table("st_servant")) {
    if (servant.whole("career") == career) ids.push_back(id);
  }
  // Both groups keep the order of the table, because the partition is stable.
  std::stable_partition(ids.begin(), ids.end(), Servants::find);
  return ids;
}

std::vector<Reward> Books::priceOf(int level) {
  // Level 3 costs 30 of the first item and 6 of the second.
  return {{30006, 10 * level}, {30007, 2 * level}};
}

void Books::raise(int career) {
  const std::vector<int> all = servants(career);
  const int now = level(career);
  if (now == static_cast<int>(all.size())) return Notices::say(Language::text("church", "highest"));
  // At level 2 a third servant has to qualify. Payment comes last, so a refusal costs nothing.
  if (now >= std::count_if(all.begin(), all.end(), meets))
    return Notices::say(
        Language::text("church", "bookShort", {ConfigData::get("st_career", career).text("name")}));
  if (pay(priceOf(now + 1))) RoleData::get().player_info.set(key(career), now + 1);
}

std::string Books::gain(int career, int level) {
  const Record& row = ConfigData::get("st_career", career);
  return row.text("book") + " +" + std::to_string(level * row.whole("book_step"));
}
