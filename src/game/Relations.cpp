/*
 * Keeps the player's two bonds and plays the part of the others. An application is put into two
 * lists, one of IDs to show and one with the time of the answer; live takes out what is due and
 * lets the other one decline or begin the bond. The same function lets students ask from time to
 * time while the player is free to teach. Beginning a bond ends the open requests of its kind. All
 * of this is one state, Known, and needs live to be called again and again.
 */
#include "game/Relations.h"

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <utility>

#include "game/Deeds.h"
#include "game/Game.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Players.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/words.h"

namespace {

using namespace Relations;

constexpr int levelsToTeach = 5;  // that a teacher is ahead
constexpr int answerAfter = 30;   // seconds
constexpr int askEvery = 90;      // seconds, while the player waits for students
constexpr size_t mostAsking = 3;

struct Application {
  std::string player;
  std::time_t at;
};

// Starts from the player's record, which may name a student and admirers already. After that the
// bonds are kept here and not written back.
struct Known {
  std::string others[2] = {RoleData::get().player_info.text("student"), ""};  // by kind, as all below
  std::vector<std::string> applied[2], asking[2] = {{}, words(RoleData::get().player_info.text("admirer"))};
  std::vector<Application> waiting[2];
  bool teaches = true;
  // With 0 the first student may ask at once.
  std::time_t asked = 0;  // when somebody last asked to be taught
};

Known& known() {
  return Game::state<Known>();
}

bool has(const std::vector<std::string>& ids, const std::string& id) {
  return std::find(ids.begin(), ids.end(), id) != ids.end();
}

void tell(const char* text, std::initializer_list<std::string> values = {}) {
  Notices::say(Language::text("teacher", text, values));
}

int levelOf(const Record& player) {
  return player.whole("level");
}

// Two of three like the player's company.
bool agrees(const Record& player) {
  // An ID divisible by 3 declines, as 9 does, while 10 agrees. The same player therefore gives the
  // same answer each time.
  return std::atoi(player.text("player_id").c_str()) % 3 != 0;
}

void answer(Kind kind, const std::string& id) {
  const Record* player = findPlayer(id);
  // Taken off the list whatever the answer, so that the player may apply there again.
  std::erase(known().applied[kind], id);
  changed();
  // No word is said when the player has found somebody else in the meantime.
  if (!player || !with(kind).empty()) return;
  if (!agrees(*player)) return tell("declined", {player->text("name")});
  begin(kind, id);
}

}  // namespace

const std::string& Relations::with(Kind kind) {
  return known().others[kind];
}

void Relations::begin(Kind kind, const std::string& id) {
  const Record* player = findPlayer(id);
  // Copied before the lists are cleared, because the ID passed in may be an element of one of
  // them.
  known().others[kind] = id;
  for (auto* list : {&known().applied[kind], &known().asking[kind]}) list->clear();
  known().waiting[kind].clear();
  changed();
  // Names what the other one becomes: the student if the player teaches, otherwise the teacher.
  const char* role = kind == Partner ? "partner" : teaches() ? "student" : "teacher";
  if (player) tell("began", {player->text("name"), Language::text("teacher", role)});
}

void Relations::end(Kind kind) {
  known().others[kind].clear();
  // Starts the wait anew, so that no student asks right after the parting.
  known().asked = ServerTime::now();
  changed();
}

bool Relations::teaches() {
  return known().teaches;
}

void Relations::offerToTeach(bool teach) {
  // The role cannot change while the bond of the school lasts. A change drops the requests, which
  // were made for the old role.
  if (!with(School).empty()) return;
  known().teaches = teach;
  known().asked = ServerTime::now();
  for (auto* list : {&known().applied[School], &known().asking[School]}) list->clear();
  known().waiting[School].clear();
  changed();
}

void Relations::apply(Kind kind, const std::string& id) {
  const Record* player = findPlayer(id);
  if (!player) return tell("nobody");
  if (player == &knownPlayers().front()) return tell("self");
  if (!with(kind).empty()) return tell(kind == Partner ? "hasPartner" : "hasSchool");
  if (has(applied(kind), id)) return tell("appliedBefore");
  // At level 20 the player needs a teacher of level 25 or more.
  if (kind == School && levelOf(*player) < levelOf(knownPlayers().front()) + levelsToTeach)
    return tell("cannotTeach", {std::to_string(levelsToTeach)});
  known().applied[kind].push_back(id);
  known().waiting[kind].push_back({id, ServerTime::now() + answerAfter});
  changed();
  tell("applied");
}

const std::vector<std::string>& Relations::applied(Kind kind) {
  return known().applied[kind];
}

const std::vector<std::string>& Relations::asking(Kind kind) {
  return known().asking[kind];
}

std::vector<const Record*> Relations::candidates(Kind kind) {
  std::vector<const Record*> found;
  const Record& self = knownPlayers().front();
  for (const Record& player : knownPlayers()) {
    if (&player == &self || has(applied(kind), player.text("player_id"))) continue;
    // The same distance in levels as in apply, so that nobody is listed whom it would refuse for
    // that.
    if (kind == Partner || levelOf(player) >= levelOf(self) + levelsToTeach) found.push_back(&player);
  }
  return found;
}

void Relations::sendGift(Kind kind) {
  const Record* other = findPlayer(with(kind));
  // The herb is paid only once the other one is found.
  if (!other || !pay({{Items::herb}})) return;
  kind == School ? Deeds::did("school gift") : Deeds::did("partner gift");
  tell("sent", {other->text("name"), itemRecord(Items::herb).text("name")});
}

// Everybody comes online at an hour of their own, climbs the tower next and fights a stage an hour.
int Relations::did(Kind kind, const std::string& deed) {
  if (with(kind).empty()) return 0;
  // The ID sets the hour of coming online, from 7 to 11. For ID 12 it is 9, so at 13 o'clock this
  // is 4: one login, one tower and 4 of any other deed. Before that hour it is negative.
  const int online = ServerTime::getDate().hour - std::atoi(with(kind).c_str()) % 5 - 7;
  if (deed == "login") return online >= 0;
  return deed == "tower" ? online >= 1 : std::max(0, online);
}

void Relations::live() {
  const std::time_t now = ServerTime::now();
  for (Kind kind : {School, Partner}) {
    // The list is taken out first, since an answer may begin a bond and that clears the list.
    // Those not yet due are put back.
    for (const Application& application : std::exchange(known().waiting[kind], {})) {
      // One from a later time than now is from before the clock was set back.
      if (application.at > now && application.at <= now + answerAfter) {
        known().waiting[kind].push_back(application);
      } else {
        answer(kind, application.player);
      }
    }
  }
  std::vector<std::string>& students = known().asking[School];
  if (!teaches() || !with(School).empty() || students.size() >= mostAsking) return;
  // If the clock was set back, the time of the last request would lie ahead and hold up the next
  // one for too long.
  known().asked = std::min(known().asked, now);
  if (now < known().asked + askEvery) return;
  // Set before the search, so that a search without result also waits 90 seconds for the next.
  known().asked = now;
  for (const Record& player : knownPlayers()) {
    // A student must be 5 levels behind: at level 20, those up to level 15 may ask.
    if (levelOf(player) + levelsToTeach > levelOf(knownPlayers().front())) continue;
    if (has(students, player.text("player_id"))) continue;
    students.push_back(player.text("player_id"));
    // One student at a time; the next must wait for another turn.
    return changed();
  }
}
