#include "packages/net/SocketTCP.h"

#include <stdexcept>
#include <utility>

#include "engine/Clock.h"
#include "engine/Log.h"

namespace {

double SOCKET_TICK_TIME = 0.1;                      // seconds
double SOCKET_RECONNECT_TIME = 5;                   // seconds from a failure or a drop to the next attempt
double SOCKET_CONNECT_FAIL_TIMEOUT = 3;             // seconds
constexpr std::size_t SOCKET_SEND_LIMIT = 8 << 20;  // bytes that wait for a server which does not read

// As much as the system's buffers hold. A server that sends without a pause must not hold up the frame.
constexpr std::size_t mostReadInATick = 32 << 20;

}  // namespace

SocketTCP::SocketTCP(std::string host, std::uint16_t port, bool isRetryConnect)
    : host_(std::move(host)), port_(port), isRetryConnect_(isRetryConnect) {}

SocketTCP::~SocketTCP() {
  clearScheduler();
  Scheduler::main().cancel(reconnectScheduler_);
}

void SocketTCP::connect(std::optional<std::string> host, std::optional<std::uint16_t> port,
                        std::optional<bool> isRetryConnect) {
  if (host) host_ = std::move(*host);
  if (port) port_ = *port;
  if (isRetryConnect) isRetryConnect_ = *isRetryConnect;
  if (host_.empty() || port_ == 0) throw std::logic_error("Host and port are necessary!");

  ++attempt_;
  clearScheduler();
  cancelReconnect();
  tcp_.close();
  unsent_.clear();
  isConnected_ = false;
  waitConnect_ = 0;
  if (_connect()) {
    _onConnected();
  } else {
    connectTimeTickScheduler_ = Scheduler::main().every(SOCKET_TICK_TIME, [this] { connectTick(); });
  }
}

void SocketTCP::send(std::string_view bytes) {
  if (!isConnected_) throw std::logic_error(name_ + " is not connected.");
  if (unsent_.size() >= SOCKET_SEND_LIMIT) {
    // The server no longer reads. The read tick finds the shut stream and reports the drop.
    unsent_.clear();
    tcp_.shutdown();
    return;
  }
  unsent_ += bytes;
  unsent_.erase(0, tcp_.send(unsent_));
}

void SocketTCP::close() {
  closeSocket();
}

void SocketTCP::disconnect() {
  isRetryConnect_ = false;
  cancelReconnect();
  Scheduler::main().cancel(connectTimeTickScheduler_);
  _disconnect();
}

void SocketTCP::clearScheduler() {
  Scheduler::main().cancel(connectTimeTickScheduler_);
  Scheduler::main().cancel(tickScheduler_);
}

SocketTCP& SocketTCP::setName(std::string name) {
  name_ = std::move(name);
  return *this;
}

SocketTCP& SocketTCP::setTickTime(double seconds) {
  SOCKET_TICK_TIME = seconds;
  return *this;
}

SocketTCP& SocketTCP::setReconnTime(double seconds) {
  SOCKET_RECONNECT_TIME = seconds;
  return *this;
}

SocketTCP& SocketTCP::setConnFailTime(double seconds) {
  SOCKET_CONNECT_FAIL_TIMEOUT = seconds;
  return *this;
}

double SocketTCP::getTime() {
  return Clock::now();
}

bool SocketTCP::_connect() {
  const std::string_view status = tcp_.connect(host_, port_);
  return status.empty() || status == STATUS_ALREADY_CONNECTED;
}

void SocketTCP::_onConnected() {
  isConnected_ = true;
  clearScheduler();
  tickScheduler_ = Scheduler::main().every(SOCKET_TICK_TIME, [this] { readTick(); });
  dispatch({EVENT_CONNECTED});
}

void SocketTCP::_onDisconnect() {
  isConnected_ = false;
  if (dispatch({EVENT_CLOSED})) _reconnect();
}

void SocketTCP::_connectFailure() {
  if (dispatch({EVENT_CONNECT_FAILURE})) _reconnect();
}

void SocketTCP::_disconnect() {
  isConnected_ = false;
  tcp_.shutdown();
  dispatch({EVENT_CLOSED});
}

void SocketTCP::_reconnect() {
  print("SocketTCP1");
  if (!isRetryConnect_) {
    print("SocketTCP2");
    return;
  }
  print(name_ + "._reconnect");
  if (reconnectScheduler_ != 0) {
    print("SocketTCP4");
    cancelReconnect();
  }
  print("SocketTCP6");
  reconnectScheduler_ = Scheduler::main().once(SOCKET_RECONNECT_TIME, [this] {
    print("SocketTCP5");
    connect();
  });
}

// The handle stays: it also tells that there has been a reconnect before.
void SocketTCP::cancelReconnect() {
  Scheduler::Handle handle = reconnectScheduler_;
  Scheduler::main().cancel(handle);
}

void SocketTCP::connectTick() {
  // The time-out is the server's, not the name server's.
  if (waitConnect_ == 0 && tcp_.isLookingUp()) return;
  waitConnect_ += SOCKET_TICK_TIME;
  if (waitConnect_ >= SOCKET_CONNECT_FAIL_TIMEOUT) {
    if (closeSocket()) _connectFailure();
  } else if (_connect()) {
    _onConnected();
  }
}

void SocketTCP::readTick() {
  if (!unsent_.empty()) unsent_.erase(0, tcp_.send(unsent_));
  std::string bytes = std::move(received_);  // a listener may destroy the connection, not what it is reading
  for (std::size_t left = mostReadInATick; left > 0; left -= bytes.size()) {
    const std::string_view status = tcp_.receive(bytes, left);
    if (status == STATUS_CLOSED || status == STATUS_NOT_CONNECTED) {
      if (!closeSocket()) return;
      isConnected_ ? _onDisconnect() : _connectFailure();
      return;
    }
    if (bytes.empty()) break;
    SocketEvent event{EVENT_DATA, bytes};
    (status.empty() ? event.body : event.partial) = bytes;
    if (!dispatch(event) || !tcp_.isOpen()) return;
  }
  received_ = std::move(bytes);
}

bool SocketTCP::closeSocket() {
  tcp_.close();
  unsent_.clear();
  clearScheduler();
  return dispatch({EVENT_CLOSE});
}

// False when a listener has destroyed the connection or connected anew: what was under way is then over.
bool SocketTCP::dispatch(const SocketEvent& event) {
  // A listener of an end may end the connection itself, and is not told of that again.
  if ((event.name == EVENT_CLOSE || event.name == EVENT_CLOSED) && isDispatching(event.name)) return true;
  const unsigned attempt = attempt_;
  return dispatchEvent(event) && attempt == attempt_;
}
