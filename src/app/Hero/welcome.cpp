/*
 * Builds and opens the window that presents a newly won servant, with its portrait, career, skills
 * and words. The star row is set to 1 whatever the servant's record holds.
 */
#include "app/Hero/welcome.h"

#include "app/Hero/Servants.h"
#include "app/Hero/Skills.h"
#include "app/ScreenLayer.h"
#include "app/Windows.h"

void welcome(int servant) {
  auto window = std::make_shared<ScreenLayer>("CallUIall/CallUIView_earnCard");
  Node& root = *window->uimap.root;
  const std::string& name = itemRecord(servant).text("name");
  fill(root, "Image_02", headPicture(servant, "lihui"));
  fill(root, "Text_name_N", name);
  fill(root, "Text_class_N", Servants::careerOf(servant).text("name"));
  fill(root, "ProjectNode_star", "1");
  for (int skill = 1; skill <= Skills::count; ++skill)
    fill(root, "Image_skill0" + std::to_string(skill), Skills::icon(servant, skill));
  // The dotted name reaches into a nested piece, whose Text_name_N is distinct from the one filled
  // above.
  fill(root, "ProjectNode_talk.Text_name_N", name);
  fill(root, "ProjectNode_talk.Text_chat_N", itemRecord(servant).text("text"));
  openWindow(window);
}
