/*
 * Sets two servants against each other, shows their rune or treasure levels and passes both to
 * Exchange::exchange at the button. servants_ and what_ hold the choices; the pickers and check
 * boxes change them and call ::changed(), and show() then rebuilds both sides.
 */
#include "app/Church/ExchangeLayer.h"

#include <utility>

#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/PickServantLayer.h"
#include "app/shared/Windows.h"
#include "engine/nodes/CheckBox.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Runes.h"
#include "game/Servants.h"
#include "game/Treasures.h"

namespace {

using Exchange::Of;

// Side 0 lies at y = 249 and side 1 at y = -249.
constexpr float levelsHeight = 249, levelsScale = 0.62f;

std::string text(const char* name, std::initializer_list<std::string> values) {
  return Language::text("church", name, values);
}

std::string nameOf(int servant) {
  return itemRecord(servant).text("name");
}

}  // namespace

ExchangeLayer::ExchangeLayer() : ScreenLayer("ChurchUIall/ChurchUIView_exchange") {
  // The first two servants are the default; with fewer, a side keeps id 0.
  const Records& all = RoleData::get().servants;
  for (size_t side : {0, 1}) {
    if (side < all.size()) servants_[side] = all[side].whole("id");
    const std::string number = "0" + std::to_string(side + 1);
    // Two nodes take the same tap, because show() puts either the servant's head or the treasure's
    // picture on a side.
    uimap.at("FileNode_item_" + number).at("Image_baseMap").onTap([this, side] { pick(side); });
    uimap.at("Image_BJicon_" + number).onTap([this, side] { pick(side); });
    // This holder lasts as long as the root and carries the place and scale; show() only changes
    // what is in it.
    levels_[side] = uimap.root->make<Node>();
    levels_[side]->setPosition({0, side ? -levelsHeight : levelsHeight});
    levels_[side]->setScale(levelsScale);
  }
  for (auto [box, what] : {std::pair("CheckBox_rune", Of::Runes), std::pair("CheckBox_baoju", Of::Treasures)})
    uimap.at(box).onTap([this, what = what] {
      what_ = what;
      ::changed();
    });
  uimap.at("Button_exchange").onTap([this] {
    // Searches at the tap and not at wiring, so the current choices count, and an empty side ends
    // in a message.
    Record *one = Servants::find(servants_[0]), *other = Servants::find(servants_[1]);
    if (!one || !other) return MoveMessage::show(text("oneServant", {}));
    Exchange::exchange(*one, *other, what_);
  });
  follow([this] { show(); });
}

void ExchangeLayer::show() {
  const bool treasures = what_ == Of::Treasures;
  // Both boxes are set from what_, which keeps exactly one of them ticked whatever the tap did to
  // them.
  uimap.at<CheckBox>("CheckBox_rune").setSelected(!treasures);
  uimap.at<CheckBox>("CheckBox_baoju").setSelected(treasures);
  for (size_t side : {0, 1}) {
    const int id = servants_[side];
    const Record* servant = Servants::find(id);
    const std::string number = "0" + std::to_string(side + 1);
    const int treasure = Treasures::of(id);
    // The head is shown for runes, and also for treasures when the servant has none to picture.
    const bool icon = !treasures || !treasure;
    fill(*uimap.root, "Image_BJicon_" + number, icon ? "-" : itemPicture(treasure));
    uimap.at("FileNode_item_" + number).setVisible(icon && servant);
    if (servant) showPicture(uimap.at("FileNode_item_" + number), headPicture(id));
    // Without this each redraw would lay new levels over the old ones.
    levels_[side]->removeChildren();
    if (servant) showLevels(side, *servant);
  }
  fill(*uimap.root, "Text_tip_N",
       text(treasures ? "exchangeTreasure" : "exchangeRunes", {}) + '\n' +
           text("sides", {nameOf(servants_[0]), nameOf(servants_[1])}));
}

void ExchangeLayer::showLevels(size_t side, const Record& servant) {
  const int treasure = Treasures::of(servant.whole("id"));
  // Leaves the holder empty, as there are no treasure levels to tell of.
  if (what_ == Of::Treasures && !treasure) return;
  NodePtr piece = KQutil::createSceneNode(what_ == Of::Runes ? "ChurchUIall/ChurchUIView_exchange_info"
                                                             : "ChurchUIall/ChurchUIView_exchange_info_01")
                      .root;
  levels_[side]->add(piece);
  if (what_ == Of::Treasures) {
    fill(*piece, "Image_BJicon", itemPicture(treasure));
    fill(*piece, "Text_strengthenLevel_N",
         text("strengthened", {std::to_string(servant.whole("strengthen"))}));
    fill(*piece, "Text_refineLevel_N", text("refined", {std::to_string(servant.whole("refine"))}));
    return;
  }
  for (int rune = 1; rune <= Runes::count; ++rune) {
    const std::string number = "0" + std::to_string(rune);
    // The big rune has nodes without a number; any other is found by its own, so a small rune 3
    // uses "Image_smallRune_03".
    const bool big = rune == Runes::big;
    fill(*piece, big ? "Image_bigRune" : "Image_smallRune_" + number, Runes::picture(rune));
    fill(*piece, big ? "Text_bigRuneLevel_N" : "Text_smallRuneLevel_" + number + "_N",
         text("runeLevel",
              {std::to_string(Runes::level(servant, rune)), std::to_string(Runes::highest(servant, rune))}));
  }
}

void ExchangeLayer::pick(size_t side) {
  openWindow(std::make_shared<PickServantLayer>(whileHere([this, side](int servant) {
    // With servants 11 and 22, picking 22 for side 0 gives 22 and 11, so that one servant never
    // stands on both sides.
    if (servants_[1 - side] == servant) servants_[1 - side] = servants_[side];  // they change places
    servants_[side] = servant;
    ::changed();
  })));
}
