#include "app/PayUI/GoldHandLayer.h"

#include <random>

#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/growList.h"
#include "fight/Random.h"
#include "game/Deeds.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/Vip.h"

namespace {

constexpr int cost = 20, gold = 20000;
constexpr int goldItem = 1;
constexpr int chances[] = {1, 1, 1, 1, 1, 1, 1, 2, 2, 5};  // what one use is multiplied by

int used = 0;  // in this session

}  // namespace

GoldHandLayer::GoldHandLayer() : ScreenLayer("GeneralUIall/GeneralUIView_goldHand") {
  showItem(uimap.at("ProjectNode_itemIcon"), goldItem);
  fill(*uimap.root, "Text_click_One_number", std::to_string(cost));
  fill(*uimap.root, "Text_click_ten_number", std::to_string(cost * 10));
  uimap.at("Button_one").onTap([this] { use(1); });
  uimap.at("Button_ten").onTap([this] { use(10); });
  showUses();
}

void GoldHandLayer::use(int times) {
  if (used + times > vip().whole("goldHand")) {
    MoveMessage::show(Language::text("pay", "noUses"));
    return;
  }
  if (!pay({{Items::diamond, cost * times}})) return;
  used += times;
  Deeds::did("gold hand", times);
  static Random random{std::random_device{}()};
  int won = 0;
  for (int i = 0; i < times; ++i) {
    factors_.insert(factors_.begin(), chances[random.below(std::size(chances))]);
    won += factors_.front();
  }
  RoleData::get().gain(goldItem, won * gold);
  showUses();
}

void GoldHandLayer::showUses() {
  fill(*uimap.root, "Text_leftTimes_fenzi", std::to_string(used));
  fill(*uimap.root, "Text_leftTimes_fenmu", vip().text("goldHand"));
  growList(uimap.at<ScrollView>("ScrollView"), "GeneralUIall/GeneralUIView_goldHand_result", factors_.size(),
           0, [this](Node& row, size_t i) {
             int factor = factors_[i];
             fill(row, "Text_use_N", Language::text("pay", "spent", {std::to_string(cost)}));
             fill(row, "Text_get_N", Language::text("pay", "won", {std::to_string(gold * factor)}));
             fill(row, "AtlasLabel_bigHitNumber", std::to_string(factor));
             if (factor > 1) return;
             for (const char* mark : {"Image_word_bigHit", "AtlasLabel_X", "AtlasLabel_bigHitNumber"})
               fill(row, mark, "-");
           });
}
