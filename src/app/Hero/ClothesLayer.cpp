/*
 * Shows up to five outfits as overlapping cards and lets the player make or put on the chosen one.
 * choose() sets chosen_, rearranges the cards and ends in showStates(), which writes what is owned
 * and worn. The followed refresh runs showStates() alone, so it leaves the choice as it is. The
 * list is fetched once and needs at least one entry, because showStates() reads outfits_[chosen_]
 * without a check.
 */
#include "app/Hero/ClothesLayer.h"

#include <algorithm>

#include "app/shared/KQutil.h"
#include "engine/nodes/Label.h"
#include "game/Language.h"
#include "game/Outfits.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/words.h"

namespace {

constexpr size_t cards = 5;
// The name and the portrait, on the left of a card and on the right.
constexpr Vec2 namePlaces[] = {{-83.8f, 224.4f}, {182, 224.4f}},
               portraitPlaces[] = {{-47.6f, -240}, {60, -240}};
constexpr float figureHeight = 200;
constexpr Size textSize = {265, 175};  // beside the first card

std::string cardName(size_t place) {
  return "FileNode_clothes_0" + std::to_string(place + 1);
}

}  // namespace

ClothesLayer::ClothesLayer(const std::string& about)
    : ScreenLayer("HeroUIall/HeroUIView_clothes"), id_(wholeOf(about)) {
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
    // Cards without an outfit get a handler too; choose() ignores their taps.
    card.at("Panel_click").onTap([this, i] { choose(i); });
  }
  // Cards get drawing orders up to 5, so 6 keeps these in front of them.
  for (const char* front : {"Image_baseMap_04", "Button_change", "Button_back"})
    uimap.at(front).setDrawingOrder(static_cast<int>(cards) + 1);
  uimap.at<Label>("Text_illustrate_N").setSize(textSize);
  uimap.at<Label>("Text_change_N").setInk({255, 240, 205});
  uimap.at("Button_change").onTap([this] {
    // The servant is looked up at the tap, and nothing happens while the player lacks it.
    if (Record* own = Servants::find(id_)) Outfits::choose(*own, *outfits_[chosen_]);
  });
  auto worn = std::find_if(outfits_.begin(), outfits_.end(),
                           [this](const Record* outfit) { return Outfits::wears(servant(), *outfit); });
  choose(worn == outfits_.end() ? 0 : static_cast<size_t>(worn - outfits_.begin()));
  follow([this] { showStates(); });
}

const Record& ClothesLayer::servant() const {
  // The caller gets a reference, so the empty record has to outlive this call.
  static const Record none;
  const Record* own = Servants::find(id_);
  return own ? *own : none;
}

int ClothesLayer::lookWith(size_t place) const {
  // The first outfit is common to all servants, so its pictures go by the servant's own id.
  return place == 0 ? id_ : outfits_[place]->whole("id");
}

void ClothesLayer::choose(size_t place) {
  if (place >= outfits_.size()) return;
  chosen_ = place;
  showFigure(uimap.at("Node_armature"), lookWith(place), figureHeight);
  // The chosen card lies over its neighbours, each of which shows one side.
  for (size_t i = 0; i < cards; ++i) {
    Node& card = uimap.at(cardName(i));
    const bool right = i > place;  // shows its right side
    // The order falls by one with each card away from the chosen one: with place 2 chosen, the
    // five get 3, 4, 5, 4, 3.
    card.setDrawingOrder(static_cast<int>(cards - (right ? i - place : place - i)));
    // A name on the right ends at its position, and one on the left begins there.
    card.at("Text_clothesName_N").setAnchor({right ? 1.0f : 0.0f, 0.5f});
    card.at("Text_clothesName_N").setPosition(namePlaces[right]);
    card.at("Image_lihui").setPosition(portraitPlaces[right]);
  }
  fill(*uimap.root, "Text_illustrate_N",
       outfits_[place]->text("name") + "\n\n" + outfits_[place]->text("text"));
  showStates();
}

void ClothesLayer::showStates() {
  for (size_t i = 0; i < cards; ++i) {
    Node& card = uimap.at(cardName(i));
    if (i >= outfits_.size() || i > chosen_) {
      fill(card, "Text_clothesState_N", "-");
      continue;
    }
    // Worn is tested first, so an outfit that is both worn and owned reads as worn.
    const char* state = Outfits::wears(servant(), *outfits_[i])  ? "outfitWorn"
                        : Outfits::owns(servant(), *outfits_[i]) ? "outfitOwned"
                                                                 : "outfitMissing";
    fill(card, "Text_clothesState_N", Language::text("hero", state));
  }
  // A worn outfit hides the button, an owned one offers the change, and one not owned shows the
  // price and the offer to make it.
  const bool owned = Outfits::owns(servant(), *outfits_[chosen_]);
  uimap.at("Button_change").setVisible(!Outfits::wears(servant(), *outfits_[chosen_]));
  uimap.at("Text_01_N").setVisible(!owned);
  uimap.at("FileNode_needed").setVisible(!owned);
  const Reward price = Outfits::price();
  showItem(uimap.at("FileNode_needed"), price.item,
           {.amount = RoleData::get().amount(price.item), .needed = price.amount});
  fill(*uimap.root, "Text_change_N", Language::text("hero", owned ? "changeOutfit" : "makeOutfit"));
}
