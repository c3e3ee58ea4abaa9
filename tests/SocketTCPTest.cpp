/*
 * Tests the TCP client against real sockets on the loopback interface, while the tests themselves
 * move the scheduler's time forward. Server takes or refuses connections, and Peer is the far end
 * of an accepted one. The fixture writes each event of the client into one string, such as
 * "CONNECTED DATA:x CLOSE ", which the tests compare, so order and number count as well. Names
 * ending in .test are answered by a getaddrinfo defined here.
 */
#include "packages/net/SocketTCP.h"

#include <arpa/inet.h>
#include <dlfcn.h>
#include <gtest/gtest.h>
#include <netdb.h>
#include <netinet/in.h>
#include <poll.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstring>
#include <functional>
#include <memory>
#include <semaphore>
#include <string>
#include <thread>
#include <utility>
#include <vector>

namespace {

// Starts empty, so a lookup of slow.test blocks until a test releases it, once for each lookup.
std::binary_semaphore slowAnswer(0);

}  // namespace

// The name server of these tests: `slow.test` answers when it is told to, `both.test` with both families.
int getaddrinfo(const char* node, const char* service, const addrinfo* hints, addrinfo** found) {
  // This definition comes before the C library's for the whole program; RTLD_NEXT finds the one
  // behind it.
  static const auto real = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
  const std::string name = node;
  if (hints->ai_flags & AI_NUMERICHOST || !name.ends_with(".test")) return real(node, service, hints, found);
  if (name == "slow.test") slowAnswer.acquire();
  const int result = real("127.0.0.1", service, hints, found);
  // The IPv6 address is linked behind the IPv4 one, so the client has to prefer it by itself.
  return result == 0 && name == "both.test" ? real("::1", service, hints, &(*found)->ai_next) : result;
}

namespace {

// Owns the accepted socket, with -1 for none. It can be moved but not copied, so a socket is
// closed once.
class Peer {
 public:
  explicit Peer(int socket) : socket_(socket) {}
  Peer(Peer&& other) : socket_(std::exchange(other.socket_, -1)) {}
  // Swapping leaves the old socket to the other peer. When that is a temporary, the old socket
  // closes at the end of the statement.
  Peer& operator=(Peer&& other) {
    std::swap(socket_, other.socket_);
    return *this;
  }
  ~Peer() { close(); }

  void send(std::string_view bytes) {
    while (!bytes.empty()) {
      // Without MSG_NOSIGNAL, writing to a closed connection would end the test program with
      // SIGPIPE. A partial send goes on with the rest, and an error ends the sending quietly.
      const ssize_t sent = ::send(socket_, bytes.data(), bytes.size(), MSG_NOSIGNAL);
      if (sent <= 0) return;
      bytes.remove_prefix(sent);
    }
  }
  // Waits for that many bytes, or the end of the stream.
  std::string receive(std::size_t size) {
    std::string bytes(size, 0);
    // An error gives -1, which becomes 0: a reset reads like an end of the stream, as an empty
    // string.
    bytes.resize(std::max<ssize_t>(::recv(socket_, bytes.data(), size, MSG_WAITALL), 0));
    return bytes;
  }
  void endSending() { ::shutdown(socket_, SHUT_WR); }
  void reset() {
    // Lingering for zero seconds makes close send a reset instead of an orderly end.
    const linger now{1, 0};
    ::setsockopt(socket_, SOL_SOCKET, SO_LINGER, &now, sizeof now);
    close();
  }
  void close() {
    // Forgets the number before closing, so the destructor does nothing after an explicit close.
    if (socket_ != -1) ::close(std::exchange(socket_, -1));
  }

 private:
  int socket_;
};

// Refuses every connection until it listens.
class Server {
 public:
  // Binds without listening, which reserves the port while connections to it are refused. Port 0
  // lets the system choose one, and getsockname then tells which.
  explicit Server(int family = AF_INET, std::uint16_t at = 0) : socket_(::socket(family, SOCK_STREAM, 0)) {
    sockaddr_storage address{};
    address.ss_family = family;
    reinterpret_cast<sockaddr_in&>(address).sin_port = htons(at);  // lies at the same place in both
    if (family == AF_INET6) {
      reinterpret_cast<sockaddr_in6&>(address).sin6_addr = in6addr_loopback;
    } else {
      reinterpret_cast<sockaddr_in&>(address).sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    }
    socklen_t size = sizeof address;
    EXPECT_EQ(::bind(socket_, reinterpret_cast<sockaddr*>(&address), size), 0);
    ::getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
    port = ntohs(reinterpret_cast<sockaddr_in&>(address).sin_port);
  }
  ~Server() { ::close(socket_); }

