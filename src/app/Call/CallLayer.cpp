#include "app/Call/CallLayer.h"

#include "app/Call/ServantChooseLayer.h"
#include "app/Call/Summon.h"
#include "app/shared/Windows.h"
#include "app/shared/countDown.h"
#include "engine/Motion.h"
#include "engine/nodes/Label.h"
#include "game/Deeds.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"

namespace {

constexpr float turningTime = 0.25f, sideScale = 0.88f;
constexpr int diamond = 2;  // the item
constexpr int onePrice = 280, tenPrice = 2680;
constexpr int ofClass = 1, ofServant = 2;  // rows of the table "st_call"
constexpr int lastDay = 7;                 // of the week; then another servant can be called

bool freeToday = true;  // the first call of the day

void showMaterials(Node& card, int call) {
  const std::vector<Reward> price = Summon::priceOf(call);
  for (size_t i = 0; i < price.size(); ++i) {
    const std::string number = "0" + std::to_string(i + 1);
    const int owned = RoleData::get().amount(price[i].item);
    fill(card, "Image_material_icon" + number, itemPicture(price[i].item));
    fill(card, "Text_have" + number, std::to_string(owned));
    fill(card, "Text_cost" + number, std::to_string(price[i].amount));
    card.find("Text_have" + number)->setColour(owned < price[i].amount ? Colour{255, 110, 100} : Colour{});
  }
}

// A tap on a material tells where to win it.
void wireMaterials(Node& card, int call) {
  const std::vector<Reward> price = Summon::priceOf(call);
  for (size_t i = 0; i < price.size(); ++i)
    card.find("Image_material_select0" + std::to_string(i + 1))->onTap([item = price[i].item] {
      openWindow("ItemEarn " + std::to_string(item));
    });
}

}  // namespace

CallLayer::CallLayer() : ScreenLayer("CallUIall/CallUIView") {
  for (const char* name : {"ProjectNode_magicCall", "ProjectNode_materialCall", "ProjectNode_limitCall"}) {
    Node& card = uimap.at(name);
    if (Node* cover = card.child("Image_blackCover"))
      cover->onTap([this, i = cards_.size()] { bringForward(i); });
    cards_.push_back(&card);
    places_.push_back(card.position());
  }
  uimap.at("Button_callOne").onTap([this] { call(1); });
  uimap.at("Button_callTen").onTap([this] { call(10); });
  Node &material = *cards_[1], &limited = *cards_[2];
  wireMaterials(material, ofClass);
  wireMaterials(limited, ofServant);
  material.find("Button_call")->onTap([] {
    if (pay(Summon::priceOf(ofClass))) Summon::receive({Summon::servantOf(ServerTime::getDate().weekday)});
  });
  limited.find("Button_call")->onTap([] {
    const std::vector<Reward> price = Summon::priceOf(ofServant);
    if (!pay(price)) return;
    for (const Reward& material : price) Deeds::did("summon point", material.amount);
    Summon::receive({{ServantChooseLayer::chosen()}});
  });
  limited.find("Image_headIcon01")->onTap([this] {
    openWindow(std::make_shared<ServantChooseLayer>([this] { show(); }));
  });
  countDown(uimap.at<Label>("Text_time"));
  countDown(uimap.at<Label>("Text_remainTime"), lastDay + 1 - ServerTime::getDate().weekday);
  follow([this] { show(); });
  bringForward(0);
}

void CallLayer::show() {
  uimap.at("Text_one_free_N").setVisible(freeToday);
  fill(*uimap.root, "Text_one_cost", freeToday ? "-" : std::to_string(onePrice));
  fill(*uimap.root, "Text_ten_cost", std::to_string(tenPrice));
  Node &material = *cards_[1], &limited = *cards_[2];
  showMaterials(material, ofClass);
  showMaterials(limited, ofServant);
  fill(material, "Image_class",
       "UI/GeneralUI/zhijie/zhijie" + std::to_string(ServerTime::getDate().weekday) + ".png");
  const int servant = ServantChooseLayer::chosen();
  fill(limited, "Image_headIcon01", headPicture(servant, "touxiangRound"));
  fill(limited, "ProjectNode_servant", std::to_string(servant));
  fill(limited, "Text_illustrate_N", Language::text("call", "limited", {itemRecord(servant).text("name")}));
}

void CallLayer::call(int times) {
  const int price = times > 1 ? tenPrice : onePrice;
  if (times == 1 && freeToday) {
    freeToday = false;
  } else if (!pay({{diamond, price}})) {
    return;
  }
  show();
  Summon::receive(Summon::draw(times), price, [this, times] { call(times); });
}

void CallLayer::bringForward(size_t chosen) {
  for (size_t i = 0; i < cards_.size(); ++i) {
    Node& card = *cards_[i];
    bool front = i == chosen;
    card.setDrawingOrder(front);
    if (Node* cover = card.child("Image_blackCover")) cover->setVisible(!front);
    if (Node* glow = card.child("Image_frame_light")) glow->setVisible(front);

    Vec2 from = card.position(), way = places_[(i + 1 + cards_.size() - chosen) % cards_.size()] - from;
    float scale = card.scale().x, growth = (front ? 1 : sideScale) - scale;
    tween(card, turningTime, [&card, from, way, scale, growth](float t) {
      card.setPosition(from + way * t);
      card.setScale(scale + growth * t);
    });
  }
}
