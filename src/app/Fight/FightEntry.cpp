#include "app/Fight/FightEntry.h"

#include "app/ConfigData.h"
#include "app/Fight/FightLayer.h"
#include "app/Language.h"
#include "app/ScreenLayer.h"
#include "app/Windows.h"
#include "engine/nodes/Label.h"

void openFightEntry() {
  auto choice = std::make_shared<ScreenLayer>("GeneralUIall/AlertNode");
  const Layout& map = choice->uimap;
  map.at("Button_OK").setVisible(false);
  map.at("Text_OK").setVisible(false);
  map.at<Label>("Text_title").setText(Language::text("fight", "choose"));
  map.at<Label>("Text_msg").setText(Language::text("fight", "chooseText"));
  int fight = 0;
  for (const char* answer : {"YES", "NO"}) {
    map.at<Label>(std::string("Text_") + answer).setText(ConfigData::get("st_fight", ++fight).text("name"));
    map.at(std::string("Button_") + answer).onTap([fight, dialog = choice.get()] {
      dialog->removeFromParent();
      openWindow(std::make_shared<FightLayer>(fight));
    });
  }
  openWindow(choice);
}
