/*
 * Shows for each class either the pressed or the normal pictures, and makes a tap on either frame
 * report its number through choose.
 */
#include "app/Church/classTabs.h"

#include <string>

#include "game/Servants.h"

void showClassTabs(Node& page, int career, const std::function<void(int)>& choose) {
  for (int i = 1; i <= Servants::careers; ++i) {
    const std::string number = "0" + std::to_string(i);
    for (const char* picture : {"Image_frame_", "Image_class_"}) {
      page.at(picture + number + "_normal").setVisible(i != career);
      page.at(picture + number + "_press").setVisible(i == career);
    }
    page.at("Node_class_" + number).at("TX_church_qianghua_select").setVisible(i == career);
    // Both states are wired, so the tab of the chosen class answers too.
    for (const char* picture : {"_normal", "_press"})
      page.at("Image_frame_" + number + picture).onTap([choose, i] { choose(i); });
  }
}
