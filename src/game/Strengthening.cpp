/*
 * Raises the attributes of a class by chance and for a price, holding two sets per class in the
 * player's record: the kept one and a proposed one. strengthen() starts from the kept values but
 * stores its result only as a proposal, which settle() then makes the kept set or drops. While a
 * proposal waits, strengthen() does nothing.
 */
#include "game/Strengthening.h"

#include <algorithm>

#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/RoleData.h"
#include "game/luck.h"

namespace {

constexpr int stone = 30003, mostTimes = 50;

std::string keptAs(int career) {
  return "strengthen" + std::to_string(career);
}

std::string proposedAs(int career) {
  return keptAs(career) + "_proposed";
}

Servants::Attributes valuesOf(const std::string& name) {
  Servants::Attributes values;
  for (size_t i = 0; i < values.size(); ++i)
    values[i] = Servants::listed(RoleData::get().player_info, name, static_cast<int>(i) + 1);
  return values;
}

void write(const std::string& name, const Servants::Attributes& values) {
  std::string text;
  for (int value : values) text += std::to_string(value) + ' ';
  RoleData::get().player_info.set(name, text);
}

}  // namespace

Servants::Attributes Strengthening::kept(int career) {
  return valuesOf(keptAs(career));
}

// The mere presence of the entry marks a proposal, whatever its values are, so settle() has to
// remove it in either case.
std::optional<Servants::Attributes> Strengthening::proposed(int career) {
  if (!RoleData::get().player_info.has(proposedAs(career))) return {};
  return valuesOf(proposedAs(career));
}

// Each attribute becomes a whole percentage of its limit, rounded down, before the average is
// taken: 4800, 480, 0, 0, 0 give 100 + 50 = 150, and 150 / 5 is level 30.
int Strengthening::level(int career) {
  const Attributes values = kept(career);
  int sum = 0;
  for (size_t i = 0; i < values.size(); ++i) sum += mostLevels * values[i] / most[i];
  return sum / static_cast<int>(values.size());
}

int Strengthening::unionLevel() {
  int lowest = mostLevels;
  for (int career = 1; career <= Servants::careers; ++career) lowest = std::min(lowest, level(career));
  return lowest;
}

std::vector<Reward> Strengthening::priceOf(int times) {
  return {{Items::gold, 12000 * times}, {stone, 8 * times}, {Items::diamond, 5 * times}};
}

int Strengthening::affordable() {
  int times = mostTimes;
  for (const Reward& part : priceOf(1))
    times = std::min(times, RoleData::get().amount(part.item) / part.amount);
  // One even for a player without the means; strengthen() checks the price itself.
  return std::max(1, times);
}

// An attribute may lose a hundredth, but gains one on average.
void Strengthening::strengthen(int career, int times) {
  if (proposed(career)) return;
  Attributes values = kept(career);
  if (values == most) return Notices::say(Language::text("church", "highest"));
  if (!canPay(priceOf(times))) return;
  int rounds = 0;
  for (; rounds < times && values != most; ++rounds) {
    for (size_t i = 0; i < values.size(); ++i) {
      // With a limit of 4800 a round brings -48, 0, 48, 96 or 144. A full attribute is passed
      // over, so it cannot drop again.
      if (values[i] < most[i])
        values[i] = std::clamp(values[i] + (luck().below(5) - 1) * most[i] / 100, 0, most[i]);
    }
  }
  // Fewer rounds than asked for may have been needed, and only those are paid.
  pay(priceOf(rounds));
  write(proposedAs(career), values);
}

void Strengthening::settle(int career, bool keep) {
  const std::optional<Attributes> values = proposed(career);
  if (keep && values) write(keptAs(career), *values);
  RoleData::get().player_info.remove(proposedAs(career));
}
