/*
 * Draws the handbooks of the classes: a list to choose from, the servants that the open one asks
 * for, and its level, gain and price. The caller owns the choice and passes it by reference; a tap
 * on a row writes to it and calls showBooks again. The buttons hand over to Books::raise.
 */
#include "app/Church/showBooks.h"

#include <algorithm>

#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "game/Books.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

constexpr Colour met = {61, 246, 82}, missing = {110, 110, 110};

std::string text(const char* name, const std::string& value) {
  return Language::text("church", name, {value});
}

void showServant(Node& entry, int id) {
  // Null for a servant the player lacks, which each use below must allow for.
  const Record* own = Servants::find(id);
  const Record& grade = ConfigData::get("st_grade", Books::neededGrade);
  Node& icon = entry.at("ProjectNode_servantIcon_01");
  showHead(icon, id, {.stars = own ? own->whole("stars") : 0});
  // Set in both cases, so that a grey head regains its colour once the servant is owned.
  icon.setColour(own ? Colour{} : missing);
  fill(entry, "Text_servantName_01_N", itemRecord(id).text("name"));
  fill(entry, "Text_condition_01_N", text("bookStars", std::to_string(Books::neededStars)));
  fill(entry, "Text_condition_02_N",
       Language::text("church", "bookGrade",
                      {Language::text("hero", "colour" + grade.text("colour")), grade.text("tier")}));
  // Each condition is coloured by itself, so a servant can meet the stars and still lack the
  // grade.
  entry.find("Text_condition_01_N")
      ->setColour(own && own->whole("stars") >= Books::neededStars ? met : Colour{});
  entry.find("Text_condition_02_N")
      ->setColour(own && own->whole("grade") >= Books::neededGrade ? met : Colour{});
  if (!own)
    onPieceTap(entry, [id] { openWindow("HeroUIall/HeroUIView_servantUncallInfo " + std::to_string(id)); });
}

}  // namespace

// The taps keep references to page and career, so both must outlive them; a local variable would
// not do for career.
void showBooks(Node& page, int& career) {
  auto name = [](int of) { return text("book", ConfigData::get("st_career", of).text("name")); };
  growList(page.at<ScrollView>("ScrollView_list"), "ChurchUIall.ChurchUIView_book_select", Servants::careers,
           0, [&](Node& row, size_t i) {
             // Rows count from 0 and classes from 1.
             const int other = static_cast<int>(i) + 1, level = Books::level(other);
             fill(row, "Text_bookName", name(other));
             fill(row, "Text_bookLevel",
                  level ? "Lv." + std::to_string(level) : Language::text("church", "bookClosed"));
             row.at("Image_select").setVisible(other == career);
             row.at("Image_normal").setVisible(other != career);
             onPieceTap(row, [&page, &career, other] {
               career = other;
               showBooks(page, career);
             });
           });
  const std::vector<int> servants = Books::servants(career);
  growList(page.at<ScrollView>("ScrollView_book"), "ChurchUIall.ChurchUIView_book_item", servants.size(), 0,
           [&](Node& entry, size_t i) { showServant(entry, servants[i]); });

  const int level = Books::level(career);
  // A book has as many levels as servants: with 8 of them, level 8 is the last.
  const bool highest = level == static_cast<int>(servants.size());
  // Still needed at the highest level, where its length tells which icons to hide.
  const std::vector<Reward> price = Books::priceOf(level + 1);
  fill(page, "Text_bookName_N", name(career));
  fill(page, "Text_activateStrengthen_N", Language::text("church", level ? "bookRaise" : "bookActivate"));
  fill(page, "Text_currentLevel_N", text("bookLevel", std::to_string(level)));
  fill(page, "Text_currentAttribute_N", text("bookGain", Books::gain(career, level)));
  fill(page, "Text_nextLevel_N", highest ? "-" : text("bookNext", std::to_string(level + 1)));
  fill(page, "Text_nextAttribute_N", highest ? "-" : text("bookGain", Books::gain(career, level + 1)));
  for (size_t i = 0; i < price.size(); ++i) {
    Node& icon = page.at("ProjectNode_material_0" + std::to_string(i + 1));
    icon.setVisible(!highest);
    showItem(icon, price[i].item,
             {.amount = RoleData::get().amount(price[i].item), .needed = price[i].amount});
  }
  // Level 0 means that the book is still closed, so one button opens it and the other raises it;
  // just one shows.
  page.at("Button_activate").setVisible(level == 0);
  page.at("Button_strengthen").setVisible(level > 0);
  // Copies the class's number, as a captured reference would follow later choices.
  for (const char* button : {"Button_activate", "Button_strengthen"})
    page.at(button).onTap([career = career] { Books::raise(career); });
}
