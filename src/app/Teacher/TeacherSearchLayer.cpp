/*
 * Finds a player by the typed id and offers to apply to them. The button and the return key both
 * run search, which hands its result to show, and null stands for nobody found. show hides or
 * fills the player's part of the panel and ties the apply button to that player. The constructor
 * calls it with null, so the panel starts empty.
 */
#include "app/Teacher/TeacherSearchLayer.h"

#include "app/shared/Conversation.h"
#include "app/shared/MoveMessage.h"
#include "engine/nodes/TextInput.h"
#include "game/Language.h"
#include "game/Players.h"
#include "game/words.h"

namespace {

constexpr float nameRoom = 260;  // up to the panel's edge
constexpr const char* ofThePlayer[] = {"Image_baseMap_05", "Image_normalHeadframe", "Image_headIcon",
                                       "Text_name_N",      "Text_level_N",          "Text_fightPower_N",
                                       "Button_apply"};

}  // namespace

TeacherSearchLayer::TeacherSearchLayer(const std::string& role)
    : ScreenLayer("GeneralUIall/GeneralUIView_teacher/GeneralUIView_teacher_search"),
      kind_(role == "teacher" ? Relations::School : Relations::Partner) {
  uimap.at("Text_search_N").set({"ink", "255 255 255"});
  uimap.at("Button_search").onTap([this] { search(); });
  uimap.at<TextInput>("TextField_inputID").onReturn([this] { search(); });
  show(nullptr);
}

void TeacherSearchLayer::search() {
  const Record* found = findPlayer(trimmed(uimap.at<TextInput>("TextField_inputID").text()));
  if (!found) MoveMessage::show(Language::text("teacher", "nobody"));
  show(found);
}

void TeacherSearchLayer::show(const Record* found) {
  for (const char* part : ofThePlayer) uimap.at(part).setVisible(found);
  // The frame is not in ofThePlayer because it also depends on the player found.
  uimap.at("Image_vipHeadFrame").setVisible(found && wearsVipFrame(*found));
  if (!found) return;
  fill(*uimap.root, "Image_headIcon", headPicture(found->whole("icon_id"), "touxiangRound"));
  writeName(*uimap.root, "Text_name_N", Language::text("teacher", "name", {found->text("name")}), nameRoom);
  fill(*uimap.root, "Text_level_N", Language::text("teacher", "level", {found->text("level")}));
  fill(*uimap.root, "Text_fightPower_N", Language::text("teacher", "power", {found->text("fight_power")}));
  // The id is copied and set anew with each find, so the button applies to the player on show and
  // not to what has been typed since.
  uimap.at("Button_apply").onTap([this, id = found->text("player_id")] { Relations::apply(kind_, id); });
}
