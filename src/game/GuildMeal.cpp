/*
 * Serves the guild's meal once a day, with the day's count in Calendar as the mark that it was
 * eaten.
 */
#include "game/GuildMeal.h"

#include "game/Calendar.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Notices.h"

namespace {

constexpr const char* meals = "guild meal";
constexpr int feastTimes = 2;

}  // namespace

const std::vector<Reward>& GuildMeal::dishes() {
  static const std::vector<Reward> dishes = {{Items::stamina, 60}, {Items::gold, 20000}};
  return dishes;
}

bool GuildMeal::eaten() {
  return Calendar::done(meals) > 0;
}

void GuildMeal::eat(bool feast) {
  if (eaten()) return Notices::say(Language::text("guild", "eaten"));
  // Paid before the meal is counted, so without the diamonds the player can still eat plainly.
  if (feast && !pay({{Items::diamond, feastPrice}})) return;
  Calendar::count(meals);
  // A copy, as doubling the shared dishes would change the menu. A feast serves 120 stamina and
  // 40000 gold.
  std::vector<Reward> served = dishes();
  for (Reward& dish : served) dish.amount *= feast ? feastTimes : 1;
  giveRewards(served);
}
