/*
 * Lays out a handbook from the rows of one table, grouped by chapter. Tapping a chapter runs
 * open(), which rebuilds the buttons of its further pages, shifts the chapters beneath them and
 * ends by showing the chapter's first page. Tapping a further page runs show() alone. show()
 * matches buttons to pages by position, so subpages_ must keep the order of pagesOf().
 */
#include "app/HandBook/HandBookLayer.h"

#include <algorithm>

#include "app/shared/IconPath.h"
#include "app/shared/KQutil.h"
#include "engine/nodes/Picture.h"
#include "engine/nodes/ScrollView.h"
#include "game/ConfigData.h"
#include "game/words.h"

namespace {

const std::string folder = "GeneralUIall/GeneralUIView_newHandBook/";
constexpr int chapters = 6, jumps = 5;
constexpr float chapterStep = 87, subpageStep = 62, gradeStep = 66;

// Rows of the table "st_hand_book"; the first one is the chapter's own.
std::vector<const Record*> pagesOf(int chapter) {
  std::vector<const Record*> pages;
  for (const auto& [id, page] : ConfigData::table("st_hand_book")) {
    if (page.whole("chapter") == chapter) pages.push_back(&page);
  }
  // The list is never empty, so callers can use front() without a check.
  if (pages.empty()) pages.push_back(&ConfigData::get("st_hand_book", 0));
  return pages;
}

std::string numbered(const char* name, int number) {
  return name + std::to_string(number);
}

}  // namespace

HandBookLayer::HandBookLayer() : ScreenLayer(folder + "GeneralUIView_newHandBook") {
  for (int chapter = 1; chapter <= chapters; ++chapter) {
    Node& button = uimap.at(numbered("FileNode_checkbox_0", chapter));
    fill(button, "Text_button_name_N", pagesOf(chapter).front()->text("name"));
    onPieceTap(button, [this, chapter] { open(chapter); });
  }
  // The page lies on a plate, clear of the shelves behind.
  auto& plate = uimap.at<Picture>("Image_baseMap_02");
  plate.setImage("UI/GeneralUI/baseMap/baseMap_008.png");
  plate.setInsets({48, 65, 50, 67});
  plate.setScale(1);
  plate.setSize({730, 412});
  plate.setPosition({uimap.at("ScrollView_text").position().x + 340, -28});
  for (const char* view : {"ScrollView_checkbox", "ScrollView_text"})
    uimap.at<ScrollView>(view).setClips(true);
  open(1);
}

void HandBookLayer::open(int opened) {
  for (const NodePtr& button : subpages_) button->removeFromParent();
  subpages_.clear();
  std::vector<const Record*> pages = pagesOf(opened);
  Node& strip = uimap.at("Node_bigButton");
  // The first chapter is put back where it stood, so this start stays the same however often a
  // chapter is opened.
  float y = uimap.at("FileNode_checkbox_01").position().y;
  for (int chapter = 1; chapter <= chapters; ++chapter, y -= chapterStep) {
    Node& button = uimap.at(numbered("FileNode_checkbox_0", chapter));
    button.setPosition({button.position().x, y});
    button.at("Image_button_press").setVisible(chapter == opened);
    if (chapter != opened) continue;
    for (size_t i = 1; i < pages.size(); ++i, y -= subpageStep) {
      NodePtr subpage = KQutil::createSceneNode(folder + "GeneralUIView_checkbox_subset").root;
      strip.add(subpage);
      // Half of both steps separates unlike buttons. With the chapter at 0, two further pages lie
      // at -74.5 and -136.5, and the next chapter follows at -211, again 74.5 lower.
      subpage->setPosition({button.position().x, y - (chapterStep + subpageStep) / 2});
      fill(*subpage, "Text_subset_button_name_N", pages[i]->text("name"));
      fill(*subpage, "Image_subset_button_normal", "UI/GeneralUI/button/general_button_05_normal.png");
      fill(*subpage, "Image_subset_button_press", "UI/GeneralUI/button/general_button_06_normal.png");
      onPieceTap(*subpage, [this, page = pages[i]] { show(*page); });
      subpages_.push_back(subpage);
    }
  }
  auto& view = uimap.at<ScrollView>("ScrollView_checkbox");
  // y has gone one chapter step past the last button; half a step back is its lower edge. From 0
  // and without further pages, y ends at -522 and the height is 478.5, unless the view is taller.
  view.setInner({view.inner().width, std::max(view.size().height, -y - chapterStep / 2)});
  if (!subpages_.empty()) {
    const Vec2 last = view.placeInScene().inverse() * (subpages_.back()->placeInScene() * Vec2{});
    // Scrolls just enough to clear the last new button by half its step: at -20 in the view it
    // moves by 51, and at 31 or higher it stays.
    view.scrollBy(std::max(0.0f, subpageStep / 2 - last.y));
  }
  show(*pages.front());
}

void HandBookLayer::show(const Record& page) {
  std::vector<const Record*> pages = pagesOf(page.whole("chapter"));
  // pages[0] belongs to the chapter's own button, hence the shift by one. Addresses can be
  // compared because both lead to rows of the same table.
  for (size_t i = 0; i < subpages_.size(); ++i)
    subpages_[i]->at("Image_subset_button_press").setVisible(pages[i + 1] == &page);
  std::vector<std::string> shown = words(page.text("jumps"));
  for (int jump = 1; jump <= jumps; ++jump) {
    uimap.at(numbered("Button_skip_0", jump))
        .setVisible(std::find(shown.begin(), shown.end(), std::to_string(jump)) != shown.end());
  }
  // grades_ starts as an empty node, so this call is valid even before a list has been made.
  grades_->removeFromParent();
  // The text is set before listGrades(), which reads this label's size to find where the rows
  // begin.
  fill(*uimap.root, "Text_illustrate_N", page.text("text"));
  if (page.has("grades")) listGrades();
}

// Below the text: what each advance of a servant takes.
void HandBookLayer::listGrades() {
  auto& view = uimap.at<ScrollView>("ScrollView_text");
  const ConfigData::Table& table = ConfigData::table("st_grade");
  const Node& label = uimap.at("Text_illustrate_N");
  // Adds the gap above the label, its height and a quarter step. An inner height of 400 with the
  // label at 380 and 100 tall gives 20 + 100 + 16.5 = 136.5.
  float text = view.inner().height - label.position().y + label.size().height + gradeStep / 4;
  view.setInner({view.inner().width, text + gradeStep * static_cast<float>(table.size())});
  grades_ = view.make<Node>()->shared_from_this();
  // What is left below the text is one step for each grade, so the last row ends at 0.
  float y = view.inner().height - text;
  for (const auto& [id, grade] : table) {
    Node& row =
        *grades_->add(KQutil::createSceneNode(folder + "GeneralUIView_checkbox_classConsume_item").root);
    row.setPosition({view.inner().width / 2, y - gradeStep / 2});
    y -= gradeStep;
    fill(row, "Image_classLevel", IconPath::gradePlate(grade));
    fill(row, "Text_classLevel_N", grade.text("tier"));
    std::vector<std::string> equipment = words(grade.text("equipment"));
    for (size_t i = 0; i < equipment.size(); ++i)
      fill(row, "FileNode_0" + std::to_string(i + 1), equipment[i]);
  }
  view.scrollTo(0);
}
