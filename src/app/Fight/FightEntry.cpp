/*
 * Puts a small window over the screen that offers fights 1 and 2. It borrows the general alert's
 * layout, hides its OK button and gives the YES and NO buttons a fight each. A choice closes the
 * window and opens the fight screen by name, with the number behind a space.
 */
#include "app/Fight/FightEntry.h"

#include "app/ConfigData.h"
#include "app/KQutil.h"
#include "app/Language.h"
#include "app/Windows.h"
#include "engine/Stage.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Panel.h"

namespace {

class FightEntry : public UILayer {
 public:
  FightEntry() {
    cover_ = make<Panel>();
    cover_->setFill({0, 0, 0}, 120);
    // A tap beside the window counts as going back.
    cover_->onTap([this] { back(); });
    uimap = KQutil::createSceneNode("GeneralUIall/AlertNode");
    add(uimap.root);
    uimap.at("Button_OK").setVisible(false);
    uimap.at("Text_OK").setVisible(false);
    uimap.at<Label>("Text_title").setText(Language::text("fight", "choose"));
    uimap.at<Label>("Text_msg").setText(Language::text("fight", "chooseText"));
    offer("YES", 1);
    offer("NO", 2);
  }

  void onEnter() override {
    // Sizes the dark cover first; the window then starts from scale 0, where its opening effect
    // takes over.
    place();
    uimap.root->setScale(0);
    KQutil::windowShowEff(*uimap.root);
  }
  void place() override {
    UILayer::place();
    cover_->setSize(Stage::get().size());
  }

 private:
  // Button and caption share the ending of their names, so YES fills Text_YES and wires
  // Button_YES.
  void offer(const std::string& button, int fight) {
    uimap.at<Label>("Text_" + button).setText(ConfigData::get("st_fight", fight).text("name"));
    uimap.at("Button_" + button).onTap([this, fight] {
      removeFromParent();
      openWindow("FightUIall/FightUIView " + std::to_string(fight));
    });
  }

  Panel* cover_;
};

}  // namespace

void openFightEntry() {
  openWindow(std::make_shared<FightEntry>());
}
