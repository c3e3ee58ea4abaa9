/*
 * Draws the strengthening, gift and book pages from one follow callback, with the choices kept in
 * this layer.
 */
#include "app/Church/ChurchLayer.h"

#include "app/Church/showBooks.h"

ChurchLayer::ChurchLayer()
    : ScreenLayer("ChurchUIall/ChurchUIView"), strengthening_(uimap.at("Node_strengthenPage")) {
  follow([this] {
    strengthening_.show();
    showGifts(uimap.at("Node_giftPage"), gift_);
    showBooks(uimap.at("Node_bookPage"), book_);
  });
}
