/*
 * Lists where a servant's strength comes from, one Gain for each source, and adds the list up to
 * attributes and fight power. grown() gathers what lies in the servant's own record; of() adds
 * what the player's other possessions bring and, for a servant in the lineup, its master and
 * souls. A Gain holds flat amounts and percentages apart, because percentages apply only to gains
 * marked as the servant's own. sum() therefore needs the whole list before it can settle them, and
 * powerOf() weighs the result.
 */
#include "game/Strength.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "game/Books.h"
#include "game/Breakthroughs.h"
#include "game/ConfigData.h"
#include "game/Equipment.h"
#include "game/Game.h"
#include "game/Gifts.h"
#include "game/GuildTech.h"
#include "game/HolySouls.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Lineups.h"
#include "game/Masters.h"
#include "game/RoleData.h"
#include "game/Runes.h"
#include "game/Servants.h"
#include "game/Skills.h"
#include "game/Strengthening.h"
#include "game/Treasures.h"

namespace {

using Strength::Gain;
using Strength::Gains;
using enum ATTRTYPE;

// Percent that a star, a grade and a rebirth add to what the levels bring.
constexpr int perStar = 15, perGrade = 3, perRebirth = 10;
// Percent of all that for each quality above the lowest.
constexpr int perQuality = 5, lowestQuality = 3;
constexpr int superSkillRate = 10;  // percent, once the skill is open
// Fight power for one level of a skill, a curse or a soul in battle.
constexpr int skillLevelPower = 20;

// The order is a rule: growth columns, the arrays given to raiseMain() and the milestones of
// treasures are matched to it by index.
constexpr std::array main = {HP, WULI_ATTACK, MOFA_ATTACK, WULI_DEFEND, MOFA_DEFEND};

std::string text(const char* name, std::initializer_list<std::string> values = {}) {
  return Language::text("strength", name, values);
}

// Which attributes a word stands for, and what one percent of each is worth; 0 where it is taken from what
// the servant is by itself.
struct Words {
  // A row is entered under its name and its group, so one word can raise several attributes
  // together.
  Words() {
    for (const auto& [type, row] : ConfigData::table("st_attribute")) {
      for (const char* name : {"name", "group"})
        if (row.has(name))
          all[row.text(name)].emplace_back(static_cast<ATTRTYPE>(type), row.whole("percent"));
    }
  }
  std::map<std::string, std::vector<std::pair<ATTRTYPE, int>>> all;
};

void raise(Gain& gain, const std::string& word, int amount, bool percent) {
  // An unknown word finds an empty list and raises nothing.
  for (auto [type, onePercent] : Game::state<Words>().all[word]) {
    // If one percent is worth 10, "+2%" adds a flat 20. If it is worth 0, the 2 is kept as a
    // percentage for sum().
    if (percent && !onePercent) {
      gain.percent[type] += amount;
    } else {
      gain.adds[type] += amount * (percent ? onePercent : 1);
    }
  }
}

// Takes what a table promises: "生命 +1650", "暴击 +2%".
void raise(Gain& gain, const std::string& promise) {
  const size_t number = promise.find(" +");
  // Empty attribute columns end here, so callers need not check for them.
  if (number == std::string::npos) return;
  // Skips the space and the plus sign; atoi stops before a percent sign, which is looked for
  // separately.
  raise(gain, promise.substr(0, number), std::atoi(promise.c_str() + number + 2), promise.ends_with('%'));
}

// With 0 times nothing is added, so levels can be passed on without a check.
void raiseMain(Gain& gain, const Servants::Attributes& by, int times = 1) {
  for (size_t i = 0; i < main.size(); ++i) gain.adds[main[i]] += by[i] * times;
}

void raiseMain(Gain& gain, int percent) {
  for (ATTRTYPE type : main) gain.percent[type] += percent;
}

Gain ofPiece(int item) {
  const Record& piece = itemRecord(item);
  Gain gain{piece.text("name")};
  for (const char* attribute : {"attribute1", "attribute2", "attribute3"}) raise(gain, piece.text(attribute));
  return gain;
}

// What the equipment brought that was given up for the grades so far.
const Attributes& givenUp(const Record& servant) {
  struct ByGrade {
    std::map<int, Attributes> sums;
  };
  // The sum depends on the grade alone, so servants of the same grade share one entry.
  auto& sums = Game::state<ByGrade>().sums;
  const int grade = Servants::gradeOf(servant).whole("id");
  auto [place, isNew] = sums.try_emplace(grade);
  // Runs only for a new entry and stops before the present grade: grade 4 sums the equipment of
  // grades 1 to 3, and grade 1 has none.
  for (int before = 1; isNew && before < grade; ++before) {
    const Record& row = ConfigData::get("st_grade", before);
    for (int slot = 1; slot <= Equipment::slots; ++slot) {
      const Gain piece = ofPiece(Servants::listed(row, "equipment", slot));
      // Takes over the flat amounts only, not percentages.
      for (size_t i = 0; i < attrTypeCount; ++i)
        place->second[static_cast<ATTRTYPE>(i)] += piece.adds[static_cast<ATTRTYPE>(i)];
    }
  }
  // The reference outlasts later insertions, since entries of a std::map do not move.
  return place->second;
}

void addGrowth(Gains& all, const Record& servant) {
  static constexpr const char* names[] = {"life", "physical_attack", "magic_attack", "physical_defence",
                                          "magic_defence"};
  const Record& career = Servants::careerOf(servant.whole("id"));
  // A servant without a level counts as level 1, so that it has a base to build on.
  const int level = std::max(1, servant.whole("level"));
  // The last value marks the gain as the servant's own, the part on which percentages work.
  Gain byLevel{text("level"), {}, {}, true};
  for (size_t i = 0; i < main.size(); ++i) byLevel.adds[main[i]] = career.whole(names[i]) * level;
  byLevel.adds[SPEED] = career.whole("speed");
  all.push_back(byLevel);

  // Shares are taken from the levels alone and do not build on each other: with 1000 life from
  // levels, two stars add 300 and grade 4 adds 90, not 9% of 1300.
  auto share = [&](const char* source, int percent) {
    Gain gain{text(source), {}, {}, true};
    for (ATTRTYPE type : main) gain.adds[type] = byLevel.adds[type] * percent / 100;
    return gain;
  };
  all.push_back(share("stars", perStar * servant.whole("stars")));
  all.push_back(share("reborn", perRebirth * servant.whole("reborn")));
  // The first grade adds nothing, hence the 1 taken off.
  all.push_back(share("grade", perGrade * (Servants::gradeOf(servant).whole("id") - 1)));
  const Attributes& equipment = givenUp(servant);
  // Goes into the gain pushed last, that of the grade, so this has to stay right behind it. The
  // equipment given up thereby becomes the servant's own and grows with percentages.
  for (size_t i = 0; i < attrTypeCount; ++i)
    all.back().adds[static_cast<ATTRTYPE>(i)] += equipment[static_cast<ATTRTYPE>(i)];
}

void addTreasure(Gains& all, const Record& servant) {
  if (!Treasures::worn(servant)) return;
  const int level = servant.whole("strengthen"), refined = servant.whole("refine") * Treasures::refineGain;
  Gain gain{itemRecord(Treasures::of(servant.whole("id"))).text("name")};
  gain.adds[SUPERSKILL_RATE] = Treasures::rate + level;
  for (ATTRTYPE attack : {WULI_ATTACK, MOFA_ATTACK}) gain.adds[attack] = level * Treasures::strengthenGain;
  // Sets the percentages, so it has to come before the milestones, which add to them.
  for (ATTRTYPE type : {HP, WULI_ATTACK, MOFA_ATTACK}) gain.percent[type] = refined;
  // Each milestone reached counts, not just the highest.
  for (const Treasures::Milestone& milestone : Treasures::milestones)
    if (level >= milestone.level) gain.percent[main[milestone.attribute]] += milestone.percent;
  all.push_back(gain);
}

void addRunesAndTalents(Gains& all, const Record& servant) {
  for (int rune = 1; rune <= Runes::count; ++rune) {
    const std::string name = "rune" + std::to_string(rune);
    Gain gain{Language::text("hero", name)};
    for (ATTRTYPE attack : {WULI_ATTACK, MOFA_ATTACK})
      gain.adds[attack] = Runes::level(servant, rune) * Runes::gain;
    // Listed even at level 0, so there is an entry for each rune.
    all.push_back(gain);
  }
  Gain talents{text("talents")};
  for (int row = 1; row <= 4; ++row) {
    const std::string& talent = servant.text("talent" + std::to_string(row));
    if (talent.empty()) continue;
    // Any choice other than "attack" counts as defence. Either way both the physical and the magic
    // side are raised, and equal choices in several rows add up.
    const bool attack = talent == "attack";
    talents.percent[attack ? WULI_ATTACK : WULI_DEFEND] += Servants::talentGain;
    talents.percent[attack ? MOFA_ATTACK : MOFA_DEFEND] += Servants::talentGain;
  }
  all.push_back(talents);
}

// What the church teaches the class.
void addChurch(Gains& all, int career) {
  Gain strengthened{text("church")}, together{text("union")}, gifts{text("gifts")}, books{text("books")};
  raiseMain(strengthened, Strengthening::kept(career));
  // The level of the union serves both rates alike.
  together.adds[HURT_ADDON_RATE] = together.adds[HURT_REDUCE_RATE] = Strengthening::unionLevel();
  for (int gift = 1; gift <= Gifts::count; ++gift) {
    const Record& row = Gifts::row(career, gift);
    // A gift at level 3 with a step of 20 raises its effect by a flat 60.
    raise(gifts, row.text("effect"), Gifts::level(career, gift) * row.whole("step"), false);
  }
  // The books of all classes count, whatever the class of this servant.
  for (int book = 1; book <= Servants::careers; ++book) raise(books, Books::gain(book, Books::level(book)));
  all.insert(all.end(), {strengthened, together, gifts, books});
}

void addGuild(Gains& all) {
  // The reference points into the list, so nothing else may be added to it until the loop is done.
  Gain& glory = all.emplace_back(Gain{text("guild")});
  for (const std::string& promise : GuildTech::gains()) raise(glory, promise);
}

// Every piece of a master's outfit that has been activated serves all servants.
void addWardrobe(Gains& all) {
  Gain gain{text("wardrobe")};
  for (const Record& master : RoleData::get().masters)
    for (int dress = 1; dress <= Masters::dresses; ++dress)
      if (master.whole(Masters::dressLevel(dress))) raiseMain(gain, Masters::dressGain(dress));
  all.push_back(gain);
}

// Joins what one master brings to a servant of this class: affinity, the outfit by the level of
// each piece, and a trait.
void addMaster(Gains& all, const Record& master, int career) {
  const std::string& name = itemRecord(master.whole("id")).text("name");
  Gain affinity{text("affinity", {name})}, dresses{text("dresses", {name})};
  raiseMain(affinity, Masters::bonus(master, career));
  for (int dress = 1; dress <= Masters::dresses; ++dress)
    raiseMain(dresses, Masters::dressGain(dress), master.whole(Masters::dressLevel(dress)));
  const Record& row = Masters::row(master.whole("id"));
  // The trait needs both a dressed master and a servant of the class it names.
  if (Masters::dressed(master) && row.whole("trait_career") == career) raise(dresses, row.text("trait"));
  all.insert(all.end(), {affinity, dresses});
}

// Each soul the player has gives its bonus once that is reached. Attributes and technique come
// only from the one chosen in the lineup.
void addSouls(Gains& all, int chosen, int place) {
  for (const Record& soul : RoleData::get().souls) {
    const Record& row = ConfigData::get("st_soul", soul.whole("id"));
    Gain gain{itemRecord(soul.whole("id")).text("name")};
    if (HolySouls::bonusReached(soul)) raise(gain, row.text("bonus"));
    if (soul.whole("id") == chosen) {
      const HolySouls::Attributes values = HolySouls::attributesOf(soul);
      for (size_t i = 0; i < values.size(); ++i) gain.adds[HolySouls::types[i]] += values[i];
      const Record& technique = HolySouls::techniqueOf(soul);
      const int line = technique.whole("row");  // the first three places are the front one
      // A technique without a row reaches both lines. One with row 1 helps places 1 to 3, one with
      // row 2 the places behind them.
      if (!line || line == (place <= 3 ? 1 : 2))
        raise(gain, technique.text("raises"), HolySouls::techniqueLevel(technique), true);
    }
    all.push_back(gain);
  }
}

}  // namespace

