#include "game/Servants.h"

#include <algorithm>
#include <sstream>

#include "game/ConfigData.h"
#include "game/Growth.h"
#include "game/Language.h"
#include "game/Notices.h"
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

void Servants::teach(Record& servant, double exp) {
  train(servant, exp);
  const std::string& name = ConfigData::get("st_servant", servant.whole("id")).text("name");
  Notices::say(Language::text("hero", "trained", {name, std::to_string(static_cast<int>(exp))}));
}

int Servants::lookOf(int id) {
  const Record* servant = find(id);
  const int outfit = servant ? servant->whole("outfit") : 0;
  return ConfigData::get("st_outfit", outfit).has("servant") ? outfit : id;
}

const Record& Servants::careerOf(int id) {
  return ConfigData::get("st_career", ConfigData::get("st_servant", id).whole("career"));
}

const Record& Servants::gradeOf(const Record& servant) {
  return ConfigData::get("st_grade", std::max(1, servant.whole("grade")));
}

int Servants::fragmentOf(int whole) {
  for (const auto& [id, item] : ConfigData::table("st_item")) {
    if (item.whole("makes") == whole) return id;
  }
  return 0;
}

int Servants::fragmentsForStar(const Record& servant) {
  return ConfigData::get("st_star", servant.whole("stars") + 1).whole("fragments");
}

int Servants::treasureOf(int id) {
  for (const auto& [item, row] : ConfigData::table("st_item")) {
    if (row.text("kind") == "treasure" && row.whole("servant") == id) return item;
  }
  return 0;
}

int Servants::listed(const Record& row, const std::string& name, int place) {
  std::istringstream numbers(row.text(name));
  int number = 0;
  while (place-- > 0) numbers >> number;
  return number;
}
