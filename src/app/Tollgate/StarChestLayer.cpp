/*
 * Shows one chapter's chest at a time: its rewards, the stars gathered for it and whether it was
 * opened. chapter_ is the shared state that the buttons, the reward tips and the refresh read when
 * they run, and show() alone moves it to another chapter after construction.
 */
#include "app/Tollgate/StarChestLayer.h"

#include "app/shared/MoveMessage.h"
#include "app/shared/Tips.h"
#include "game/Language.h"
#include "game/Rewards.h"
#include "game/Tollgates.h"
#include "game/words.h"

namespace {

// Up to 99.
std::string inWords(int number) {
  const std::vector<std::string> numbers = words(Language::text("tollgate", "numbers"));  // up to ten
  // Zero has no word, so round tens end without one.
  const auto digit = [&](int value) { return value ? numbers.at(static_cast<size_t>(value) - 1) : ""; };
  if (number < 10) return digit(number);
  // The last word is ten. 14 becomes ten-four, without a leading one; 23 becomes two-ten-three and
  // 20 two-ten.
  return (number < 20 ? "" : digit(number / 10)) + numbers.back() + digit(number % 10);
}

}  // namespace

StarChestLayer::StarChestLayer(int chapter) : ScreenLayer("GeneralUIall/GeneralUIView_treasureChest") {
  uimap.at("Button_left").onTap([this] { show(chapter_ - 1); });
  uimap.at("Button_right").onTap([this] { show(chapter_ + 1); });
  uimap.at("Button_get").onTap([this] { Tollgates::openChest(chapter_); });
  // Must precede follow(), whose callback shows chapter_.
  chapter_ = chapter;
  for (int i = 1; i <= 3; ++i) {
    onPieceTap(uimap.at("ProjectNode_0" + std::to_string(i)), [this, i] {
      // Looked up at the tap, so the tip fits the chapter on show after the arrows were used.
      const Reward reward = rewardOf(Tollgates::chapter(chapter_).text("reward" + std::to_string(i)));
      showRewardTip(reward.item, reward.amount);
    });
  }
  follow([this] { show(chapter_); });
}

// Chapters count from 0, and the title adds 1. A number outside the range brings a message and
// leaves the shown chapter as it was.
void StarChestLayer::show(int chapter) {
  if (chapter < 0 || chapter >= Tollgates::chapters())
    return MoveMessage::show(Language::text("tollgate", chapter < 0 ? "firstChapter" : "noChapter"));
  chapter_ = chapter;
  const Record& record = Tollgates::chapter(chapter);
  fill(*uimap.root, "Text_title_N",
       Language::text("tollgate", "chest", {inWords(chapter + 1), record.text("name")}));
  fill(*uimap.root, "Text_starAccount",
       std::to_string(Tollgates::starsOf(chapter)) + '/' + record.text("stars"));
  for (int i = 1; i <= 3; ++i)
    fill(*uimap.root, "ProjectNode_0" + std::to_string(i), record.text("reward" + std::to_string(i)));
  uimap.at("Button_get").setVisible(!Tollgates::chestOpened(chapter));
  // With 20 of 24 stars the button is dimmed; once the chest is opened it is hidden and the mark
  // takes its place.
  dim(uimap.at("Button_get"), Tollgates::starsOf(chapter) < record.whole("stars"));
  uimap.at("Image_got").setVisible(Tollgates::chestOpened(chapter));
}
