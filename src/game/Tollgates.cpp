/*
 * Makes the stages out of the chapter rows by formula and keeps track of the player's way through
 * them. A stage is a Record from the table that stages() builds; progress lies apart from it, as
 * stars in the role's data and as counters in the Calendar. A fight goes through canFight, which
 * checks and tells the reason for a refusal, and then win, which books the victory, takes the
 * stamina and rolls the drops. The sweep function joins both and also hands out what was won.
 */
#include "game/Tollgates.h"

#include <algorithm>
#include <map>

#include "engine/Modules.h"
#include "game/Activities.h"
#include "game/Attackers.h"
#include "game/Broadcast.h"
#include "game/Calendar.h"
#include "game/Deeds.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/Stores.h"
#include "game/luck.h"
#include "game/taken.h"
#include "game/words.h"

namespace {

constexpr int idsAChapter = 100, bossStage = 6;  // the last that is not hidden, but in the first chapter
constexpr int pictures = 30;
constexpr int triesADay = 3;     // in a hidden stage
constexpr int dropWorth = 1500;  // gold; what is worth more drops more rarely
constexpr int dropsAStage = 3;
constexpr const char* foes = "6011 6024 6015 6006 6012 6008 6019 6046 6014 6031 6037 6010 6005 6022 6003";

// So many of a row that goes round, from that place on.
std::string some(const std::string& row, int from, int count) {
  // The remainder wraps the index round, so `from` may lie far beyond the row. Each word is
  // followed by a space, which makeStage counts on when it cuts out a foe.
  const std::vector<std::string> all = words(row);
  std::string text;
  for (int i = from; !all.empty() && i < from + count; ++i)
    text += all[static_cast<size_t>(i) % all.size()] + ' ';
  return text;
}

// Works out one stage from its chapter and its number, which starts at 1. Chapter 2, number 3 gets
// the id 203, opens at level 1 + 7 + 1 = 9 and yields 40 + 36 = 76 exp and 200 + 180 = 380 gold.
Record makeStage(const Record& chapter, int number, const std::vector<std::string>& names) {
  // A chapter with fewer than six names ends with its boss and has no hidden stages.
  const int place = chapter.whole("id"), last = std::min<int>(bossStage, static_cast<int>(names.size()));
  const int level = 1 + 7 * place / 2 + (number - 1) / 2;
  // Counts six stages to a chapter, so a hidden one shares its count with a stage of the next
  // chapter: number 7 of chapter 2 and number 1 of chapter 3 both get 19, hence the same picture.
  const int count = bossStage * place + number;  // of the stages up to it
  Record stage;
  stage.set("id", idsAChapter * place + number);
  stage.set("chapter", place);
  stage.set("number", number);
  stage.set("name", names[static_cast<size_t>(number) - 1]);
  stage.set("field", chapter.text("field"));
  stage.set("opens", level);
  stage.set("level", chapter.whole("strength") + (number - 1) / 2);
  stage.set("power", 6 + 2 * (place / 7));
  stage.set("exp", 40 + 4 * level);
  stage.set("servant_exp", 18 + 2 * level);
  stage.set("gold", 200 + 20 * level);
  std::string picture = std::to_string(1 + (count - 1) % pictures);
  // Pads to two digits, 7 to "m10007". With `pictures` above 99 the length 2 - size would wrap
  // round below zero and the string would throw.
  stage.set("picture", "m100" + std::string(2 - picture.size(), '0') + picture);
  // Each stage starts four foes further on: count 15 starts at word 60, which wraps to the first
  // of the 15, and chapter 2 takes four from there.
  stage.set("foes", some(foes, 4 * count, std::min(5, 3 + place / 2)));
  std::string drops = some(chapter.text("drops"), number - 1, dropsAStage);
  // The fragment has to come first, since win gives out the first drop of a hidden stage for
  // certain.
  if (number > last) drops = chapter.text("fragment") + ' ' + drops;
  stage.set("drops", drops);
  if (number == last) {
    stage.set("boss", chapter.text("boss"));
    std::string guards = stage.text("foes");
    // The boss should not stand among its own guards. The 5 covers a four-digit id and the space
    // after it.
    if (size_t twin = guards.find(chapter.text("boss")); twin != std::string::npos) guards.erase(twin, 5);
    stage.set("foes", chapter.text("boss") + ' ' + guards);
  }
  if (number > last) stage.set("tries", triesADay);
  for (const std::string& story : words(chapter.text("stories"))) {  // "1:arrival"
    // atoi stops at the colon, so "1:arrival" belongs to stage 1 and leaves "arrival".
    if (std::atoi(story.c_str()) == number) stage.set("story", story.substr(story.find(':') + 1));
  }
  return stage;
}

std::string fights(const Record& stage) {
  return "tollgate " + stage.text("id");
}

int playerLevel() {
  return RoleData::get().player_info.whole("level");
}

}  // namespace

