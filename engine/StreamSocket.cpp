#include "engine/StreamSocket.h"

#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cstring>
#include <system_error>
#include <thread>
#include <utility>

namespace {

constexpr std::string_view failed = "failed";

}  // namespace

std::string_view StreamSocket::connect(const std::string& host, std::uint16_t port) {
  if (addresses_.empty() && !findAddresses(host, port)) return STATUS_TIMEOUT;
  const Address& address = addresses_[failures_ % addresses_.size()];
  if (!isOpen()) {
    socket_ = ::socket(address.data.ss_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const int on = 1;  // what is sent in small pieces does not wait for the answer to the first
    ::setsockopt(socket_, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
  }
  const auto* target = reinterpret_cast<const sockaddr*>(&address.data);
  int result = ::connect(socket_, target, address.size);
  // A near server has answered by now, which only asking again tells.
  if (result != 0 && errno == EINPROGRESS) result = ::connect(socket_, target, address.size);
  trying_ = result != 0 && errno != EISCONN;
  if (!trying_) return result == 0 ? "" : STATUS_ALREADY_CONNECTED;
  if (errno == EINPROGRESS || errno == EALREADY) return STATUS_TIMEOUT;
  // A socket that has failed cannot be relied on to connect later, so the next try makes a new one.
  closeSocket();
  return failed;
}

bool StreamSocket::isLookingUp() const {
  return lookup_.valid() && lookup_.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

bool StreamSocket::findAddresses(const std::string& host, std::uint16_t port) {
  if (!lookup_.valid()) {
    addresses_ = lookUp(host, port, AI_NUMERICHOST);
    if (!addresses_.empty()) return true;
    // The thread owns all it uses: it may outlive this socket by as long as the name server takes. It asks
    // only for addresses of a kind that the device can reach.
    std::packaged_task<Addresses()> task([host, port] { return lookUp(host, port, AI_ADDRCONFIG); });
    std::future<Addresses> found = task.get_future();
    try {
      std::thread(std::move(task)).detach();
    } catch (const std::system_error&) {
      return false;  // no thread to be had now; the next try asks again
    }
    lookup_ = std::move(found);
  }
  if (isLookingUp()) return false;
  addresses_ = lookup_.get();
  return !addresses_.empty();
}

// IPv6 and IPv4 in turn: having an address of a family does not mean that it leads anywhere.
StreamSocket::Addresses StreamSocket::lookUp(const std::string& host, std::uint16_t port, int flags) {
  addrinfo hints{};
  hints.ai_flags = flags | AI_NUMERICSERV;
  hints.ai_socktype = SOCK_STREAM;
  addrinfo* found = nullptr;
  if (::getaddrinfo(host.c_str(), std::to_string(port).c_str(), &hints, &found) != 0) return {};
  Addresses families[2];
  for (const addrinfo* info = found; info; info = info->ai_next) {
    Address& address = families[info->ai_family == AF_INET6 ? 0 : 1].emplace_back();
    address.size = info->ai_addrlen;
    std::memcpy(&address.data, info->ai_addr, info->ai_addrlen);
  }
  ::freeaddrinfo(found);
  Addresses addresses;
  for (std::size_t i = 0; i < std::max(families[0].size(), families[1].size()); ++i) {
    for (const Addresses& family : families) {
      if (i < family.size()) addresses.push_back(family[i]);
    }
  }
  return addresses;
}

std::size_t StreamSocket::send(std::string_view bytes) {
  // On a stream that has dropped this fails, which the next read tells.
  return std::max<ssize_t>(::send(socket_, bytes.data(), bytes.size(), MSG_NOSIGNAL), 0);
}

std::string_view StreamSocket::receive(std::string& bytes, std::size_t most) {
  bytes.clear();
  char chunk[64 * 1024];
  while (bytes.size() < most) {
    const ssize_t size = ::recv(socket_, chunk, std::min(sizeof chunk, most - bytes.size()), 0);
    if (size > 0) {
      bytes.append(chunk, size);
      continue;
    }
    if (size == 0) return bytes.empty() ? STATUS_CLOSED : "";
    if (errno == EAGAIN) break;
    return errno == ENOTCONN && bytes.empty() ? STATUS_NOT_CONNECTED : failed;
  }
  return STATUS_TIMEOUT;
}

void StreamSocket::shutdown() {
  ::shutdown(socket_, SHUT_RDWR);
}

void StreamSocket::closeSocket() {
  if (isOpen()) ::close(std::exchange(socket_, -1));
  if (std::exchange(trying_, false)) ++failures_;
}

void StreamSocket::close() {
  closeSocket();
  addresses_.clear();
  lookup_ = {};
}
