#include "fight/BattleData.h"

#include <utility>

#include "engine/Attribute.h"
#include "engine/DataFile.h"
#include "engine/Log.h"

namespace {

int within(const Attribute& attribute, int least, int most) {
  const int value = attribute.whole();
  if (value < least || value > most)
    throw std::invalid_argument(std::string(attribute.name()) + " is not from " + std::to_string(least) +
                                " to " + std::to_string(most));
  return value;
}

void read(const Attribute& attribute, Skill& skill, SkillText& text) {
  switch (attribute.key) {
    case key("id"):
      skill.id = within(attribute, 1, 999999);
      break;
    case key("name"):
      text.name = attribute.text();
      break;
    case key("about"):
      text.about = attribute.text();
      break;
    case key("kind"):
      skill.kind = static_cast<Skill::Kind>(attribute.oneOf({"attack", "physical", "magic", "heal"}));
      break;
    case key("target"):
      skill.target = static_cast<Skill::Target>(attribute.oneOf(
          {"nearest", "row", "column", "back-row", "weakest", "any", "foes", "self", "friend", "friends"}));
      break;
    case key("power"):
      skill.power = within(attribute, 0, 10000);
      break;
    case key("growth"):
      skill.growth = within(attribute, 0, 1000);
      break;
    case key("hits"):
      skill.hits = within(attribute, 1, 10);
      break;
    case key("cooldown"):
      skill.cooldown = within(attribute, 1, 100);
      break;
    case key("anger"):
      skill.anger = within(attribute, -1000, 1000);
      break;
    default:
      throw std::invalid_argument("a skill has no " + std::string(attribute.name()));
  }
}

}  // namespace

BattleData& BattleData::shared() {
  static BattleData data;
  return data;
}

void BattleData::load() {
  readDataFile("skills.xml", [this](pugi::xml_node root) {
    std::unordered_map<int, Entry> entries;
    for (const pugi::xml_node element : root.children("skill")) {
      Entry entry;
      try {
        for (const pugi::xml_attribute each : element.attributes())
          read(Attribute(each.name(), each.value()), entry.skill, entry.text);
      } catch (const std::invalid_argument& error) {
        throw DataError(element, error.what());
      }
      if (entry.skill.id == 0) throw DataError(element, "a skill has no id");
      if (!entries.try_emplace(entry.skill.id, entry).second)
        throw DataError(element, "skill " + std::to_string(entry.skill.id) + " stands here a second time");
    }
    entries_ = std::move(entries);
  });
  missing_.clear();
}

Skill BattleData::skill(int id) {
  if (const auto found = entries_.find(id); found != entries_.end()) return found->second.skill;
  if (missing_.insert(id).second)
    logError("skill " + std::to_string(id) + " is unknown: a plain attack takes its place");
  Skill plain;
  plain.id = id;
  return plain;
}

const SkillText& BattleData::text(int id) const {
  static const SkillText none;
  const auto found = entries_.find(id);
  return found == entries_.end() ? none : found->second.text;
}