  Server& listen(int waiting = 16) {
    EXPECT_EQ(::listen(socket_, waiting), 0);
    return *this;
  }
  bool isAsked(int milliseconds = 0) {
    pollfd asked{socket_, POLLIN, 0};
    // A listening socket becomes readable when a connection waits to be accepted.
    return ::poll(&asked, 1, milliseconds) == 1;
  }
  Peer accept() {
    EXPECT_TRUE(isAsked(2000));
    return Peer(::accept(socket_, nullptr, nullptr));
  }

  std::uint16_t port = 0;

 private:
  int socket_;
};

void tick(int times = 1) {
  // A tick is 0.1 seconds on the scheduler that all connections share: 30 ticks are the 3 seconds
  // allowed for connecting, 50 the 5 seconds before a retry.
  for (int i = 0; i < times; ++i) Scheduler::main().advance(0.1);
}

class SocketTCPTest : public testing::Test {
 protected:
  SocketTCPTest() { listen(); }

  // Has to be called again for a connection that a test creates itself, as listeners belong to the
  // connection.
  void listen() {
    for (const std::string_view name :
         {SocketTCP::EVENT_DATA, SocketTCP::EVENT_CLOSE, SocketTCP::EVENT_CLOSED, SocketTCP::EVENT_CONNECTED,
          SocketTCP::EVENT_CONNECT_FAILURE}) {
      connection->addEventListener(name, [this](const SocketEvent& event) {
        events += event.name.substr(std::strlen("SOCKET_TCP_"));
        // A colon marks bytes that came while the stream was open, an equals sign those read
        // together with its end. A data event carries exactly one of the two.
        if (event.partial) events += ":" + std::string(*event.partial);
        if (event.body) events += "=" + std::string(*event.body);
        events += ' ';
        if (event.name == SocketTCP::EVENT_DATA) {
          EXPECT_NE(event.partial.has_value(), event.body.has_value());
          EXPECT_EQ(event.data, event.partial ? *event.partial : *event.body);
        }
      });
    }
  }

  void on(std::string_view name, std::function<void()> call) {
    connection->addEventListener(name, [call](const SocketEvent&) { call(); });
  }

  // The events since the last call, ticking until there are as many as expected.
  void expectEvents(const std::string& expected) {
    // The pauses grow from 0 to 39 milliseconds, giving the kernel time to deliver. It stops as
    // soon as the text is long enough, so a late extra event turns up in the next check.
    for (int i = 0; i < 40 && events.size() < expected.size(); ++i) {
      tick();
      std::this_thread::sleep_for(std::chrono::milliseconds(i));
    }
    EXPECT_EQ(std::exchange(events, ""), expected);
  }

  Peer connectTo(Server& server, bool isRetryConnect = false) {
    connection->connect("127.0.0.1", server.port, isRetryConnect);
    // No tick has passed, so the connection must already stand when connect returns.
    EXPECT_EQ(std::exchange(events, ""), "CONNECTED ");
    return server.accept();
  }

  std::unique_ptr<SocketTCP> connection = std::make_unique<SocketTCP>();
  std::string events;
};

}  // namespace

TEST_F(SocketTCPTest, ANearServerIsConnectedBeforeConnectReturns) {
  for (const auto& [family, host] : {std::pair{AF_INET, "127.0.0.1"}, std::pair{AF_INET6, "::1"}}) {
    SCOPED_TRACE(host);
    Server server(family);
    server.listen();
    connection->connect(host, server.port);
    expectEvents("CONNECTED ");
    Peer peer = server.accept();
    connection->send("hello");
    EXPECT_EQ(peer.receive(5), "hello");
    for (const char* byte : {"a", "b"}) {
      peer.send(byte);
      // Awaited one by one, as bytes sent together could arrive in a single event.
      expectEvents(std::string("DATA:") + byte + " ");
    }
  }
}

TEST_F(SocketTCPTest, AnAttemptThatNeverSucceedsFailsOnItsThirtiethTick) {
  Server refusing;
  Server silent;
  silent.listen(0);
  // This connection is never accepted and fills the queue of length 0, so a further attempt is
  // neither accepted nor refused.
  SocketTCP fillsTheQueue("127.0.0.1", silent.port);
  fillsTheQueue.connect();
  for (const Server* server : {&refusing, &silent}) {
    connection->connect("127.0.0.1", server->port);
    // Even a refusal, known at once, is reported only when the time for connecting is over.
    tick(29);
    EXPECT_EQ(events, "");
    tick();
    expectEvents("CLOSE CONNECT_FAILURE ");
    // Without isRetryConnect no further attempt follows.
    tick(100);
    EXPECT_EQ(events, "");
  }
}

