#pragma once

#include <sys/socket.h>

#include <cstddef>
#include <cstdint>
#include <future>
#include <string>
#include <string_view>
#include <vector>

// How a connect try or a read stopped. With any other text the caller may try again later.
inline constexpr std::string_view STATUS_TIMEOUT = "timeout";  // nothing more for now
inline constexpr std::string_view STATUS_CLOSED = "closed";    // never together with bytes, as the next one
inline constexpr std::string_view STATUS_NOT_CONNECTED = "Socket is not connected";
inline constexpr std::string_view STATUS_ALREADY_CONNECTED = "already connected";

// A TCP socket none of whose calls waits for the network.
class StreamSocket {
 public:
  StreamSocket() = default;
  StreamSocket(const StreamSocket&) = delete;
  StreamSocket& operator=(const StreamSocket&) = delete;
  ~StreamSocket() { close(); }

  // One try; call it again until it succeeds. The status is empty on success. A host name is looked up beside
  // the caller's thread, an address at once.
  std::string_view connect(const std::string& host, std::uint16_t port);
  bool isLookingUp() const;

  // How many bytes, from the first, were taken.
  std::size_t send(std::string_view bytes);
  // Replaces `bytes` by all that have arrived, up to `most`. The status is empty when they are the stream's
  // last.
  std::string_view receive(std::string& bytes, std::size_t most);

  void shutdown();  // both directions; what has arrived can still be read
  void close();
  bool isOpen() const { return socket_ != -1; }

 private:
  struct Address {
    sockaddr_storage data;
    socklen_t size;
  };
  using Addresses = std::vector<Address>;

  static Addresses lookUp(const std::string& host, std::uint16_t port, int flags);
  bool findAddresses(const std::string& host, std::uint16_t port);
  void closeSocket();

  int socket_ = -1;
  bool trying_ = false;  // to connect
  Addresses addresses_;
  std::size_t failures_ = 0;  // each has the next try take the next address, also after another lookup
  std::future<Addresses> lookup_;
};
