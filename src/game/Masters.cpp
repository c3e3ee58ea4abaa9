/*
 * Reads and changes the records of the player's masters, with prices and conditions from the
 * tables. Raising and strengthening follow one pattern: check the condition, pay, and change the
 * record only when the payment went through. The prices are functions of the level alone, so
 * `returned` can work out from the present levels what has been spent, and no tally has to be
 * kept. Curses count from level 1 and pieces of the outfit from 0; missing fields are read
 * accordingly.
 */
#include "game/Masters.h"

#include <algorithm>
#include <map>
#include <sstream>

#include "game/ConfigData.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"

namespace {

constexpr int partReturned = 80;  // percent
constexpr int playerLevelsADressLevel = 4;

const std::string& nameOf(const Record& master) {
  return itemRecord(master.whole("id")).text("name");
}

void say(const char* text, std::initializer_list<std::string> values) {
  Notices::say(Language::text("master", text, values));
}

}  // namespace

Record* Masters::find(int id) {
  return RoleData::get().masters.find(id);
}

const Record& Masters::row(int id) {
  return ConfigData::get("st_master", id);
}

// The player's own master is asked for its next star; for another one the item record of its
// fragment names the number.
int Masters::fragmentsNeeded(int id) {
  const Record* own = find(id);
  return own ? Servants::fragmentsForStar(*own) : itemRecord(Servants::fragmentOf(id)).whole("needed");
}

// Serves both for a further star and for winning the master. Nothing is paid when no fragments are
// needed.
void Masters::raiseStar(int id) {
  const int needed = fragmentsNeeded(id);
  if (!needed || !pay({{Servants::fragmentOf(id), needed}})) return;
  if (Record* own = find(id)) {
    own->add("stars", 1);
    return say("star", {nameOf(*own), own->text("stars")});
  }
  Record& joined = RoleData::get().masters.of(id);
  // A new master starts at level 1 with one star, so its first star is the joining itself.
  for (const char* value : {"level", "stars"}) joined.set(value, 1);
  say("joined", {nameOf(joined)});
}

std::string Masters::affinity(int master, int career) {
  // The column lists the grades by class, separated by blanks, and classes count from 1: "C B A"
  // gives "B" for class 2. Class 0 gets "E", and a class beyond the end the last grade listed.
  std::istringstream grades(row(master).text("affinity"));
  std::string grade = "E";
  while (career-- > 0) grades >> grade;
  return grade;
}

int Masters::bonus(const Record& master, int career) {
  static constexpr std::string_view grades[] = {"E", "D", "C", "B", "A", "AP", "S"};
  auto grade = std::find(std::begin(grades), std::end(grades), affinity(master.whole("id"), career));
  // Each grade is worth 3 percent more than the one before, and each star after the first adds 1:
  // "C" with 4 stars gives 3 * 3 + 3 = 12.
  return 3 * static_cast<int>(grade - grades + 1) + std::max(0, master.whole("stars") - 1);
}

SkillPair Masters::skill(const Record& master) {
  // The stars serve as the skill's level, which is at least 1.
  return {row(master.whole("id")).whole("skill"), std::max(1, master.whole("stars"))};
}

SkillPair Masters::curse(const Record& master) {
  const int inUse = curseInUse(master);
  return {ConfigData::get("st_curse", inUse).whole("skill"), std::max(1, master.whole(curseLevel(inUse)))};
}

// A master for whom no curse has been chosen uses the first.
int Masters::curseInUse(const Record& master) {
  return std::max(1, master.whole("curse"));
}

bool Masters::isOpen(const Record& master, int curse) {
  // The number of stars that the curse asks for is itself enough.
  return master.whole("stars") >= ConfigData::get("st_curse", curse).whole("stars");
}

void Masters::useCurse(Record& master, int curse) {
  const Record& row = ConfigData::get("st_curse", curse);
  if (!isOpen(master, curse)) return say("needStars", {nameOf(master), row.text("stars")});
  master.set("curse", curse);
  say("changed", {ConfigData::get("st_skill", row.whole("skill")).text("name")});
}

std::string Masters::curseLevel(int curse) {
  return "curse" + std::to_string(curse);
}

std::string Masters::dressLevel(int dress) {
  return "dress" + std::to_string(dress);
}

// One level in any piece is enough.
bool Masters::dressed(const Record& master) {
  for (int dress = 1; dress <= dresses; ++dress) {
    if (master.whole(dressLevel(dress))) return true;
  }
  return false;
}

