/*
 * Runs the teams that gather dust at the sites, and the robberies in both directions. What a team
 * has found is not stored but worked out from its starting time, its strength and what was robbed,
 * and is paid when it is withdrawn or comes home. Here live does what time brings: it starts the
 * new day, catches up on raids and then sends teams home after closing. The player's own raids go
 * from search through canRob and the battle to settleRobbery.
 */
#include "game/RemainsData.h"

#include <algorithm>
#include <cstdlib>
#include <vector>

#include "engine/DataFile.h"
#include "game/Calendar.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/DyGuild.h"
#include "game/Game.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Mails.h"
#include "game/Notices.h"
#include "game/Players.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/Strength.h"
#include "game/luck.h"

namespace {

constexpr int yieldTime = 600;         // seconds
constexpr int lootYields = 12;         // of ten minutes, that a rival has gathered
constexpr int barrierTime = 4 * 3600;  // seconds
constexpr int raidEvery = 3600;        // seconds, at the most
constexpr int raidChance = 25;         // percent
constexpr int robbedPart = 20;         // percent of what has been found
constexpr int rivalChance = 60;        // percent
constexpr int levelsApart = 10;        // between the player and rivals
// Percent of a site's yield, the limits for weak and strong teams.
constexpr int leastIncome = 80, mostIncome = 120;

const Record& row(int site) {
  return ConfigData::get("st_explore", site);
}

std::string say(std::string_view name, std::initializer_list<std::string> values = {}) {
  return Language::text("remainsui", name, values);
}

// The first one after that moment.
std::time_t closeAfter(std::time_t moment) {
  std::tm local = {};
  localtime_r(&moment, &local);
  local.tm_hour = RemainsData::closingHour;
  local.tm_min = local.tm_sec = 0;
  std::time_t close = std::mktime(&local);
  // A start exactly at closing time belongs to the next day's closing.
  if (close > moment) return close;
  // The day may run past the end of the month; mktime carries it over.
  ++local.tm_mday;
  return std::mktime(&local);
}

// Members of the player's guild leave each other in peace.
const Record* somebodyNear() {
  const std::vector<Record>& players = knownPlayers();
  const Record& self = players.front();
  std::vector<const Record*> near;
  for (const Record& other : players) {
    const bool friends =
        &other == &self || (DyGuild::get().joined() && other.text("guild") == self.text("guild"));
    if (!friends && std::abs(other.whole("level") - self.whole("level")) <= levelsApart)
      near.push_back(&other);
  }
  // With nobody near there is nothing to draw from, so the draw is left out.
  return near.empty() ? nullptr : near[static_cast<size_t>(luck().below(static_cast<int>(near.size())))];
}

}  // namespace

RemainsData& RemainsData::get() {
  return Game::state<RemainsData>();
}

RemainsData::RemainsData() : day_(Calendar::number(Calendar::Renews::Day)) {
  readDataFile("player.xml", [this](const pugi::xml_node& root) {
    pugi::xml_node remains = root.child("remains");
    rob_times = remains.attribute("rob_times").as_int();
    teamsOwned_ = remains.attribute("teams").as_int();
  });
}

std::pair<int, int> RemainsData::getRemainsTeamNum() const {
  return {static_cast<int>(teams_.size()), teamsOwned_};
}

int RemainsData::secondsExplored(int site) const {
  const auto team = teams_.find(site);
  if (team == teams_.end()) return 0;
  const std::time_t since = team->second.since;
  // The time stops at closing, so a team that is fetched late has found no more.
  return static_cast<int>(std::min(ServerTime::now(), closeAfter(since)) - since);
}

int RemainsData::lineupAt(int site) const {
  if (const auto team = teams_.find(site); team != teams_.end()) return team->second.lineup;
  // The lowest lineup that is not out: with 1 and 3 under way it is 2. The search ends at the
  // latest one past the number of teams.
  int lineup = 1;
  while (
      std::any_of(teams_.begin(), teams_.end(), [&](const auto& out) { return out.second.lineup == lineup; }))
    ++lineup;
  return lineup;
}

int RemainsData::attribute(int site) const {
  const int power = Strength::powerOfTeam(RoleData::get().lineup(lineupAt(site)));
  // The team's strength in percent of what the site asks: 4500 against 5000 gives 90. A site
  // without a power counts as 1 to avoid dividing by zero.
  return static_cast<int>(100.0 * power / std::max(1, row(site).whole("power")));
}

int RemainsData::income(int site) const {
  return std::clamp(attribute(site), leastIncome, mostIncome);
}

int RemainsData::found(int site) const {
  const auto team = teams_.find(site);
  if (team == teams_.end()) return 0;
  // Only full ten minutes count: 1500 seconds are 2 yields, which at 50 each and an income of 90
  // percent make 90.
  const int all = secondsExplored(site) / yieldTime * row(site).whole("yield") * income(site) / 100;
  // The income follows the lineup's present strength, so it may fall until less is left than was
  // robbed.
  return std::max(0, all - team->second.robbed);
}

bool RemainsData::isOpen() const {
  const int hour = ServerTime::getDate().hour;
  return hour >= openingHour && hour < closingHour;
}

