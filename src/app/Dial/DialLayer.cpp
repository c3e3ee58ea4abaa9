/*
 * Turns a wheel of rewards and shows the points ranking, its prizes and the player's gains. A turn
 * is decided and booked in Dial first; the spin merely leads the eye to the slot already drawn.
 * While `spinning_` is set, further turns are refused and the automatic refresh is held back, so
 * new points do not show before the wheel stops. The end of the spin then catches up on the state
 * and the gains and presents the rewards.
 */
#include "app/Dial/DialLayer.h"

#include <cmath>

#include "app/shared/Pieces.h"
#include "app/shared/growList.h"
#include "app/shared/showRank.h"
#include "engine/Motion.h"
#include "engine/nodes/Label.h"
#include "game/ConfigData.h"
#include "game/Dial.h"
#include "game/Language.h"
#include "game/Players.h"
#include "game/Rankings.h"

namespace {

constexpr const char* ranking = "dial_points";
constexpr float lineWidth = 260;
constexpr float rowScale = 0.96f;  // within the list's frame
constexpr Colour ownInk = {255, 228, 0};
constexpr float gainScale = 0.72f, gainStep = 92;
constexpr float spinTime = 3, rounds = 4;

std::string nameOf(int slot) {
  return "FileNode_reward_0" + std::to_string(slot);
}

}  // namespace

DialLayer::DialLayer() : ScreenLayer("GeneralUIall/GenaralUIView_dial") {
  // The ids in st_dial double as slot numbers, so each must have a matching node in the layout.
  for (const auto& [id, slot] : ConfigData::table("st_dial")) {
    Reward reward = rewardOf(slot.text("reward1"));
    showItem(uimap.at(nameOf(id)), reward.item, {.amount = reward.amount});
  }
  fill(*uimap.root, "Text_tenConsume_N", std::to_string(Dial::price(10)));
  uimap.at("Button_one").onTap([this] { turn(1); });
  uimap.at("Button_ten").onTap([this] { turn(10); });
  uimap.at("Button_refresh").onTap([this] { showGains(); });
  const std::vector<const Record*> prizes = Rankings::prizes(Rankings::prizeList(ranking, "event"));
  growList(uimap.at<ScrollView>("FileNode_rewardList.ScrollView_rankList"),
           "GeneralUIall/GenaralUIView_dial_reward_item", prizes.size(), 0, [&](Node& row, size_t i) {
             fill(row, "Text_rank_N", Rankings::placesOf(*prizes[i]));
             for (const char* number : {"1", "2", "3", "4"}) {
               const std::string& reward = prizes[i]->text(std::string("reward") + number);
               fill(row, std::string("FileNode_reward_0") + number, reward.empty() ? "-" : reward);
             }
           });
  follow([this] {
    if (!spinning_) showState();
  });
  showGains();
}

// What is won is the player's at once, even when the window closes before the wheel stands still.
void DialLayer::turn(int times) {
  // Without this a second tap would book another turn and start a second tween on the same wheel.
  if (spinning_) return;
  const Dial::Turned turned = Dial::turn(times);
  // Slot 0 means that no turn took place, so the wheel stays still.
  if (turned.slot) spin(turned.slot, turned.won);
}

void DialLayer::spin(int slot, const std::vector<Reward>& won) {
  spinning_ = true;
  Node& wheel = uimap.at("Image_dial");
  // Turning the wheel back by the slot's own angle brings that slot to the top, after the full
  // rounds. For a slot at 45 degrees the target is 4 * 360 - 45 = 1395.
  float from = wheel.rotation().x, to = 360 * rounds - uimap.at(nameOf(slot)).rotation().x;
  tween(
      wheel, spinTime,
      [&wheel, from, to](float t) { wheel.setRotation(from + (to - from) * (1 - std::pow(1 - t, 3.0f))); },
      [this, &wheel, to, won] {
        // Brings the angle back below a full turn, 1395 to 315, which looks the same and keeps the
        // next spin from starting beyond its own target.
        wheel.setRotation(std::fmod(to, 360.0f));
        spinning_ = false;
        showState();
        showGains();
        showRewards(won);
      });
}

void DialLayer::showState() {
  fill(*uimap.root, "Text_freeTimes_N",
       Language::text("activity", "freeTurns", {Dial::price(1) == 0 ? "1" : "0"}));
  fill(*uimap.root, "Text_luckyPoint_N", std::to_string(Dial::points()));
  fill(*uimap.root, "Text_oneConsume_N", std::to_string(Dial::price(1)));
  // The player's own line comes first.
  const std::vector<Rankings::Entry> entries = Rankings::by(ranking);
  // Place 0 means unranked. Row 0 holds the player's own line and row i holds place i, so a player
  // in third place appears in row 0 and again in row 3. Entries count from 0, hence the minus one.
  // An unranked player gets a made-up entry with value 0 from the first known player.
  const int own = Rankings::ownPlace(entries);
  growList(uimap.at<ScrollView>("ScrollView_rankList"), "GeneralUIall/GenaralUIView_dial_item",
           entries.size() + 1, 0, [&](Node& row, size_t i) {
             row.setScale(rowScale);
             const int place = i ? static_cast<int>(i) : own;
             const Rankings::Entry entry = place ? entries[static_cast<size_t>(place) - 1]
                                                 : Rankings::Entry{&knownPlayers().front(), 0, true};
             const std::string placed = place ? Language::text("rank", "place", {std::to_string(place)})
                                              : Language::text("rank", "unranked");
             writeName(row, "Text_info_N", placed + "　" + entry.player->text("name"), lineWidth);
             fill(row, "Text_luckyPoint_N",
                  Language::text("activity", "luckyPoints", {rankedValue(entry.value)}));
             row.at<Label>("Text_info_N").setInk(i ? Colour{255, 255, 255} : ownInk);
           });
}

// The automatic refresh leaves this list out; it is filled at the start, by the refresh button and
// after a spin.
void DialLayer::showGains() {
  const std::vector<Reward>& gains = Dial::gains();
  growList(uimap.at<ScrollView>("ScrollView_earnList"), "ItemIcon", gains.size(), gainStep,
           [&](Node& icon, size_t i) {
             icon.setScale(gainScale);
             showItem(icon, gains[i].item, {.amount = gains[i].amount});
           });
}