std::string Masters::traitOf(const Record& master) {
  const Record& own = row(master.whole("id"));
  return Language::text(
      "master", "trait",
      {ConfigData::get("st_career", own.whole("trait_career")).text("name"), own.text("trait")});
}

Servants::Attributes Masters::dressGain(int dress) {
  const Record& row = ConfigData::get("st_dress", dress);
  return {row.whole("life"), row.whole("attack"), row.whole("attack"), 0, 0};
}

std::vector<Reward> Masters::cursePrice(int level) {
  // `level` is the one being left: going from 1 to 2 takes 2000 gold and 1 mark, from 4 to 5 takes
  // 8000 gold and 3 marks. A change here also changes what a reset gives back for levels bought
  // before.
  return {{Items::gold, 2000 * level}, {Items::curseMark, 1 + level / 2}};
}

std::vector<Reward> Masters::dressPrice(int dress, int level) {
  const Record& row = ConfigData::get("st_dress", dress);
  std::vector<Reward> price;
  // The columns have to be numbered without a gap, since the first missing one ends the list.
  for (int i = 1; row.has("material" + std::to_string(i)); ++i) {
    price.push_back(rewardOf(row.text("material" + std::to_string(i))));
    // The amounts in the table are those of the first level; going from level 2 to 3 takes three
    // times as much.
    price.back().amount *= level + 1;
  }
  return price;
}

int Masters::levelForDress(int level) {
  // The third level of a piece asks for a player of level 12.
  return playerLevelsADressLevel * level;
}

bool Masters::strengthenCurse(Record& master, int curse) {
  if (!isOpen(master, curse)) {
    say("needStars", {nameOf(master), ConfigData::get("st_curse", curse).text("stars")});
    return false;
  }
  // A curse that was never strengthened has no field yet and counts as level 1, which keeps the
  // price from starting at 0 gold.
  const int level = std::max(1, master.whole(curseLevel(curse)));
  if (!pay(cursePrice(level))) return false;
  master.set(curseLevel(curse), level + 1);
  return true;
}

void Masters::strengthenDress(Record& master, int dress) {
  // The limit is that of the level to be reached, not of the present one.
  const int level = master.whole(dressLevel(dress)), playerLevel = levelForDress(level + 1);
  if (RoleData::get().player_info.whole("level") < playerLevel)
    return say("levelLimit", {std::to_string(playerLevel)});
  if (!pay(dressPrice(dress, level))) return;
  master.set(dressLevel(dress), level + 1);
  say("strengthened",
      {nameOf(master), ConfigData::get("st_dress", dress).text("name"), std::to_string(level + 1)});
}

void Masters::buyMarks() {
  if (pay({{Items::diamond, marksPrice}})) RoleData::get().gain(Items::curseMark, marksSold);
}

void Masters::reset(Record& master) {
  // Has to be worked out before the levels are set back, because it is read from them. When
  // nothing would come back, the diamonds are not taken either.
  const std::vector<Reward> back = returned(master);
  if (back.empty() || !pay({{Items::diamond, resetPrice}})) return;
  // These are the levels from which `returned` starts to count, so a second reset finds nothing to
  // give back.
  for (int curse = 1; curse <= curses; ++curse) master.set(curseLevel(curse), 1);
  for (int dress = 1; dress <= dresses; ++dress) master.set(dressLevel(dress), 0);
  giveRewards(back);
}

std::vector<Reward> Masters::returned(const Record& master) {
  // Summed over all curses and pieces by item, in a wide type, as the sums are multiplied before
  // they are divided.
  std::map<int, long long> spent;
  auto count = [&spent](const std::vector<Reward>& price) {
    for (const Reward& part : price) spent[part.item] += part.amount;
  };
  for (int curse = 1; curse <= curses; ++curse) {
    // A curse at level 4 has cost the steps from 1, 2 and 3: 12000 gold and 5 marks, of which 9600
    // gold and 4 marks come back.
    for (int level = 1; level < master.whole(curseLevel(curse)); ++level) count(cursePrice(level));
  }
  for (int dress = 1; dress <= dresses; ++dress) {
    for (int level = 0; level < master.whole(dressLevel(dress)); ++level) count(dressPrice(dress, level));
  }
  std::vector<Reward> back;
  for (auto [item, amount] : spent) {
    // Rounded down once for each item, not at every step; an item of which less than one is left
    // is dropped.
    if (const int part = static_cast<int>(amount * partReturned / 100)) back.push_back({item, part});
  }
  return back;
}
