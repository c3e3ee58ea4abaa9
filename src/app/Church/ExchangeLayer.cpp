#include "app/Church/ExchangeLayer.h"

#include <initializer_list>

#include "app/shared/MoveMessage.h"
#include "engine/nodes/CheckBox.h"
#include "game/KqEventCenter.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr std::initializer_list<const char*> runes = {"rune1", "rune2", "rune3", "rune4", "rune5"},
                                             treasure = {"strengthen", "refine"};

std::string levels(const Record& servant, std::initializer_list<const char*> names) {
  std::string text;
  for (const char* name : names) text += (text.empty() ? "" : "/") + std::to_string(servant.whole(name));
  return text;
}

}  // namespace

ExchangeLayer::ExchangeLayer() : ScreenLayer("ChurchUIall/ChurchUIView_exchange") {
  uimap.at("CheckBox_rune").onTap([this] {
    treasures_ = false;
    show();
  });
  uimap.at("CheckBox_baoju").onTap([this] {
    treasures_ = true;
    show();
  });
  for (size_t side : {0, 1}) {
    const std::string number = "0" + std::to_string(side + 1);
    uimap.at("FileNode_item_" + number).find("Image_baseMap")->onTap([this, side] { next(side); });
    uimap.at("Image_BJicon_" + number).onTap([this, side] { next(side); });
  }
  uimap.at("Button_exchange").onTap([this] { exchange(); });
  show();
}

void ExchangeLayer::show() {
  uimap.at<CheckBox>("CheckBox_rune").setSelected(!treasures_);
  uimap.at<CheckBox>("CheckBox_baoju").setSelected(treasures_);
  std::string text = Language::text("church", treasures_ ? "exchangeTreasure" : "exchangeRunes");
  for (size_t side : {0, 1}) {
    const Record& servant = RoleData::get().servants[servants_[side]];
    const int id = servant.whole("id");
    const std::string number = "0" + std::to_string(side + 1);
    fill(*uimap.root, "Image_BJicon_" + number, treasures_ ? headPicture(id, "baoju") : "-");
    Node& icon = uimap.at("FileNode_item_" + number);
    icon.setVisible(!treasures_);
    showPicture(icon, headPicture(id));
    text += '\n' + itemRecord(id).text("name") + "  Lv." + levels(servant, treasures_ ? treasure : runes);
  }
  fill(*uimap.root, "Text_tip_N", text);
}

void ExchangeLayer::next(size_t side) {
  const size_t count = RoleData::get().servants.size(), other = servants_[1 - side];
  do servants_[side] = (servants_[side] + 1) % count;
  while (servants_[side] == other);
  show();
}

void ExchangeLayer::exchange() {
  Records& all = RoleData::get().servants;
  Record &one = all[servants_[0]], &other = all[servants_[1]];
  for (const char* name : treasures_ ? treasure : runes) {
    const int level = one.whole(name);
    one.set(name, other.whole(name));
    other.set(name, level);
  }
  MoveMessage::show(Language::text("church", "exchanged"));
  show();
}
