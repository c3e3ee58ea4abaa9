/*
 * Fills a dialog about one equipment slot of a servant. The item and its state are read once, when
 * the layer is built, and the state decides which of the buttons is visible. A tap then wears the
 * piece, opens the window for compounding it or for earning it, or merely closes the dialog.
 */
#include "app/Hero/EquipmentLayer.h"

#include "app/shared/Windows.h"
#include "app/shared/makeRoom.h"
#include "engine/nodes/Label.h"
#include "game/Equipment.h"

namespace {

constexpr float textWidth = 250;

}  // namespace

EquipmentLayer::EquipmentLayer(Record& servant, int slot) : ScreenLayer("HeroUIall/HeroUIView_itemDetail") {
  using enum Equipment::State;
  const int item = Equipment::item(servant, slot);
  const Record& record = itemRecord(item);
  const Equipment::State state = Equipment::state(servant, slot);
  Node& root = *uimap.root;
  fill(root, "Text_equipmentName_N", record.text("name"));
  showItem(uimap.at("ProjectNode_itemIcon"), item);
  for (int i = 1; i <= 3; ++i) {
    const std::string number = std::to_string(i), attribute = record.text("attribute" + number);
    // Name and value are parted at the first space: here "生命" goes to one label and "+1650" to the
    // other. Without a space, find gives npos, and npos + 1 wraps to 0, so both labels get the
    // whole text.
    const size_t space = attribute.find(' ');  // "生命 +1650"
    fill(root, "Text_shuxing0" + number + "_N", attribute.empty() ? "-" : attribute.substr(0, space));
    fill(root, "Text_shuxingNumber0" + number + "_N", attribute.empty() ? "-" : attribute.substr(space + 1));
  }
  auto& text = uimap.at<Label>("Text_itemIllustrate_N");
  text.setSize({textWidth, 0});
  text.setText(record.text("text"));
  text.growToText();
  uimap.at("Text_tip").setVisible(state == Wearable);

  const std::pair<const char*, Equipment::State> buttons[] = {{"Button_confirm", Worn},
                                                              {"Button_equip", Wearable},
                                                              {"Button_equip_0", Compoundable},
                                                              {"Button_earn", Missing}};
  for (auto [button, when] : buttons) uimap.at(button).setVisible(state == when);
  uimap.at("Button_confirm").onTap([this] { close(); });
  uimap.at("Button_equip").onTap([this, &servant, slot] {
    // The state is asked for again, since it may have changed after the dialog was filled. The
    // dialog closes either way.
    if (Equipment::state(servant, slot) == Wearable) Equipment::wear(servant, slot);
    close();
  });
  uimap.at("Button_equip_0").onTap([this, item] {
    close();
    openWindow("HeroUIall/HeroUIView_compound " + std::to_string(item));
  });
  uimap.at("Button_earn").onTap([this, item] {
    close();
    openWindow("ItemEarn " + std::to_string(item));
  });
}
