/*
 * Fills a scroll view with numbered flag pictures and marks the tapped one. Places count from 0
 * and flags from 1, so place 0 stands for flag 1 and the picture ending in 001. The choice stays
 * in place_ until the confirm button hands it to the callback as a flag and closes the window; an
 * empty callback is skipped.
 */
#include "app/Guild/GuildFlagLayer.h"

#include <cstdio>

#include "app/shared/KQutil.h"
#include "app/shared/growList.h"

namespace {

constexpr size_t flags = 10;

}  // namespace

GuildFlagLayer::GuildFlagLayer(int flag, std::function<void(int)> chosen)
    : ScreenLayer("AssociationUIall/AssociationUIView_associationIconPick") {
  growList(uimap.at<ScrollView>("ScrollView"), "AssociationUIall/AssociationUIView_icon", flags, 0,
           [this](Node& cell, size_t i) {
             fill(cell, "Image_associationIcon", picture(static_cast<int>(i) + 1));
             fill(cell, "Image_headIcon", "-");
             onPieceTap(cell, [this, i] { choose(i); });
           });
  // Comes after growList, because choose can only mark cells that are already in the view.
  choose(static_cast<size_t>(flag) - 1);
  uimap.at("Button_confirm").onTap([this, chosen = std::move(chosen)] {
    if (chosen) chosen(static_cast<int>(place_) + 1);
    close();
  });
}

std::string GuildFlagLayer::picture(int flag) {
  char path[80];
  std::snprintf(path, sizeof path, "UI/AssociationUI/AssociationUI_baseMap_associationIcon_%03d.png", flag);
  return path;
}

void GuildFlagLayer::choose(size_t place) {
  place_ = place;
  const std::vector<NodePtr>& cells = uimap.at("ScrollView").children();
  for (size_t i = 0; i < cells.size(); ++i)
    KQutil::createMap(*cells[i]).at("Image_select").setVisible(i == place);
}
