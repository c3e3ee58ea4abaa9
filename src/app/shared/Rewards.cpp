#include "app/shared/Rewards.h"

#include <algorithm>

#include "app/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/ScreenLayer.h"
#include "app/shared/Windows.h"
#include "app/shared/makeRoom.h"
#include "game/Language.h"

namespace {

constexpr float rowWidth = 500;  // inside the frame
constexpr float step = 118;      // from icon to icon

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
  float y = icon->position().y, count = static_cast<float>(rewards.size());
  float scale = std::min(1.0f, rowWidth / (count * step));
  for (size_t i = 0; i < rewards.size(); ++i) {
    if (i > 0) icon = window->uimap.root->add(KQutil::createSceneNode("ItemIcon").root);
    showItem(*icon, rewards[i].item, {.amount = rewards[i].amount});
    icon->setScale(scale);
    icon->setPosition({(static_cast<float>(i) - (count - 1) / 2) * step * scale, y});
  }
  openWindow(window);
}
