/*
 * Shows the five training places of the dojo and the medicines that treat the servants in them.
 * Taps call Dojo, which holds the training state, while the layer itself remembers just the chosen
 * place. A refresh redraws all places and amounts from Dojo and RoleData, and runs through
 * `follow` as well as after a tap on a place. Effects are hidden at the start and are shown for a
 * single run by playOnce.
 */
#include "app/Dojo/DojoLayer.h"

#include "app/shared/Alert.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Armature.h"
#include "engine/nodes/Picture.h"
#include "engine/nodes/ScrollView.h"
#include "game/Dojo.h"
#include "game/Growth.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

// A place's index here is also its number in Dojo, so the order must match the grades there.
constexpr const char* places[] = {"ProjectNode_white", "ProjectNode_green", "ProjectNode_blue",
                                  "ProjectNode_purple", "ProjectNode_orange"};
constexpr float widthOfPlaces = 990;
constexpr Size headSize = {126, 140};
constexpr Vec2 headPlace = {2, 34};

}  // namespace

DojoLayer::DojoLayer() : ScreenLayer("DojoUIall/DojoUIView") {
  auto& view = uimap.at<ScrollView>("ScrollView");
  view.setInner({widthOfPlaces, view.inner().height});
  for (size_t i = 0; i < std::size(Dojo::medicines); ++i) {
    fill(medicine(i), "Image_medicineIcon", itemPicture(Dojo::medicines[i]));
    medicine(i).at("Image_baseMap_01").onTap([this, i] { useMedicine(i); });
    for (const char* effect : {"UI_jinjie", "UI_jinjie2"}) medicine(i).at(effect).setVisible(false);
  }
  for (const char* place : places) uimap.at(place).at("TX_dojo_servantUpgrade").setVisible(false);
  uimap.at("Button_compound").onTap([this] { compound(); });
  // Collecting before the first refresh lets the places show the result at once.
  Dojo::collect();
  follow([this] { refresh(); });
}

// Medicines count from 0 and their nodes from 1: number 0 is ProjectNode_medicine_01.
Node& DojoLayer::medicine(size_t number) const {
  return uimap.at("ProjectNode_medicine_0" + std::to_string(number + 1));
}

void DojoLayer::refresh() {
  for (size_t i = 0; i < std::size(places); ++i) showPlace(i);
  for (size_t i = 0; i < std::size(Dojo::medicines); ++i)
    fill(medicine(i), "AtlasLabel_amount", std::to_string(RoleData::get().amount(Dojo::medicines[i])));
}

void DojoLayer::showPlace(size_t place) {
  Layout map = KQutil::createMap(uimap.at(places[place]));
  Node& root = *map.root;
  const Record& grade = Dojo::grade(place);
  const Record* servant = Dojo::trainee(place);
  // A grade without a price is the last one, so an open place then shows the top-level text in
  // place of the upgrade button.
  const bool open = Dojo::isOpen(place), last = !grade.has("price");
  fill(root, "Image_frame", "UI/DojoUI/DojoUI_frame_" + grade.text("colour") + ".png");
  fill(root, "Image_fazhen", "UI/DojoUI/DojoUI_fazhen_" + grade.text("colour") + ".png");
  fill(root, "Text_illustrate", Language::text("dojo", "rate", {grade.text("exp")}));
  fill(root, "Text_tip", open ? "-" : Language::text("dojo", "opens", {std::to_string(Dojo::vipFor(place))}));
  map.at("Image_baseMap_select").setVisible(open && place == chosen_);
  map.at("Image_lock").setVisible(!open);
  map.at("Button_unlock").setVisible(!open);
  map.at("Button_change").setVisible(open);
  map.at("Button_upgrade").setVisible(open && !last);
  map.at("Text_topLevel_N").setVisible(open && last);
  for (const char* part : {"Image_baseMap_01", "Image_baseMap_02", "AtlasLabel_level", "LoadingBar"})
    map.at(part).setVisible(servant);

  Node& stand = map.at("Node_servant");
  // The head is created anew at every refresh, so the old one has to go first or the pictures
  // would pile up.
  stand.removeChildren();
  // This is the text for an empty place, "-" while it is locked. With a trainee, the servant's
  // name replaces it below.
  fill(root, "Text_name", open ? Language::text("dojo", "free") : "-");
  if (servant) {
    const int id = servant->whole("id");
    auto* head = stand.make<Picture>();
    head->setImage(headPicture(id, "touxiangchu"));
    head->setSize(headSize);
    head->setPosition(headPlace);
    fill(root, "Text_name", itemRecord(id).text("name"));
    const Growth growth = growthOf(*servant);
    fill(root, "AtlasLabel_level", std::to_string(growth.level));
    fill(root, "LoadingBar", std::to_string(static_cast<int>(growth.percent())));
  }
  map.at("Image_frame").onTap([this, place, open] {
    // A tap on a locked place keeps the former choice, so medicine goes on going to an open place
    // chosen earlier.
    if (open) chosen_ = place;
    refresh();
  });
  map.at("Button_change").onTap([place] { openWindow(std::make_shared<DojoPickLayer>(place)); });
  map.at("Button_upgrade").onTap([place] { openWindow(std::make_shared<DojoUpgradeLayer>(place)); });
  map.at("Button_unlock").onTap([] { openWindow("PayUIall/PayUIView"); });
}

// The node must be an Armature, or the cast throws. It is shown before playing and hidden again by
// the end callback, since the movement does not loop.
void DojoLayer::playOnce(Node& effect) {
  effect.setVisible(true);
  auto& armature = dynamic_cast<Armature&>(effect);
  armature.play(armature.movement(), false, [&effect] { effect.setVisible(false); });
}

void DojoLayer::useMedicine(size_t number) {
  // The amount is noted before the treatment so that it can be compared afterwards. The two
  // effects are independent: treat's answer decides the one at the servant, and a smaller amount
  // decides the one at the medicine, so a dose can be used up without the first effect.
  const int item = Dojo::medicines[number], owned = RoleData::get().amount(item);
  if (Dojo::treat(chosen_, item)) playOnce(uimap.at(places[chosen_]).at("TX_dojo_servantUpgrade"));
  if (RoleData::get().amount(item) < owned) playOnce(*medicine(number).find("UI_jinjie2"));
}

void DojoLayer::compound() {
  const std::optional<Dojo::Brew> brew = Dojo::brewable();
  if (!brew) return MoveMessage::show(Language::text("dojo", "nothingToCompound"));
  // Brewing turns one medicine into its successor in the list, so `from` may never be the last
  // index. From 0, the question names medicines 0 and 1, and the effect plays at 1.
  const size_t next = brew->from + 1;
  const std::string text =
      Language::text("dojo", "compoundText",
                     {std::to_string(brew->needed), itemRecord(Dojo::medicines[brew->from]).text("name"),
                      std::to_string(brew->made), itemRecord(Dojo::medicines[next]).text("name")});
  Alert::show(Language::text("dojo", "compoundTitle"), text, Alert::TYPE_YES_NO,
              whileHere([this, brew, next](bool yes) {
                if (!yes) return;
                Dojo::brew(*brew);
                playOnce(*medicine(next).find("UI_jinjie"));
              }));
}
