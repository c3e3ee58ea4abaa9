#include "app/Strategy/modes.h"

#include "app/shared/Pieces.h"
#include "app/shared/ScreenLayer.h"
#include "engine/nodes/Panel.h"
#include "game/Language.h"

namespace {

constexpr int battlefield = 2;  // of the table "st_fight"

}  // namespace

std::shared_ptr<UILayer> modeWindow(const std::string& layout,
                                    std::initializer_list<std::pair<std::string_view, std::string>> values) {
  auto window = std::make_shared<ScreenLayer>("StrategyUIall/StrategyUIView_" + layout);
  for (const auto& [node, value] : values) fill(*window->uimap.root, node, value);
  return window;
}

void fillRewards(Node& root, const std::vector<Reward>& rewards) {
  for (size_t i = 0; i < 3; ++i) {
    std::string value = "-";
    if (i < rewards.size())
      value = std::to_string(rewards[i].item) + " x" + std::to_string(rewards[i].amount);
    fill(root, "ProjectNode_reward_0" + std::to_string(i + 1), value);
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

Record foes(const std::string& ids, int level, int boss) {
  Record row;
  row.set("foes", ids);
  row.set("level", level);
  row.set("field", battlefield);
  if (boss != 0) row.set("boss", boss);
  return row;
}

std::string twoDigits(int number) {
  return (number < 10 ? "0" : "") + std::to_string(number);
}
