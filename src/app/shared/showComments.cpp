/*
 * Turns chat news into labels that cross the screen from right to left, if the setting is on and
 * the chat window isn't on top. Each label is moved by its own tween, which takes it out of the
 * scene at the end.
 */
#include "app/shared/showComments.h"

#include <algorithm>
#include <charconv>

#include "app/shared/Settings.h"
#include "app/shared/Windows.h"
#include "engine/Motion.h"
#include "engine/Stage.h"
#include "engine/nodes/Label.h"
#include "game/Chats.h"
#include "game/Players.h"

namespace {

constexpr float crossing = 9;                // seconds
constexpr float top = 124, laneHeight = 34;  // below the strip that tells who was lucky
constexpr size_t lanes = 4;
constexpr int usualTransparency = 30;

void cross(const std::string& text, size_t lane) {
  auto comment = std::make_shared<Label>();
  TextStyle style;
  style.size = 22;
  comment->setStyle(style);
  comment->setOutline({0, 0, 0}, 1);
  comment->setText(text);
  comment->setAnchor({0, 0.5f});
  comment->setDrawingOrder(OrderWindow);  // below whatever opens meanwhile
  // The usual 30 percent gives 255 * 0.7 = 178.5.
  comment->setOpacity(255 * (1 - static_cast<float>(commentsTransparency()) / 100));
  const Size display = Stage::get().size();
  const float y = display.height - top - laneHeight * static_cast<float>(lane);
  comment->setPosition({display.width, y});
  Stage::get().scene().add(comment);
  Label& line = *comment;
  // The way includes the text's own width, so at t = 1 the label is fully past the left edge;
  // longer texts move faster.
  tween(
      line, crossing,
      [&line, y, from = display.width, way = display.width + line.size().width](float t) {
        line.setPosition({from - way * t, y});
      },
      [&line] { line.removeFromParent(); });
}

}  // namespace

void showComments() {
  const std::vector<Record> news = Chats::news();
  if (news.empty() || Settings::text(commentsSetting) != "on") return;
  if (topWindow() && topWindow()->name() == "ChatUIall/ChatUIView") return;  // they are read there
  for (size_t i = 0; i < news.size(); ++i) {
    // An unknown speaker gets the first known player's name; the fifth comment (i = 4) is back in
    // lane 0.
    const Record* player = findPlayer(news[i].text("player"));
    cross((player ? *player : knownPlayers().front()).text("name") + "：" + news[i].text("text"), i % lanes);
  }
}

int commentsTransparency() {
  const std::string set = Settings::text(transparencySetting);
  int percent = usualTransparency;
  // Text that is no number leaves the usual value in place; 250 is read and then cut to 100.
  std::from_chars(set.data(), set.data() + set.size(), percent);
  return std::clamp(percent, 0, 100);
}
