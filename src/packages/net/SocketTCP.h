#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/EventDispatcher.h"
#include "engine/Scheduler.h"
#include "engine/StreamSocket.h"

struct SocketEvent {
  std::string_view name;
  // Of EVENT_DATA alone: the bytes of one read, in `partial` too, or in `body` where the stream ended with
  // them. They last as long as the event.
  std::string_view data = {};
  std::optional<std::string_view> partial = {};
  std::optional<std::string_view> body = {};
};

// The connection to the game server. It never waits: it is polled from the scheduler, and tells by events
// what happens. Listeners may call any of its operations and may destroy it.
class SocketTCP : public EventDispatcher<SocketEvent> {
 public:
  static constexpr std::string_view EVENT_DATA = "SOCKET_TCP_DATA";
  static constexpr std::string_view EVENT_CLOSE = "SOCKET_TCP_CLOSE";    // the socket has been closed
  static constexpr std::string_view EVENT_CLOSED = "SOCKET_TCP_CLOSED";  // the connection is over
  static constexpr std::string_view EVENT_CONNECTED = "SOCKET_TCP_CONNECTED";
  static constexpr std::string_view EVENT_CONNECT_FAILURE = "SOCKET_TCP_CONNECT_FAILURE";

  // With retrying on, every failure and every drop is followed by a new attempt.
  explicit SocketTCP(std::string host = {}, std::uint16_t port = 0, bool isRetryConnect = false);
  ~SocketTCP();

  // What is left out stays as it was. Whatever the connection was doing before ends without an event.
  void connect(std::optional<std::string> host = {}, std::optional<std::uint16_t> port = {},
               std::optional<bool> isRetryConnect = {});
  bool isConnected() const { return isConnected_; }
  // Goes out unchanged and in order; what the socket cannot take yet follows on the next ticks.
  void send(std::string_view bytes);
  // Closes the socket at once; a reconnect that waits for its delay still takes place.
  void close();
  // Ends the connection for good: no attempt follows.
  void disconnect();
  void clearScheduler();

  SocketTCP& setName(std::string name);
  // These hold for every connection.
  SocketTCP& setTickTime(double seconds);
  SocketTCP& setReconnTime(double seconds);
  SocketTCP& setConnFailTime(double seconds);

  static double getTime();

 private:
  bool _connect();
  void _onConnected();
  void _onDisconnect();
  void _connectFailure();
  void _disconnect();
  void _reconnect();

  void cancelReconnect();
  void connectTick();
  void readTick();
  bool closeSocket();
  bool dispatch(const SocketEvent& event);

  std::string host_;
  std::uint16_t port_;
  std::string name_ = "SocketTCP";
  bool isRetryConnect_;
  bool isConnected_ = false;
  StreamSocket tcp_;
  std::string unsent_;
  std::string received_;  // kept from tick to tick for its memory alone
  Scheduler::Handle connectTimeTickScheduler_ = 0;
  Scheduler::Handle tickScheduler_ = 0;
  Scheduler::Handle reconnectScheduler_ = 0;
  double waitConnect_ = 0;  // seconds that the attempt has taken
  unsigned attempt_ = 0;    // counts the calls of `connect`
};
