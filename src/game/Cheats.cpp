/*
 * Turns typed text into changes to the player's items, servants, masters and level, and explains a
 * servant's strength line by line. Numbers go through `typedNumber` with their limits, and what
 * does not exist or fit is refused by an exception with a translated message. Input is read before
 * the data is touched, so a refusal leaves things as they were.
 */
#include "game/Cheats.h"

#include <stdexcept>

#include "game/ConfigData.h"
#include "game/Equipment.h"
#include "game/Language.h"
#include "game/Masters.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/Strength.h"
#include "game/typedNumber.h"

namespace {

constexpr int most = 1'000'000'000, talents = 4;

// Used as the highest level or grade, which fits as long as a table's rows are numbered from 1
// without gaps.
int rows(const char* table) {
  return static_cast<int>(ConfigData::table(table).size());
}

[[noreturn]] void refuse(const char* why, const std::string& about) {
  throw std::invalid_argument(Language::text("test", why, {about}));
}

int typedServant(const std::string& id) {
  const int number = typedNumber(id, 1, 999999);
  if (!Servants::careerOf(number).has("id")) refuse("noServant", id);
  return number;
}

void give(int id, int stars, int grade) {
  // `find` has to succeed afterwards, so a missing servant is added first. One already there keeps
  // everything but stars and grade, which may also fall.
  if (!Servants::find(id)) Servants::add(id);
  Record& servant = *Servants::find(id);
  servant.set("stars", stars);
  servant.set("grade", grade);
}

std::string textOf(const Strength::Gain& gain) {
  std::string text;
  for (const auto& [type, row] : ConfigData::table("st_attribute")) {
    // An attribute with both kinds appears twice, as " name+30 name+5%". Those with neither are
    // left out, and a source without any gives no line at all.
    const int adds = gain.adds[static_cast<ATTRTYPE>(type)],
              percent = gain.percent[static_cast<ATTRTYPE>(type)];
    if (adds) text += ' ' + row.text("name") + '+' + std::to_string(adds);
    if (percent) text += ' ' + row.text("name") + '+' + std::to_string(percent) + '%';
  }
  return text.empty() ? "" : gain.source + ':' + text + '\n';
}

}  // namespace

void Cheats::giveItem(const std::string& id, const std::string& amount, const std::string& kind) {
  const int item = typedNumber(id, 1, most), count = typedNumber(amount, 1, most);
  const Record& row = ConfigData::get("st_item", item);
  if (!row.has("id")) refuse("noItem", id);
  // An empty kind accepts every item; otherwise the message names the kind the item really has.
  if (!kind.empty() && kind != row.text("kind")) refuse("otherKind", row.text("kind"));
  RoleData::get().gain(item, count);
}

void Cheats::giveAllEquipment(const std::string& amount) {
  const int count = typedNumber(amount, 1, most);
  for (const auto& [id, item] : ConfigData::table("st_item"))
    if (item.text("kind") == "equip") RoleData::get().gain(id, count);
}

void Cheats::giveServant(const std::string& id, const std::string& stars, const std::string& grade) {
  const int servant = typedServant(id), count = typedNumber(stars, 1, Servants::mostStars);
  give(servant, count, typedNumber(grade, 1, rows("st_grade")));
}

void Cheats::giveAllServants(const std::string& stars, const std::string& grade) {
  // Both are read before the loop, so a wrong grade does not leave half of the servants changed.
  const int count = typedNumber(stars, 1, Servants::mostStars),
            reached = typedNumber(grade, 1, rows("st_grade"));
  for (const auto& [id, servant] : ConfigData::table("st_servant"))
    if (servant.has("career")) give(id, count, reached);
}

void Cheats::giveMaster(const std::string& id, const std::string& stars) {
  const int number = typedNumber(id, 1, 999999), count = typedNumber(stars, 1, rows("st_curse"));
  if (!Masters::row(number).has("id")) refuse("noMaster", id);
  // Only a new master begins at level 1; one already owned keeps its level and just gets the
  // stars.
  if (!Masters::find(number)) {
    Record master;
    master.set("id", number);
    master.set("level", 1);
    RoleData::get().masters.add(master);
  }
  Masters::find(number)->set("stars", count);
}

void Cheats::setPlayer(const std::string& exp, const std::string& level) {
  Record& player = RoleData::get().player_info;
  // Read before the level is set but written after it, so that a refusal of either text leaves
  // both values alone.
  const int gathered = exp.empty() ? player.whole("exp") : typedNumber(exp, 0, most);
  if (!level.empty()) player.set("level", typedNumber(level, 1, rows("st_player_level_config")));
  player.set("exp", gathered);
}

void Cheats::changeServant(const std::string& id, const Record& texts) {
  Record* servant = Servants::find(typedServant(id));
  if (!servant) refuse("notOwned", id);
  // Everything is tried on a copy that replaces the servant at the end, so a refused talent also
  // undoes the numbers before it.
  Record changed = *servant;
  const struct {
    const char* name;
    int least, most;
  } numbers[] = {{"level", 1, rows("st_player_level_config")},
                 {"stars", 1, Servants::mostStars},
                 {"grade", 1, rows("st_grade")},
                 {"exp", 0, most},
                 {"breakthrough", 0, rows("st_breakthrough")}};
  // An empty text leaves that value as it is.
  for (const auto& [name, least, highest] : numbers)
    if (!texts.text(name).empty()) changed.set(name, typedNumber(texts.text(name), least, highest));
  // Without "slots" they stay untouched. With it the texts are the whole truth: a slot that is not
  // named is taken away.
  for (int slot = 1; texts.has("slots") && slot <= Equipment::slots; ++slot) {
    const std::string name = "slot" + std::to_string(slot);
    texts.has(name) ? changed.set(name, "yes") : changed.remove(name);
  }
  for (int row = 1; texts.has("talents") && row <= talents; ++row) {
    const std::string name = "talent" + std::to_string(row), &choice = texts.text(name);
    if (!choice.empty() && choice != "a" && choice != "b") refuse("noTalent", choice);
    // "a" is stored as "attack" and "b" as "defend", while an empty choice removes the talent.
    choice.empty() ? changed.remove(name) : changed.set(name, choice == "a" ? "attack" : "defend");
  }
  *servant = changed;
}

std::string Cheats::accountOf(int id) {
  const Record* servant = Servants::find(id);
  if (!servant) return "";
  const Strength::Gains gains = Strength::of(*servant);
  std::string text;
  for (const Strength::Gain& gain : gains) text += textOf(gain);
  // The sum is written like one more source, after an empty line.
  text += '\n' + textOf({Language::text("test", "sum"), Strength::sum(gains)});
  return text + Language::text("test", "power", {std::to_string(Strength::powerOf(*servant))});
}
