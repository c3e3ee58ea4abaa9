#include "app/Role/ChangeNameLayer.h"

#include <random>

#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "engine/nodes/TextInput.h"
#include "fight/Random.h"
#include "game/Items.h"
#include "game/KqEventCenter.h"
#include "game/Language.h"
#include "game/Rewards.h"
#include "game/RoleData.h"
#include "game/words.h"

namespace {

std::string anyOf(const std::string& names) {
  std::vector<std::string> all = words(names);
  static Random random{std::random_device{}()};
  return all.empty() ? "" : all[random.below(static_cast<int>(all.size()))];
}

std::string randomName() {
  return anyOf(Language::text("roleui", "surnames")) + anyOf(Language::text("roleui", "givenNames"));
}

}  // namespace

ChangeNameLayer::ChangeNameLayer(const std::string& layout, int price) : ScreenLayer(layout) {
  fill(*uimap.root, "Text_price", std::to_string(price));
  uimap.at("Button_random").onTap([this] { uimap.at<TextInput>("TextField_input").setText(randomName()); });
  uimap.at("Button_confirm").onTap([this, price] { confirm(price); });
}

void ChangeNameLayer::confirm(int price) {
  std::string name = trimmed(uimap.at<TextInput>("TextField_input").text());
  RoleData& data = RoleData::get();
  if (name.empty()) return MoveMessage::show(Language::text("roleui", "nameMissing"));
  if (name == data.player_info.text("name")) return MoveMessage::show(Language::text("roleui", "nameSame"));
  if (!pay({{Items::diamond, price}})) return;
  data.player_info.set("name", name);
  MoveMessage::show(Language::text("roleui", "named", {name}));
  close();
}
