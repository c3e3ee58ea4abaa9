/*
 * Holds one battle in memory for developers to edit, and turns its units and masters into texts
 * and back. The state is a Kept, filled from an XML file in the writable folder or, where that
 * fails, from the player's team against a sample row. Texts go through unitOf and masterOf, which
 * check them and throw before anything is stored; textsOf and TestBattle::master go the other way,
 * for editing as well as for saving. Edits stay in memory until save writes them out.
 */
#include "game/TestBattle.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

#include "engine/DataFile.h"
#include "engine/FileUtils.h"
#include "engine/Log.h"
#include "game/Battles.h"
#include "game/ConfigData.h"
#include "game/Game.h"
#include "game/Language.h"
#include "game/Masters.h"
#include "game/Servants.h"
#include "game/Skills.h"
#include "game/typedNumber.h"

namespace {

// Indexed by ATTRTYPE, so the order has to follow that enumeration; an enumerator without a name
// here would leave a null pointer at the end. The names are also attributes of the saved file:
// after a rename, unitOf finds nothing under the new name in an older file and takes 0.
constexpr const char* attributeNames[attrTypeCount] = {"HP",
                                                       "VIOLEVEL",
                                                       "SPEED",
                                                       "SECOND_ACTION",
                                                       "ANGER",
                                                       "WULI_ATTACK",
                                                       "MOFA_ATTACK",
                                                       "WULI_DEFEND",
                                                       "MOFA_DEFEND",
                                                       "BAOJI_LEVEL",
                                                       "BAOJIHURT_ADDON_RATE",
                                                       "MINGZHONG_LEVEL",
                                                       "SHANGBI_LEVEL",
                                                       "GEDANG_LEVEL",
                                                       "RANGXING_RATE",
                                                       "HURT_ADDON_RATE",
                                                       "HURT_REDUCE_RATE",
                                                       "RECOVERY",
                                                       "SUPERSKILL_RATE",
                                                       "PVP_HURTADDON",
                                                       "PVP_HURTREDUCE",
                                                       "CUREUP",
                                                       "RENGXING_TENACITY",
                                                       "STR_ED",
                                                       "STR_HR",
                                                       "ATS_ED",
                                                       "ATS_HR"};

constexpr int sample = 1;  // of the table "st_fight"
constexpr int most = 1'000'000'000, mostLevel = 999, fullAnger = 1000, mostRounds = 30, mostStrips = 999;
constexpr int usualStars = 3;

std::string file() {
  return writablePath() + "test_battle.xml";
}

// Leaves out level 1, and skillOf sets no level when there is no colon, so the two have to change
// together.
std::string textOf(SkillPair skill) {
  return std::to_string(skill.skill_id) +
         (skill.skill_level == 1 ? "" : ":" + std::to_string(skill.skill_level));
}

SkillPair skillOf(const std::string& text) {
  // Without a colon find gives npos, so substr takes the whole text as the id and the level stays
  // at the default of SkillPair.
  const size_t colon = text.find(':');
  SkillPair skill{typedNumber(text.substr(0, colon), 1, 999999)};
  if (colon != std::string::npos) skill.skill_level = typedNumber(text.substr(colon + 1), 1, mostLevel);
  // Being in range is not enough: the skill needs a row in the table, which shows by its "id".
  if (!ConfigData::get("st_skill", skill.skill_id).has("id"))
    throw std::invalid_argument(Language::text("test", "noSkill", {std::to_string(skill.skill_id)}));
  return skill;
}

// The reverse of unitOf. A missing debut or boss strip is written as 0, which unitOf takes for
// "none"; a missing f_skill gets no text at all, since any text there would be read as a skill.
Record textsOf(const BattleUnit& unit) {
  Record texts;
  const std::pair<const char*, int> numbers[] = {{"id", unit.id},
                                                 {"static_id", unit.static_id.value_or(0)},
                                                 {"level", unit.level},
                                                 {"career", unit.career},
                                                 {"cur_hp", unit.cur_hp},
                                                 {"cur_anger", unit.cur_anger},
                                                 {"debut", unit.exeunt ? unit.exeunt->debut : 0},
                                                 {"scene", unit.exeunt ? unit.exeunt->scene : 0},
                                                 {"boss_hp_strip", unit.boss ? unit.boss->boss_hp_strip : 0}};
  for (auto [name, value] : numbers) texts.set(name, value);
  for (size_t i = 0; i < attrTypeCount; ++i)
    texts.set(attributeNames[i], unit.attr[static_cast<ATTRTYPE>(i)]);
  texts.set("normal_skill", textOf(unit.normal_skill));
  texts.set("s_skill", textOf(unit.s_skill));
  if (unit.f_skill) texts.set("f_skill", textOf(*unit.f_skill));
  std::string skills;
  for (SkillPair skill : unit.skills) skills += (skills.empty() ? "" : ",") + textOf(skill);
  texts.set("skills", skills);
  return texts;
}

// Builds the whole unit before anybody stores it, so a wrong value throws while the battle is
// still as it was.
BattleUnit unitOf(const Record& texts) {
  // The lower bound doubles as the default for an empty text: a missing level becomes 1, a missing
  // attribute 0. The parameter `most` hides the constant of that name.
  const auto number = [&texts](const char* name, int least, int most) {
    return texts.text(name).empty() ? least : typedNumber(texts.text(name), least, most);
  };
  BattleUnit unit;
  unit.id = number("id", 1, 6);
  unit.static_id = number("static_id", 1, 999999);
  // The static_id has to be read by now, since the class and the usual skills are looked up by it.
  const Record& career = Servants::careerOf(*unit.static_id);
  if (!career.has("id"))
    throw std::invalid_argument(Language::text("test", "noServant", {std::to_string(*unit.static_id)}));
  unit.career = texts.text("career").empty() ? career.whole("id") : number("career", 1, Servants::careers);
  unit.level = number("level", 1, mostLevel);
  unit.cur_hp = number("cur_hp", 1, most);
  unit.cur_anger = number("cur_anger", 0, fullAnger);
  for (size_t i = 0; i < attrTypeCount; ++i)
    unit.attr[static_cast<ATTRTYPE>(i)] = number(attributeNames[i], 0, most);

  // Without a word the servant strikes as its class does.
  const auto skill = [&](const char* name, int place) {
    return texts.text(name).empty() ? SkillPair{Skills::row(*unit.static_id, place).whole("id")}
                                    : skillOf(texts.text(name));
  };
  unit.normal_skill = skill("normal_skill", Skills::normal);
  unit.s_skill = skill("s_skill", Skills::big);
  if (!texts.text("f_skill").empty()) unit.f_skill = skillOf(texts.text("f_skill"));
  // An empty text yields no pieces, so a unit without further skills gets an empty list.
  std::istringstream skills(texts.text("skills"));
  for (std::string one; std::getline(skills, one, ',');) unit.skills.push_back(skillOf(one));
  // A debut of 0 leaves exeunt unset, and then the scene is not even read.
  if (const int debut = number("debut", 0, mostRounds)) unit.exeunt = {number("scene", 0, 999), debut};
  if (const int strips = number("boss_hp_strip", 0, mostStrips)) unit.boss = {strips};
  return unit;
}

// Needs a "master_id" with a row in the table of masters; link, skill and curse may be empty. An
// empty link becomes 1.
BattleMaster masterOf(const Record& texts) {
  Record master;
  master.set("id", typedNumber(texts.text("master_id"), 1, 999999));
  // The texts carry no stars, so the usual number goes into the record from which Masters works
  // out a skill or curse that was not given.
  master.set("stars", usualStars);
  if (!Masters::row(master.whole("id")).has("id"))
    throw std::invalid_argument(Language::text("test", "noMaster", {texts.text("master_id")}));
  return {texts.text("link").empty() ? 1 : typedNumber(texts.text("link"), 1, 6),
          texts.text("skill").empty() ? Masters::skill(master) : skillOf(texts.text("skill")),
          texts.text("curse").empty() ? Masters::curse(master) : skillOf(texts.text("curse"))};
}

// A place holds one unit: whoever has the same id goes first, and the new one joins at the end of
// the list, whatever its place. The unit must not be an element of side.units itself, because
// erasing would move or destroy it.
void put(BattleSide& side, const BattleUnit& unit) {
  std::erase_if(side.units, [&unit](const BattleUnit& other) { return other.id == unit.id; });
  side.units.push_back(unit);
}

void put(BattleSide& side, const Record& master) {
  // masterOf may throw, and does so before the assignment, so the master and master_id change
  // together or not at all.
  side.master = masterOf(master);
  side.master_id = master.whole("master_id");
}

BattleRecord usualBattle() {
  BattleRecord battle = Battles::against(ConfigData::get("st_fight", sample));
  battle.own.holySoul.reset();  // nobody could see or change it
  battle.seed = 0;
  return battle;
}

// The battle being edited. The constructor leaves a complete one behind, whatever state the file
// is in.
struct Kept {
  Kept() {
    pugi::xml_document document;
    // A file that cannot be loaded, as before the first save, leads silently to the usual battle;
    // one with a wrong value is logged first. In both cases control falls through to the end of
    // the constructor.
    if (document.load_file(file().c_str())) {
      try {
        read(document.document_element());
        return;
      } catch (const std::invalid_argument& error) {
        logError(file() + ": " + error.what());
      }
    }
    battle = usualBattle();
  }
  void read(const pugi::xml_node& root) {
    // Read into a local battle and copied at the end, so that an exception halfway leaves no
    // mixture of saved and missing units.
    BattleRecord saved;
    saved.seed = root.attribute("seed").as_int();
    // Sides are told apart by order alone: the first element is the player's, whatever follows
    // goes to the enemy. The save function has to write them in that order.
    BattleSide* side = &saved.own;
    for (const pugi::xml_node& element : root.children("side")) {
      for (const pugi::xml_node& unit : element.children("unit")) put(*side, unitOf(Record(unit)));
      if (const pugi::xml_node master = element.child("master")) put(*side, Record(master));
      side = &saved.enemy;
    }
    battle = saved;
  }
  // 0 is the player's side; any other number gives the enemy's.
  BattleSide& side(int number) { return number == 0 ? battle.own : battle.enemy; }

