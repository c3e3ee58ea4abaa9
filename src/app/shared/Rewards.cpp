/*
 * Builds and opens the window with the rewards won, and does nothing for an empty list. It works
 * out rows and a common scale, makes room for the added rows, and then places each icon around the
 * middle of the one that the layout holds. That icon takes the first reward, and the others get
 * new ones.
 */
#include "app/shared/Rewards.h"

#include <algorithm>

#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/ScreenLayer.h"
#include "app/shared/Windows.h"
#include "app/shared/makeRoom.h"
#include "game/Language.h"

namespace {

constexpr float rowWidth = 500;                // inside the frame
constexpr float step = 118;                    // from icon to icon
constexpr size_t mostInRow = 5, mostRows = 4;  // a row takes more only where the rows do not suffice

}  // namespace

void showRewards(const std::vector<Reward>& rewards, const std::string& message) {
  if (rewards.empty()) return;
  auto window = std::make_shared<ScreenLayer>("GeneralUIall/GeneralUIView_rewardConfirm");
  bool one = rewards.size() == 1;
  auto& name = window->uimap.at<Label>("Text_name_N");
  name.setText(one ? itemRecord(rewards[0].item).text("name") : Language::text("tips", "rewards"));
  fitWidth(name, rowWidth);
  auto& text = window->uimap.at<Label>("Text_tip_N");
  text.setText(message);
  fitWidth(text, rowWidth);

  Node* icon = &window->uimap.at("ProjectNode_rewardIcon");
  // Both divisions round up. 7 rewards make 2 rows of at most 4, and 23 would need 5 rows, so they
  // get 4 rows of at most 6.
  const size_t count = rewards.size(), rows = std::min(mostRows, (count + mostInRow - 1) / mostInRow),
               inRow = (count + rows - 1) / rows;
  // Four icons take 472 units and keep their size, while five take 590 and shrink to about 0.85.
  const float scale = std::min(1.0f, rowWidth / (static_cast<float>(inRow) * step));
  const float middle = icon->position().y, extra = static_cast<float>(rows - 1) * step * scale;
  makeRoom(*window->uimap.root, middle, extra);
  for (size_t i = 0; i < count; ++i) {
    if (i > 0) icon = window->uimap.root->add(KQutil::createSceneNode("ItemIcon").root);
    showItem(*icon, rewards[i].item, {.amount = rewards[i].amount});
    icon->setScale(scale);
    const size_t row = i / inRow, here = std::min(inRow, count - row * inRow);
    // Centres each row by the icons it really has, so a last row of three stands at -1, 0 and 1
    // steps.
    const float fromMiddle = static_cast<float>(i % inRow) - static_cast<float>(here - 1) / 2;
    icon->setPosition(
        {fromMiddle * step * scale, middle + extra / 2 - static_cast<float>(row) * step * scale});
  }
  openWindow(window);
}
