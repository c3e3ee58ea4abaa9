#include "app/Strategy/AssaultLayer.h"

#include <algorithm>
#include <ctime>

#include "app/KQutil.h"
#include "app/Strategy/attack.h"
#include "app/Strategy/modes.h"
#include "app/shared/Alert.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/ScrollView.h"
#include "game/Attackers.h"
#include "game/ConfigData.h"
#include "game/Items.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "game/Stocks.h"

namespace {

constexpr int mostDiamonds = 5, diamondPrice = 50;
constexpr int crushLevels = 20;  // below the player's level
constexpr float cardStep = 288, cardsHigh = -26;

Record& player() {
  return RoleData::get().player_info;
}

}  // namespace

AssaultLayer::AssaultLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Assault") {
  uimap.at("CheckBox_myAttacker").onTap([this] { showTab(false); });
  uimap.at("CheckBox_publishAttacker").onTap([this] { showTab(true); });
  uimap.at("Button_add").onTap([this] { buyDiamond(); });
  uimap.at("Button_refresh").onTap([this] { showCards(); });
  animate([this, passed = 0.0f](float seconds) mutable {
    if ((passed += seconds) >= 1) {
      passed = 0;
      tick();
    }
    return true;
  });
  follow([this] {
    showCards();
    showTab(published_);
  });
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
  Node& own = uimap.at("Node_myAttacker");
  auto& others = uimap.at<ScrollView>("ScrollView");
  own.removeChildren();
  others.removeChildren();
  for (const Record& attacker : Attackers::all()) {
    NodePtr card = KQutil::createSceneNode("StrategyUIall/StrategyUIView_Assault_item").root;
    fillCard(*card, attacker);
    (attacker.has("own") ? own : others).add(card);
  }
  auto count = static_cast<float>(own.children().size()), x = -cardStep * (count - 1) / 2;
  for (const NodePtr& card : own.children()) {
    card->setPosition({x, cardsHigh});
    x += cardStep;
  }
  x = cardStep / 2;
  for (const NodePtr& card : others.children()) {
    card->setPosition({x, others.size().height / 2});
    x += cardStep;
  }
  others.setInner({std::max(others.size().width, x - cardStep / 2), others.size().height});
  tick();
}

void AssaultLayer::fillCard(Node& card, const Record& attacker) {
  int id = attacker.whole("id"), servant = attacker.whole("servant"), level = attacker.whole("level");
  bool own = attacker.has("own"), published = attacker.has("published");
  bool weak = level + crushLevels <= player().whole("level");
  fill(card, "Node_armature", std::to_string(servant) + " 140");
  fill(card, "Text_ghostName_N", itemRecord(servant).text("name"));
  fill(card, "Text_ghostLevel_N", "Lv" + std::to_string(level));
  fill(card, "LoadingBar", attacker.text("life"));
  fill(card, "Text_remainingBlood", modeText("lifeLeft", {attacker.text("life")}));
  card.find("Image_press")->setVisible(false);
  card.find("Button_pursue")->setVisible(own && published);
  card.find("Node_case_01")->setVisible(own && !published);
  card.find("Button_roll")->setVisible(!own && weak);
  card.find("Button_challenge")->setVisible(!own && !weak);
  for (const char* button : {"Button_pursue", "Button_case_01_pursue", "Button_challenge"})
    card.find(button)->onTap([this, id] { attack(id, false); });
  card.find("Button_roll")->onTap([this, id] { attack(id, true); });
  card.find("Button_case_01_publish")->onTap([this, id] {
    Attackers::all().of(id).set("published", 1);
    MoveMessage::show(modeText("published"));
  });
}

void AssaultLayer::tick() {
  size_t own = 0, others = 0;
  for (const Record& attacker : Attackers::all()) {
    bool mine = attacker.has("own");
    const auto& cards = uimap.at(mine ? "Node_myAttacker" : "ScrollView").children();
    const size_t place = mine ? own++ : others++;
    if (place < cards.size())  // one that has just come gets its card in the next frame
      fill(*cards[place], "Text_remainingTime",
           modeText("timeLeft", {ServerTime::countdown(Attackers::secondsLeft(attacker))}));
  }
  showDiamonds();
}

void AssaultLayer::showDiamonds() {
  int count = player().whole("magic_diamonds");
  for (int i = 1; i <= mostDiamonds; ++i)
    uimap.at("Image_baseMap_diamond_0" + std::to_string(i)).setVisible(i <= count);
  fill(*uimap.root, "Text_magicDiamondAmount", std::to_string(count) + "/" + std::to_string(mostDiamonds));
  fill(*uimap.root, "Text_currentScore", modeText("score", {player().text("attacker_score")}));
  const int wait = Stocks::secondsToNext("magic_diamonds");
  fill(*uimap.root, "Text_nextRecover",
       count < mostDiamonds ? modeText("recovers", {ServerTime::countdown(wait)}) : "-");
}

void AssaultLayer::buyDiamond() {
  if (player().whole("magic_diamonds") >= mostDiamonds) return MoveMessage::show(modeText("diamondsFull"));
  Alert::show(modeText("buyDiamondTitle"), modeText("buyDiamond", {std::to_string(diamondPrice)}),
              Alert::TYPE_YES_NO, [this](bool yes) {
                if (!yes) return;
                if (!pay({{Items::diamond, diamondPrice}})) return;
                player().set("magic_diamonds", player().number("magic_diamonds") + 1);
                showDiamonds();
              });
}

void AssaultLayer::attack(int id, bool crush) {
  const Record* attacker = Attackers::all().find(id);
  if (!attacker || Attackers::secondsLeft(*attacker) == 0) return MoveMessage::show(modeText("escaped"));
  if (player().whole("magic_diamonds") == 0) return buyDiamond();
  player().set("magic_diamonds", player().number("magic_diamonds") - 1);
  crush ? crushAttacker(id) : fightAttacker(id);
}
