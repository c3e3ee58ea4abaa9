/*
 * Turns taps of developers into calls of Cheats, with arguments read from the text fields at the
 * moment of the tap. The constructor binds buttons through does(), which runs a cheat and reports
 * either success or the reason it was refused. Fields that a cheat cannot do without go through
 * needed(), whose exception ends the cheat before the call to Cheats is made. Beside that, the
 * layer keeps one button per servant of RoleData, and a tap on it writes that servant's account
 * into the text at the right.
 */
#include "app/Test/CheatLayer.h"

#include <algorithm>
#include <stdexcept>

#include "app/shared/MoveMessage.h"
#include "engine/Stage.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/ScrollView.h"
#include "engine/nodes/TextInput.h"
#include "game/Cheats.h"
#include "game/Equipment.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr float accountSize = 15;  // of the account's letters
constexpr float accountLeft = 440, accountHeight = 560;
constexpr Size row = {190, 34};
constexpr int talents = 4;

}  // namespace

// Bindings capture this and read their fields only when tapped, so nothing typed is stored in the
// layer.
CheatLayer::CheatLayer() : ScreenLayer("test/CheatView") {
  // The item's type may stay empty; the id and the number may not.
  does("Button_item", [this] { Cheats::giveItem(needed("itemid"), needed("itemnum"), typed("itemtype")); });
  does("Button_hero",
       [this] { Cheats::giveServant(needed("heroid"), needed("herostar"), needed("advance")); });
  does("Button_player", [this] {
    // Experience is required only where no level is typed. With a level of 30 and no experience,
    // the cheat gets an empty experience and "30".
    const std::string& level = typed("playerlevel");
    Cheats::setPlayer(level.empty() ? needed("playerexp") : typed("playerexp"), level);
  });
  does("Button_master", [this] { Cheats::giveMaster(needed("masterid"), needed("masterstar")); });
  does("Button_add_all_equip", [this] { Cheats::giveAllEquipment(needed("each_equip_num")); });
  does("Button_hero_all",
       [this] { Cheats::giveAllServants(needed("hero_all_star"), needed("hero_all_advance")); });
  does("Button_change_hero", [this] { changeServant(); });

  auto& text = uimap.at<Label>("Text_hero_attr_info");
  // Works on a copy of the style, so that everything but the size stays as the layout has it.
  TextStyle style = text.style();
  style.size = accountSize;
  text.setStyle(style);
  uimap.at<Button>("Button_hero_attr_back").setImages("UI/GeneralUI/SetUI/SetUI_baseMap_01.png");
  follow([this] { listServants(); });
}

void CheatLayer::place() {
  ScreenLayer::place();
  // Has to follow the base's placing, whose position for the root it replaces with the origin.
  uimap.root->setPosition({});
  const Size display = Stage::get().size();
  uimap.at("Panel_hero_attr").setSize(display);
  // Leaves 20 free at the right. On a display 960 wide the text gets 960 - 440 - 20 = 500, and its
  // middle lies at 440 + 250 = 690.
  const float width = display.width - accountLeft - 20;
  uimap.at("Text_hero_attr_info").setSize({width, accountHeight});
  uimap.at("Text_hero_attr_info").setPosition({accountLeft + width / 2, display.height / 2});
}

const std::string& CheatLayer::typed(const std::string& input) {
  return uimap.at<TextInput>("TextField_" + input).text();
}

// Returns the field's own text, never an empty one. The message names the field by what it shows
// while nothing is typed.
const std::string& CheatLayer::needed(const std::string& input) {
  const std::string& text = typed(input);
  if (text.empty())
    throw std::invalid_argument(
        Language::text("test", "empty", {uimap.at<TextInput>("TextField_" + input).shownText()}));
  return text;
}

bool CheatLayer::selected(const std::string& box) {
  return uimap.at<CheckBox>("CheckBox_change_hero_" + box).selected();
}

// Catches only std::invalid_argument, which needed() throws too; other exceptions pass through.
// "done" appears only if the cheat returned normally.
void CheatLayer::does(const char* button, std::function<void()> cheat) {
  uimap.at(button).onTap([cheat = std::move(cheat)] {
    try {
      cheat();
      MoveMessage::show(Language::text("test", "done"));
    } catch (const std::invalid_argument& wrong) {
      MoveMessage::show(wrong.what());
    }
  });
}

// Collects the typed values into one record, empty ones included, so a cheat sees an empty text
// for a field left blank. Check boxes differ: their keys exist only where the box is ticked.
void CheatLayer::changeServant() {
  Record texts;
  for (const char* value : {"level", "star", "advance", "exp"})
    texts.set(value, typed("change_hero_" + std::string(value)));
  // Star and advance go in under a second name each, with the same text.
  texts.set("stars", texts.text("star"));
  texts.set("grade", texts.text("advance"));
  texts.set("breakthrough", typed("change_heo_breakthrough"));
  if (selected("equip")) texts.set("slots", "yes");
  // Slots count from 1, in the box's name as in the key: box "equip2" sets "slot2".
  for (int slot = 1; slot <= Equipment::slots; ++slot)
    if (selected("equip" + std::to_string(slot))) texts.set("slot" + std::to_string(slot), "yes");
  if (selected("sp")) texts.set("talents", "yes");
  for (int number = 1; number <= talents; ++number)
    texts.set("talent" + std::to_string(number), typed("change_hero_sp" + std::to_string(number)));
  // The id is checked last, yet still before the cheat runs, so a missing id changes nothing.
  Cheats::changeServant(needed("change_hero_id"), texts);
}

// Rebuilds the buttons only if the servants or their order changed. Otherwise it leaves them as
// they are, which makes repeated calls cheap.
void CheatLayer::listServants() {
  auto& list = uimap.at<ListView>("ListView_hero_attr");
  const auto& rows = list.children();
  const Records& servants = RoleData::get().servants;
  // The sizes must be compared first: std::equal takes its length from the rows alone and would
  // read past the end of a shorter list of servants.
  if (rows.size() == servants.size() &&
      std::equal(rows.begin(), rows.end(), servants.begin(), [](const NodePtr& shown, const Record& servant) {
        return shown->name() == servant.text("id");
      }))
    return;
  list.removeChildren();
  for (const Record& servant : servants) {
    // The tap keeps this number instead of the record, so it does not depend on the record staying
    // where it is.
    const int id = servant.whole("id");
    auto button = std::make_shared<Button>();
    // The name is what the comparison above reads on the next call.
    button->setName(servant.text("id"));
    button->setImages("UI/GeneralUI/SetUI/SetUI_baseMap_01.png");
    button->setSize(row);
    button->set({"title-size", "16"});
    button->setTitle(servant.text("id") + ' ' + itemRecord(id).text("name"));
    // Asks for the account at the tap, so it tells the servant's state at that time.
    button->onTap([this, id] { uimap.at<Label>("Text_hero_attr_info").setText(Cheats::accountOf(id)); });
    list.add(button);
  }
}
