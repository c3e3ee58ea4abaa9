#include "app/Hero/ClothesLayer.h"

#include <algorithm>

#include "app/shared/KQutil.h"
#include "engine/Motion.h"
#include "engine/nodes/Label.h"
#include "game/Language.h"
#include "game/Outfits.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

constexpr size_t cards = 5;
constexpr float firstCard = -26, step = 66, opening = 230;  // what lies over the chosen card makes room
constexpr float movingTime = 0.2f;
constexpr float figureHeight = 200;
constexpr Size textSize = {265, 175};  // beside the first card

std::string cardName(size_t place) {
  return "FileNode_clothes_0" + std::to_string(place + 1);
}

}  // namespace

ClothesLayer::ClothesLayer(const std::string& about)
    : ScreenLayer("HeroUIall/HeroUIView_clothes"), id_(std::stoi(about)) {
  outfits_ = Outfits::of(id_);
  for (size_t i = 0; i < cards; ++i) {
    Layout card = KQutil::createMap(uimap.at(cardName(i)));
    const bool exists = i < outfits_.size();
    card.at("Image_none").setVisible(!exists);
    card.at("Particle_01").setVisible(exists);
    if (exists) fill(*card.root, "Image_lihui", headPicture(lookWith(i), "lihui"));
    card.at("Image_lihui").setVisible(exists);
    fill(*card.root, "Text_clothesName_N",
         exists ? outfits_[i]->text("name") : Language::text("hero", "outfitNone"));
    card.at("Panel_click").onTap([this, i] { choose(i); });
  }
  uimap.at<Label>("Text_illustrate_N").setSize(textSize);
  uimap.at<Label>("Text_change_N").setInk({255, 240, 205});
  uimap.at("Button_change").onTap([this] {
    if (Record* own = Servants::find(id_)) Outfits::choose(*own, *outfits_[chosen_]);
  });
  auto worn = std::find_if(outfits_.begin(), outfits_.end(),
                           [this](const Record* outfit) { return Outfits::wears(servant(), *outfit); });
  choose(worn == outfits_.end() ? 0 : static_cast<size_t>(worn - outfits_.begin()));
  follow([this] { showStates(); });
}

const Record& ClothesLayer::servant() const {
  static const Record none;
  const Record* own = Servants::find(id_);
  return own ? *own : none;
}

int ClothesLayer::lookWith(size_t place) const {
  return place == 0 ? id_ : outfits_[place]->whole("id");
}

void ClothesLayer::choose(size_t place) {
  if (place >= outfits_.size()) return;
  chosen_ = place;
  showFigure(uimap.at("Node_armature"), lookWith(place), figureHeight);
  for (size_t i = 0; i < cards; ++i) {
    Node& card = uimap.at(cardName(i));
    const Vec2 from = card.position();
    const float way = firstCard + step * static_cast<float>(i) + (i > place ? opening : 0) - from.x;
    tween(card, movingTime, [&card, from, way](float t) { card.setPosition(from + Vec2{way * t, 0}); });
  }
  fill(*uimap.root, "Text_illustrate_N",
       outfits_[place]->text("name") + "\n\n" + outfits_[place]->text("text"));
  showStates();
}

void ClothesLayer::showStates() {
  for (size_t i = 0; i < cards; ++i) {
    Node& card = uimap.at(cardName(i));
    if (i >= outfits_.size()) {
      fill(card, "Text_clothesState_N", "-");
      continue;
    }
    const char* state = Outfits::wears(servant(), *outfits_[i])  ? "outfitWorn"
                        : Outfits::owns(servant(), *outfits_[i]) ? "outfitOwned"
                                                                 : "outfitMissing";
    fill(card, "Text_clothesState_N", Language::text("hero", state));
  }
  const bool owned = Outfits::owns(servant(), *outfits_[chosen_]);
  uimap.at("Text_01_N").setVisible(!owned);
  uimap.at("FileNode_needed").setVisible(!owned);
  const Reward price = Outfits::price();
  showItem(uimap.at("FileNode_needed"), price.item,
           {.amount = RoleData::get().amount(price.item), .needed = price.amount});
  fill(*uimap.root, "Text_change_N", Language::text("hero", owned ? "changeOutfit" : "makeOutfit"));
}
