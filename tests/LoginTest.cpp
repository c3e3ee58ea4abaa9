/*
 * Takes the client from its first screen into the game and back out, including lost connections,
 * the back key and errors at run time. Most of it runs through taps on the login windows. For the
 * connection tests GameServer listens on a real local socket, and the server list is replaced by
 * one that leads to its port. Its drop() and its destruction play the two kinds of loss: a
 * connection that ends while the server still listens, and a server that is gone.
 */
#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>

#include "app/shared/Windows.h"
#include "game/Notices.h"
#include "game/Record.h"
#include "game/Server.h"
#include "tests/Player.h"

namespace {

class Login : public Player {
 protected:
  // The agreement is asked for just until it has been accepted, so this serves the first login and
  // later ones alike.
  void logIn() {
    type("TextField_accountInput", "玩家一号");
    type("TextField_passwordInput", "secret");
    tap("Button_login");
    if (shown("Text_agreement_N")) tap("Button_yes");
  }
};

// Takes connections until it is closed.
struct GameServer {
  // The port is left at 0, which makes the system choose a free one; getsockname() then tells
  // which it was. The system completes connections by itself once the socket listens, so the
  // client can connect before drop() accepts.
  GameServer() : socket(::socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    EXPECT_EQ(::bind(socket, reinterpret_cast<sockaddr*>(&address), size), 0);
    EXPECT_EQ(::listen(socket, 4), 0);
    ::getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
    port = ntohs(address.sin_port);
  }
  ~GameServer() { ::close(socket); }
  // Ends the oldest connection and answers what has come over it.
  std::string drop() {
    // This waits until there is a connection, so the client must have been told to connect before.
    const int peer = ::accept(socket, nullptr, nullptr);
    char heard[64];
    // Without waiting, recv() gives -1 if nothing has been sent, which the answer below turns into
    // an empty string.
    const ssize_t size = ::recv(peer, heard, sizeof heard, MSG_DONTWAIT);
    ::close(peer);
    return {heard, size > 0 ? static_cast<size_t>(size) : 0};
  }

  int socket, port = 0;
};

}  // namespace

TEST_F(Login, FromTheAdvisoryIntoTheGame) {
  start();
  EXPECT_TRUE(reads("健康游戏忠告"));
  tap("Panel_bg");
  waitFor("Button_confirm");
  EXPECT_FALSE(reads("健康游戏忠告"));
  EXPECT_TRUE(reads("公   告"));
  tap("Button_confirm");
  EXPECT_FALSE(reads("公   告"));

  // The news arrives before a server is chosen and must be held back while the login screen is
  // shown.
  Notices::tell({Notice::Kind::Broadcast, "晨曦", 16001, {}});
  tap("Button_login");
  EXPECT_TRUE(reads("请输入账号"));
  EXPECT_FALSE(reads("焚山酒樽")) << "news of a server that is not chosen yet";
  type("TextField_accountInput", "玩家一号");
  tap("Button_login");
  EXPECT_TRUE(reads("请输入密码"));
  type("TextField_passwordInput", "secret");
  tap("Button_login");
  tap("Button_no");
  EXPECT_TRUE(reads("同意用户协议后才能登录"));
  tap("Button_login");
  tap("Button_yes");

  EXPECT_TRUE(reads("29服"));
  tap("Button_change");
  EXPECT_TRUE(reads("暂无"));
  tap(shown("ScrollView_select_area")->children()[1]->child("Image_baseMap_select"));
  Node& grid = *shown("ScrollView_select_server");
  ASSERT_EQ(grid.children().size(), 10u);
  tap(grid.children()[7]->child("Image_serverStatusPicture"));
  // A server under maintenance is refused and the list stays open, so the next tap can choose
  // another.
  EXPECT_TRUE(reads("正在维护"));
  tap(grid.children()[2]->child("Image_serverStatusPicture"));
  EXPECT_FALSE(shown("ScrollView_select_server"));
  EXPECT_TRUE(reads("3服"));
  tap("Button_enter");
  EXPECT_TRUE(shown("Button_strategy"));
  EXPECT_FALSE(shown("Button_enter"));
  const std::string settings = folder.read("files/settings.xml");
  EXPECT_NE(settings.find("agreement"), std::string::npos);
  // The password must not end up in the settings.
  EXPECT_EQ(settings.find("secret"), std::string::npos);

  // The next start knows the agreement and the server.
  app->enterScene("LoginScene");
  wait(0.5f);
  tap("Button_confirm");
  logIn();
  EXPECT_TRUE(reads("3服"));
  tap("Button_change");
  EXPECT_TRUE(shown("Image_serverStatus_crowd"));
  EXPECT_FALSE(shown("Image_serverStatus_full"));
  tap("Button_selectLastTimeServer");
  EXPECT_TRUE(shown("Button_enter"));
}

