/*
 * Looks a code up in the table of gifts, then either hands out that row's rewards or shows a
 * notice and answers false. Every refusal comes before anything has changed.
 */
#include "game/exchangeGift.h"

#include <strings.h>

#include <algorithm>

#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/Rewards.h"
#include "game/taken.h"

namespace {

bool refuse(const char* reason) {
  Notices::say(Language::text("roleui", reason));
  return false;
}

}  // namespace

bool exchangeGift(const std::string& code) {
  if (code.empty()) return refuse("codeMissing");
  const ConfigData::Table& gifts = ConfigData::table("gift_codes");
  auto gift = std::find_if(gifts.begin(), gifts.end(), [&](const auto& row) {
    // Ignores the case of letters: "abc" finds "ABC".
    return strcasecmp(row.second.text("code").c_str(), code.c_str()) == 0;
  });
  if (gift == gifts.end()) return refuse("codeUnknown");
  if (taken("gift_codes", gift->first)) return refuse("codeUsed");
  // Counted under the row's key, which is what the check above looks for next time.
  take("gift_codes", gift->first);
  giveRewards(rewardsOf(gift->second));
  return true;
}
