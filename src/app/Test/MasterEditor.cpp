/*
 * Shows the master of one side of the test battle in text fields and writes the fields back on
 * confirmation. The curse is one text in the record, "id:level", but two fields here: the
 * constructor splits it and confirm() joins it again.
 */
#include "app/Test/MasterEditor.h"

#include <cstdlib>
#include <stdexcept>

#include "app/shared/MoveMessage.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/TextInput.h"
#include "game/TestBattle.h"

// The tens of the slot give the side: "7" leads to 0 and "17" to 1.
MasterEditor::MasterEditor(const std::string& slot)
    : ScreenLayer("test/BattleTestMasterEditor"), side_(std::atoi(slot.c_str()) / 10) {
  const Record master = TestBattle::master(side_);
  const std::string& curse = master.text("curse");
  // "12:3" fills in 12 and 3. Without a colon the whole text is the id and the level shows as 1;
  // with no curse the level's field is left alone.
  const size_t colon = curse.find(':');
  fill(*uimap.root, "TextField_master_id", master.text("master_id"));
  fill(*uimap.root, "TextField_link", master.text("link"));
  fill(*uimap.root, "TextField_lz_id", curse.substr(0, colon));
  if (!curse.empty())
    fill(*uimap.root, "TextField_lz_level", colon == std::string::npos ? "1" : curse.substr(colon + 1));
  for (const char* name : {"Button_ok", "Button_no"})
    uimap.at<Button>(name).setImages("UI/GeneralUI/SetUI/SetUI_baseMap_01.png");
  uimap.at("Button_ok").onTap([this] { confirm(); });
}

const std::string& MasterEditor::typed(const char* input) {
  return uimap.at<TextInput>(input).text();
}

void MasterEditor::confirm() {
  const std::string &curse = typed("TextField_lz_id"), &level = typed("TextField_lz_level");
  // Starts from the stored record, so values without a field here survive the edit.
  Record texts = TestBattle::master(side_);
  if (texts.text("master_id") != typed("TextField_master_id")) texts.remove("skill");  // each has its own
  texts.set("master_id", typed("TextField_master_id"));
  texts.set("link", typed("TextField_link"));
  // A curse without a level is stored without a colon, which the constructor reads as level 1. A
  // level without a curse is dropped.
  texts.set("curse", curse.empty() || level.empty() ? curse : curse + ':' + level);
  try {
    TestBattle::setMaster(side_, texts);
    // Reached only if the values were accepted. After a refusal the editor stays open with what
    // was typed.
    close();
  } catch (const std::invalid_argument& wrong) {
    MoveMessage::show(wrong.what());
  }
}
