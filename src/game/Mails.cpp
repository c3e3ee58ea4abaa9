/*
 * Keeps the mails in one box of the game state, filled from the table "mails" and added to by
 * whoever sends one. Rewards lie in the fields "reward1", "reward2" and so on. Both ways of
 * claiming go through `take`, which marks a mail before handing out its rewards, so that they are
 * paid once.
 */
#include "game/Mails.h"

#include <algorithm>
#include <ctime>

#include "game/ConfigData.h"
#include "game/Game.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/ServerTime.h"

namespace {

constexpr std::time_t secondsADay = 86400;

std::string dateOf(std::time_t moment) {
  std::tm local = {};
  localtime_r(&moment, &local);
  char date[16];
  std::strftime(date, sizeof date, "%Y.%m.%d", &local);
  return date;
}

struct Box {
  Box() {
    for (const auto& [id, row] : ConfigData::table("mails")) {
      Record& mail = mails.add(row);
      // Counted back from now: a row with 3 days is dated three days ago.
      mail.set("date", dateOf(ServerTime::now() - secondsADay * row.whole("days")));
      // The highest id of the table, from which the ids of sent mails go on.
      last = std::max(last, id);
    }
  }
  Records mails;
  int last = 0;  // id
};

Records& mails() {
  return Game::state<Box>().mails;
}

// What a mail holds, once.
std::vector<Reward> take(Record& mail) {
  if (!Mails::rewardWaits(mail)) return {};
  // Claiming counts as reading too.
  for (const char* done : {"read", "claimed"}) mail.set(done, 1);
  return rewardsOf(mail);
}

}  // namespace

const Records& Mails::all() {
  return mails();
}

void Mails::send(const std::string& theme, const std::string& from, const std::string& text,
                 const std::vector<Reward>& rewards) {
  Record mail;
  mail.set("id", ++Game::state<Box>().last);
  mail.set("theme", theme);
  mail.set("from", from);
  mail.set("date", dateOf(ServerTime::now()));
  mail.set("text", text);
  int number = 0;
  // Equal items are added up first. The numbers start at 1 without gaps, as `rewardWaits` looks
  // for "reward1".
  for (const Reward& reward : summed(rewards)) mail.set("reward" + std::to_string(++number), asText(reward));
  mails().addFirst(std::move(mail));
}

// A mail that has been read stays new while its reward waits.
bool Mails::isNew(const Record& mail) {
  return rewardWaits(mail) || !mail.has("read");
}

bool Mails::rewardWaits(const Record& mail) {
  return mail.has("reward1") && !mail.has("claimed");
}

void Mails::read(int id) {
  if (Record* mail = mails().find(id)) mail->set("read", 1);
}

void Mails::claim(int id) {
  if (Record* mail = mails().find(id)) giveRewards(take(*mail));
}

void Mails::claimAll() {
  std::vector<Reward> all;
  for (Record& mail : mails()) {
    const std::vector<Reward> rewards = take(mail);
    // Collected from all mails, so that the player gets one sum instead of a handout for each
    // mail.
    all.insert(all.end(), rewards.begin(), rewards.end());
  }
  all.empty() ? Notices::say(Language::text("main", "noMailRewards")) : giveRewards(summed(all));
}
