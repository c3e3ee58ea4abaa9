#include "game/Servants.h"

#include <algorithm>
#include <sstream>

#include "game/ConfigData.h"
#include "game/Growth.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"

namespace {

// How much stronger a servant is with each star, grade and rebirth.
constexpr double perStar = 0.15, perGrade = 0.08, perRebirth = 0.1;
constexpr int slots = 6;       // of equipment, which counts half a grade together
constexpr int talentGain = 5;  // percent

}  // namespace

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

Servants::Attributes Servants::attributesOf(const Record& servant) {
  static constexpr const char* names[] = {"life", "physical_attack", "magic_attack", "physical_defence",
                                          "magic_defence"};
  double worn = 0;
  for (int slot = 1; slot <= slots; ++slot) worn += servant.has("slot" + std::to_string(slot));
  const double strength = servant.number("level") *
                          (1 + perStar * servant.number("stars") + perRebirth * servant.number("reborn") +
                           perGrade * (gradeOf(servant).number("id") - 1 + worn / slots / 2));

  std::array<int, 5> percent = {100, 100, 100, 100, 100};
  for (int row = 1; row <= 4; ++row) {
    const std::string& talent = servant.text("talent" + std::to_string(row));
    if (talent.empty()) continue;
    const bool attack = talent == "attack";
    percent[attack ? PhysicalAttack : PhysicalDefence] += talentGain;
    percent[attack ? MagicAttack : MagicDefence] += talentGain;
  }
  for (Attribute which : {Life, PhysicalAttack, MagicAttack})
    percent[which] += refineGain * servant.whole("refine");
  const int strengthened = servant.whole("strengthen");
  for (const Milestone& milestone : milestones) {
    if (strengthened >= milestone.level) percent[milestone.attribute] += milestone.percent;
  }

  int attacks = strengthened * strengthenGain;
  for (int rune = 1; rune <= 5; ++rune) attacks += servant.whole("rune" + std::to_string(rune)) * runeGain;
  Attributes attributes;
  const Record& career = careerOf(servant.whole("id"));
  for (size_t i = 0; i < attributes.size(); ++i) {
    attributes[i] = static_cast<int>(career.number(names[i]) * strength * percent[i] / 100) +
                    servant.whole("breakthrough") * breakthroughGain[i];
  }
  attributes[PhysicalAttack] += attacks;
  attributes[MagicAttack] += attacks;
  return attributes;
}

int Servants::fightPowerOf(const Record& servant) {
  Attributes a = attributesOf(servant);
  return a[Life] / 2 + 4 * (a[PhysicalAttack] + a[MagicAttack] + a[PhysicalDefence] + a[MagicDefence]);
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

int Servants::listed(const Record& row, const std::string& name, int place) {
  std::istringstream numbers(row.text(name));
  int number = 0;
  while (place-- > 0) numbers >> number;
  return number;
}
