/*
 * Hangs deletion and then restart on the Button_Clean of a given layout.
 */
#include "app/Login/CleanButton.h"

#include "app/MyApp.h"
#include "app/public/KqFileUtils.h"

void wireCleanButton(const Layout& map) {
  map.at("Button_Clean").onTap([] {
    deleteDownloads();
    MyApp::get().restart();
  });
}
