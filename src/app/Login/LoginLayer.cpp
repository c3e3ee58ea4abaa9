/*
 * Checks that both inputs are filled, asks for consent where none is stored, and goes on to the
 * entry screen. Return in the account field leads to the password, and return there acts like the
 * button.
 */
#include "app/Login/LoginLayer.h"

#include "app/Login/AgreementLayer.h"
#include "app/MyApp.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Settings.h"
#include "app/shared/Windows.h"
#include "engine/nodes/TextInput.h"
#include "game/Language.h"

LoginLayer::LoginLayer() : LoginScreen("LoginUIall/LoginUIView") {
  auto& password = uimap.at<TextInput>("TextField_passwordInput");
  uimap.at<TextInput>("TextField_accountInput").onReturn([&] { password.focus(); });
  password.onReturn([this] { login(); });
  uimap.at("Button_login").onTap([this] { login(); });
}

void LoginLayer::onEnter() {
  LoginScreen::onEnter();
  // Coming back to the login screen leaves the game server, so a connection still open ends here.
  MyApp::get().connection().close();
}

void LoginLayer::login() {
  // Each word is both part of the input's name and the key of the message shown when it is empty.
  for (const char* part : {"account", "password"}) {
    if (!uimap.at<TextInput>("TextField_" + std::string(part) + "Input").text().empty()) continue;
    return MoveMessage::show(Language::text("login", part));
  }
  if (Settings::text("agreement") == "yes") return goTo("LoginUIall/LoginUIView_enter");
  // Only a yes is stored, so a refusal asks again at the next login.
  openWindow(std::make_shared<AgreementLayer>(whileHere([this](bool agreed) {
    if (!agreed) return MoveMessage::show(Language::text("login", "refused"));
    Settings::set("agreement", "yes");
    goTo("LoginUIall/LoginUIView_enter");
  })));
}
