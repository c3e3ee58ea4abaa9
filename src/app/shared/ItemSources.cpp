/*
 * Fills the window that lists where an item can be got. The constructor reads the item's id from
 * text, shows its name and icon, and gives `follow` a function that asks for the sources and has
 * `growList` make a row for each. `fillRow` then sets up one row, whose look and tap depend on
 * whether the source's `closed` text is empty.
 */
#include "app/shared/ItemSources.h"

#include <cstdlib>
#include <tuple>

#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "app/shared/makeRoom.h"
#include "engine/nodes/Picture.h"
#include "game/Language.h"
#include "game/Sources.h"
#include "game/Tollgates.h"

namespace {

constexpr float rowStep = 78, nameWidth = 190, reasonWidth = 138, titleWidth = 168;

void fillRow(Node& row, const Source& source) {
  Layout map = KQutil::createMap(row);
  auto& name = map.at<Label>("Text_guanqiaming");
  name.setText(source.name);
  fitWidth(name, nameWidth);
  const bool open = source.closed.empty();
  // Both labels get their text and their visibility on each pass, so a row that is filled again
  // after its source has opened or closed does not keep the other line.
  for (auto [label, text, shown] : {std::tuple("Text_xiaohaotili", source.text, open),
                                    std::tuple("Text_kaiqidengji", source.closed, !open)}) {
    auto& line = map.at<Label>(label);
    line.setText(text);
    fitWidth(line, open ? nameWidth : reasonWidth);  // up to the stamp
    line.setVisible(shown);
  }
  map.at("Image_weikaiqi").setVisible(!open);

  auto& picture = map.at<Picture>("Image_guanqiatubiao1");
  if (source.stage) {
    picture.setImage(Tollgates::chapter(source.stage->whole("chapter")).text("picture"));
  } else {
    picture.setImage(itemPicture(source.icon));
    picture.setSize({picture.size().width, picture.size().width});  // items are square
  }
  fill(row, "AtlasLabel_tollgateNumber", source.stage ? source.stage->text("number") : "-");
  // The source is captured by value: the vector that it comes from is local to the function given
  // to `follow` and is gone by the time of a tap.
  map.at("Image_guanqiakuang").onTap([source] {
    source.closed.empty() ? openWindow(source.window) : MoveMessage::show(source.closed);
  });
}

}  // namespace

ItemSources::ItemSources(const std::string& about) : ScreenLayer("ItemEarn") {
  int item = std::atoi(about.c_str());
  auto& name = uimap.at<Label>("Text_itemName");
  name.setText(itemRecord(item).text("name"));
  fitWidth(name, titleWidth);
  showItem(uimap.at("ProjectNode_itemIcon"), item);
  follow([this, item] {
    const std::vector<Source> sources = sourcesOf(item);
    if (sources.empty()) uimap.at<Label>("Text_get").setText(Language::text("tips", "noSource"));
    growList(uimap.at<ScrollView>("ScrollView"), "BagUIall.BagUIView_guanqiakuang", sources.size(), rowStep,
             [&](Node& row, size_t i) { fillRow(row, sources[i]); });
  });
}
