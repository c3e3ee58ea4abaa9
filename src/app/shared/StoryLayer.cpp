/*
 * Shows the lines of a story one at a time over a darkened screen. The constructor reads them all
 * and shows the first; each tap on the cover calls next(), which ends in back() once the lines are
 * used up. The skip panel calls back() directly, so every ending passes through there and reports
 * to the caller.
 */
#include "app/shared/StoryLayer.h"

#include <utility>

#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/Windows.h"
#include "app/shared/placeOnDisplay.h"
#include "engine/DataFile.h"
#include "engine/Stage.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Panel.h"
#include "engine/nodes/Picture.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr float coverOpacity = 150;
constexpr float bottom = 185.2f;  // of the band, below the layout's origin
constexpr Size skipSize = {110, 60};

// What belongs to the speaker on either side.
struct Side {
  const char *portrait, *plate, *name;
};
// Indexed by `speaking` in next(): 1 for a line whose side is "right", 0 for any other.
constexpr Side sides[] = {{"Image_people01", "Image_baseMap_05", "Text_name_N"},
                          {"Image_people02", "Image_baseMap_06", "Text_name_01_N"}};

}  // namespace

StoryLayer::StoryLayer(const std::string& name, std::function<void()> done) : done_(std::move(done)) {
  readDataFile("story/" + name + ".xml", [this](const pugi::xml_node& root) {
    // A further call of the reader starts over instead of doubling the lines.
    lines_.clear();
    for (const pugi::xml_node& line : root.children("line")) lines_.emplace_back(line);
  });
  cover(coverOpacity);
  cover_->onTap([this] { next(); });
  uimap = KQutil::createSceneNode("StoryUIall/StoryUIView");
  add(uimap.root);
  for (const Side& side : sides) {
    uimap.at(side.portrait).setVisible(false);
    uimap.at(side.plate).setVisible(false);
    uimap.at(side.name).setVisible(false);
  }
  skip_ = make<Panel>();
  skip_->setSize(skipSize);
  skip_->onTap([this] { back(); });
  auto label = std::make_shared<Label>(Language::text("tips", "skip"), "SIMHEI.TTF", 24);
  label->setOutline({0, 0, 0}, 1);
  label->setPosition({skipSize.width / 2, skipSize.height / 2});
  skip_->add(label);
  next();
}

void StoryLayer::place() {
  Size display = Stage::get().size();
  cover_->setSize(display);
  // Top right corner: on a display of 960 by 640 it sits at (850, 580).
  skip_->setPosition({display.width - skipSize.width, display.height - skipSize.height});
  uimap.root->setPosition({display.width / 2, bottom});
  spanDisplay(*uimap.root);
}

void StoryLayer::next() {
  if (next_ == lines_.size()) return back();
  const Record& line = lines_[next_++];
  const Record& player = RoleData::get().player_info;
  // A line without "who" is the player's own, with icon and name from the player's record instead
  // of the servants' table.
  bool own = !line.has("who");
  int who = own ? player.whole("icon_id") : line.whole("who");
  size_t speaking = line.text("side") == "right" ? 1 : 0;
  const Side& side = sides[speaking];
  uimap.at<Picture>(side.portrait).setImage(headPicture(who, "lihui"));
  writeName(*uimap.root, side.name, (own ? player : ConfigData::get("st_servant", who)).text("name"));
  // Stays visible from now on, so whoever spoke before remains, dimmed, while the other speaks.
  // Plate and name show only for the speaker.
  uimap.at(side.portrait).setVisible(true);
  for (size_t i = 0; i < 2; ++i) {
    dim(uimap.at(sides[i].portrait), i != speaking);
    uimap.at(sides[i].plate).setVisible(i == speaking);
    uimap.at(sides[i].name).setVisible(i == speaking);
  }
  fill(*uimap.root, "Text_chat_N", "    " + withPlayerValues(line.text("text")));
}

void StoryLayer::back() {
  // Moved out first, so that it runs at most once and outlives this window, which may be gone
  // after the removal. It runs last and can open the next window.
  auto done = std::exchange(done_, {});
  removeFromParent();
  if (done) done();
}

void playStory(const std::string& name, std::function<void()> done) {
  openWindow(std::make_shared<StoryLayer>(name, std::move(done)));
}
