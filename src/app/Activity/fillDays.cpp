/*
 * Lays out the days of a sign-in page as a grid and keeps it in step with what has been signed.
 * fillDays finds the page among the grids, builds the cells, scrolls to the current row and
 * returns a function that builds the cells again. The month's page also has a bonus column, whose
 * button is wired once here and changes its look in showBonus.
 */
#include "app/Activity/fillDays.h"

#include <algorithm>

#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/ScrollView.h"
#include "game/Activities.h"
#include "game/Deeds.h"
#include "game/Language.h"
#include "game/SignIn.h"

namespace {

struct Grid {
  const char* path;
  SignIn::Page page;
  const char *view, *cell;
  int columns;
  // first is the place of the first cell, step the distance from one cell to the next; y is
  // measured downwards here and turned round when a cell is placed.
  Vec2 first, step;  // from the top left corner of the list
} const grids[] = {{"ActivityUI/ActivityUIView_everydaySign",
                    SignIn::Page::Month,
                    "ScrollView",
                    "ActivityUI/ActivityUIView_everydaySign_item",
                    5,
                    {52.36f, 45.65f},
                    {100.36f, 99.7f}},
                   {"ActivityUI/ActivityUIView_activity_0016",
                    SignIn::Page::Recharge,
                    "ScrollView_signList",
                    "ActivityUI/ActivityUIView_everydaySign_item",
                    7,
                    {60.76f, 57.29f},
                    {99.6f, 106}},
                   {"ActivityUI/ActivityUIView_activity_0017",
                    SignIn::Page::Newcomer,
                    "ScrollView_signList",
                    "ActivityUI/ActivityUIView_activity_0017_item",
                    4,
                    {49.98f, 62.06f},
                    {96, 122}}};

void showDays(const Grid& grid, ScrollView& view) {
  const int days = SignIn::days(grid.page), done = SignIn::done(grid.page);
  // The cells are built afresh on each call, so no tap remains on a day that has been taken since.
  view.removeChildren();
  // Rounds up, so that a last row that is not full counts too: 31 days in 5 columns give 35 / 5 =
  // 7.
  const int lines = (days + grid.columns - 1) / grid.columns;
  const float height = 2 * grid.first.y + grid.step.y * static_cast<float>(lines - 1);
  // Not less than the view's own height, so that a few rows still start at its top.
  view.setInner({view.size().width, std::max(view.size().height, height)});
  for (int day = 0; day < days; ++day) {
    const Record& reward = SignIn::reward(grid.page, day);
    Layout cell = KQutil::createSceneNode(grid.cell);
    // Positions count from the bottom, hence the subtraction from the inner height. In the month's
    // grid, day 7 is in column 2 of row 1: x is 52.36 + 2 * 100.36 = 253.08, and y lies 45.65 +
    // 99.7 = 145.35 below the top.
    cell.root->setPosition(
        {grid.first.x + grid.step.x * static_cast<float>(day % grid.columns),
         view.inner().height - grid.first.y - grid.step.y * static_cast<float>(day / grid.columns)});
    view.add(cell.root);
    showItem(cell.at("ProjectNode_icon"), reward.whole("item"), {.amount = reward.whole("amount")});
    fill(*cell.root, "Text_tip",
         reward.has("vip") ? Language::text("activity", "double", {reward.text("vip")}) : "-");
    fill(*cell.root, "Text_day_N", Language::text("activity", "day", {std::to_string(day + 1)}));
    cell.at("Image_baseMap_02").setVisible(reward.has("vip"));
    cell.at("Image_blackCover").setVisible(day < done);
    // Days count from 0, so the number done is also the index of the next one. It can be tapped
    // only while the page is ready for a signature.
    const bool next = day == done && SignIn::ready(grid.page);
    cell.at("TX_everydaySign").setVisible(next);
    if (next) onPieceTap(*cell.root, [page = grid.page] { SignIn::sign(page); });
  }
}

// The column beside the month's days rewards whoever recharges that day. One button serves both.
void showBonus(const Record& activity, const Layout& page) {
  const bool signs = SignIn::ready(SignIn::Page::Month), recharged = Deeds::today("recharge") > 0;
  const bool claimed = Activities::claimed(activity);
  page.at("Button_pay").setVisible(!signs && !recharged);
  auto& get = page.at<Button>("Button_get");
  get.setVisible(signs || recharged);
  // Signing comes first: the button stays enabled for it even when the bonus is claimed. With the
  // day signed and the bonus claimed it is disabled.
  get.setEnabled(signs || !claimed);
  for (const char* cell : {"ProjectNode_reward_01", "ProjectNode_reward_02", "ProjectNode_reward_03"})
    page.at(cell).at("Image_blackCover").setVisible(claimed);
}

}  // namespace

std::function<void()> fillDays(const Record& activity, const Layout& page) {
  auto grid = std::find_if(std::begin(grids), std::end(grids),
                           [&](const Grid& g) { return activity.text("page") == g.path; });
  if (grid == std::end(grids)) return [] {};
  const bool bonus = grid->page == SignIn::Page::Month;
  if (bonus) {
    page.at("Button_get").onTap([&activity] {
      // One tap does one of the two. After signing, a second tap claims the bonus.
      SignIn::ready(SignIn::Page::Month) ? SignIn::sign(SignIn::Page::Month) : Activities::claim(activity);
    });
  }
  auto& view = page.at<ScrollView>(grid->view);
  showDays(*grid, view);
  // Counts the rows below the first, as the scroll place is a fraction: for 31 days in 5 columns
  // it is 6, and with 12 days done row 2 gives 2 / 6.
  const int lines = (SignIn::days(grid->page) - 1) / grid->columns;
  view.scrollTo(static_cast<float>(SignIn::done(grid->page) / grid->columns) / static_cast<float>(lines));
  // The grid is a pointer into the static array and may be copied; the record, page and view are
  // held by reference and must outlive the function.
  return [=, &activity, &page, &view] {
    showDays(*grid, view);
    if (bonus) showBonus(activity, page);
  };
}