Gains Strength::grown(const Record& servant) {
  Gains all;
  addGrowth(all, servant);
  // This reference is used up before the next gain is added, as a growing vector may move its
  // elements.
  Gain& breakthrough = all.emplace_back(Gain{text("breakthrough")});
  raiseMain(breakthrough, Breakthroughs::gain, servant.whole("breakthrough"));
  // An empty slot gets no entry, unlike a rune at level 0.
  for (int slot = 1; slot <= Equipment::slots; ++slot)
    if (servant.has("slot" + std::to_string(slot))) all.push_back(ofPiece(Equipment::item(servant, slot)));
  addRunesAndTalents(all, servant);
  addTreasure(all, servant);
  if (Skills::unlocked(servant, Skills::super)) {
    Gain& skill = all.emplace_back(Gain{Skills::row(servant.whole("id"), Skills::super).text("name")});
    skill.adds[SUPERSKILL_RATE] = superSkillRate;
  }
  return all;
}

// Everything that grown() finds plus what the player has beyond this servant. The lineup is passed
// in, so that one other than the current can be measured.
Gains Strength::of(const Record& servant, const Record& lineup) {
  Gains all = grown(servant);
  const int id = servant.whole("id"), career = Servants::careerOf(id).whole("id");
  // Quality 5 gives 5 * (5 - 3) = 10 percent; anything at or below the lowest gives none.
  raiseMain(all.emplace_back(Gain{text("quality")}),
            perQuality * std::max(0, itemRecord(id).whole("quality") - lowestQuality));
  addChurch(all, career);
  addGuild(all);
  addWardrobe(all);
  // Place 0 means that the servant is not in the lineup, and then neither its master nor any soul
  // counts.
  if (const int place = Lineups::placeOf(lineup, id)) {
    if (const Record* master = Masters::find(lineup.whole("master"))) addMaster(all, *master, career);
    addSouls(all, lineup.whole("soul"), place);
  }
  return all;
}