const Record& Tollgates::chapter(int chapter) {
  return ConfigData::get("st_chapter", chapter);
}

int Tollgates::chapters() {
  return static_cast<int>(ConfigData::table("st_chapter").size());
}

const ConfigData::Table& Tollgates::stages() {
  return *loadModule<ConfigData::Table>("stages of the chapters", [](const std::string&) {
    auto all = std::make_shared<ConfigData::Table>();
    for (const auto& [id, chapter] : ConfigData::table("st_chapter")) {
      const std::vector<std::string> names = words(chapter.text("stages"));
      for (int number = 1; number <= static_cast<int>(names.size()); ++number) {
        Record stage = makeStage(chapter, number, names);
        // std::move is just a cast here: the id is read before emplace moves the record into the
        // map.
        all->emplace(stage.whole("id"), std::move(stage));
      }
    }
    return all;
  });
}

const Record& Tollgates::stage(int id) {
  static const Record none;
  auto found = stages().find(id);
  return found == stages().end() ? none : found->second;
}

std::vector<const Record*> Tollgates::ofChapter(int chapter) {
  std::vector<const Record*> found;
  // The table is sorted by id, so chapter 2 is the range from 200 up to but not including 300. A
  // chapter can therefore hold at most 99 stages.
  const auto end = stages().lower_bound(idsAChapter * (chapter + 1));
  for (auto stage = stages().lower_bound(idsAChapter * chapter); stage != end; ++stage)
    found.push_back(&stage->second);
  return found;
}

bool Tollgates::isHidden(const Record& stage) {
  return stage.has("tries");
}

int Tollgates::stars(const Record& stage) {
  const Record* known = RoleData::get().tollgates.find(stage.whole("id"));
  return known ? known->whole("stars") : 0;
}

int Tollgates::starsOf(int chapter) {
  int sum = 0;
  for (const Record* stage : ofChapter(chapter)) sum += isHidden(*stage) ? 0 : stars(*stage);
  return sum;
}

// A stage follows the one before it, the hidden ones the chapter's last.
std::string Tollgates::closed(const Record& stage) {
  if (playerLevel() < stage.whole("opens")) return Language::text("tips", "opensAt", {stage.text("opens")});
  int chapter = stage.whole("chapter");
  if (!isOpen(chapter)) return Language::text("tollgate", "chapterClosed");
  const Record* before = nullptr;
  // Finds the last stage before this one that is not hidden, so hidden stages do not wait for one
  // another. The comparison is by address: pass a record of stages(), for a copy would run on to
  // the chapter's end.
  for (const Record* other : ofChapter(chapter)) {
    if (other == &stage) break;
    if (!isHidden(*other)) before = other;
  }
  return before && stars(*before) == 0 ? Language::text("tollgate", "stageClosed", {before->text("name")})
                                       : "";
}

bool Tollgates::isOpen(int chapter) {
  if (chapter == 0) return true;
  std::vector<const Record*> before = ofChapter(chapter - 1);
  // all_of is true for an empty list, so a chapter whose predecessor has no stages needs the extra
  // test to stay closed.
  return !before.empty() && std::all_of(before.begin(), before.end(), [](const Record* stage) {
    return isHidden(*stage) || stars(*stage) > 0;
  });
}

int Tollgates::newestChapter() {
  int newest = 0;
  while (newest + 1 < chapters() && isOpen(newest + 1)) ++newest;
  return newest;
}

int Tollgates::triesLeft(const Record& stage) {
  // Makes sense for hidden stages, the ones that have "tries" and whose fights win counts under
  // this key.
  return stage.whole("tries") - Calendar::done(fights(stage));
}

void Tollgates::buyTries(const Record& stage) {
  // Payment is tried last, so nobody is charged while tries are left.
  if (triesLeft(stage) <= 0 && pay({{Items::diamond, triesPrice}})) resetTries(stage);
}