TEST_F(SocketTCPTest, RetriesWithoutEndUntilDisconnected) {
  Server refusing;
  testing::internal::CaptureStdout();
  connection->setName("game").connect("127.0.0.1", refusing.port, true);
  for (int attempt = 0; attempt < 3; ++attempt) {
    tick(30);
    expectEvents("CLOSE CONNECT_FAILURE ");
    tick(50);
  }
  tick(30);
  expectEvents("CLOSE CONNECT_FAILURE ");
  connection->disconnect();
  expectEvents("CLOSED ");
  tick(100);
  EXPECT_EQ(events, "");
  const std::string first = "SocketTCP1\ngame._reconnect\nSocketTCP6\nSocketTCP5\n";
  const std::string next = "SocketTCP1\ngame._reconnect\nSocketTCP4\nSocketTCP6\n";
  // There are four failures but three SocketTCP5 lines, which come between one failure and the
  // next attempt. The last wait is ended by disconnect.
  EXPECT_EQ(testing::internal::GetCapturedStdout(),
            first + next + "SocketTCP5\n" + next + "SocketTCP5\n" + next);
}

TEST_F(SocketTCPTest, FindsAServerThatComesBack) {
  auto server = std::make_unique<Server>();
  const std::uint16_t port = server->port;
  connection->connect("127.0.0.1", port, true);
  tick(3);
  EXPECT_EQ(events, "");
  server->listen();
  // One tick is enough, since a refused attempt is tried again on every tick until its time is up.
  tick();
  expectEvents("CONNECTED ");
  Peer peer = server->accept();
  peer.send("last words");
  // Closing right after sending lets the bytes and the end arrive together, hence the equals sign
  // in the expected event.
  peer.close();
  server.reset();
  expectEvents("DATA=last words CLOSE CLOSED ");

  // The attempt before has used up nothing of the next one's time.
  tick(50 + 29);
  EXPECT_EQ(events, "");
  // 50 ticks of waiting and 30 of trying: the failure belongs to the 80th.
  tick();
  expectEvents("CLOSE CONNECT_FAILURE ");
}

TEST_F(SocketTCPTest, ReportsHowTheServerEndsTheStream) {
  Server server;
  server.listen();
  // An orderly end, an end of sending alone and a reset must all look the same to the client's
  // listeners.
  for (const auto end : {&Peer::close, &Peer::endSending, &Peer::reset}) {
    Peer peer = connectTo(server);
    (peer.*end)();
    // The client has not noticed the end yet, so sending must still be accepted. It throws only
    // after CLOSED.
    connection->send("into the void");
    expectEvents("CLOSE CLOSED ");
    EXPECT_THROW(connection->send("x"), std::logic_error);
  }
}

TEST_F(SocketTCPTest, DisconnectEndsWhateverIsUnderWay) {
  Server server;
  connection->connect("127.0.0.1", server.port, true);
  connection->disconnect();
  expectEvents("CLOSED ");
  server.listen();
  // Longer than the wait before a retry, and the server listens by now, so a retry left alive
  // would connect.
  tick(100);
  EXPECT_EQ(events, "");

  Peer peer = connectTo(server, true);
  peer.send("late");
  connection->disconnect();
  expectEvents("CLOSED ");
  tick();
  // Bytes already under way are still delivered after disconnect. The end of the stream then
  // counts as a failure, not as a second CLOSED, and brings no retry.
  expectEvents("DATA=late CLOSE CONNECT_FAILURE ");
  EXPECT_EQ(peer.receive(1), "");
  tick(100);
  EXPECT_EQ(events, "");
}

TEST_F(SocketTCPTest, ConnectReplacesWhateverIsUnderWay) {
  Server refusing;
  Server server;
  server.listen();
  connection->connect("127.0.0.1", refusing.port, true);
  Peer first = connectTo(server, true);
  Peer second = connectTo(server, true);
  // The empty answer shows that the first stream ended when the second connection replaced it.
  EXPECT_EQ(first.receive(1), "");
  second.close();
  expectEvents("CLOSE CLOSED ");
  // A retry is pending after the close above. Connecting anew must drop it, or the server would be
  // asked once more.
  Peer third = connectTo(server, true);
  tick(100);
  EXPECT_EQ(events, "");
  EXPECT_FALSE(server.isAsked());

  // `close` leaves the connected flag as it is, which must not keep the next attempt from its ticks.
  connection->close();
  expectEvents("CLOSE ");
  EXPECT_TRUE(connection->isConnected());
  // Without a host, the one from the last connect is kept.
  connection->connect({}, refusing.port, false);
  EXPECT_FALSE(connection->isConnected());
  tick(30);
  expectEvents("CLOSE CONNECT_FAILURE ");
}

