#include "app/Tollgate/StarChestLayer.h"

#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "game/Language.h"
#include "game/Tollgates.h"

StarChestLayer::StarChestLayer(int chapter) : ScreenLayer("GeneralUIall/GeneralUIView_treasureChest") {
  uimap.at("Button_left").onTap([this] { show(chapter_ - 1); });
  uimap.at("Button_right").onTap([this] { show(chapter_ + 1); });
  uimap.at("Button_get").onTap([this] { claim(); });
  show(chapter);
}

void StarChestLayer::show(int chapter) {
  if (chapter < 0 || chapter >= Tollgates::chapters())
    return MoveMessage::show(Language::text("tollgate", chapter < 0 ? "firstChapter" : "noChapter"));
  chapter_ = chapter;
  const Record& record = Tollgates::chapter(chapter);
  fill(*uimap.root, "Text_title_N",
       Language::text("tollgate", "chest", {std::to_string(chapter + 1), record.text("name")}));
  fill(*uimap.root, "Text_starAccount",
       std::to_string(Tollgates::starsOf(chapter)) + '/' + record.text("stars"));
  for (int i = 1; i <= 3; ++i)
    fill(*uimap.root, "ProjectNode_0" + std::to_string(i), record.text("reward" + std::to_string(i)));
  uimap.at("Button_get").setVisible(!Tollgates::chestOpened(chapter));
  uimap.at("Image_got").setVisible(Tollgates::chestOpened(chapter));
}

void StarChestLayer::claim() {
  const std::string& needed = Tollgates::chapter(chapter_).text("stars");
  if (Tollgates::starsOf(chapter_) < std::stoi(needed))
    return MoveMessage::show(Language::text("tollgate", "chestClosed", {needed}));
  Tollgates::openChest(chapter_);
  show(chapter_);
}
