/*
 * Arranges three summoning cards that trade places when one is brought forward, and keeps their
 * prices, materials and free summon up to date. The constructor gathers the cards and their first
 * positions, wires the buttons and hands show() to follow(). The order of the cards in cards_
 * matters, because index 1 is treated as the summon by class and index 2 as the one by servant.
 * Movement is separate from refreshing: show() changes contents, bringForward() changes place,
 * size and cover.
 */
#include "app/Call/CallLayer.h"

#include "app/Call/summon.h"
#include "app/shared/CurrencyBar.h"
#include "app/shared/Windows.h"
#include "app/shared/countDown.h"
#include "engine/Motion.h"
#include "engine/nodes/Label.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"

namespace {

constexpr float turningTime = 0.25f, sideScale = 0.88f;
constexpr Colour missing = {255, 110, 100};

void showMaterials(Node& card, Summons::Kind kind) {
  const std::vector<Reward> price = Summons::priceOf(kind);
  for (size_t i = 0; i < price.size(); ++i) {
    const std::string number = "0" + std::to_string(i + 1);
    const int owned = RoleData::get().amount(price[i].item);
    fill(card, "Image_material_icon" + number, itemPicture(price[i].item));
    fill(card, "Text_have" + number, shortNumber(owned));
    fill(card, "Text_cost" + number, std::to_string(price[i].amount));
    // The colour warns only when too little is owned: 4 of 5 is shown in red, 5 of 5 in the plain
    // colour.
    card.at("Text_have" + number).setColour(owned < price[i].amount ? missing : Colour{});
  }
}

// A tap on a material tells where to win it.
void wireCard(Node& card, Summons::Kind kind) {
  const std::vector<Reward> price = Summons::priceOf(kind);
  for (size_t i = 0; i < price.size(); ++i)
    card.at("Image_material_select0" + std::to_string(i + 1)).onTap([item = price[i].item] {
      // The handler holds a copy of the item's id, because the list of prices ends with wireCard.
      openWindow("ItemEarn " + std::to_string(item));
    });
  card.at("Button_call").onTap([kind] { summon(kind); });
}

std::string diamondsFor(Summons::Kind kind) {
  return std::to_string(Summons::priceOf(kind).front().amount);
}

}  // namespace

CallLayer::CallLayer(const std::string& chosen) : ScreenLayer("CallUIall/CallUIView") {
  // If the given name fits none of the cards, the first one comes forward.
  size_t first = 0;
  for (const char* name : {"ProjectNode_magicCall", "ProjectNode_materialCall", "ProjectNode_limitCall"}) {
    Node& card = uimap.at(name);
    if (Node* cover = card.child("Image_blackCover"))
      cover->onTap([this, i = cards_.size()] { bringForward(i); });
    if (card.name() == chosen) first = cards_.size();
    cards_.push_back(&card);
    // The positions from the layout are kept as fixed places, since the cards themselves move
    // later.
    places_.push_back(card.position());
  }
  uimap.at("Button_callOne").onTap([] { summon(Summons::One); });
  uimap.at("Button_callTen").onTap([] { summon(Summons::Ten); });
  wireCard(*cards_[1], Summons::OfClass);
  wireCard(*cards_[2], Summons::OfServant);
  cards_[2]->at("Image_headIcon01").onTap([] { openWindow("CallUIall/CallUIView_servantChoose"); });
  showEverySecond(uimap.at<Label>("Text_time"), [] { return Language::text("call", "free", {timeLeft(1)}); });
  showEverySecond(uimap.at<Label>("Text_remainTime"),
                  [] { return ServerTime::countdown(Summons::secondsLeft()); });
  follow([this] { show(); });
  bringForward(first);
}

void CallLayer::show() {
  const bool free = Summons::isFree(Summons::One);
  uimap.at("Text_one_free_N").setVisible(free);
  uimap.at("Text_time").setVisible(!free);  // until the next one
  // While a summon is free the cost gets "-" and the countdown gives way to the free label; the
  // price for ten is shown either way.
  fill(*uimap.root, "Text_one_cost", free ? "-" : diamondsFor(Summons::One));
  fill(*uimap.root, "Text_ten_cost", diamondsFor(Summons::Ten));
  Node &material = *cards_[1], &limited = *cards_[2];
  showMaterials(material, Summons::OfClass);
  showMaterials(limited, Summons::OfServant);
  fill(material, "Image_class",
       "UI/GeneralUI/zhijie/zhijie" + std::to_string(Summons::careerOfToday()) + ".png");
  const int servant = Summons::chosen();
  fill(limited, "Image_headIcon01", headPicture(servant, "touxiangRound"));
  // The icon takes an id and an amount in one text, here one piece of the chosen servant.
  fill(limited, "ProjectNode_servant", std::to_string(servant) + " *1");
  fill(limited, "Text_illustrate_N", Language::text("call", "limited", {itemRecord(servant).text("name")}));
}

void CallLayer::bringForward(size_t chosen) {
  for (size_t i = 0; i < cards_.size(); ++i) {
    Node& card = *cards_[i];
    bool front = i == chosen;
    // The flag turns into 1 or 0, so the chosen card is drawn above the others.
    card.setDrawingOrder(front);
    if (Node* cover = card.child("Image_blackCover")) cover->setVisible(!front);
    if (Node* glow = card.child("Image_frame_light")) glow->setVisible(front);

    // Turns the cards in a ring so that the chosen one lands in place 1. With three cards and
    // chosen 2, cards 0, 1 and 2 go to places 2, 0 and 1. Adding the size before subtracting keeps
    // the unsigned sum from dropping below zero.
    Vec2 from = card.position(), way = places_[(i + 1 + cards_.size() - chosen) % cards_.size()] - from;
    // Start and scale are taken from the card as it stands, so a new tap during a movement goes on
    // from there. A side card at 0.88 that comes to the front grows by 0.12.
    float scale = card.scale().x, growth = (front ? 1 : sideScale) - scale;
    tween(card, turningTime, [&card, from, way, scale, growth](float t) {
      card.setPosition(from + way * t);
      card.setScale(scale + growth * t);
    });
  }
}
