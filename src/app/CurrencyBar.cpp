/*
 * Writes the player's currencies into those labels that a layout has, skipping absent ones, and
 * shortens large numbers.
 */
#include "app/CurrencyBar.h"

#include "app/RoleData.h"
#include "engine/nodes/Label.h"

namespace {

void show(const Layout& map, const char* label, const char* value) {
  if (auto* text = dynamic_cast<Label*>(map[label]))
    text->setText(shortNumber(RoleData::get().player_info.number(value)));
}

}  // namespace

void showCurrencies(const Layout& map) {
  show(map, "Text_coinAmount_N", "gold");
  show(map, "Text_diamondAmount_N", "diamond");
  show(map, "Text_powerFenzi_N", "power");
  show(map, "Text_powerFenmu_N", "power_max");
}

std::string shortNumber(double number) {
  // Division drops the remainder and never rounds up: 999999 stays whole, 1000000 gives "100万" and
  // 199999999 gives "1亿".
  auto whole = static_cast<long long>(number);
  if (whole >= 100000000) return std::to_string(whole / 100000000) + "亿";
  if (whole >= 1000000) return std::to_string(whole / 10000) + "万";
  return std::to_string(whole);
}
