#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>

#include "packages/net/SocketTCP.h"

class ConnectLayer;

// The connection to the chosen game server. While it is missing, an overlay says so and tries again.
class GameConnection {
 public:
  explicit GameConnection(std::function<void(const char* scene)> enterScene)
      : enterScene_(std::move(enterScene)) {}
  ~GameConnection();

  // Enters the main scene once connected.
  void open(const std::string& host, std::uint16_t port);
  void close();

 private:
  void connect();
  void connected();
  void lost();
  ConnectLayer& overlay();

  std::function<void(const char*)> enterScene_;
  std::unique_ptr<SocketTCP> socket_;
  std::weak_ptr<ConnectLayer> overlay_;
  bool inside_ = false;  // the main scene has been entered
};
