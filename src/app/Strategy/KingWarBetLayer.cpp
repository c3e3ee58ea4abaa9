#include "app/Strategy/KingWarBetLayer.h"

#include <algorithm>

#include "app/Strategy/modes.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Label.h"
#include "game/Items.h"
#include "game/Rewards.h"
#include "game/RoleData.h"

namespace {

constexpr int mostDiamonds = 500, step = 50;

Record& player() {
  return RoleData::get().player_info;
}

// Asks how much to set on a player, whose stake `total` tells.
class BetAmountLayer : public ScreenLayer {
 public:
  explicit BetAmountLayer(Label& total)
      : ScreenLayer("StrategyUIall/StrategyUIView_KingWar_bet_number"), total_(total) {
    uimap.at("Button_minus").onTap([this] { change(-step); });
    uimap.at("Button_plus").onTap([this] { change(step); });
    uimap.at("Button_confirm").onTap([this] { bet(); });
    fill(*uimap.root, "Text_biggestBet_N", modeText("mostBet", {std::to_string(left())}));
    change(0);
  }

 private:
  static int left() { return mostDiamonds - player().whole("king_bet"); }

  void change(int by) {
    amount_ = std::clamp(amount_ + by, step, std::max(step, left()));
    for (const char* label : {"Text_betNumber_N", "Text_diamond_N"})
      fill(*uimap.root, label, std::to_string(amount_));
  }

  void bet() {
    if (amount_ > left()) return MoveMessage::show(modeText("betFull"));
    if (!pay({{Items::diamond, amount_}})) return;
    player().set("king_bet", player().number("king_bet") + amount_);
    total_.setText(std::to_string(std::atoi(total_.text().c_str()) + amount_));
    MoveMessage::show(modeText("betSet", {std::to_string(amount_)}));
    close();
  }

  Label& total_;
  int amount_ = 2 * step;
};

}  // namespace

KingWarBetLayer::KingWarBetLayer() : ScreenLayer("StrategyUIall/StrategyUIView_KingWar_bet") {
  for (const NodePtr& row : uimap.at("ScrollView_betList").children()) {
    auto& total = dynamic_cast<Label&>(*row->find("Text_diamondAmount_N"));
    row->find("Button_bet")->onTap([&total] { openWindow(std::make_shared<BetAmountLayer>(total)); });
  }
}
