#include "app/PayUI/FirstPayUIlayer.h"

#include "app/shared/Pieces.h"
#include "app/shared/Rewards.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Panel.h"
#include "game/RoleData.h"

namespace {

const std::vector<Reward> gift = {{26022, 60}, {26007, 60}, {30005, 10}, {1, 200000}};
constexpr float figureHeight = 230;

bool claimed = false;  // in this session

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
  showItem(uimap.at("ProjectNode_item_01"), gift[2].item, {.amount = gift[2].amount});
  showItem(uimap.at("ProjectNode_item_02"), gift[3].item, {.amount = gift[3].amount});

  bool paid = RoleData::get().player_info.number("charge") > 0;
  uimap.at("Node_payGet").setVisible(!paid);
  uimap.at("Node_getReward").setVisible(paid && !claimed);
  uimap.at("Button_payGet").onTap([this] {
    close();
    openWindow("PayUIall/PayUIView");
  });
  uimap.at("Button_getReward").onTap([this] {
    if (claimed) return;
    claimed = true;
    close();
    giveRewards(gift);
  });
}
