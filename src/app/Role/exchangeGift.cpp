/*
 * Trades a gift code for the rewards of its row in the table "gifts". A refusal shows its reason
 * and returns false before anything is given.
 */
#include "app/Role/exchangeGift.h"

#include <algorithm>
#include <set>

#include "app/ConfigData.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/Rewards.h"

namespace {

std::set<int> exchanged;  // ids of gifts

bool refuse(const char* reason) {
  MoveMessage::show(Language::text("roleui", reason));
  return false;
}

}  // namespace

bool exchangeGift(const std::string& code) {
  if (code.empty()) return refuse("codeMissing");
  const ConfigData::Table& gifts = ConfigData::table("gifts");
  auto gift = std::find_if(gifts.begin(), gifts.end(),
                           [&](const auto& row) { return row.second.text("code") == code; });
  if (gift == gifts.end()) return refuse("codeUnknown");
  // The insert is both test and mark: it fails for an id that is already in the set, so a gift is
  // paid out once per run of the program.
  if (!exchanged.insert(gift->first).second) return refuse("codeUsed");
  giveRewards(rewardsOf(gift->second));
  return true;
}
