/*
 * Builds the window for a servant just earned, fills it from the item, career and skill data, and
 * opens it once it is complete.
 */
#include "app/shared/welcome.h"

#include "app/shared/ScreenLayer.h"
#include "app/shared/Windows.h"
#include "game/Servants.h"
#include "game/Skills.h"

void welcome(int servant, bool known) {
  auto window = std::make_shared<ScreenLayer>("CallUIall/CallUIView_earnCard");
  Node& root = *window->uimap.root;
  const std::string& name = itemRecord(servant).text("name");
  fill(root, "Image_02", headPicture(servant, "lihui"));
  fill(root, "Text_name_N", name);
  fill(root, "Text_class_N", Servants::careerOf(servant).text("name"));
  fill(root, "ProjectNode_star", "1");
  // Pictures and skills both count from 1: Image_skill01 belongs to skill 1.
  for (int skill = 1; skill <= Skills::count; ++skill)
    showSkill(window->uimap.at("Image_skill0" + std::to_string(skill)), servant, skill);
  fill(root, "ProjectNode_talk.Text_name_N", name);
  fill(root, "ProjectNode_talk.Text_chat_N", itemRecord(servant).text("text"));
  // The two parts exclude each other: a servant the player has already doesn't talk.
  window->uimap.at("ProjectNode_talk").setVisible(!known);
  window->uimap.at("Node_alreadyHave").setVisible(known);
  openWindow(window);
}