Gains Strength::of(const Record& servant) {
  return of(servant, RoleData::get().lineup());
}

// Own gains of 1000 and 300 life, 500 from equipment and percentages of 10 and 5 make 1800 + 1300
// * 15 / 100 = 1995. Percentages are added to each other first, not applied in turn.
Attributes Strength::sum(const Gains& gains) {
  Attributes all, own, percent;
  for (const Gain& gain : gains) {
    for (size_t i = 0; i < attrTypeCount; ++i) {
      const auto type = static_cast<ATTRTYPE>(i);
      all[type] += gain.adds[type];
      percent[type] += gain.percent[type];
      if (gain.own) own[type] += gain.adds[type];
    }
  }
  // A second pass, because a percentage may stand in the list before or after the gains it works
  // on.
  for (size_t i = 0; i < attrTypeCount; ++i) {
    const auto type = static_cast<ATTRTYPE>(i);
    // Multiplied as long long, since the product may exceed an int before the division brings it
    // down.
    all[type] += static_cast<int>(static_cast<long long>(own[type]) * percent[type] / 100);
  }
  return all;
}

int Strength::powerOf(const Attributes& attributes) {
  double power = 0;
  for (const auto& [type, row] : ConfigData::table("st_attribute"))
    power += row.number("power") * attributes[static_cast<ATTRTYPE>(type)];
  // Rounded once at the end, so that fractions from several attributes can add up.
  return static_cast<int>(std::lround(power));
}

