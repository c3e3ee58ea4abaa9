#include "app/Church/StrengthenPage.h"

#include <algorithm>
#include <cstdio>
#include <random>

#include "app/Church/classTabs.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/Rewards.h"
#include "app/RoleData.h"
#include "app/ScreenLayer.h"
#include "app/Windows.h"
#include "fight/Random.h"

namespace {

using Servants::Attributes;

constexpr const char* names[] = {"life", "physicAttack", "magicAttack", "physicDefense", "magicDefense"};
constexpr Attributes most = {4800, 960, 960, 640, 640};
constexpr int mostLevels = 100, mostTimes = 50;
constexpr int levelsAPercent = 10;
constexpr Reward price[] = {{1, 12000}, {30003, 8}, {2, 5}};  // gold, stones and diamonds
constexpr int stone = price[1].item;

std::string key(int career) {
  return "strengthen" + std::to_string(career);
}

Attributes valuesOf(int career) {
  Attributes values;
  for (size_t i = 0; i < values.size(); ++i)
    values[i] = Servants::listed(RoleData::get().player_info, key(career), static_cast<int>(i) + 1);
  return values;
}

// A class is as far as its attributes are on average.
int levelOf(int career) {
  const Attributes values = valuesOf(career);
  int sum = 0;
  for (size_t i = 0; i < values.size(); ++i) sum += mostLevels * values[i] / most[i];
  return sum / static_cast<int>(values.size());
}

int unionLevel() {
  int lowest = mostLevels;
  for (int career = 1; career <= classes; ++career) lowest = std::min(lowest, levelOf(career));
  return lowest;
}

// How often the player can pay for it.
int affordable() {
  int times = mostTimes;
  for (const Reward& part : price) times = std::min(times, RoleData::get().amount(part.item) / part.amount);
  return std::max(1, times);
}

void showGauge(Node& gauge, size_t attribute, int value, int change) {
  const bool full = value == most[attribute];
  fill(gauge, "Text_fenzi_N", std::to_string(value));
  fill(gauge, "Text_fenmu_N", std::to_string(most[attribute]));
  fill(gauge, "LoadingBar", std::to_string(100 * value / most[attribute]));
  fill(gauge, "Text_variableNumber_N", std::to_string(std::abs(change)));
  for (size_t i = 0; i < most.size(); ++i)
    gauge.find(std::string("Text_") + names[i])->setVisible(i == attribute);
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
  for (auto [name, shows] : signs) gauge.find(name)->setVisible(shows);
}

void openUnion() {
  auto window = std::make_shared<ScreenLayer>("ChurchUIall/ChurchUIView_lianheqianghua");
  Node& root = *window->uimap.root;
  const int now = unionLevel(), next = std::min(now + 1, mostLevels);
  auto percent = [](int level) {
    char text[16];
    std::snprintf(text, sizeof text, "%.1f", static_cast<double>(level) / levelsAPercent);
    return std::string(text);
  };
  fill(root, "AtlasLabel_unionLevel_01", std::to_string(now));
  fill(root, "AtlasLabel_unionLevel_02", std::to_string(next));
  for (const char* label : {"Text_number01", "Text_number03"}) fill(root, label, percent(now));
  for (const char* label : {"Text_number02", "Text_number04"}) fill(root, label, percent(next));
  openWindow(window);
}

}  // namespace

int strengtheningBonus(int career) {
  return (levelOf(career) + unionLevel()) / levelsAPercent;
}

StrengthenPage::StrengthenPage(Node& page) : page_(page) {
  page.find("Button_strengthen_one")->onTap([this] { strengthen(1); });
  page.find("Button_strengthen_ten")->onTap([this] { strengthen(10); });
  page.find("Button_strengthen_oneKey")->onTap([this] { strengthen(affordable()); });
  page.find("Button_save")->onTap([this] { settle(true); });
  page.find("Button_restore")->onTap([this] { settle(false); });
  page.find("Button_unionStrengthen")->onTap(openUnion);
  fill(page, "Image_material_icon02", itemPicture(stone));
  fill(page, "Text_material_number01_N", std::to_string(price[0].amount));
  fill(page, "Text_material_number02_N", std::to_string(price[1].amount));
  fill(page, "Text_diamond_number_N", std::to_string(price[2].amount));
  show();
}

void StrengthenPage::show() {
  showClassTabs(page_, career_, [this](int career) { choose(career); });
  for (int i = 1; i <= classes; ++i)
    fill(page_, "Text_level_0" + std::to_string(i), std::to_string(levelOf(i)));
  const Attributes kept = valuesOf(career_), values = proposed_.value_or(kept);
  for (size_t i = 0; i < values.size(); ++i)
    showGauge(*page_.find(std::string("ProjectNode_") + names[i]), i, values[i], values[i] - kept[i]);
  for (const char* button : {"Button_save", "Button_restore"})
    page_.find(button)->setVisible(proposed_.has_value());
  for (const char* button : {"Button_strengthen_one", "Button_strengthen_ten", "Button_strengthen_oneKey"})
    page_.find(button)->setVisible(!proposed_);
  fill(page_, "AtlasLabel_levelNumber", std::to_string(unionLevel()));
  fill(page_, "Text_stoneNumber_N",
       Language::text("church", "stones", {std::to_string(RoleData::get().amount(stone))}));
}

void StrengthenPage::choose(int career) {
  if (proposed_) return MoveMessage::show(Language::text("church", "unsaved"));
  career_ = career;
  show();
}

// An attribute may lose a hundredth, but gains one on average.
void StrengthenPage::strengthen(int times) {
  Attributes values = valuesOf(career_);
  if (values == most) return MoveMessage::show(Language::text("church", "highest"));
  std::vector<Reward> whole(std::begin(price), std::end(price));
  for (Reward& part : whole) part.amount *= times;
  if (!pay(whole)) return;
  static Random random{std::random_device{}()};
  for (; times > 0; --times) {
    for (size_t i = 0; i < values.size(); ++i)
      values[i] = std::clamp(values[i] + (random.below(5) - 1) * most[i] / 100, 0, most[i]);
  }
  proposed_ = values;
  show();
}

void StrengthenPage::settle(bool keep) {
  if (keep) {
    std::string text;
    for (int value : *proposed_) text += std::to_string(value) + ' ';
    RoleData::get().player_info.set(key(career_), text);
  }
  proposed_.reset();
  show();
}
