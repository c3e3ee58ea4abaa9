/*
 * Edits one unit of the test battle as a map from value names to text fields. Some fields come
 * from the layout and the others are added beside it by addInput(), but both kinds land in
 * inputs_, so filling and reading treat them alike. The constructor fills the fields from
 * TestBattle, and confirm() gathers them into a record and hands it back.
 */
#include "app/Test/UnitEditor.h"

#include <cctype>
#include <cstdlib>
#include <stdexcept>

#include "app/Test/addInput.h"
#include "app/shared/MoveMessage.h"
#include "engine/nodes/Button.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/TestBattle.h"

namespace {

// Pairs the end of a field's name in the layout with the name of the value that it edits.
constexpr struct {
  const char *input, *value;
} inputs[] = {{"1", "static_id"},
              {"level", "level"},
              {"hp", "cur_hp"},
              {"life", "HP"},
              {"wuli_attack", "WULI_ATTACK"},
              {"wuli_defend", "WULI_DEFEND"},
              {"fashu_attack", "MOFA_ATTACK"},
              {"fashu_defend", "MOFA_DEFEND"},
              {"speed", "SPEED"},
              {"baoji", "BAOJIHURT_ADDON_RATE"},
              {"baoji_level", "BAOJI_LEVEL"},
              {"mingzhong", "MINGZHONG_LEVEL"},
              {"shanbi", "SHANGBI_LEVEL"},
              {"gedang", "GEDANG_LEVEL"},
              {"duimoli", "ATS_HR"},
              {"hurt_addon", "HURT_ADDON_RATE"},
              {"hurt_reduce", "HURT_REDUCE_RATE"},
              {"twice_action", "SECOND_ACTION"},
              {"superskill_rate", "SUPERSKILL_RATE"},
              {"huifu", "RECOVERY"},
              {"nuqi", "cur_anger"},
              {"skill", "skills"},
              {"bigSkill", "s_skill"},
              {"Fskill", "f_skill"}};

// What the layout has no line for. The attributes are named as everywhere.
constexpr struct {
  const char* value;
  int attribute = -1;
} further[] = {{"career"},
               {"normal_skill"},
               {"ANGER", 4},
               {"VIOLEVEL", 1},
               {"RANGXING_RATE", 14},
               {"RENGXING_TENACITY", 22},
               {"CUREUP", 21},
               {"STR_ED", 23},
               {"STR_HR", 24},
               {"ATS_ED", 25},
               {"PVP_HURTADDON", 19},
               {"PVP_HURTREDUCE", 20},
               {"boss_hp_strip"},
               {"debut"},
               {"scene"}};
constexpr Vec2 furtherPlace = {880, 492};
constexpr float furtherStep = 22, captionRoom = 110;

}  // namespace

// Splits the slot into side and place: "16" gives side 1 and place 6, "1" gives side 0 and place
// 1.
UnitEditor::UnitEditor(const std::string& slot)
    : ScreenLayer("test/BattleTestHeroEditor"),
      side_(std::atoi(slot.c_str()) / 10),
      place_(std::atoi(slot.c_str()) % 10) {
  for (const auto& [input, value] : inputs)
    inputs_[value] = &uimap.at<TextInput>("TextField_" + std::string(input));
  Vec2 line = furtherPlace;
  for (const auto& [value, attribute] : further) {
    const std::string caption = attribute < 0 ? Language::text("test", value)
                                              : ConfigData::get("st_attribute", attribute).text("name");
    // The hint decides what an empty line means in confirm(): "0" counts as zero, while "-" leaves
    // the value empty.
    inputs_[value] = &addInput(*uimap.root, line, caption, captionRoom, attribute < 0 ? "-" : "0");
    // The 15 lines go down from 492 to 492 - 14 * 22 = 184.
    line.y -= furtherStep;
  }
  const Record unit = TestBattle::unit(side_, place_);
  // Values that the unit lacks keep their hint, so they can be told from typed ones.
  for (const auto& [value, input] : inputs_)
    if (unit.has(value)) input->setText(unit.text(value));
  fill(*uimap.root, "Text_pos", std::to_string(place_));
  for (const char* name : {"Button_ok", "Button_no"})
    uimap.at<Button>(name).setImages("UI/GeneralUI/SetUI/SetUI_baseMap_01.png");
  uimap.at("Button_ok").onTap([this] { confirm(); });
}

// An empty line shows the digits that count then.
void UnitEditor::confirm() {
  Record texts;
  for (const auto& [value, input] : inputs_) {
    const std::string& shown = input->shownText();
    // An empty line with the hint "0" yields "0", one with "-" yields "". If nothing at all is
    // shown, shown[0] is the closing null character, which is no digit. The cast is needed because
    // isdigit is undefined for negative characters.
    texts.set(value, std::isdigit(static_cast<unsigned char>(shown[0])) ? shown : input->text());
  }
  const Record before = TestBattle::unit(side_, place_);
  // With a new unit, class and skills that still read as before belong to the old one and are
  // emptied. Those changed in the same edit are kept.
  if (texts.text("static_id") != before.text("static_id")) {  // each has its own class and skills
    for (const char* own : {"career", "normal_skill", "s_skill", "f_skill", "skills"})
      if (texts.text(own) == before.text(own)) texts.set(own, "");
  }
  try {
    TestBattle::setUnit(side_, place_, texts);
    // Skipped when setUnit throws, so the typed values remain for another try.
    close();
  } catch (const std::invalid_argument& wrong) {
    MoveMessage::show(wrong.what());
  }
}
