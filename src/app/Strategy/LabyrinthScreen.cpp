/*
 * Shows the player's endurance, diamonds and dice on the labyrinth's screens, sells two of them,
 * and offers the choice of a labyrinth. LabyrinthScreen ties the amounts and the buying to any
 * layout that has those nodes, and LabyrinthChoice builds on it. The choice fills names, pictures
 * and buttons once, then refreshes state and countdown with each frame.
 */
#include "app/Strategy/LabyrinthScreen.h"

#include "app/shared/Alert.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Armature.h"
#include "game/ConfigData.h"
#include "game/Labyrinths.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"

namespace {

std::string say(std::string_view name, std::initializer_list<std::string> values = {}) {
  return Language::text("labyrinth", name, values);
}

// Asks first and buys only on yes. The item is captured by value, because the answer comes after
// this function has returned.
void askToBuy(int item) {
  const Labyrinths::Supply& sold = Labyrinths::supply(item);
  Alert::show(say("buyTitle"),
              say("buy", {std::to_string(Labyrinths::priceOf(sold)), itemRecord(item).text("name"),
                          std::to_string(sold.amount)}),
              Alert::TYPE_YES_NO, [item](bool yes) {
                if (yes) Labyrinths::buySupply(item);
              });
}

// The path of a labyrinth's card, ending in a dot so that the name of a node inside can follow: 2
// gives "ProjectNode_labyrinth_02.".
std::string card(int labyrinth) {
  return "ProjectNode_labyrinth_0" + std::to_string(labyrinth) + '.';
}

}  // namespace

LabyrinthScreen::LabyrinthScreen(const std::string& path) : ScreenLayer(path) {
  uimap.at("Button_buy_01").onTap([] { askToBuy(Labyrinths::endurance); });
  uimap.at("Button_buy_03").onTap([] { askToBuy(Labyrinths::die); });
  follow([this] {
    const RoleData& role = RoleData::get();
    fill(*uimap.root, "Text_endurance_N", std::to_string(role.amount(Labyrinths::endurance)));
    fill(*uimap.root, "Text_diamond_N", std::to_string(role.amount(Items::diamond)));
    fill(*uimap.root, "Text_dise_N", std::to_string(role.amount(Labyrinths::die)));
  });
}

LabyrinthChoice::LabyrinthChoice() : LabyrinthScreen("StrategyUIall/StrategyUIView_Labyrinth_select") {
  for (const auto& [id, labyrinth] : ConfigData::table("st_labyrinth")) {
    Node& root = *uimap.root;
    fill(root, card(id) + "Text_name_N", labyrinth.text("name"));
    fill(root, card(id) + "Image_baseMap_01",
         "UI/StrategyUI/LabyrinthUI/LabyrinthUI_icon_0" + labyrinth.text("corridor") + ".png");
    // The cast gives null if the node is missing or is no armature, and the card then simply goes
    // without stars.
    if (auto* stars = dynamic_cast<Armature*>(root.find(card(id) + "TX_labyrinth_star")))
      stars->play("star0" + labyrinth.text("stars"), true);
    for (const char* button : {"Button_select", "Button_continue"}) {
      // Both buttons do the same, and show decides which of them can be seen. They keep a
      // reference to the table's record, so the table has to outlive the screen.
      root.at(card(id) + button).onTap([&labyrinth = labyrinth] {
        // The labyrinth's window opens only if entering succeeds.
        if (Labyrinths::enter(labyrinth))
          openWindow("StrategyUIall/StrategyUIView_Labyrinth " + labyrinth.text("id"));
      });
    }
  }
  // State and time left change with the clock alone, so they are read again with each frame.
  animate([this](float) {
    show();
    return true;
  });
  // Fills the cards at once, without waiting for the first frame.
  show();
}

// A new labyrinth shows the select button, a begun one the continue button, and one that is over
// shows neither.
void LabyrinthChoice::show() {
  for (const auto& [id, labyrinth] : ConfigData::table("st_labyrinth")) {
    const Labyrinths::State state = Labyrinths::state(labyrinth);
    const std::string time = ServerTime::countdown(Labyrinths::secondsLeft(labyrinth));
    uimap.at(card(id) + "Button_select").setVisible(state == Labyrinths::New);
    uimap.at(card(id) + "Button_continue").setVisible(state == Labyrinths::Begun);
    // The same seconds mean the wait until it opens again once the labyrinth is over, and are then
    // put into a sentence.
    fill(*uimap.root, card(id) + "Text_time", state == Labyrinths::Over ? say("opensIn", {time}) : time);
  }
}
