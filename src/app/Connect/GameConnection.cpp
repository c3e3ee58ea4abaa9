/*
 * Keeps one socket to the game server and tells Server how to send through it while it is
 * connected. Socket events drive everything: success removes the overlay and installs the sender,
 * while a loss or failed attempt withdraws the sender and offers the player a choice.
 */
#include "app/Connect/GameConnection.h"

#include "app/Connect/ConnectLayer.h"
#include "app/shared/Windows.h"
#include "game/Server.h"

GameConnection::~GameConnection() {
  Server::reachBy({});
}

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
  // The sender uses `socket_`, so it has to be withdrawn before the socket goes.
  Server::reachBy({});
  socket_.reset();
  if (auto overlay = overlay_.lock()) overlay->removeFromParent();
}

void GameConnection::connect() {
  overlay().offerChoice(false);
  socket_->connect();
}

void GameConnection::connected() {
  if (auto overlay = overlay_.lock()) overlay->removeFromParent();
  Server::reachBy([this](std::string_view message) { socket_->send(message); });
  // After a reconnect `inside_` is still true, so the player stays in the current scene.
  if (!inside_) enterScene_("MainScene");
  inside_ = true;
}

void GameConnection::lost() {
  Server::reachBy({});
  overlay().offerChoice(true);
}

ConnectLayer& GameConnection::overlay() {
  auto shown = overlay_.lock();
  // The weak pointer does not keep a dismissed overlay alive, so a new one is built when needed.
  if (!shown || !shown->running()) {
    shown = std::make_shared<ConnectLayer>([this] { connect(); }, [this] { enterScene_("LoginScene"); });
    overlay_ = shown;
    openWindow(shown);
  }
  return *shown;
}
