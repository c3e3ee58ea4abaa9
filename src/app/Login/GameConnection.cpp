/*
 * Holds the game socket and covers the screen with an overlay while a connection is being made or
 * is lost. open() binds the socket's events and starts the first attempt; each retry from the
 * overlay goes through connect() again, on the same socket.
 */
#include "app/Login/GameConnection.h"

#include "app/Login/ConnectLayer.h"
#include "app/MyApp.h"
#include "app/shared/Windows.h"

void GameConnection::open(const std::string& host, std::uint16_t port) {
  inside_ = false;
  socket_ = std::make_unique<SocketTCP>(host, port, true);
  auto on = [this](std::string_view name, void (GameConnection::*call)()) {
    socket_->addEventListener(name, [this, call](const SocketEvent&) { (this->*call)(); });
  };
  on(SocketTCP::EVENT_CONNECTED, &GameConnection::connected);
  on(SocketTCP::EVENT_CLOSED, &GameConnection::lost);
  on(SocketTCP::EVENT_CONNECT_FAILURE, &GameConnection::lost);
  connect();
}

void GameConnection::close() {
  socket_.reset();
  if (auto overlay = overlay_.lock()) overlay->removeFromParent();
}

void GameConnection::connect() {
  overlay().offerChoice(false);
  socket_->connect();
}

void GameConnection::connected() {
  if (auto overlay = overlay_.lock()) overlay->removeFromParent();
  // Only the first success after open() changes the scene; a reconnect leaves the player where he
  // is.
  if (!inside_) MyApp::get().enterScene("MainScene");
  inside_ = true;
}

void GameConnection::lost() {
  overlay().offerChoice(true);
}

ConnectLayer& GameConnection::overlay() {
  auto shown = overlay_.lock();
  // A running overlay is used again, so repeated losses do not stack windows.
  if (!shown || !shown->running()) {
    shown =
        std::make_shared<ConnectLayer>([this] { connect(); }, [] { MyApp::get().enterScene("LoginScene"); });
    overlay_ = shown;
    openWindow(shown);
  }
  return *shown;
}
