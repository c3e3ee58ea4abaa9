#include "app/Guild/GuildMealLayer.h"

#include "app/shared/Alert.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "engine/nodes/CheckBox.h"
#include "game/Calendar.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Rewards.h"
#include "game/RoleData.h"

namespace {

const std::vector<Reward> meal = {{3, 60}, {1, 20000}};
constexpr int feastPrice = 50, feastTimes = 2;

constexpr const char* meals = "guild meal";

bool eaten() {
  return Calendar::done(meals) > 0;
}

}  // namespace

GuildMealLayer::GuildMealLayer() : ScreenLayer("AssociationUIall/AssociationUIView_meal") {
  showItem(uimap.at("ProjectNode_meal_01"), meal[0].item, {.amount = meal[0].amount});
  showItem(uimap.at("ProjectNode_meal_02"), meal[1].item, {.amount = meal[1].amount});
  uimap.at("CheckBox_eat").onTap([this] { eat(1); });
  uimap.at("Button_bigMeal").onTap([this] {
    if (eaten()) return eat(feastTimes);
    Alert::show(Language::text("guild", "feast"),
                Language::text("guild", "feastText", {std::to_string(feastPrice)}), Alert::TYPE_YES_NO,
                [this](bool yes) {
                  if (!yes) return;
                  if (!pay({{Items::diamond, feastPrice}})) return;
                  eat(feastTimes);
                });
  });
  follow([this] { uimap.at<CheckBox>("CheckBox_eat").setSelected(eaten()); });
}

void GuildMealLayer::eat(int times) {
  uimap.at<CheckBox>("CheckBox_eat").setSelected(true);
  if (eaten()) return MoveMessage::show(Language::text("guild", "eaten"));
  Calendar::count(meals);
  std::vector<Reward> dishes = meal;
  for (Reward& dish : dishes) dish.amount *= times;
  giveRewards(dishes);
}
