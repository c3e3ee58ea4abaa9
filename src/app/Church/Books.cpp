/*
 * Shows the handbook of each servant class and raises its level for a price. The level is stored
 * in player_info; it is bounded by the number of servants in the class, and each further level
 * needs one more owned servant with enough stars and grade. showBooks() draws the page and wires
 * its buttons, raise() checks and pays, then draws again. bookBonus() adds up the same stored
 * levels.
 */
#include "app/Church/Books.h"

#include <algorithm>

#include "app/Church/classTabs.h"
#include "app/ConfigData.h"
#include "app/Hero/Servants.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/Pieces.h"
#include "app/Rewards.h"
#include "app/RoleData.h"
#include "app/Windows.h"
#include "app/growList.h"

namespace {

// Both must be reached by the same servant for it to count.
constexpr int neededStars = 3, neededGrade = 4;
constexpr Colour met = {61, 246, 82}, missing = {110, 110, 110};

// The field in player_info: career 3 is kept under "book3". Changing this form would lose the
// levels already stored.
std::string key(int career) {
  return "book" + std::to_string(career);
}

int levelOf(int career) {
  return RoleData::get().player_info.whole(key(career));
}

std::string text(const char* name, const std::string& value) {
  return Language::text("church", name, {value});
}

// The length of this list is also the book's highest level. Both groups keep the order of the
// table: of 2, 5 and 9 with only 5 owned, the result is 5, 2, 9.
std::vector<int> servantsOf(int career) {
  std::vector<int> ids;
  for (const auto& [id, servant] : ConfigData::table("st_servant")) {
    if (servant.whole("career") == career) ids.push_back(id);
  }
  std::stable_partition(ids.begin(), ids.end(), Servants::find);  // the player's own first
  return ids;
}

bool meets(int id) {
  const Record* own = Servants::find(id);
  // The check for null comes first, so a servant the player lacks simply does not meet the
  // conditions.
  return own && own->whole("stars") >= neededStars && own->whole("grade") >= neededGrade;
}

// Takes the level to be reached, not the present one: reaching level 3 costs 30 of item 30006 and
// 6 of item 30007.
std::vector<Reward> priceOf(int level) {
  return {{30006, 10 * level}, {30007, 2 * level}};
}

void showServant(Node& entry, int id) {
  const Record* own = Servants::find(id);
  const Record& grade = ConfigData::get("st_grade", neededGrade);
  Node& icon = *entry.find("ProjectNode_servantIcon_01");
  showHead(icon, id, {.stars = own ? own->whole("stars") : 0});
  // Servants the player lacks are greyed; the default colour marks the others.
  icon.setColour(own ? Colour{} : missing);
  fill(entry, "Text_servantName_01_N", itemRecord(id).text("name"));
  fill(entry, "Text_condition_01_N", text("bookStars", std::to_string(neededStars)));
  fill(entry, "Text_condition_02_N",
       Language::text("church", "bookGrade",
                      {Language::text("hero", "colour" + grade.text("colour")), grade.text("tier")}));
  // Each condition is coloured by itself, so the player sees which one is still open, even though
  // meets() asks for both.
  entry.find("Text_condition_01_N")->setColour(own && own->whole("stars") >= neededStars ? met : Colour{});
  entry.find("Text_condition_02_N")->setColour(own && own->whole("grade") >= neededGrade ? met : Colour{});
  if (!own)
    onPieceTap(entry, [id] { openWindow("HeroUIall/HeroUIView_servantUncallInfo " + std::to_string(id)); });
}

void raise(Node& page, int career) {
  const std::vector<int> servants = servantsOf(career);
  const int level = levelOf(career);
  // Checked before the count, so a finished book reports that it is complete and not that servants
  // are missing.
  if (level == static_cast<int>(servants.size()))
    return MoveMessage::show(Language::text("church", "highest"));
  // At level 2, two servants who meet the conditions are not enough; the third opens level 3.
  if (level >= std::count_if(servants.begin(), servants.end(), meets))
    return MoveMessage::show(text("bookShort", ConfigData::get("st_career", career).text("name")));
  // Comes after the other checks, so that a refused raise costs nothing. The level is only written
  // once the price is paid.
  if (!pay(priceOf(level + 1))) return;
  RoleData::get().player_info.set(key(career), level + 1);
  showBooks(page, career);
}

}  // namespace

int bookBonus() {
  int levels = 0;
  // Careers count from 1. Books at levels 2, 0 and 3, with the rest closed, add 5.
  for (int career = 1; career <= classes; ++career) levels += levelOf(career);
  return levels;
}

// The handlers hold the page by reference, so it must outlive the rows and buttons wired here.
// Choosing another book calls this function again with that career.
void showBooks(Node& page, int career) {
  auto name = [](int of) { return text("book", ConfigData::get("st_career", of).text("name")); };
  growList(dynamic_cast<ScrollView&>(*page.find("ScrollView_list")), "ChurchUIall.ChurchUIView_book_select",
           classes, 0, [&](Node& row, size_t i) {
             const int other = static_cast<int>(i) + 1, level = levelOf(other);
             fill(row, "Text_bookName", name(other));
             fill(row, "Text_bookLevel",
                  level ? "LV." + std::to_string(level) : Language::text("church", "bookClosed"));
             row.find("Image_select")->setVisible(other == career);
             row.find("Image_normal")->setVisible(other != career);
             onPieceTap(row, [&page, other] { showBooks(page, other); });
           });
  const std::vector<int> servants = servantsOf(career);
  growList(dynamic_cast<ScrollView&>(*page.find("ScrollView_book")), "ChurchUIall.ChurchUIView_book_item",
           servants.size(), 0, [&](Node& entry, size_t i) { showServant(entry, servants[i]); });

  const int level = levelOf(career);
  // A class without servants counts as complete at level 0.
  const bool highest = level == static_cast<int>(servants.size());
  const std::vector<Reward> price = priceOf(level + 1);
  fill(page, "Text_bookName_N", name(career));
  fill(page, "Text_activateStrengthen_N", Language::text("church", level ? "bookRaise" : "bookActivate"));
  fill(page, "Text_currentLevel_N", text("bookLevel", std::to_string(level)));
  fill(page, "Text_currentAttribute_N", text("bookGain", std::to_string(level)));
  fill(page, "Text_nextLevel_N", highest ? "-" : text("bookNext", std::to_string(level + 1)));
  fill(page, "Text_nextAttribute_N", highest ? "-" : text("bookGain", std::to_string(level + 1)));
  for (size_t i = 0; i < price.size(); ++i) {
    Node& icon = *page.find("ProjectNode_material_0" + std::to_string(i + 1));
    // A complete book has no next level, so the materials worked out for it are hidden.
    icon.setVisible(!highest);
    showItem(icon, price[i].item,
             {.amount = RoleData::get().amount(price[i].item), .needed = price[i].amount});
  }
  // Level 0 offers to activate, anything above to strengthen; the two never appear together. Both
  // lead to raise(), and are wired again at each drawing so that they act on the book now shown.
  page.find("Button_activate")->setVisible(level == 0);
  page.find("Button_strengthen")->setVisible(level > 0);
  for (const char* button : {"Button_activate", "Button_strengthen"})
    page.find(button)->onTap([&page, career] { raise(page, career); });
}
