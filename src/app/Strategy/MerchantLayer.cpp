#include "app/Strategy/MerchantLayer.h"

#include "app/Strategy/modes.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "game/Items.h"
#include "game/Rewards.h"
#include "game/RoleData.h"

namespace {

constexpr Reward offer = {30007, 5};
constexpr int before = 1200, price = 600;  // diamonds
int left = 3;                              // of this session

}  // namespace

MerchantLayer::MerchantLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Labyrinth_buy") {
  showItem(uimap.at("ProjectNode_item"), offer.item, {.amount = offer.amount});
  fill(*uimap.root, "Text_itemName_N", itemRecord(offer.item).text("name"));
  fill(*uimap.root, "Text_beforePrice_N", std::to_string(before));
  Node &old = uimap.at("Text_beforePrice_N"), &line = uimap.at("Image_baseMap_08");
  line.setSize({old.size().width + 8, line.size().height});
  line.setPosition({old.position().x + old.size().width / 2, line.position().y});
  fill(*uimap.root, "Text_currentPrice_N", std::to_string(price));
  fill(*uimap.root, "Text_time_N", std::to_string(left));
  uimap.at("Button_buy").onTap([this] {
    if (left == 0) return MoveMessage::show(modeText("soldOut"));
    if (!pay({{Items::diamond, price}})) return;
    fill(*uimap.root, "Text_time_N", std::to_string(--left));
    giveRewards({offer});
  });
}
