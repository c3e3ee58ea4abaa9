/*
 * Turns the elements of the skill table into a map from id to skill and hands out copies by id.
 * The constructor passes the attributes of an element one by one through `read`, whose complaints
 * it rethrows with the element attached. Lookups go through `battleData`, which leaves the loading
 * to `loadModule`.
 */
#include "fight/BattleData.h"

#include <stdexcept>
#include <string>

#include "engine/Attribute.h"
#include "engine/DataFile.h"
#include "engine/Log.h"
#include "engine/Modules.h"

namespace {

int within(const Attribute& attribute, int least, int most) {
  const int value = attribute.whole();
  if (value < least || value > most)
    throw std::invalid_argument(std::string(attribute.name()) + " is not from " + std::to_string(least) +
                                " to " + std::to_string(most));
  return value;
}

void read(const Attribute& attribute, Skill& skill) {
  switch (attribute.key) {
    case key("id"): skill.id = within(attribute, 1, 999999); break;
    case key("name"):
    case key("text"): break;
    case key("kind"):
      // The result is cast straight to the enum, so the words must stay in the order of the
      // enumerators. The same holds for the targets below.
      skill.kind = static_cast<Skill::Kind>(attribute.oneOf({"attack", "physical", "magic", "heal"}));
      break;
    case key("target"):
      skill.target = static_cast<Skill::Target>(attribute.oneOf(
          {"nearest", "row", "column", "back-row", "weakest", "any", "foes", "self", "friend", "friends"}));
      break;
    case key("power"): skill.power = within(attribute, 0, 10000); break;
    case key("growth"): skill.growth = within(attribute, 0, 1000); break;
    case key("hits"): skill.hits = within(attribute, 1, 10); break;
    case key("cooldown"): skill.cooldown = within(attribute, 1, 100); break;
    case key("anger"): skill.anger = within(attribute, -1000, 1000); break;
    default: throw std::invalid_argument("a skill has no " + std::string(attribute.name()));
  }
}

}  // namespace

BattleData::BattleData(const pugi::xml_node& root) {
  for (const pugi::xml_node element : root.children("skill")) {
    Skill skill;
    try {
      // Attributes may come in any order; one that is absent leaves the default of `Skill`.
      for (const pugi::xml_attribute each : element.attributes())
        read(Attribute(each.name(), each.value()), skill);
    } catch (const std::invalid_argument& error) {
      throw DataError(element, error.what());
    }
    // `within` admits no id below 1, so 0 means that the attribute was absent.
    if (skill.id == 0) throw DataError(element, "a skill has no id");
    if (!skills_.emplace(skill.id, skill).second)
      throw DataError(element, "skill " + std::to_string(skill.id) + " stands here a second time");
  }
}

Skill BattleData::skill(int id) const {
  if (const auto found = skills_.find(id); found != skills_.end()) return found->second;
  // The insertion succeeds only the first time, so an id is reported once however often it is
  // asked for.
  if (missing_.insert(id).second)
    logError("skill " + std::to_string(id) + " is unknown: a plain attack takes its place");
  Skill plain;
  // Keeps the id asked for, so that events and cool-downs still name it.
  plain.id = id;
  return plain;
}

std::shared_ptr<const BattleData> battleData() {
  return loadModule<BattleData>("BattleData", [](const std::string&) {
    std::shared_ptr<BattleData> data;
    readDataFile("st_skill.xml",
                 [&](const pugi::xml_node& root) { data = std::make_shared<BattleData>(root); });
    return data;
  });
}
