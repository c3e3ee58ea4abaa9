#include "fight/BattleData.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <iostream>
#include <iterator>
#include <pugixml.hpp>
#include <stdexcept>
#include <string_view>

namespace {

constexpr std::pair<std::string_view, Skill::Kind> kinds[] = {
    {"attack", Skill::Kind::Attack},
    {"physical", Skill::Kind::Physical},
    {"magic", Skill::Kind::Magic},
    {"heal", Skill::Kind::Heal},
};

constexpr std::pair<std::string_view, Skill::Target> targets[] = {
    {"nearest", Skill::Target::Nearest}, {"row", Skill::Target::Row},
    {"column", Skill::Target::Column},   {"back-row", Skill::Target::BackRow},
    {"weakest", Skill::Target::Weakest}, {"any", Skill::Target::Any},
    {"foes", Skill::Target::Foes},       {"self", Skill::Target::Self},
    {"friend", Skill::Target::Friend},   {"friends", Skill::Target::Friends},
};

std::string readFile(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  if (!file) throw std::runtime_error(path + ": cannot be read");
  return {std::istreambuf_iterator<char>(file), {}};
}

int number(pugi::xml_node node, const char* name, int fallback, int least, int most) {
  const pugi::xml_attribute attribute = node.attribute(name);
  if (!attribute) return fallback;
  const std::string_view text = attribute.value();
  int value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size() || value < least || value > most)
    throw std::invalid_argument(std::string(name) + " is not a number from " + std::to_string(least) +
                                " to " + std::to_string(most));
  return value;
}

template <typename Value, std::size_t size>
Value choice(pugi::xml_node node, const char* name, const std::pair<std::string_view, Value> (&choices)[size],
             Value fallback) {
  const pugi::xml_attribute attribute = node.attribute(name);
  if (!attribute) return fallback;
  for (const auto& [word, value] : choices)
    if (word == attribute.value()) return value;
  throw std::invalid_argument("no " + std::string(name) + " is called \"" + attribute.value() + "\"");
}

Skill readSkill(pugi::xml_node node) {
  Skill skill;
  skill.id = number(node, "id", 0, 1, 999999);
  if (skill.id == 0) throw std::invalid_argument("a skill has no id");
  skill.kind = choice(node, "kind", kinds, skill.kind);
  skill.target = choice(node, "target", targets, skill.target);
  skill.power = number(node, "power", skill.power, 0, 10000);
  skill.growth = number(node, "growth", skill.growth, 0, 1000);
  skill.hits = number(node, "hits", skill.hits, 1, 10);
  skill.cooldown = number(node, "cooldown", skill.cooldown, 1, 100);
  skill.anger = number(node, "anger", skill.anger, -1000, 1000);
  return skill;
}

}  // namespace

BattleData& BattleData::shared() {
  static BattleData data;
  return data;
}

void BattleData::load(const std::string& path) {
  const std::string file = readFile(path);
  const auto fail = [&](std::ptrdiff_t offset, const std::string& cause) {
    offset = std::clamp<std::ptrdiff_t>(offset, 0, file.size());
    const auto line = 1 + std::count(file.begin(), file.begin() + offset, '\n');
    throw std::runtime_error(path + ":" + std::to_string(line) + ": " + cause);
  };

  pugi::xml_document document;
  if (const auto parsed = document.load_buffer(file.data(), file.size()); !parsed)
    fail(parsed.offset, parsed.description());

  std::unordered_map<int, Entry> entries;
  for (const pugi::xml_node node : document.child("skills").children("skill")) {
    try {
      const Skill skill = readSkill(node);
      const SkillText text{node.attribute("name").value(), node.attribute("about").value()};
      if (!entries.try_emplace(skill.id, Entry{skill, text}).second)
        throw std::invalid_argument("skill " + std::to_string(skill.id) + " stands here a second time");
    } catch (const std::invalid_argument& error) {
      fail(node.offset_debug(), error.what());
    }
  }
  entries_ = std::move(entries);
  missing_.clear();
}

Skill BattleData::skill(int id) {
  if (const auto found = entries_.find(id); found != entries_.end()) return found->second.skill;
  if (missing_.insert(id).second)
    std::cerr << "skill " << id << " is unknown: a plain attack takes its place\n";
  Skill plain;
  plain.id = id;
  return plain;
}

const SkillText& BattleData::text(int id) const {
  static const SkillText none;
  const auto found = entries_.find(id);
  return found == entries_.end() ? none : found->second.text;
}
