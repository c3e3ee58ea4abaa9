/*
 * Walks the player through one labyrinth, by his taps or by itself while the box for that is
 * ticked. Both ways go through move, which asks Labyrinths for the step and shows its outcome. The
 * fork is redrawn through follow, whereas the clock and the automatic walk run with each frame.
 * The rules and the progress stay in Labyrinths; the screen keeps only its corridor, the wait
 * before the next automatic move and whether a divination still asks first.
 */
#include "app/Strategy/LabyrinthLayer.h"

#include <algorithm>
#include <cstdio>

#include "app/Strategy/modes.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Armature.h"
#include "engine/nodes/CheckBox.h"
#include "game/ConfigData.h"
#include "game/Labyrinths.h"
#include "game/Language.h"
#include "game/Notices.h"
#include "game/luck.h"
#include "game/words.h"

namespace {

constexpr float restAlone = 1.5f;  // seconds between moves
constexpr int dimmed = 90;
constexpr const char* ways[] = {"Button_F", "Button_L", "Button_R"};

}  // namespace

LabyrinthLayer::LabyrinthLayer(const std::string& labyrinth)
    : LabyrinthScreen("StrategyUIall/StrategyUIView_Labyrinth"),
      labyrinth_(ConfigData::get("st_labyrinth", std::atoi(labyrinth.c_str()))),
      corridor_(&uimap.at<Armature>("TX_Labyrinth_01")) {
  // The layout already holds the corridor numbered 1. For another number that one is hidden and a
  // second armature is put in, which move then plays through corridor_.
  if (const std::string& number = labyrinth_.text("corridor"); number != "1") {
    const std::string name = "TX_Labyrinth_0" + number;
    corridor_->setVisible(false);
    auto other =
        std::make_shared<Armature>("TX/" + name + '/' + name + ".ExportJson", name, "Direction_01", false);
    // A bare pointer is enough, as the node is handed to the root below.
    corridor_ = other.get();
    uimap.root->add(other);
    corridor_->setDrawingOrder(-1);
  }
  for (int way = 0; way < Labyrinths::ways; ++way) uimap.at(ways[way]).onTap([this, way] { move(way); });
  uimap.at("Button_divination").onTap([this] { askDivination(); });
  uimap.at("Button_buy").onTap([this] {
    openWindow("StrategyUIall/StrategyUIView_Labyrinth_buy " + labyrinth_.text("id"));
  });
  onTapWithin(uimap.at("baoxiang"), {-70, -70, 140, 140}, [this] { Labyrinths::openChest(labyrinth_); });
  uimap.at("exportjason").setVisible(false);
  // Entering comes before follow and showTime, which read the labyrinth's state.
  Labyrinths::enter(labyrinth_);
  follow([this] { showFork(); });
  animate([this](float seconds) {
    showTime();
    walkAlone(seconds);
    return true;
  });
  showTime();
}

void LabyrinthLayer::showTime() {
  // Outside a begun labyrinth the clock stands at zero. With 125 seconds left it shows 2 minutes
  // and 5 seconds.
  const bool open = Labyrinths::state(labyrinth_) == Labyrinths::Begun;
  const int left = open ? Labyrinths::secondsLeft(labyrinth_) : 0;
  fill(*uimap.root, "Text_time_N", twoDigits(left / 60) + ':' + twoDigits(left % 60));
}

void LabyrinthLayer::showFork() {
  // A closed way is only dimmed and can still be tapped; whether the step counts is decided in
  // move.
  for (int way = 0; way < Labyrinths::ways; ++way)
    uimap.at(ways[way]).setOpacity(Labyrinths::closed(labyrinth_, way) ? dimmed : 255);
  uimap.at("baoxiang").setVisible(Labyrinths::hasChest(labyrinth_));
}

// Returns false only if the step was refused, and then nothing on the screen changes. Reaching the
// exit closes the screen but still counts as a move.
bool LabyrinthLayer::move(int way) {
  const Labyrinths::Move made = Labyrinths::go(labyrinth_, way);
  if (made == Labyrinths::Refused) return false;
  // Any accepted step that is not a dead end hides this again.
  uimap.at("exportjason").setVisible(made == Labyrinths::DeadEnd);
  corridor_->play("Direction_01", false);
  if (made == Labyrinths::Exit) close();
  return true;
}

// The question's box, ticked as built, lasts as long as the player stays.
void LabyrinthLayer::askDivination() {
  // A labyrinth that is not begun is reported first, even if it has been divined already.
  const char* refused = Labyrinths::state(labyrinth_) != Labyrinths::Begun ? "closed"
                        : Labyrinths::divined(labyrinth_)                  ? "divined"
                                                                           : nullptr;
  if (refused) return Notices::say(Language::text("labyrinth", refused));
  if (!asks_) {
    Labyrinths::divine(labyrinth_);
    return;
  }
  const std::string price = std::to_string(Labyrinths::divinationPrice);
  auto alert = modeWindow("Labyrinth_alertNode",
                          {{"Text_msg_01", Language::text("labyrinth", "divination", {price})}});
  // The button holds a plain pointer to its own window; a shared one would make the window keep
  // itself alive.
  alert->uimap.at("Button_YES").onTap([this, window = alert.get()] {
    // The box belongs to the window, so it is read before the window goes. If it is ticked, the
    // next divination starts without a question.
    asks_ = !window->uimap.at<CheckBox>("CheckBox").selected();
    window->removeFromParent();
    Labyrinths::divine(labyrinth_);
  });
  openWindow(alert);
}

// Opens chests, and takes no way that is known to lead nowhere. Ends where it cannot go on.
void LabyrinthLayer::walkAlone(float seconds) {
  auto& alone = uimap.at<CheckBox>("CheckBox_auto");
  // The order of the tests matters: time is added only while the box is ticked and no other window
  // lies on top. With frames of 0.5 seconds the third one reaches 1.5 and acts.
  if (!alone.selected() || topWindow() != this || (wait_ += seconds) < restAlone) return;
  wait_ = 0;
  // A chest takes up this turn, and the next step waits for another full pause.
  if (Labyrinths::hasChest(labyrinth_)) return Labyrinths::openChest(labyrinth_, true);
  std::vector<int> open;
  for (int way = 0; way < Labyrinths::ways; ++way) {
    if (!Labyrinths::closed(labyrinth_, way)) open.push_back(way);
  }
  // Picks evenly among the ways not known to be closed. A refused step unticks the box, which ends
  // the walk instead of trying again after each pause.
  if (!move(open[static_cast<size_t>(luck().below(static_cast<int>(open.size())))])) alone.setSelected(false);
}