TEST_F(SocketTCPTest, ListenersMayEndTheConnection) {
  Server server;
  server.listen();
  bool closesOnData = true;
  // Ends the connection from within its own event, by close in the first round and by disconnect
  // afterwards. The two listeners below end it once more, which must add no events.
  on(SocketTCP::EVENT_DATA, [&] { closesOnData ? connection->close() : connection->disconnect(); });
  on(SocketTCP::EVENT_CLOSE, [&] { connection->close(); });
  on(SocketTCP::EVENT_CLOSED, [&] { connection->disconnect(); });

  Peer peer = connectTo(server, true);
  peer.send("x");
  expectEvents("DATA:x CLOSE ");
  tick(100);
  EXPECT_EQ(events, "");

  closesOnData = false;
  peer = connectTo(server, true);
  peer.send("x");
  // CLOSED comes from within the data event, the other two when a later tick finds the stream
  // ended.
  expectEvents("DATA:x CLOSED CLOSE CONNECT_FAILURE ");

  peer = connectTo(server, true);
  peer.close();
  // The listener's disconnect on CLOSED calls off the retry that was asked for.
  expectEvents("CLOSE CLOSED ");
  tick(100);
  EXPECT_EQ(events, "");
}

TEST_F(SocketTCPTest, ListenersMayConnectAnew) {
  Server server;
  server.listen();
  for (const std::string_view event : {SocketTCP::EVENT_CLOSE, SocketTCP::EVENT_CLOSED}) {
    // A new connection for each round, as the listener of the round before would connect as well.
    connection = std::make_unique<SocketTCP>();
    listen();
    on(event, [&] { connection->connect(); });
    connectTo(server, true).close();
    // Connecting within CLOSE comes before CLOSED would be reported, so that event is left out.
    expectEvents(event == SocketTCP::EVENT_CLOSE ? "CLOSE CONNECTED " : "CLOSE CLOSED CONNECTED ");
    Peer peer = server.accept();
    tick(100);
    EXPECT_EQ(events, "");
    EXPECT_TRUE(connection->isConnected());
    // The retry must not come on top of the connection that the listener has made.
    EXPECT_FALSE(server.isAsked());
  }
}

TEST_F(SocketTCPTest, ListenersMayDestroyTheConnection) {
  Server server;
  server.listen();
  Server refusing;
  for (const std::string_view event :
       {SocketTCP::EVENT_CONNECTED, SocketTCP::EVENT_DATA, SocketTCP::EVENT_CLOSE, SocketTCP::EVENT_CLOSED,
        SocketTCP::EVENT_CONNECT_FAILURE}) {
    SCOPED_TRACE(event);
    connection = std::make_unique<SocketTCP>("127.0.0.1", server.port, true);
    // Destroys the connection while it is still reporting the event, so it must not touch its own
    // members afterwards.
    on(event, [&] { connection.reset(); });
    if (event == SocketTCP::EVENT_CONNECT_FAILURE) {
      connection->connect({}, refusing.port);
    } else {
      connection->connect();
      // The peer is a temporary: it sends its byte and closes at the end of the statement, which
      // brings the data, close and closed events.
      server.accept().send("x");
    }
    tick(100);
    EXPECT_EQ(connection, nullptr);
    EXPECT_FALSE(server.isAsked());
  }
}

TEST_F(SocketTCPTest, CarriesLongStreamsWholeAndInOrder) {
  Server server;
  server.listen();
  std::string stream(40 << 20, 0);  // more than one tick reads
  unsigned state = 1;
  // Unsigned arithmetic wraps, so the bytes are the same in each run, and varied enough for a lost
  // or swapped block to show.
  for (char& byte : stream) byte = static_cast<char>((state = state * 1664525 + 1013904223) >> 24);

  std::string received;
  // Made without the recording listeners, which would copy the whole stream into the events.
  connection = std::make_unique<SocketTCP>();
  connection->addEventListener(SocketTCP::EVENT_DATA,
                               [&](const SocketEvent& event) { received += event.data; });
  connection->connect("127.0.0.1", server.port);
  Peer peer = server.accept();
  std::string arrived;
  // The far end needs its own thread: the buffers hold less than the stream, so one thread doing
  // both sides would wait for itself.
  std::thread far([&] {
    peer.send(stream);
    arrived = peer.receive(stream.size());
    peer.close();
  });
  while (received.size() < stream.size() && connection->isConnected()) tick();
  // Compared as a truth value, so that a failure does not print both streams.
  EXPECT_TRUE(received == stream);
  const std::string_view bytes = stream;
  connection->send(bytes.substr(0, 7 << 20));
  // A single byte between two large pieces must wait behind the unsent rest of the first.
  connection->send(bytes.substr(7 << 20, 1));
  connection->send(bytes.substr((7 << 20) + 1));
  while (connection->isConnected()) tick();
  // Only after joining may the test read what the other thread has received.
  far.join();
  EXPECT_TRUE(arrived == stream);
}

