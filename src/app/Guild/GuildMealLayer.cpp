/*
 * Shows the two dishes of the guild meal and lets the player eat. The check box takes the plain
 * meal at once, while the big meal asks about its price first and then passes true to eat. The box
 * keeps no state of its own: updateContent sets it from GuildMeal::eaten().
 */
#include "app/Guild/GuildMealLayer.h"

#include "app/shared/Alert.h"
#include "engine/nodes/CheckBox.h"
#include "game/GuildMeal.h"
#include "game/Language.h"

GuildMealLayer::GuildMealLayer() : ScreenLayer("AssociationUIall/AssociationUIView_meal") {
  // Both showItem calls index this list directly, so it must hold at least two dishes.
  const std::vector<Reward>& dishes = GuildMeal::dishes();
  showItem(uimap.at("ProjectNode_meal_01"), dishes[0].item, {.amount = dishes[0].amount});
  showItem(uimap.at("ProjectNode_meal_02"), dishes[1].item, {.amount = dishes[1].amount});
  uimap.at("CheckBox_eat").onTap([this] {
    GuildMeal::eat();
    updateContent();  // a tap has changed the box, whether there was a meal or not
  });
  uimap.at("Button_bigMeal").onTap([] {
    // Once the meal is eaten, the question about the price is skipped and the plain eat() answers
    // the tap.
    if (GuildMeal::eaten()) return GuildMeal::eat();
    Alert::show(Language::text("guild", "feast"),
                Language::text("guild", "feastText", {std::to_string(GuildMeal::feastPrice)}),
                Alert::TYPE_YES_NO, [](bool yes) {
                  if (yes) GuildMeal::eat(true);
                });
  });
  follow([this] { updateContent(); });
}

void GuildMealLayer::updateContent() {
  uimap.at<CheckBox>("CheckBox_eat").setSelected(GuildMeal::eaten());
}
