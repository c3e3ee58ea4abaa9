/*
 * Puts the error text into a layout with two ways out: a plain restart, or one after deleting the
 * downloads.
 */
#include "app/Login/BugLayer.h"

#include "app/Login/CleanButton.h"
#include "app/MyApp.h"
#include "app/shared/KQutil.h"
#include "engine/nodes/Label.h"

BugLayer::BugLayer(const std::string& text) {
  uimap = KQutil::createSceneNode("GeneralUIall/GenaralUIView_bug");
  add(uimap.root);
  uimap.at<Label>("Text_bug_N").setText(text);
  uimap.at("Button_restart").onTap([] { MyApp::get().restart(); });
  wireCleanButton(uimap);
}
