#include "app/Mail/MailLayer.h"

#include <cstdlib>
#include <map>

#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/Label.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Mails.h"

namespace {

constexpr float rowStep = 79;
constexpr Colour themeInk = {50, 22, 0};  // on the rows' bright ground

void claimAll() {
  std::map<int, int> amounts;  // by item
  for (const auto& [id, mail] : ConfigData::table("mails")) {
    for (const Reward& reward : Mails::claim(mail)) amounts[reward.item] += reward.amount;
  }
  if (amounts.empty()) return MoveMessage::show(Language::text("main", "noMailRewards"));
  std::vector<Reward> rewards;
  for (auto [item, amount] : amounts) rewards.push_back({item, amount});
  giveRewards(rewards);
}

}  // namespace

MailLayer::MailLayer() : ScreenLayer("GeneralUIall/GeneralUIView_mail/GeneralUIView_mail") {
  std::vector<const Record*> mails;
  for (const auto& [id, mail] : ConfigData::table("mails")) mails.push_back(&mail);
  growList(uimap.at<ScrollView>("ScrollView"), "GeneralUIall/GeneralUIView_mail/GeneralUIView_mail_item",
           mails.size(), rowStep, [&](Node& row, size_t i) {
             const Record& mail = *mails[i];
             row.setName(mail.text("id"));
             fill(row, "Text_theme_N", mail.text("theme"));
             KQutil::createMap(row).at<Label>("Text_theme_N").setInk(themeInk);
             fill(row, "Text_from_N", Language::text("main", "mailFrom", {mail.text("from")}));
             fill(row, "Text_date_N", mail.text("date"));
             onPieceTap(row, [&mail] {
               openWindow("GeneralUIall/GeneralUIView_mail/GeneralUIView_mail_open " + mail.text("id"));
             });
           });
  uimap.at("Button_oneKey").onTap(claimAll);
  follow([this] { showMarks(); });
}

void MailLayer::showMarks() {
  for (const NodePtr& row : uimap.at("ScrollView").children()) {
    Layout map = KQutil::createMap(*row);
    bool fresh = Mails::isNew(ConfigData::get("mails", std::atoi(row->name().c_str())));
    map.at("Image_mail_01").setVisible(fresh);
    map.at("Image_mail_02").setVisible(!fresh);
  }
}