TEST_F(Login, ALostServerOffersTheWaysBack) {
  auto server = std::make_unique<GameServer>();
  // The list must be in place before the start, so that the client finds the local server in it.
  download("res/data/servers.xml", "<servers><server id='1' name='一' state='free' host='127.0.0.1' port='" +
                                       std::to_string(server->port) + "'/></servers>");
  start("LoginScene");
  tap("Button_confirm");
  logIn();
  tap("Button_enter");
  EXPECT_FALSE(shown("Button_enter"));
  EXPECT_FALSE(shown("UITX_lianjie"));

  Server::send("hello");
  EXPECT_EQ(server->drop(), "hello");
  wait(0.5f);
  EXPECT_FALSE(Server::connected());
  EXPECT_TRUE(shown("UITX_lianjie"));
  // The server still listens, so this attempt succeeds.
  tap("Button_relogin");  // reads "reconnect"
  EXPECT_FALSE(shown("UITX_lianjie"));

  // Ends the connection just made; closing the listening socket as well makes the next attempt
  // fail.
  server->drop();
  server.reset();
  wait(0.5f);
  tap("Button_relogin");
  EXPECT_FALSE(shown("Button_relogin"));
  // The failure takes a while to show, so this waits for the button instead of expecting it at
  // once.
  waitFor("Button_reconnect");
  tap("Button_reconnect");  // reads "log in again"
  EXPECT_TRUE(shown("TextField_accountInput"));
  // Having gone back to the login, the client must not go on looking for the lost server.
  wait(10);
  EXPECT_FALSE(shown("UITX_lianjie"));
}

TEST_F(Login, TheBackKeyLeadsOutStepByStep) {
  start("LoginScene");
  auto back = [this] {
    topWindow()->back();
    wait(0.5f);
  };
  back();
  EXPECT_FALSE(reads("公   告"));
  logIn();
  tap("Button_change");
  back();
  EXPECT_TRUE(shown("Button_enter"));
  back();
  EXPECT_TRUE(shown("Button_login"));
  back();
  EXPECT_TRUE(reads("确定要离开游戏吗？"));
  // On the question itself the back key means no: it closes the question and the game stays open.
  back();
  EXPECT_FALSE(reads("确定要离开游戏吗？"));
  EXPECT_TRUE(open);
  back();
  tap("Button_YES");
  EXPECT_FALSE(open);
}

TEST_F(Login, AnErrorIsReportedAndTheClientRestarts) {
  start("LoginScene");
  // The error is thrown in the middle of a frame. The client must catch it, write it to the error
  // output and show it with a way to restart.
  topWindow()->animate([](float) -> bool { throw std::runtime_error("第 8 项不存在"); });
  testing::internal::CaptureStderr();
  wait(0.2f);
  EXPECT_NE(testing::internal::GetCapturedStderr().find("第 8 项不存在"), std::string::npos);
  EXPECT_TRUE(reads("第 8 项不存在"));
  tap("Button_restart");
  EXPECT_TRUE(reads("健康游戏忠告"));
}

TEST_F(Login, ADamagedTableIsReportedAlsoWhereEveryFrameNeedsIt) {
  start("LoginScene");
  std::vector<std::string> folders = searchPaths();
  // Just the folder of the tables is exchanged; the other search paths stay as they were.
  std::replace(folders.begin(), folders.end(), std::string("res/data"), folder.path("data"));
  setSearchPaths(folders);
  folder.write("data/st_servant.xml", "<table>\n  <row id=\"1\"\n</table>");
  // The table may already be loaded, so it is dropped here; the next use then reads the damaged
  // file.
  unloadModule("st_servant");
  changed();
  wait(1);
  EXPECT_TRUE(reads("st_servant.xml:3"));
  tap("Button_restart");
}