  BattleRecord battle;
};

Kept& kept() {
  return Game::state<Kept>();
}

}  // namespace

const BattleRecord& TestBattle::get() {
  return kept().battle;
}

void TestBattle::setSeed(int seed) {
  kept().battle.seed = seed;
}

void TestBattle::takeTeam() {
  // Builds a whole usual battle but takes one side of it, so the foes and the seed stay as they
  // were edited. The holy soul is already removed there.
  kept().battle.own = usualBattle().own;
  changed();
}

bool TestBattle::save() {
  pugi::xml_document document;
  pugi::xml_node root = document.append_child("battle");
  // Each text becomes an attribute under its own name, the form in which Record is built from a
  // node again in Kept::read.
  const auto write = [](pugi::xml_node element, const Record& texts) {
    for (const auto& [name, value] : texts) element.append_attribute(name.c_str()) = value.c_str();
  };
  root.append_attribute("seed") = get().seed;
  for (int side : {0, 1}) {
    pugi::xml_node element = root.append_child("side");
    for (const BattleUnit& unit : kept().side(side).units) write(element.append_child("unit"), textsOf(unit));
    if (kept().side(side).master) write(element.append_child("master"), master(side));
  }
  return writeDataFile(file(), document);
}

Record TestBattle::unit(int side, int place) {
  for (const BattleUnit& unit : kept().side(side).units)
    if (unit.id == place) return textsOf(unit);
  return {};
}

Record TestBattle::master(int side) {
  Record texts;
  const BattleSide& team = kept().side(side);
  if (!team.master) return texts;
  texts.set("master_id", team.master_id);
  texts.set("link", team.master->link);
  texts.set("skill", textOf(team.master->normal_skill));
  texts.set("curse", textOf(team.master->curse));
  return texts;
}

// The place is emptied or filled, with the unit made by unitOf before the list is touched.
void TestBattle::setUnit(int side, int place, const Record& texts) {
  std::vector<BattleUnit>& units = kept().side(side).units;
  if (texts.text("static_id").empty()) {
    std::erase_if(units, [place](const BattleUnit& unit) { return unit.id == place; });
  } else {
    Record placed = texts;
    // The place decides, not an "id" among the texts, which may come from a unit copied from
    // elsewhere.
    placed.set("id", place);
    put(kept().side(side), unitOf(placed));
  }
  changed();
}

void TestBattle::setMaster(int side, const Record& texts) {
  BattleSide& team = kept().side(side);
  if (texts.text("master_id").empty()) {
    // Both fields go together, as the master_id is kept beside the master and not inside it.
    team.master.reset();
    team.master_id = 0;
  } else {
    put(team, texts);
  }
  changed();
}
