#include "app/PayUI/FirstPayUIlayer.h"

#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Panel.h"
#include "game/Recharge.h"

namespace {

constexpr float figureHeight = 230;
}  // namespace

FirstPayUIlayer::FirstPayUIlayer() : ScreenLayer("PayUIall/PayUIView_firstPay") {
  uimap.root->animation().play(true);
  auto* ground = uimap.root->make<Panel>();  // the frame is painted around nothing
  ground->setDrawingOrder(-1);
  ground->setAnchor({0.5f, 0.5f});
  ground->setPosition(uimap.at("Image_baseMap_04").position());
  ground->setSize(uimap.at("Image_baseMap_04").size());
  ground->setFill({12, 19, 48}, 235);
  showFigure(uimap.at("Node_armature_01"), 6022, figureHeight);
  showFigure(uimap.at("Node_armature_02"), 6007, figureHeight);
  showItem(uimap.at("ProjectNode_item_01"), Recharge::gift[2].item, {.amount = Recharge::gift[2].amount});
  showItem(uimap.at("ProjectNode_item_02"), Recharge::gift[3].item, {.amount = Recharge::gift[3].amount});
  uimap.at("Button_payGet").onTap([this] {
    close();
    openWindow("PayUIall/PayUIView");
  });
  uimap.at("Button_getReward").onTap([this] {
    close();
    Recharge::claimGift();
  });
  follow([this] {
    uimap.at("Node_payGet").setVisible(Recharge::giftState() == Recharge::Gift::RechargeFirst);
    uimap.at("Node_getReward").setVisible(Recharge::giftState() == Recharge::Gift::Waits);
  });
}
