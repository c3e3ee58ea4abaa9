/*
 * Rebuilds a chat view from its lines. fillChat chooses the bubble layout and scale by the view's
 * width and stacks the bubbles downwards, while fillBubble fits each one to its text and answers
 * how much height it takes. That height, scaled, moves `end` on to the next entry, and the last
 * `end` becomes the height of the inner area.
 */
#include "app/shared/fillChat.h"

#include <algorithm>

#include "app/shared/Alert.h"
#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Picture.h"
#include "game/Chats.h"
#include "game/Language.h"

namespace {

constexpr float entryHeight = 84.6f, entryTop = 41.6f;  // with a bubble of one line
constexpr float overhang = 7;
constexpr float padding = 7;                  // above and below the text
constexpr float headSide = 26, farSide = 14;  // beside the text
constexpr float wide = 575, narrow = 420;     // the two kinds of bubbles with their heads

// A bubble takes the width and height of its text. Answers the height of the entry.
float fillBubble(Node& bubble, const ChatLine& line) {
  Layout map = KQutil::createMap(bubble);
  map.at<Picture>("Image_headIcon").setImage(headPicture(line.head, "touxiangRound"));
  map.at("Image_normalHeadframe").setVisible(!line.vip);
  map.at("Image_vipHeadFrame").setVisible(line.vip);
  if (!line.own) map.at<Label>("Text_name").set({"align", "left"});
  writeName(*map.root, "Text_name", line.name);
  auto& text = map.at<Label>("Text_content");
  // The width from the layout is the limit for wrapping, so it is read before the size is cleared
  // to measure the text.
  float widest = text.size().width;
  text.setText(line.text);
  text.setSize({});
  text.setSize({std::min(text.size().width, widest), 0});
  float height = text.growToText();

  Node& frame = map.at("Image_baseMap_02");
  Size built = frame.size();
  Vec2 place = frame.position();
  float top = place.y + built.height / 2;
  // The edge at the head stays fixed while the frame changes its width: the right one for the
  // player's own lines, the left one for others.
  float head = place.x + ((line.own ? 1 : 0) - frame.anchor().x) * built.width;
  Size size = {text.size().width + headSide + farSide, std::max(built.height, height + 2 * padding)};
  frame.setSize(size);
  frame.setPosition({head + (frame.anchor().x - (line.own ? 1 : 0)) * size.width, top - size.height / 2});
  text.setPosition(
      {line.own ? head - headSide - text.size().width : head + headSide, top - (size.height - height) / 2});
  // Never negative, as the frame keeps at least its built height; a taller bubble grows downwards
  // only.
  float lower = size.height - built.height;
  Node& rule = map.at("Image_line");
  rule.setPosition(rule.position() - Vec2{0, lower});
  // Not each bubble layout has this button, so the lookup may give null.
  if (Node* report = map["Button_report"]) {
    // ID and name are copied, because the tap outlives the line they come from.
    report->onTap([id = line.player, name = line.name] {
      Alert::show(Language::text("chat", "report"), Language::text("chat", "reportText", {name}),
                  Alert::TYPE_YES_NO, [id](bool yes) {
                    if (yes) Chats::keepOff(id, true);
                  });
    });
  }
  return entryHeight + lower;
}

}  // namespace

void fillChat(ScrollView& view, const std::vector<ChatLine>& lines) {
  view.removeChildren();
  float width = view.size().width;
  const std::string bubbles =
      width < wide ? "ChatUIall/ChatUIView_private_Wenzi" : "ChatUIall/ChatUIView_Wenzi";
  // Never enlarges: a view 378 wide takes the narrow kind at 378 / 420 = 0.9.
  float scale = std::min(1.0f, width / (width < wide ? narrow : wide));
  float end = overhang * scale;  // of the first report button
  view.setInner({width, 0});
  for (const ChatLine& line : lines) {
    NodePtr bubble = KQutil::createSceneNode(bubbles + (line.own ? "right" : "left")).root;
    // Can be set before filling, as the top of a bubble does not depend on its height. At scale 1
    // the first stands 7 + 41.6 = 48.6 below the top, the second 84.6 further down after a single
    // line.
    bubble->setPosition({width / 2, view.inner().height - end - entryTop * scale});
    bubble->setScale(scale);
    end += fillBubble(*bubble, line) * scale;
    view.add(bubble);
  }
  view.setInner({width, end});
  view.scrollTo(1);
}
