/*
 * Announces the weekly offer: one text counts down to the end of the week, while the rest shows
 * the servant with the price and stars. The layer closes itself once Promotion::kept() holds.
 */
#include "app/Main/PromotionLayer.h"

#include "app/shared/countDown.h"
#include "game/Language.h"
#include "game/Promotion.h"
#include "game/ServerTime.h"

PromotionLayer::PromotionLayer() : ScreenLayer("GeneralUIall/GeneralUIView_tip_main") {
  showEverySecond(uimap.at<Label>("Text_tip_02_N"), [] {
    return Language::text("main", "offerEnds", {timeLeft(ServerTime::daysOfWeekLeft())});
  });
  follow([this] {
    // Leaves before the filling, which a closing layer no longer needs.
    if (Promotion::kept()) return close();
    const int servant = Promotion::servant();
    fill(*uimap.root, "Image_baseMap_03", headPicture(servant, "lihui"));
    fill(*uimap.root, "Text_tip_01_N",
         Language::text("main", "offer",
                        {std::to_string(Promotion::charge), std::to_string(Promotion::stars),
                         itemRecord(servant).text("name")}));
  });
}
