#include "app/Dial/DialLayer.h"

#include <cmath>
#include <map>
#include <random>

#include "app/shared/Pieces.h"
#include "app/shared/growList.h"
#include "engine/Motion.h"
#include "fight/Random.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr int one = 50, ten = 450;  // diamonds
constexpr int diamond = 2;          // the item
constexpr int pointsPerTurn = 10;
constexpr size_t gainsShown = 8;
constexpr float gainScale = 0.72f, gainStep = 92;
constexpr float spinTime = 3, rounds = 4;

// Of this session.
int turns = 0;
std::vector<Reward> gains;  // the latest first

const ConfigData::Table& slots() {
  return ConfigData::table("st_dial");
}

int drawSlot() {
  static Random random{std::random_device{}()};
  int all = 0;
  for (const auto& [id, slot] : slots()) all += slot.whole("weight");
  int left = random.below(all);
  for (const auto& [id, slot] : slots()) {
    left -= slot.whole("weight");
    if (left < 0) return id;
  }
  return 1;
}

int priceOfOne() {
  return turns == 0 ? 0 : one;  // the first turn is free
}

std::string nameOf(int slot) {
  return "FileNode_reward_0" + std::to_string(slot);
}

}  // namespace

DialLayer::DialLayer() : ScreenLayer("GeneralUIall/GenaralUIView_dial") {
  for (const auto& [id, slot] : slots()) {
    Reward reward = rewardOf(slot.text("reward1"));
    showItem(uimap.at(nameOf(id)), reward.item, {.amount = reward.amount});
  }
  fill(*uimap.root, "Text_tenConsume_N", std::to_string(ten));
  uimap.at("Button_one").onTap([this] { turn(1, priceOfOne()); });
  uimap.at("Button_ten").onTap([this] { turn(10, ten); });
  uimap.at("Button_refresh").onTap([this] { showGains(); });
  showState();
  showGains();
}

// What is won is the player's at once, even when the window closes before the wheel stands still.
void DialLayer::turn(int times, int price) {
  if (spinning_ || !pay({{diamond, price}})) return;
  turns += times;
  std::map<int, int> amounts;
  int slot = 0;
  for (int i = 0; i < times; ++i) {
    slot = drawSlot();
    Reward reward = rewardOf(slots().at(slot).text("reward1"));
    RoleData::get().gain(reward.item, reward.amount);
    gains.insert(gains.begin(), reward);
    amounts[reward.item] += reward.amount;
  }
  std::vector<Reward> won;
  for (const auto& [item, amount] : amounts) won.push_back({item, amount});
  spin(slot, won);
}

void DialLayer::spin(int slot, const std::vector<Reward>& won) {
  spinning_ = true;
  Node& wheel = uimap.at("Image_dial");
  float from = wheel.rotation().x, to = 360 * rounds - uimap.at(nameOf(slot)).rotation().x;
  tween(
      wheel, spinTime,
      [&wheel, from, to](float t) { wheel.setRotation(from + (to - from) * (1 - std::pow(1 - t, 3.0f))); },
      [this, &wheel, to, won] {
        wheel.setRotation(std::fmod(to, 360.0f));
        spinning_ = false;
        showState();
        showGains();
        showRewards(won);
      });
}

void DialLayer::showState() {
  std::string points = std::to_string(turns * pointsPerTurn);
  fill(*uimap.root, "Text_freeTimes_N", Language::text("activity", "freeTurns", {turns == 0 ? "1" : "0"}));
  fill(*uimap.root, "Text_luckyPoint_N", points);
  fill(*uimap.root, "Text_oneConsume_N", std::to_string(priceOfOne()));
  // The player's own line is the last.
  fill(*uimap.at("ScrollView_rankList").children().back(), "Text_luckyPoint_N",
       Language::text("activity", "luckyPoints", {points}));
}

void DialLayer::showGains() {
  if (gains.size() > gainsShown) gains.resize(gainsShown);
  growList(uimap.at<ScrollView>("ScrollView_earnList"), "ItemIcon", gains.size(), gainStep,
           [](Node& icon, size_t i) {
             icon.setScale(gainScale);
             showItem(icon, gains[i].item, {.amount = gains[i].amount});
           });
}