void RemainsData::sendTeam(int site) {
  if (!isOpen()) return Notices::say(say("explore_open_time"));
  if (hasTeamExplore(site) || static_cast<int>(teams_.size()) >= teamsOwned_) return;
  // Chosen before the entry exists, because lineupAt answers from the entry once there is one.
  const int lineup = lineupAt(site);
  teams_[site] = {.lineup = lineup, .since = ServerTime::now()};
  rivals_.erase(site);
  changed();
}

void RemainsData::withdrawTeam(int site) {
  // Worked out before the team is erased, after which it would be 0.
  const int finds = found(site);
  teams_.erase(site);
  changed();
  if (finds > 0) giveRewards({{dust, finds}});
}

int RemainsData::barrierLeft(int site) const {
  const auto team = teams_.find(site);
  return team == teams_.end()
             ? 0
             : static_cast<int>(std::max<std::time_t>(0, team->second.shielded - ServerTime::now()));
}

void RemainsData::openBarrier(int site) {
  const auto team = teams_.find(site);
  if (team == teams_.end()) return;
  // A barrier that lasts until closing cannot be extended, and nothing is paid.
  if (team->second.shielded >= closeAfter(team->second.since)) return Notices::say(say("barrierLasts"));
  if (!pay({{Items::diamond, barrierPrice}})) return;
  // Added to what is left: with one hour to go the barrier then lasts five, without one four from
  // now.
  team->second.shielded = std::max(team->second.shielded, ServerTime::now()) + barrierTime;
  changed();
}

const Record* RemainsData::rival(int site) const {
  const auto known = rivals_.find(site);
  return known == rivals_.end() ? nullptr : findPlayer(known->second);
}

void RemainsData::search(int site) {
  // The old rival is gone even if nobody new is found.
  rivals_.erase(site);
  const Record* somebody = luck().below(100) < rivalChance ? somebodyNear() : nullptr;
  if (somebody) rivals_[site] = somebody->text("player_id");
  changed();
}

int RemainsData::loot(int site) const {
  // Always the full yield, whatever the strength of either side: at 50 each it is 600.
  return lootYields * row(site).whole("yield");
}

bool RemainsData::canRob() const {
  const char* refused = !isOpen() ? "explore_open_time" : rob_times >= plundersADay ? "noPlunders" : nullptr;
  if (refused) Notices::say(say(refused));
  return !refused;
}

Battles::Spoils RemainsData::settleRobbery(int site, const BattleResult& result) {
  // The attempt counts whether won or lost. After a defeat the rival stays and can be tried again.
  ++rob_times;
  changed();
  if (!result.won) return {};
  rivals_.erase(site);
  return Battles::earn(result, {}, {{dust, loot(site)}});
}

// Somebody may come by once an hour.
void RemainsData::raid(int site, Team& team) {
  const Record* somebody = luck().below(100) < raidChance ? somebodyNear() : nullptr;
  // A fifth of what is there now, rounded down: 95 gives 19, and fewer than 5 give nothing to
  // fight for.
  const int loss = found(site) * robbedPart / 100;
  // The fight comes last and takes place only when there is a raider and something to lose.
  if (!somebody || loss == 0 || Battles::fightOut(Battles::againstPlayer(*somebody, team.lineup)).won) return;
  // Lowers what found gives from now on, so the next raid takes its part of the rest.
  team.robbed += loss;
  Mails::send(say("mail"), say("mail"),
              say("robbed", {somebody->text("name"), row(site).text("name"), std::to_string(loss)}));
}

void RemainsData::comeHome() {
  // Goes through a copy, because teams are erased on the way.
  for (const auto& [site, team] : std::map<int, Team>(teams_)) {
    if (ServerTime::now() < closeAfter(team.since)) continue;
    if (const int finds = found(site); finds > 0)
      Mails::send(say("mail"), say("mail"), say("home", {row(site).text("name")}), {{dust, finds}});
    teams_.erase(site);
    changed();
  }
}

void RemainsData::live() {
  // Any other day starts the count of robberies anew, also one before.
  if (const int day = Calendar::number(Calendar::Renews::Day); day != day_) {
    day_ = day;
    rob_times = 0;
    rivals_.clear();
    changed();
  }
  for (auto& [site, team] : teams_) {
    // Full hours up to closing: a team sent at 9:00 has 3 of them at 12:30. The loop makes up for
    // those not yet dealt with.
    const int hours = secondsExplored(site) / raidEvery;
    for (; team.raids < hours; ++team.raids) {
      // Judged by the hour at which the raid was due and not by now. An hour under the barrier is
      // counted as well, so it is not made up for later.
      if (team.since + raidEvery * (team.raids + 1) >= team.shielded) raid(site, team);
    }
  }
  // Comes after the raids, which can still lessen what the teams bring home.
  comeHome();
}

std::string RemainsData::getBackgroundSpriteFrame(int icon_id) {
  return "UI/icon/Scenes/Scenes_0" + std::to_string(icon_id) + ".png";
}

int RemainsBoxes::affordable(const Record& box) {
  // A box without a price is reckoned at 1 to avoid dividing by zero.
  return RoleData::get().amount(RemainsData::dust) / std::max(1, box.whole("price"));
}

bool RemainsBoxes::open(const Record& box, int times) {
  // All boxes are paid at once, so either the whole number is opened or none.
  if (!pay({{RemainsData::dust, times * box.whole("price")}})) return false;
  Deeds::did("ruins box", times);
  for (const Reward& reward : rewardsOf(box)) RoleData::get().gain(reward.item, times * reward.amount);
  return true;
}
