/*
 * Marks the rows of servants who already train and turns their button into one that calls them
 * back; a tap on another row sends that servant to this place.
 */
#include "app/Dojo/DojoLayer.h"
#include "app/shared/KQutil.h"
#include "game/Dojo.h"
#include "game/RoleData.h"

DojoPickLayer::DojoPickLayer(size_t place)
    : PickServantLayer([place](int servant) { Dojo::send(place, servant); }) {
  const Records& servants = RoleData::get().servants;
  for (size_t i = 0; i < servants.size(); ++i) {
    // Places count from 0, so a negative answer alone means that the servant trains nowhere.
    const int trains = Dojo::placeOf(servants[i].whole("id"));
    if (trains < 0) continue;
    Layout map = KQutil::createMap(row(i));
    map.at("Image_training").setVisible(true);
    map.at("Button_info").setVisible(false);
    map.at("Button_terminate").setVisible(true);
    map.at("Button_terminate").onTap([this, trains] {
      close();
      Dojo::send(static_cast<size_t>(trains), 0);
    });
  }
}
