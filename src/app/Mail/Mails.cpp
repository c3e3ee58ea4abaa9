/*
 * Remembers by id which mails were opened and claimed, in sets that start empty with the program.
 */
#include "app/Mail/Mails.h"

#include <set>

#include "app/KqEventCenter.h"

namespace {

std::set<int> opened, claimed;  // ids

}  // namespace

bool Mails::isNew(const Record& mail) {
  return rewardWaits(mail) || !opened.contains(mail.whole("id"));
}

bool Mails::rewardWaits(const Record& mail) {
  return mail.has("reward1") && !claimed.contains(mail.whole("id"));
}

void Mails::read(const Record& mail) {
  opened.insert(mail.whole("id"));
  KqEventCenter::raise(KqEvent::Mail);
}

std::vector<Reward> Mails::claim(const Record& mail) {
  // A second claim yields nothing.
  if (!rewardWaits(mail)) return {};
  // Marked before read() raises the event, so that listeners already find the reward gone.
  claimed.insert(mail.whole("id"));
  read(mail);
  return rewardsOf(mail);
}
