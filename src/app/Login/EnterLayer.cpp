/*
 * Holds one server record, shown by number and name, and enters the game with it. It starts from
 * the suggested server, and the selection window hands another one back through show().
 */
#include "app/Login/EnterLayer.h"

#include "app/Login/SelectServerLayer.h"
#include "app/Login/Servers.h"
#include "app/MyApp.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Label.h"
#include "game/Language.h"

EnterLayer::EnterLayer() : LoginScreen("LoginUIall/LoginUIView_enter") {
  show(Servers::suggested());
  uimap.at("Button_change").onTap([this] {
    openWindow(
        std::make_shared<SelectServerLayer>(whileHere([this](const Record& server) { show(server); })));
  });
  uimap.at("Button_enter").onTap([this] { enter(); });
}

void EnterLayer::show(const Record& server) {
  server_ = server;
  uimap.at<Label>("Text_serverNumber_N").setText(Servers::number(server));
  uimap.at<Label>("Text_serverName_N").setText(server.text("name"));
}

void EnterLayer::enter() {
  // The suggested server can be under maintenance too, so the check in the selection window is not
  // enough.
  if (server_.text("state") == "maintain") {
    return MoveMessage::show(Language::text("login", "maintain", {server_.text("name")}));
  }
  Servers::rememberLogin(server_);
  // Without a host there is nothing to connect to; with one, GameConnection enters the main scene
  // once connected.
  if (server_.has("host")) {
    MyApp::get().connection().open(server_.text("host"), static_cast<uint16_t>(server_.whole("port")));
  } else {
    MyApp::get().enterScene("MainScene");
  }
}
