/*
 * Lays out a mail once, in the constructor: the icons at the foot, the line above them and the
 * text in a scroll area large enough for all. Only the buttons change later; showButtons() looks
 * the mail up again to see whether its reward still waits.
 */
#include "app/Mail/OpenedMailLayer.h"

#include <algorithm>
#include <cstdlib>

#include "app/shared/Pieces.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/ScrollView.h"
#include "game/Mails.h"

namespace {

constexpr float margin = 9, iconScale = 0.7f, iconStep = 84, iconRoom = 96;
constexpr size_t iconsInRow = 5;

// An unknown id gives an empty record instead of a null pointer.
Record mailOf(int id) {
  const Record* mail = Mails::all().find(id);
  return mail ? *mail : Record();
}

}  // namespace

OpenedMailLayer::OpenedMailLayer(const std::string& id)
    : ScreenLayer("GeneralUIall/GeneralUIView_mail/GeneralUIView_mail_open"), id_(std::atoi(id.c_str())) {
  const Record mail = mailOf(id_);
  auto& view = uimap.at<ScrollView>("ScrollView");
  auto& text = uimap.at<Label>("Text_content_N");
  text.setText(mail.text("text"));
  text.setSize({view.inner().width - 2 * margin, 0});
  float height = text.growToText();

  std::vector<Reward> rewards = rewardsOf(mail);
  // Rounds up to whole rows: 6 rewards give (6 + 4) / 5 = 2 rows and a foot of 192, none gives 0.
  const float foot = iconRoom * static_cast<float>((rewards.size() + iconsInRow - 1) / iconsInRow);
  // At least as high as the view, even for a short mail.
  view.setInner({view.inner().width, std::max(view.size().height, height + foot + 3 * margin)});
  Node& line = uimap.at("Image_line");
  line.setVisible(!rewards.empty());
  line.setPosition({line.position().x, foot});
  for (size_t i = 0; i < rewards.size(); ++i) {
    Node* icon = view.add(makeItemIcon(rewards[i].item, {.amount = rewards[i].amount}));
    // Rows fill downwards from the foot: with 6 rewards the last has i = 5, so column 0 and row 1,
    // and its centre is at x = 9 + 42 = 51 and y = 192 - 144 = 48.
    icon->setScale(iconScale);
    icon->setPosition({margin + iconStep * (static_cast<float>(i % iconsInRow) + 0.5f),
                       foot - iconRoom * (static_cast<float>(i / iconsInRow) + 0.5f)});
  }
  uimap.at("Button_get").onTap([this] { Mails::claim(id_); });
  // Opening marks the mail as read, whether or not its reward is taken.
  Mails::read(id_);
  follow([this] { showButtons(); });
}

void OpenedMailLayer::showButtons() {
  bool waits = Mails::rewardWaits(mailOf(id_));
  uimap.at("Button_get").setVisible(waits);
  uimap.at("Button_close").setVisible(!waits);
}
