/*
 * Builds and fills the windows of the special modes: modeWindow loads a layout and writes values
 * into its nodes by name, and the other helpers fill in rewards, add tap areas and look up texts.
 */
#include "app/Strategy/modes.h"

#include "app/shared/Pieces.h"
#include "app/shared/ScreenLayer.h"
#include "engine/nodes/Panel.h"
#include "game/Language.h"
#include "game/RoleData.h"

std::shared_ptr<UILayer> modeWindow(const std::string& layout,
                                    std::initializer_list<std::pair<std::string_view, std::string>> values) {
  auto window = std::make_shared<ScreenLayer>("StrategyUIall/StrategyUIView_" + layout);
  // A master id of 0 means there is none, and the layout's own picture stays.
  if (const int master = RoleData::get().lineup().whole("master"))
    fill(*window->uimap.root, "Image_master", "UI/icon/lihui/" + std::to_string(master) + ".png");
  for (const auto& [node, value] : values) fill(*window->uimap.root, node, value);
  return window;
}

void fillRewards(Node& root, const std::vector<Reward>& rewards) {
  const size_t first = rewards.size() == 1 ? 1 : 0;  // a single one stands in the middle
  for (size_t i = 0; i < 3; ++i) {
    // For a single reward, i = 0 wraps round to the largest size_t and shows "-", i = 1 takes
    // rewards[0], and i = 2 gives 1, which is past the end.
    const size_t place = i - first;
    fill(root, "ProjectNode_reward_0" + std::to_string(i + 1),
         place < rewards.size() ? asText(rewards[place]) : "-");
  }
}

void onTapWithin(Node& node, Rect area, std::function<void()> action) {
  auto* panel = node.make<Panel>();
  panel->setPosition({area.x, area.y});
  panel->setSize({area.width, area.height});
  panel->onTap(std::move(action));
}

std::string modeText(std::string_view name, std::initializer_list<std::string> values) {
  return Language::text("strategy", name, values);
}