int Strength::powerOf(const Record& servant) {
  return powerOf(servant, RoleData::get().lineup());
}

int Strength::powerOf(const Record& servant, const Attributes& sum) {
  int levels = 0;
  // A locked skill has level 0 and adds nothing. Levels 3, 2, 1 and 0 bring 6 * 20 = 120.
  for (int place = 1; place <= Skills::count; ++place) levels += Skills::level(servant, place);
  return powerOf(sum) + levels * skillLevelPower;
}

int Strength::powerOf(const Record& servant, const Record& lineup) {
  return powerOf(servant, sum(of(servant, lineup)));
}

// Adds up the servants placed, each measured in this same lineup, then the skills of the master
// and the soul. Those skills count once for the team and are no part of a servant's own power.
int Strength::powerOfTeam(const Record& lineup) {
  int power = 0;
  for (int place = 1; place <= Lineups::places; ++place) {
    // An empty place finds no servant and is passed over.
    if (const Record* servant = Servants::find(Lineups::at(lineup, place)))
      power += powerOf(*servant, lineup);
  }
  if (const Record* master = Masters::find(lineup.whole("master")))
    power += (Masters::skill(*master).skill_level + Masters::curse(*master).skill_level) * skillLevelPower;
  if (const Record* soul = RoleData::get().souls.find(lineup.whole("soul")))
    power += HolySouls::inBattle(*soul).skill_level * skillLevelPower;
  return power;
}
