/*
 * Builds the dialog and reports the choice. Buttons for both kinds come from one layout, and only
 * those of the requested kind are shown. Each button and the back key end in `close`, which starts
 * the closing effect and hands the answer over at most once.
 */
#include "app/shared/Alert.h"

#include <utility>

#include "app/shared/KQutil.h"
#include "app/shared/Windows.h"
#include "app/shared/makeRoom.h"
#include "engine/nodes/Label.h"

namespace {

constexpr float titleWidth = 480;
constexpr float raised = 28;  // what brings the buttons within the frame

class AlertLayer : public UILayer {
 public:
  AlertLayer(const std::string& title, const std::string& text, Alert::Kind kind,
             std::function<void(bool)> answer)
      : kind_(kind), answer_(std::move(answer)) {
    setDrawingOrder(OrderAlert);
    cover(120);
    uimap = KQutil::createSceneNode("GeneralUIall/AlertNode");
    add(uimap.root);
    auto& heading = uimap.at<Label>("Text_title");
    heading.setText(title);
    fitWidth(heading, titleWidth);
    auto& message = uimap.at<Label>("Text_msg");
    message.setText(text);
    if (!makeRoom(message)) centreText(message);
    // Moved relative to their places in the layout, and for both kinds, before the lines below
    // choose which of them show.
    for (const char* controls : {"Node_yesno", "Button_OK", "Text_OK"}) {
      Node& node = uimap.at(controls);
      node.setPosition(node.position() + Vec2{0, raised});
    }
    bool choice = kind == Alert::TYPE_YES_NO;
    uimap.at("Node_yesno").setVisible(choice);
    uimap.at("Button_OK").setVisible(!choice);
    uimap.at("Text_OK").setVisible(!choice);
    uimap.at("Button_OK").onTap([this] { close(true); });
    uimap.at("Button_YES").onTap([this] { close(true); });
    uimap.at("Button_NO").onTap([this] { close(false); });
  }

  void onEnter() override {
    UILayer::onEnter();
    uimap.root->setScale(0);
    KQutil::windowShowEff(*uimap.root);
  }
  // The back key answers for the player: true where OK is the only choice, false for a yes or no
  // question.
  void back() override { close(kind_ == Alert::TYPE_OK); }

 private:
  void close(bool yes) {
    KQutil::windowEffCloseToRemove(*uimap.root, *this);
    // The callback is taken out of the member before it runs, so a second `close` finds it empty
    // and does nothing more. A dialog opened without a callback takes the same way.
    if (auto answer = std::exchange(answer_, {})) answer(yes);  // the back key may come once more
  }

  Alert::Kind kind_;
  std::function<void(bool)> answer_;
};

}  // namespace

// Does not wait for the player: the choice arrives later through the callback, so whatever depends
// on it belongs there.
void Alert::show(const std::string& title, const std::string& text, Kind kind,
                 std::function<void(bool)> answer) {
  openWindow(std::make_shared<AlertLayer>(title, text, kind, std::move(answer)));
}
