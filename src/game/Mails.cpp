#include "game/Mails.h"

#include <set>

#include "game/Game.h"

namespace {

struct Seen {
  std::set<int> opened, claimed;  // ids
};

Seen& seen() {
  return Game::state<Seen>();
}

}  // namespace

bool Mails::isNew(const Record& mail) {
  return rewardWaits(mail) || !seen().opened.contains(mail.whole("id"));
}

bool Mails::rewardWaits(const Record& mail) {
  return mail.has("reward1") && !seen().claimed.contains(mail.whole("id"));
}

void Mails::read(const Record& mail) {
  if (seen().opened.insert(mail.whole("id")).second) changed();
}

std::vector<Reward> Mails::claim(const Record& mail) {
  if (!rewardWaits(mail)) return {};
  seen().claimed.insert(mail.whole("id"));
  read(mail);
  return rewardsOf(mail);
}
