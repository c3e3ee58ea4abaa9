/*
 * Shows the attributes of one class as gauges and lets the player strengthen them, then keep or
 * drop the outcome. Strengthening holds the values: kept() gives the settled ones and proposed()
 * those that await a decision, and show() draws the difference between them. While a proposal is
 * open, the save and restore buttons replace the strengthening ones. career_ is the only choice
 * kept here; the tabs change it through choose().
 */
#include "app/Church/StrengthenPage.h"

#include <algorithm>

#include "app/Church/classTabs.h"
#include "app/shared/Alert.h"
#include "app/shared/ScreenLayer.h"
#include "app/shared/Windows.h"
#include "app/shared/makeRoom.h"
#include "engine/nodes/Label.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Strengthening.h"

namespace {

constexpr Colour gain = {61, 246, 82}, loss = {255, 46, 53};
constexpr float levelRoom = 19;  // behind "Lv"
// The order must match that of Servants::Attributes and Strengthening::most, as one index picks
// the name, the value and the limit.
constexpr const char* names[] = {"life", "physicAttack", "magicAttack", "physicDefense", "magicDefense"};

void showGauge(Node& gauge, size_t attribute, int value, int change) {
  // A full gauge hides its change, so every sign of a rise or fall below also asks for !full.
  const bool full = value == Strengthening::most[attribute];
  fill(gauge, "Text_fenzi_N", std::to_string(value));
  fill(gauge, "Text_fenmu_N", std::to_string(Strengthening::most[attribute]));
  fillBar(gauge, "LoadingBar", value, Strengthening::most[attribute]);
  auto& number = gauge.at<Label>("Text_variableNumber_N");
  // The sign is left out here because nodes of their own draw the plus and the minus.
  number.setText(std::to_string(std::abs(change)));
  number.setInk(change < 0 ? loss : gain);
  // Each gauge carries the captions of all attributes, and only its own is shown.
  for (size_t i = 0; i < Strengthening::most.size(); ++i)
    gauge.at(std::string("Text_") + names[i]).setVisible(i == attribute);
  // For a value of 40 out of 100 with a change of -5, the half particles, the number, the minus
  // and the red arrow show, and the rest are hidden.
  const std::pair<const char*, bool> signs[] = {
      {"Image_loadingBarFull", full},
      {"Particle_full", full},
      {"Particle_half", !full && value > 0},
      {"Text_full", full},
      {"Text_variableNumber_N", !full && change != 0},
      {"Text_plus_N", !full && change > 0},
      {"Image_arrow_green", !full && change > 0},
      {"Text_minus_N", !full && change < 0},
      {"Image_arrow_red", !full && change < 0},
  };
  for (auto [name, shows] : signs) gauge.at(name).setVisible(shows);
}

void openUnion() {
  auto window = std::make_shared<ScreenLayer>("ChurchUIall/ChurchUIView_lianheqianghua");
  Node& root = *window->uimap.root;
  // At the highest level both columns show the same one.
  const int now = Strengthening::unionLevel(), next = std::min(now + 1, Strengthening::mostLevels);
  // A level is worth a tenth of a percent: 25 gives "2.5" and 10 gives "1".
  auto percent = [](int level) {  // "10.0" would reach the sign behind it
    const std::string whole = std::to_string(level / 10);
    return level % 10 ? whole + '.' + std::to_string(level % 10) : whole;
  };
  fill(root, "AtlasLabel_unionLevel_01", std::to_string(now));
  fill(root, "AtlasLabel_unionLevel_02", std::to_string(next));
  for (const char* label : {"Text_number01", "Text_number03"}) fill(root, label, percent(now));
  for (const char* label : {"Text_number02", "Text_number04"}) fill(root, label, percent(next));
  openWindow(window);
}

}  // namespace

// The handlers keep this and page_ is a reference, so the object must stay where it was made, and
// the node must outlive it.
StrengthenPage::StrengthenPage(Node& page) : page_(page) {
  // career_ is read at the tap, so these handlers need no rewiring when the class changes.
  page.at("Button_strengthen_one").onTap([this] { Strengthening::strengthen(career_, 1); });
  page.at("Button_strengthen_ten").onTap([this] { Strengthening::strengthen(career_, 10); });
  page.at("Button_strengthen_oneKey").onTap([this] { strengthenAll(); });
  page.at("Button_save").onTap([this] { Strengthening::settle(career_, true); });
  page.at("Button_restore").onTap([this] {
    // Restoring discards the proposal, so it is asked first. The class is copied, and the answer
    // holds for it even if another tab is chosen meanwhile.
    Alert::show(Language::text("church", "restoreTitle"), Language::text("church", "restore"),
                Alert::TYPE_YES_NO, [career = career_](bool yes) {
                  if (yes) Strengthening::settle(career, false);
                });
  });
  // The price of a single strengthening, by position; show() too takes the stone from place 1.
  const std::vector<Reward> price = Strengthening::priceOf(1);
  page.at("Button_unionStrengthen").onTap(openUnion);
  fill(page, "Image_material_icon02", itemPicture(price[1].item));
  fill(page, "Text_material_number01_N", std::to_string(price[0].amount));
  fill(page, "Text_material_number02_N", std::to_string(price[1].amount));
  fill(page, "Text_diamond_number_N", std::to_string(price[2].amount));
  show();
}

void StrengthenPage::show() {
  showClassTabs(page_, career_, [this](int career) { choose(career); });
  for (int i = 1; i <= Servants::careers; ++i) {
    auto& level = page_.at<Label>("Text_level_0" + std::to_string(i));
    level.setText(std::to_string(Strengthening::level(i)));
    // Must follow setText, since the width to fit is that of the new text.
    fitWidth(level, levelRoom);
  }
  const auto proposed = Strengthening::proposed(career_);
  // Without a proposal the kept values stand in, which makes each change 0 and hides the signs.
  const Servants::Attributes kept = Strengthening::kept(career_), values = proposed.value_or(kept);
  for (size_t i = 0; i < values.size(); ++i)
    showGauge(page_.at(std::string("ProjectNode_") + names[i]), i, values[i], values[i] - kept[i]);
  for (const char* button : {"Button_save", "Button_restore"})
    page_.at(button).setVisible(proposed.has_value());
  // Hidden while a proposal is open, so that it is settled before the next one is made.
  for (const char* button : {"Button_strengthen_one", "Button_strengthen_ten", "Button_strengthen_oneKey"})
    page_.at(button).setVisible(!proposed);
  fill(page_, "AtlasLabel_levelNumber", std::to_string(Strengthening::unionLevel()));
  const int stones = RoleData::get().amount(Strengthening::priceOf(1)[1].item);
  fill(page_, "Text_stoneNumber_N", Language::text("church", "stones", {std::to_string(stones)}));
}

void StrengthenPage::choose(int career) {
  career_ = career;
  show();
}

// As often as the player can pay for it.
void StrengthenPage::strengthenAll() {
  if (Strengthening::kept(career_) == Strengthening::most)
    return Strengthening::strengthen(career_, 1);  // which says that there is nothing left
  // Worked out once, so that the number and price in the question belong to what is carried out on
  // a yes.
  const int times = Strengthening::affordable();
  const std::vector<Reward> price = Strengthening::priceOf(times);
  Alert::show(Language::text("church", "allTitle"),
              Language::text("church", "all",
                             {std::to_string(times), std::to_string(price[0].amount),
                              std::to_string(price[1].amount), std::to_string(price[2].amount)}),
              Alert::TYPE_YES_NO, [career = career_, times](bool yes) {
                if (yes) Strengthening::strengthen(career, times);
              });
}