void Tollgates::resetTries(const Record& stage) {
  Calendar::forget(fights(stage));
}

std::string Tollgates::story(const Record& stage) {
  const std::string told = "story of " + fights(stage);
  if (!stage.has("story") || stars(stage) > 0 || Calendar::done(told)) return "";
  // Marked as told on being handed over, so a second call answers with an empty text. Ask just
  // when the story is about to be shown.
  Calendar::count(told, 1, Calendar::Renews::Never);
  return stage.text("story");
}

bool Tollgates::canFight(const Record& stage, int times) {
  if (std::string reason = closed(stage); !reason.empty()) {
    Notices::say(reason);
  } else if (isHidden(stage) && triesLeft(stage) < times) {
    Notices::say(Language::text("tollgate", "noTries"));
  } else {
    return canPay({{Items::stamina, times * stage.whole("power")}});
  }
  return false;
}

// Checks nothing, so canFight has to come first. The drops are returned but not added to the role;
// that is up to the caller, as in sweep.
std::vector<Reward> Tollgates::win(const Record& stage, int stars, int times) {
  Record& now = RoleData::get().tollgates.of(stage.whole("id"));
  // A weaker victory does not lower the stars of a better one.
  now.set("stars", std::max(now.whole("stars"), stars));
  Deeds::did("stage", times);
  if (isHidden(stage)) Calendar::count(fights(stage), times);
  RoleData::get().change("power", -times * stage.whole("power"));
  for (int i = 0; i < times; ++i) Attackers::meet();

  std::map<int, int> won;
  const std::vector<std::string> drops = words(stage.text("drops"));
  // Without drops this loop must not start: front() would be invalid and the inner loop would
  // never end.
  for (int i = 0; i < times && !drops.empty(); ++i) {
    if (isHidden(stage)) ++won[wholeOf(drops.front())];  // the fragment
    for (int sum = 0; sum == 0;) {                       // nobody goes home with nothing
      for (const std::string& drop : drops) {
        // Worth up to 1500 drops in each round; worth 6000 passes about once in four. The max
        // keeps the range of the draw from being empty for an item worth nothing.
        const int item = wholeOf(drop), amount = luck().below(std::max(1, Stores::worth(item))) < dropWorth;
        won[item] += amount;
        sum += amount;
      }
    }
  }
  won[Items::redPacket] += Activities::redPackets(times);
  std::vector<Reward> rewards;
  for (auto [item, amount] : won) {
    // The map also holds items that were rolled and missed, and red packets even when there are
    // none.
    if (amount > 0) rewards.push_back({item, amount});
  }
  Broadcast::tell(rewards);
  return rewards;
}

Tollgates::Swept Tollgates::sweep(const Record& stage, int times) {
  if (stars(stage) == 0) {
    Notices::say(Language::text("tollgate", "winFirst"));
    return {};
  }
  RoleData& role = RoleData::get();
  // With no tries left one remains, so that canFight below refuses and says why.
  if (isHidden(stage)) times = std::min(times, std::max(1, triesLeft(stage)));
  // As many as the stamina pays for: 20 at a price of 6 makes 3. Too little for one fight still
  // gives 1, which canFight then refuses. The caller must ask for at least 1, since clamp needs
  // its bounds in order.
  times = std::clamp(role.player_info.whole("power") / stage.whole("power"), 1, times);
  if (!canFight(stage, times)) return {};
  Swept swept = {times, win(stage, stars(stage), times)};
  for (const Reward& drop : swept.drops) role.gain(drop.item, drop.amount);
  role.change("gold", times * stage.whole("gold"));
  role.learn(times * stage.number("exp"));
  return swept;
}

bool Tollgates::chestOpened(int chapter) {
  return taken("st_chapter", chapter) > 0;
}

void Tollgates::openChest(int chapter) {
  if (chestOpened(chapter)) return;
  // The qualified name is needed because the parameter hides the function chapter.
  const std::string& needed = Tollgates::chapter(chapter).text("stars");
  if (starsOf(chapter) < wholeOf(needed))
    return Notices::say(Language::text("tollgate", "chestClosed", {needed}));
  take("st_chapter", chapter);
  giveRewards(rewardsOf(Tollgates::chapter(chapter)));
}
