/*
 * Fills one row per mail and opens a mail at a tap on its row. showMails() is handed to follow()
 * and sets up the whole list whenever it runs.
 */
#include "app/Mail/MailLayer.h"

#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "game/Language.h"
#include "game/Mails.h"

namespace {

constexpr float rowStep = 79;

}  // namespace

MailLayer::MailLayer() : ScreenLayer("GeneralUIall/GeneralUIView_mail/GeneralUIView_mail") {
  uimap.at("Button_oneKey").onTap(Mails::claimAll);
  follow([this] { showMails(); });
}

void MailLayer::showMails() {
  const Records& mails = Mails::all();
  // Walks along with the rows instead of using their index, so the row function must run once per
  // mail, in order, and step on at its end.
  auto mail = mails.begin();
  growList(uimap.at<ScrollView>("ScrollView"), "GeneralUIall/GeneralUIView_mail/GeneralUIView_mail_item",
           mails.size(), rowStep, [&](Node& row, size_t) {
             row.setName(mail->text("id"));
             fill(row, "Text_theme_N", mail->text("theme"));
             fill(row, "Text_from_N", Language::text("main", "mailFrom", {mail->text("from")}));
             fill(row, "Text_date_N", mail->text("date"));
             row.at("Image_mail_01").setVisible(Mails::isNew(*mail));
             row.at("Image_mail_02").setVisible(!Mails::isNew(*mail));
             // The id is copied, since the iterator has moved on by the time of a tap.
             onPieceTap(row, [id = mail->text("id")] {
               // Path and id travel as one string, parted by a space.
               openWindow("GeneralUIall/GeneralUIView_mail/GeneralUIView_mail_open " + id);
             });
             ++mail;
           });
}
