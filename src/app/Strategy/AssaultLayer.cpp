/*
 * Shows the attackers as cards, the player's own on one tab and those of others in a scrolling
 * list on the second. showCards builds the cards anew from Attackers::all(), placeCards spreads
 * them out, and tick fills in what changes with time. Later ticks, about one a second, refresh
 * countdowns, diamonds and score without touching the cards themselves. tick pairs attackers with
 * cards by position, so cards must be added in the order of Attackers::all().
 */
#include "app/Strategy/AssaultLayer.h"

#include <algorithm>

#include "app/Strategy/attack.h"
#include "app/Strategy/modes.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "engine/Stage.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/ScrollView.h"
#include "game/Attackers.h"
#include "game/ServerTime.h"
#include "game/Stocks.h"

namespace {

constexpr float cardStep = 288, cardWidth = 234, cardsHigh = -26;
constexpr float figureHeight = 140;

std::string timeLeft(const Record& attacker) {
  return modeText("timeLeft", {ServerTime::countdown(Attackers::secondsLeft(attacker))});
}

void fillCard(Node& card, const Record& attacker) {
  const int id = attacker.whole("id"), servant = attacker.whole("servant");
  const bool own = attacker.has("own"), published = attacker.has("published"),
             weak = Attackers::isWeak(attacker);
  const std::string life = std::to_string(Attackers::lifeLeft(attacker));
  showFigure(card.at("Node_armature"), servant, figureHeight);
  fill(card, "Text_ghostName_N", itemRecord(servant).text("name"));
  fill(card, "Text_ghostLevel_N", "Lv." + attacker.text("level"));
  fill(card, "Text_remainingTime", timeLeft(attacker));
  fill(card, "LoadingBar", life);
  fill(card, "Text_remainingBlood", modeText("lifeLeft", {life}));
  // Exactly one of these four shows: an own attacker offers pursuit once published and the case
  // node before that, one of another player the roll if weak and the challenge if not. Weakness
  // makes no difference to an own one.
  card.at("Button_pursue").setVisible(own && published);
  card.at("Node_case_01").setVisible(own && !published);
  card.at("Button_roll").setVisible(!own && weak);
  card.at("Button_challenge").setVisible(!own && !weak);
  // The handlers keep the id and not the record, which may be gone by the time of the tap.
  for (const char* button : {"Button_pursue", "Button_case_01_pursue", "Button_challenge"})
    card.at(button).onTap([id] { attack(id); });
  card.at("Button_roll").onTap([id] { attack(id, true); });
  card.at("Button_case_01_publish").onTap([id] {
    Attackers::publish(id);
    MoveMessage::show(modeText("published"));
  });
}

}  // namespace

AssaultLayer::AssaultLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Assault") {
  uimap.at("CheckBox_myAttacker").onTap([this] { showTab(false); });
  uimap.at("CheckBox_publishAttacker").onTap([this] { showTab(true); });
  uimap.at("Button_add").onTap(askForDiamond);
  uimap.at("Button_refresh").onTap([this] {
    Attackers::refresh();
    showTab(true);
  });
  animate([this, passed = 0.0f](float seconds) mutable {
    // Frame times add up to a full second first, so the texts aren't rewritten in every frame.
    if ((passed += seconds) < 1) return true;
    passed = 0;
    tick();
    return true;
  });
  follow([this] {
    // The cards come first, because showTab looks at them to decide whether the tab is empty.
    showCards();
    showTab(published_);
  });
}

void AssaultLayer::place() {
  ScreenLayer::place();
  // The positions depend on the stage's width and the list's size, so they are worked out again
  // after the base has placed the screen.
  placeCards();
}

void AssaultLayer::showTab(bool published) {
  published_ = published;
  uimap.at<CheckBox>("CheckBox_myAttacker").setSelected(!published);
  uimap.at<CheckBox>("CheckBox_publishAttacker").setSelected(published);
  uimap.at("Node_myAttacker").setVisible(!published);
  uimap.at("Node_publishAttacker").setVisible(published);
  uimap.at("Text_noAssault")
      .setVisible(uimap.at(published ? "ScrollView" : "Node_myAttacker").children().empty());
}

void AssaultLayer::showCards() {
  Node &own = uimap.at("Node_myAttacker"), &others = uimap.at("ScrollView");
  own.removeChildren();
  others.removeChildren();
  for (const Record& attacker : Attackers::all()) {
    NodePtr card = KQutil::createSceneNode("StrategyUIall/StrategyUIView_Assault_item").root;
    fillCard(*card, attacker);
    (attacker.has("own") ? own : others).add(card);
  }
  placeCards();
  tick();
}

// The player's own share the display's width, those of others scroll.
void AssaultLayer::placeCards() {
  Node& own = uimap.at("Node_myAttacker");
  auto& others = uimap.at<ScrollView>("ScrollView");
  const float between = static_cast<float>(own.children().size()) - 1;
  // Cards move closer, and may overlap, once they no longer fit at 288. Four on a stage 960 wide
  // get (960 - 234) / 3 = 242 and stand at -363, -121, 121 and 363. The max avoids a division by
  // zero for a single card, which lands at 0.
  const float step = std::min(cardStep, (Stage::get().size().width - cardWidth) / std::max(1.0f, between));
  float x = -step * between / 2;
  for (const NodePtr& card : own.children()) {
    card->setPosition({x, cardsHigh});
    x += step;
  }
  // The inner area is never narrower than the list itself; five cards make it at least 1440 wide.
  others.setInner({std::max(others.size().width, cardStep * static_cast<float>(others.children().size())),
                   others.size().height});
  // Each card stands in the middle of its 288 wide slot, the first at 144.
  x = cardStep / 2;
  for (const NodePtr& card : others.children()) {
    card->setPosition({x, others.size().height / 2});
    x += cardStep;
  }
}

void AssaultLayer::tick() {
  size_t own = 0, others = 0;
  for (const Record& attacker : Attackers::all()) {
    const bool mine = attacker.has("own");
    const auto& cards = uimap.at(mine ? "Node_myAttacker" : "ScrollView").children();
    // Each group counts for itself: own, other, own gives places 0, 0 and 1. The count goes on
    // even where a card is still to come, so later ones keep their place.
    const size_t place = mine ? own++ : others++;
    if (place < cards.size())  // one that has just come gets its card in the next frame
      fill(*cards[place], "Text_remainingTime", timeLeft(attacker));
  }
  const int count = Attackers::diamonds();
  for (int i = 1; i <= Attackers::mostDiamonds; ++i)
    uimap.at("Image_baseMap_diamond_0" + std::to_string(i)).setVisible(i <= count);
  fill(*uimap.root, "Text_magicDiamondAmount",
       std::to_string(count) + "/" + std::to_string(Attackers::mostDiamonds));
  fill(*uimap.root, "Text_currentScore", modeText("score", {std::to_string(Attackers::score())}));
  fill(*uimap.root, "Text_nextRecover",
       count < Attackers::mostDiamonds
           ? modeText("recovers", {ServerTime::countdown(Stocks::secondsToNext("magic_diamonds"))})
           : "-");
}
