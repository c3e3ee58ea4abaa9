#include "app/Church/ChurchLayer.h"

#include "app/Church/Gifts.h"

ChurchLayer::ChurchLayer() : ScreenLayer("ChurchUIall/ChurchUIView") {
  showGifts(uimap.at("Node_giftPage"));
}
