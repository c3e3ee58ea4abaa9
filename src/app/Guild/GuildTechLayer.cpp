/*
 * Shows four pages of guild technology and raises the one chosen on a page. chosen_ holds a record
 * for each page, and currency_ is shared by all of them, so a choice of payment on one page shows
 * on the others. Taps change these two or call GuildTech, and updateContent redraws the pages from
 * there: a common part with level and price, then a part of its own for each page.
 */
#include "app/Guild/GuildTechLayer.h"

#include <algorithm>
#include <cstdlib>

#include "app/shared/KQutil.h"
#include "engine/nodes/CheckBox.h"
#include "game/GuildTech.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/words.h"

namespace {

void showColours(Node& page, const Record& tech) {
  const std::vector<std::string> colours = words(tech.text("text")), gains = GuildTech::gains();
  // Names and gains are paired by place, and the shorter list sets the end: three names and four
  // gains fill three lines.
  for (size_t i = 0; i < std::min(colours.size(), gains.size()); ++i) {
    const std::string number = "0" + std::to_string(i + 1);
    fill(page, "FileNode_color_" + number + ".Text_level_N", colours[i] + "  " + gains[i]);
    // Dims a colour without a gain. The plus sign matters in the test: "+10%" also ends in "0%"
    // but not in "+0%".
    dim(*page.find("FileNode_color_" + number), gains[i].ends_with("+0%"));
    fill(page, "FileNode_color_" + number + ".Image_color",
         "UI/AssociationUI/AssociationUI_tech/AssociationUI_tech_color_" + number + ".png");
  }
}

// Names the goods already on sale and the first one still to come. If the first two of four items
// are sold, the text lists those two and adds the third as next; the fourth isn't mentioned. With
// all on sale, nothing is added.
void showShelves(Node& page, const Record& tech) {
  std::string open, next;
  for (const std::string& item : words(tech.text("items"))) {
    const std::string& name = itemRecord(std::atoi(item.c_str())).text("name");
    if (GuildTech::sells(std::atoi(item.c_str()))) {
      open += (open.empty() ? "" : "、") + name;
    } else if (next.empty()) {
      next = Language::text("guild", "nextShelf", {name});
    }
  }
  fill(page, "Text_storeItem_N",
       (open.empty() ? Language::text("guild", "noShelves") : Language::text("guild", "shelves", {open})) +
           next);
}

}  // namespace

GuildTechLayer::GuildTechLayer() : ScreenLayer("AssociationUIall/AssociationUIView_tech") {
  for (int i = 0; i < pages; ++i) {
    // Index 0 belongs to page 1, hence the added 1. Each page needs at least one record, since the
    // first one starts as the choice.
    chosen_[i] = GuildTech::ofPage(i + 1).front();
    KQutil::createMap(uimap.at("FileNode_function_0" + std::to_string(i + 1)))
        .at("Text_name_N")
        .setDrawingOrder(1);
    Layout page = KQutil::createMap(uimap.at("Page_" + std::to_string(i + 1)));
    // Looks up the record and the currency at the tap, so later choices count without setting the
    // handler again.
    page.at("Button_upgrade").onTap([this, i] { GuildTech::raise(*chosen_[i], currency_); });
    for (const char* box : {"Panel_diamond_select", "CheckBox_diamond"})
      page.at(box).onTap([this] { pay("diamond"); });
    for (const char* box : {"Panel_techPoint_select", "CheckBox_techPoint"})
      page.at(box).onTap([this] { pay("points"); });
  }
  // Only the first page has several records to choose from here; the other pages keep their first
  // one.
  for (const Record* skill : GuildTech::ofPage(1)) {
    uimap.at("Image_skill_0" + skill->text("id")).onTap([this, skill] {
      chosen_[0] = skill;
      updateContent();
    });
  }
  uimap.at("Button_get").onTap([] { GuildTech::takeWelfare(); });
  follow([this] { updateContent(); });
}

void GuildTechLayer::pay(const char* currency) {
  currency_ = currency;
  updateContent();
}

void GuildTechLayer::updateContent() {
  for (int i = 0; i < pages; ++i) {
    const Record& tech = *chosen_[i];
    Layout page = KQutil::createMap(uimap.at("Page_" + std::to_string(i + 1)));
    fill(*page.root, "Text_title_N", tech.text("name"));
    const bool complete = GuildTech::complete(tech);
    fill(*page.root, "Text_needed_N",
         complete ? Language::text("guild", "techComplete")
                  : Language::text("guild", "techNow",
                                   {std::to_string(GuildTech::level(tech)),
                                    std::to_string(GuildTech::guildLevelNeeded(tech))}));
    // A complete technology has no next price to ask for, so GuildTech::price is called only while
    // a level is left.
    for (auto [label, currency] :
         {std::pair("Text_cost_diamond_N", "diamond"), {"Text_cost_techPoint_N", "points"}})
      fill(*page.root, label, complete ? "——" : std::to_string(GuildTech::price(tech, currency)));
    // Comparing with a std::string compares the letters; two plain char pointers would compare
    // addresses.
    bool diamonds = currency_ == std::string("diamond");
    // Sets both boxes, whichever was tapped, so that exactly one is ticked even after a tap on the
    // one already chosen.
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
  // Level 0 reads as not learned followed by the effect of level 1; level 3 shows the effects of 3
  // and 4. A complete skill shows only its present effect, because there is no level above it to
  // ask about.
  fill(*page.root, "Text_state_N",
       (level ? GuildTech::effect(skill, level) : Language::text("guild", "notLearned")) +
           (GuildTech::complete(skill)
                ? ""
                : Language::text("guild", "techNext", {GuildTech::effect(skill, level + 1)})));
  for (const Record* other : GuildTech::ofPage(1))
    page.at("Image_select_0" + other->text("id")).setVisible(other == &skill);
}

void GuildTechLayer::showWelfare(const Layout& page, const Record& tech) {
  const int level = GuildTech::level(tech);
  // At level 0 it previews the rewards of level 1, while the button to take them stays hidden.
  // Both rewards are read by index, so the list must have two.
  const std::vector<Reward> rewards = GuildTech::welfareAt(std::max(1, level));
  showItem(page.at("FileNode_reward_01"), rewards[0].item, {.amount = rewards[0].amount});
  showItem(page.at("FileNode_reward_02"), rewards[1].item, {.amount = rewards[1].amount});
  page.at("Button_get").setVisible(level > 0 && !GuildTech::welfareTaken());
  page.at("Image_got").setVisible(GuildTech::welfareTaken());
}