TEST_F(SocketTCPTest, AServerThatNeverReadsCountsAsGone) {
  Server server;
  server.listen();
  Peer peer = connectTo(server);
  const std::string megabyte(1 << 20, 'x');
  int sent = 0;
  while (events.empty() && sent < 100) {
    connection->send(megabyte);
    // Ticks only after every fourth megabyte, so unsent data piles up meanwhile.
    if (++sent % 4 == 0) tick();
  }
  expectEvents("CLOSE CLOSED ");
  // At least two ticks have passed, so the first one with data waiting did not end the connection.
  EXPECT_GE(sent, 8);
}

TEST_F(SocketTCPTest, ASlowNameServerHoldsUpNothing) {
  Server server;
  server.listen();
  connection->connect("slow.test", server.port);
  // Far more than the 30 ticks of an attempt, yet no failure may be reported while the name is
  // being looked up.
  tick(100);
  EXPECT_EQ(events, "");
  slowAnswer.release();
  expectEvents("CONNECTED ");

  connection->connect("slow.test", server.port);
  // Destroying the connection must not wait for the lookup, which is released only afterwards;
  // otherwise the test would hang here.
  connection.reset();
  slowAnswer.release();
}

TEST_F(SocketTCPTest, PrefersIPv6) {
  // Listens on IPv6 alone, though both.test names the IPv4 address first.
  Server server(AF_INET6);
  server.listen();
  connection->connect("both.test", server.port);
  expectEvents("CONNECTED ");
}

TEST_F(SocketTCPTest, ReachesAHostWhoseIPv6LeadsNowhere) {
  Server server;
  server.listen();
  connection->connect("both.test", server.port);  // refused, which the next try knows
  expectEvents("CONNECTED ");

  // Takes the same port on IPv6, where a full queue lets attempts hang instead of being refused.
  Server silent(AF_INET6, server.port);
  silent.listen(0);
  SocketTCP fillsTheQueue("::1", server.port);
  fillsTheQueue.connect();
  connection = std::make_unique<SocketTCP>();
  listen();
  connection->connect("both.test", server.port, true);
  // The first attempt spends its whole time on IPv6; the retry after 50 ticks then gets through on
  // IPv4.
  expectEvents("CLOSE CONNECT_FAILURE ");
  tick(50);
  expectEvents("CONNECTED ");
}

TEST_F(SocketTCPTest, NeedsAHostAPortAndAConnection) {
  const auto message = [](const std::function<void()>& call) -> std::string {
    try {
      call();
    } catch (const std::logic_error& error) {
      return error.what();
    }
    return "";
  };
  // The port is missing, and the complaint comes as an exception, not as an event.
  EXPECT_EQ(message([&] { connection->connect("127.0.0.1"); }), "Host and port are necessary!");
  EXPECT_EQ(message([&] { connection->setName("game").send("x"); }), "game is not connected.");
  tick(100);
  EXPECT_EQ(events, "");
}

TEST_F(SocketTCPTest, TimesHoldForEveryConnection) {
  Server refusing;
  SocketTCP other;
  // Set on one connection, the times apply to the others too: the attempt below fails after 1
  // second, which is 10 ticks, and is repeated after 2.
  other.setTickTime(0.5).setConnFailTime(1).setReconnTime(2);
  connection->connect("127.0.0.1", refusing.port, true);
  tick(9);
  EXPECT_EQ(events, "");
  tick();
  expectEvents("CLOSE CONNECT_FAILURE ");
  tick(20 + 9);
  EXPECT_EQ(events, "");
  tick();
  expectEvents("CLOSE CONNECT_FAILURE ");
  // Puts the shared times back, since the other tests count on them.
  other.setTickTime(0.1).setConnFailTime(3).setReconnTime(5);
}
