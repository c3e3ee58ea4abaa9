/*
 * Copies the button's pressed state onto the face picture at every animation step; a tap deletes
 * the downloads before restarting, so the new start finds them gone.
 */
#include "app/CleanButton.h"

#include "app/MyApp.h"
#include "app/public/KqFileUtils.h"
#include "engine/nodes/Button.h"

void wireCleanButton(const Layout& map) {
  auto& button = map.at<Button>("Button_Clean");
  Node& face = map.at("Image_Clean_press");
  face.setVisible(false);
  map.at("Text_Clean_N").setDrawingOrder(1);  // over that face
  button.animate([&](float) {
    face.setVisible(button.pressed());
    return true;
  });
  button.onTap([] {
    deleteDownloads();
    MyApp::get().restart();
  });
}
