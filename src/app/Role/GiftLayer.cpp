#include "app/Role/GiftLayer.h"

#include <algorithm>
#include <set>

#include "app/ConfigData.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/Rewards.h"
#include "engine/nodes/TextInput.h"

namespace {

constexpr Size codeRoom = {266, 26};

std::set<int> exchanged;  // ids of gifts

}  // namespace

GiftLayer::GiftLayer() : ScreenLayer("RoleUIall/RoleUIView_giftConversion") {
  Node& box = uimap.at("Image_baseMap_05");
  code_ = box.make<TextInput>();
  code_->setName("TextField_input");
  code_->setSize(codeRoom);
  code_->setPosition({box.size().width / 2, box.size().height / 2});
  for (const auto& [name, value] :
       {std::pair{"font", "SIMHEI.TTF"}, {"size", "20"}, {"max", "20"}, {"limit", "yes"}})
    code_->set({name, value});
  code_->onReturn([this] { confirm(); });
  uimap.at("Button_confirm").onTap([this] { confirm(); });
}

void GiftLayer::confirm() {
  const std::string& code = code_->text();
  if (code.empty()) return MoveMessage::show(Language::text("roleui", "codeMissing"));
  const ConfigData::Table& gifts = ConfigData::table("gifts");
  auto gift = std::find_if(gifts.begin(), gifts.end(),
                           [&](const auto& row) { return row.second.text("code") == code; });
  if (gift == gifts.end()) return MoveMessage::show(Language::text("roleui", "codeUnknown"));
  if (!exchanged.insert(gift->first).second) return MoveMessage::show(Language::text("roleui", "codeUsed"));
  close();
  giveRewards(rewardsOf(gift->second));
}
