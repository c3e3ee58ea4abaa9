#include "app/Guild/GuildTechLayer.h"

#include <algorithm>

#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "engine/nodes/CheckBox.h"
#include "game/GuildTech.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/words.h"

namespace {

constexpr int levelsOfColour = 10;
constexpr int welfareUntil = 60;  // level of the member

bool welfareClaimed = false;  // in this session

std::vector<Reward> welfare(int level) {
  return {{1, 7500 * level}, {30005, std::max(1, level / 2)}};
}

void showColours(Node& page, const Record& tech) {
  int left = GuildTech::level(tech), row = 0;
  for (const std::string& colour : words(tech.text("text"))) {
    int level = std::clamp(left, 0, levelsOfColour);
    std::string number = "0" + std::to_string(++row);
    fill(page, "FileNode_color_" + number + ".Text_level_N",
         level > 0 ? Language::text("guild", "techLevel", {colour, std::to_string(level)})
                   : colour + "  " + Language::text("guild", "closedColour"));
    fill(page, "FileNode_color_" + number + ".Image_color",
         "UI/AssociationUI/AssociationUI_tech/AssociationUI_tech_color_" + number + ".png");
    left -= level;
  }
}

void showShelves(Node& page, const Record& tech) {
  std::vector<std::string> items = words(tech.text("text"));
  size_t open = std::min(items.size(), static_cast<size_t>(GuildTech::level(tech)));
  std::string names;
  for (size_t i = 0; i < open; ++i) names += (i > 0 ? "、" : "") + items[i];
  fill(page, "Text_storeItem_N",
       Language::text("guild", "shelves", {names, open < items.size() ? items[open] : "-"}));
}

}  // namespace

GuildTechLayer::GuildTechLayer() : ScreenLayer("AssociationUIall/AssociationUIView_tech") {
  for (int i = 0; i < pages; ++i) {
    chosen_[i] = GuildTech::ofPage(i + 1).front();
    KQutil::createMap(uimap.at("FileNode_function_0" + std::to_string(i + 1)))
        .at("Text_name_N")
        .setDrawingOrder(1);
    Layout page = KQutil::createMap(uimap.at("Page_" + std::to_string(i + 1)));
    page.at("Button_upgrade").onTap([this, i] {
      GuildTech::raise(*chosen_[i], currency_);
      updateContent();
    });
    for (const char* box : {"Panel_diamond_select", "CheckBox_diamond"})
      page.at(box).onTap([this] { pay("diamond"); });
    for (const char* box : {"Panel_techPoint_select", "CheckBox_techPoint"})
      page.at(box).onTap([this] { pay("points"); });
  }
  for (const Record* skill : GuildTech::ofPage(1)) {
    uimap.at("Image_skill_0" + skill->text("id")).onTap([this, skill] {
      chosen_[0] = skill;
      updateContent();
    });
  }
  uimap.at("Button_get").onTap([this] {
    if (RoleData::get().player_info.whole("level") >= welfareUntil)
      return MoveMessage::show(Language::text("guild", "tooHigh"));
    welfareClaimed = true;
    giveRewards(welfare(GuildTech::level(*chosen_[2])));
    updateContent();
  });
  pay(currency_);
}

void GuildTechLayer::pay(const char* currency) {
  currency_ = currency;
  updateContent();
}

void GuildTechLayer::updateContent() {
  for (int i = 0; i < pages; ++i) {
    const Record& tech = *chosen_[i];
    Layout page = KQutil::createMap(uimap.at("Page_" + std::to_string(i + 1)));
    fill(*page.root, "Text_title_N", i == 1 ? tech.text("name") : GuildTech::nameAndLevel(tech));
    fill(*page.root, "Text_needed_N",
         Language::text("guild", "techNeeds", {std::to_string(GuildTech::guildLevelNeeded(tech))}));
    fill(*page.root, "Text_cost_diamond_N", std::to_string(GuildTech::price(tech, "diamond")));
    fill(*page.root, "Text_cost_techPoint_N", std::to_string(GuildTech::price(tech, "points")));
    bool diamonds = currency_ == std::string("diamond");
    page.at<CheckBox>("CheckBox_diamond").setSelected(diamonds);
    page.at<CheckBox>("CheckBox_techPoint").setSelected(!diamonds);
    if (i == 0) showSkill(page, tech);
    if (i == 1) showColours(*page.root, tech);
    if (i == 2) showWelfare(page, tech);
    if (i == 3) showShelves(*page.root, tech);
  }
}

void GuildTechLayer::showSkill(const Layout& page, const Record& skill) {
  int level = GuildTech::level(skill);
  fill(*page.root, "Text_nameLevel_N", GuildTech::nameAndLevel(skill));
  fill(*page.root, "Text_cd_N", Language::text("guild", "techCd", {skill.text("cd")}));
  fill(*page.root, "Text_state_N",
       GuildTech::effect(skill, level) +
           Language::text("guild", "techNext", {GuildTech::effect(skill, level + 1)}));
  for (const Record* other : GuildTech::ofPage(1))
    page.at("Image_select_0" + other->text("id")).setVisible(other == &skill);
}

void GuildTechLayer::showWelfare(const Layout& page, const Record& tech) {
  std::vector<Reward> rewards = welfare(GuildTech::level(tech));
  showItem(page.at("FileNode_reward_01"), rewards[0].item, {.amount = rewards[0].amount});
  showItem(page.at("FileNode_reward_02"), rewards[1].item, {.amount = rewards[1].amount});
  page.at("Button_get").setVisible(!welfareClaimed);
  page.at("Image_got").setVisible(welfareClaimed);
}
