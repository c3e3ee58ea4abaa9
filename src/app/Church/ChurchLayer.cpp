#include "app/Church/ChurchLayer.h"

#include "app/Church/Books.h"
#include "app/Church/Gifts.h"

ChurchLayer::ChurchLayer()
    : ScreenLayer("ChurchUIall/ChurchUIView"), strengthening_(uimap.at("Node_strengthenPage")) {
  showGifts(uimap.at("Node_giftPage"));
  showBooks(uimap.at("Node_bookPage"));
  follow(KqEvent::Items, [this] { strengthening_.show(); });
}
