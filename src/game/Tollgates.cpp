#include "game/Tollgates.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <random>
#include <sstream>

#include "fight/Random.h"
#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/taken.h"

namespace {

constexpr int mostOfADrop = 3;

std::string fights(const Record& stage) {
  return "tollgate " + stage.text("id");
}

Record& progress(const Record& stage) {
  return RoleData::get().tollgates.of(stage.whole("id"));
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

std::string Tollgates::islandPicture(int chapter) {
  char path[64];
  std::snprintf(path, sizeof path, "UI/Maps/copy_island_%03d.png", chapter);
  return path;
}

std::vector<const Record*> Tollgates::ofChapter(int chapter) {
  std::vector<const Record*> stages;
  for (const auto& [id, stage] : ConfigData::table("st_tollgate")) {
    if (stage.whole("chapter") == chapter) stages.push_back(&stage);
  }
  std::stable_partition(stages.begin(), stages.end(), [](const Record* stage) { return !isHidden(*stage); });
  return stages;
}

bool Tollgates::isHidden(const Record& stage) {
  return stage.has("tries");
}

int Tollgates::stars(const Record& stage) {
  return progress(stage).whole("stars");
}

int Tollgates::starsOf(int chapter) {
  int sum = 0;
  for (const Record* stage : ofChapter(chapter)) sum += isHidden(*stage) ? 0 : stars(*stage);
  return sum;
}

// A stage follows the one before it, a hidden one the chapter's last.
std::string Tollgates::closed(const Record& stage) {
  if (playerLevel() < stage.whole("level")) return Language::text("tips", "opensAt", {stage.text("level")});
  int chapter = stage.whole("chapter");
  if (!isOpen(chapter)) return Language::text("tollgate", "chapterClosed");
  const Record* before = nullptr;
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
  return stage.whole("tries") - Calendar::done(fights(stage));
}

void Tollgates::resetTries(const Record& stage) {
  Calendar::forget(fights(stage));
}

bool Tollgates::canFight(const Record& stage, int times) {
  if (std::string reason = closed(stage); !reason.empty()) {
    Notices::say(reason);
  } else if (isHidden(stage) && triesLeft(stage) < times) {
    Notices::say(Language::text("tollgate", "noTries"));
  } else if (RoleData::get().player_info.whole("power") < times * stage.whole("power")) {
    Notices::tell({Notice::Kind::Missing, "", Items::stamina, {}});
  } else {
    return true;
  }
  return false;
}

std::vector<Reward> Tollgates::win(const Record& stage, int stars, int times) {
  Record& now = progress(stage);
  now.set("stars", std::max(now.whole("stars"), stars));
  Deeds::did("stage", times);
  if (isHidden(stage)) Calendar::count(fights(stage), times);
  RoleData::get().change("power", -times * stage.whole("power"));

  static Random random{std::random_device{}()};
  std::map<int, int> won;
  for (int i = 0; i < times; ++i) {
    std::istringstream drops(stage.text("drops"));
    for (int item; drops >> item;) won[item] += random.below(mostOfADrop + 1);
    won[stage.whole("drops")] += 1;  // nobody goes home with nothing
  }
  std::vector<Reward> rewards;
  for (auto [item, amount] : won) {
    if (amount > 0) rewards.push_back({item, amount});
  }
  return rewards;
}

bool Tollgates::chestOpened(int chapter) {
  return taken("st_chapter", chapter) > 0;
}

void Tollgates::openChest(int chapter) {
  if (chestOpened(chapter)) return;
  take("st_chapter", chapter);
  giveRewards(rewardsOf(Tollgates::chapter(chapter)));
}
