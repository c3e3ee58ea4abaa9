/*
 * Opens mystery boxes for dust and shows what they held. Each box has a card, found by its colour,
 * which shows either the closed box with its buttons or the rewards with an OK button. open_ and
 * times_ say which card is open and by how much its rewards are multiplied; open and the OK button
 * change open_ and then call showBoxes, which redraws all the cards.
 */
#include "app/Strategy/RemainsBoxLayer.h"

#include <algorithm>

#include "engine/nodes/Armature.h"
#include "game/ConfigData.h"
#include "game/RemainsData.h"
#include "game/Rewards.h"
#include "game/RoleData.h"

namespace {

// One button alone stands at 0 in full size; two stand at -58 and 58, scaled to 0.74.
constexpr float aside = 58, small = 0.74f;  // where both buttons share the place of one

void placeButton(Node& button, float x, float scale) {
  button.setPosition({x, button.position().y});
  button.setScale({scale, scale});
}

}  // namespace

RemainsBoxLayer::RemainsBoxLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Remains_openBox") {
  for (const auto& [id, box] : ConfigData::table("st_remains_box")) {
    Node& card = uimap.at("FileNode_" + box.text("colour"));
    fill(card, "Text_boxName_N", box.text("name"));
    fill(card, "Text_number_daoju_consume_N", "x" + box.text("price"));
    card.at<Armature>("TX_remains_fire").play(box.text("colour"), true);
    card.at("Button_open").onTap([this, &box = box] { open(box, 1); });
    // How many can be paid for is worked out at the tap, not when the screen is built.
    card.at("Button_oneKeyOpen").onTap([this, &box = box] { open(box, RemainsBoxes::affordable(box)); });
    // Setting open_ to 0 means that no box is open, so no box may have the id 0.
    card.at("Button_ok").onTap([this] {
      open_ = 0;
      showBoxes();
    });
  }
  follow([this] { showBoxes(); });
}

void RemainsBoxLayer::showBoxes() {
  for (const auto& [id, box] : ConfigData::table("st_remains_box")) {
    Node& card = uimap.at("FileNode_" + box.text("colour"));
    // There is a single open_, so opening one box closes the card of another. The button for
    // several is offered only if at least two can be paid for.
    const bool opened = open_ == id, several = !opened && RemainsBoxes::affordable(box) > 1;
    const std::vector<Reward> rewards = rewardsOf(box);
    for (size_t i = 0; i < rewards.size(); ++i) {
      const std::string entry = "FileNode_reward_0" + std::to_string(i + 1);
      card.at(entry).setVisible(opened);
      fill(card, entry + ".Image_icon", itemPicture(rewards[i].item));
      // The box lists what one opening yields, so 3 of an item from 4 boxes shows x12. Closed
      // cards get the same factor, but their rewards are hidden.
      fill(card, entry + ".Text_amount_N", "x" + std::to_string(rewards[i].amount * times_));
    }
    card.at("Button_ok").setVisible(opened);
    card.at("Sprite_box").setVisible(!opened);
    Node &one = card.at("Button_open"), &all = card.at("Button_oneKeyOpen");
    one.setVisible(!opened);
    all.setVisible(several);
    placeButton(one, several ? -aside : 0, several ? small : 1);
    placeButton(all, aside, small);
    fill(card, "Text_number_daoju_remain_N", "x" + std::to_string(RoleData::get().amount(RemainsData::dust)));
  }
}

// If RemainsBoxes refuses, the screen stays as it was. Otherwise the state is set first, because
// showBoxes reads it, and the animation starts on the redrawn card.
void RemainsBoxLayer::open(const Record& box, int times) {
  if (!RemainsBoxes::open(box, times)) return;
  open_ = box.whole("id");
  times_ = times;
  showBoxes();
  Node& card = uimap.at("FileNode_" + box.text("colour"));
  card.at<Armature>("TX_remains_openBoxdown").play("down", false);
  card.at<Armature>("TX_remains_openBoxup").play("up", false);
}
