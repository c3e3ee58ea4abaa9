/*
 * Presents the gift for the first recharge and offers one of two ways on, depending on its state:
 * to the recharge window or to the claim. The pictures are set up once, while the choice between
 * the two buttons is made in the function given to follow().
 */
#include "app/PayUI/FirstPayUIlayer.h"

#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Panel.h"
#include "game/Recharge.h"

namespace {

constexpr float figureHeight = 230;
constexpr Vec2 below = {0, -50};

}  // namespace

FirstPayUIlayer::FirstPayUIlayer() : ScreenLayer("PayUIall/PayUIView_firstPay") {
  uimap.root->animation().play(true);
  auto* ground = uimap.root->make<Panel>();  // the frame is painted around nothing
  // Puts the ground behind the frame, whose position and size it takes over below.
  ground->setDrawingOrder(-1);
  ground->setAnchor({0.5f, 0.5f});
  ground->setPosition(uimap.at("Image_baseMap_04").position());
  ground->setSize(uimap.at("Image_baseMap_04").size());
  ground->set({"insets", "107 157 112 163"});
  ground->set({"image", "UI/GeneralUI/baseMap/baseMap_002.png"});
  // Two servants stand over their fragments.
  const auto& gift = Recharge::gift;
  // The gift needs at least four entries. The first round uses entry 0 for the figure and entry 2
  // for the plain slot, the second entries 1 and 3.
  for (size_t i = 0; i < 2; ++i) {
    const std::string number = std::to_string(i + 1);
    Node& figure = uimap.at("Node_armature_0" + number);
    // The gift names fragments, and their record tells in "makes" which figure to show.
    showFigure(figure, itemRecord(gift[i].item).whole("makes"), figureHeight);
    Node* fragments = figure.add(KQutil::createSceneNode("ItemIcon").root);
    fragments->setPosition(below);
    fragments->setScale(0.6f);
    showItem(*fragments, gift[i].item, {.amount = gift[i].amount});
    showItem(uimap.at("ProjectNode_item_0" + number), gift[i + 2].item, {.amount = gift[i + 2].amount});
  }
  uimap.at("Button_payGet").onTap([this] {
    close();
    openWindow("PayUIall/PayUIView");
  });
  uimap.at("Button_getReward").onTap([this] {
    close();
    Recharge::claimGift();
  });
  follow([this] {
    // In a state other than these two, both nodes are hidden.
    uimap.at("Node_payGet").setVisible(Recharge::giftState() == Recharge::Gift::RechargeFirst);
    uimap.at("Node_getReward").setVisible(Recharge::giftState() == Recharge::Gift::Waits);
  });
}
