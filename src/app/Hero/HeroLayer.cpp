/*
 * Lists the player's servants or masters in a horizontal scroll view, followed by those not yet
 * owned, with a dividing line between. show() rebuilds the list for one of the two kinds, while
 * refresh() only refills the frames as long as the number owned is unchanged. Both rely on shown_
 * holding the ids in the order of the frames, the first summoned_ of them owned. A tap on a frame
 * opens the window that suits the id.
 */
#include "app/Hero/HeroLayer.h"

#include <algorithm>

#include "app/shared/KQutil.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/nodes/CheckBox.h"
#include "engine/nodes/ScrollView.h"
#include "game/ConfigData.h"
#include "game/Equipment.h"
#include "game/Language.h"
#include "game/Masters.h"
#include "game/RoleData.h"
#include "game/Servants.h"

namespace {

constexpr float step = 172, lineWidth = 38;  // from frame to frame, and the line between
constexpr float lineBefore = 106;            // the middle of the frame after it
constexpr int firstSoul = 7000;              // masters and servants have lower ids

const Records& own(bool masters) {
  return masters ? RoleData::get().masters : RoleData::get().servants;
}

// Null means that the player does not own this id; the rest of the code tells owned from missing
// by that.
const Record* recordOf(int id) {
  return own(Masters::isMaster(id)).find(id);
}

int fragments(int id) {
  return RoleData::get().amount(Servants::fragmentOf(id));
}
int needed(int id) {
  return itemRecord(Servants::fragmentOf(id)).whole("needed");
}

// Those whose fragments are nearest to complete come first.
std::vector<int> missing(bool masters) {
  std::vector<int> ids;
  for (const auto& [id, somebody] : ConfigData::table("st_servant")) {
    if (id < firstSoul && Masters::isMaster(id) == masters && !recordOf(id)) ids.push_back(id);
  }
  // Compares the shares owned / needed by cross-multiplying, which avoids fractions: 10 of 20
  // comes before 15 of 50, because 10 * 50 = 500 exceeds 15 * 20 = 300. Equal shares keep the
  // order of the table.
  std::stable_sort(ids.begin(), ids.end(),
                   [](int a, int b) { return fragments(a) * needed(b) > fragments(b) * needed(a); });
  return ids;
}

bool canRise(const Record& servant) {
  // Zero stands for no further star to gain. It has to be ruled out first, as any amount of
  // fragments would reach it.
  const int forStar = Servants::fragmentsForStar(servant);
  return Equipment::mayAdvance(servant) || (forStar && fragments(servant.whole("id")) >= forStar);
}

// One character below the other.
std::string upright(const std::string& name) {
  std::string lines;
  for (char byte : name) {
    // In UTF-8 the bytes after a character's first have the form 10xxxxxx. Breaking only before
    // other bytes keeps characters whole: the six bytes of "生命" get one line break, before the
    // fourth.
    bool begins = (byte & 0xC0) != 0x80;
    if (begins && !lines.empty()) lines += '\n';
    lines += byte;
  }
  return lines;
}

// Ownership is looked up when the tap comes, so a servant summoned since the frame was filled
// opens the window for owned ones.
void open(int id) {
  openWindow((Masters::isMaster(id) ? "MasterUIall/MasterUIView "
              : recordOf(id)        ? "HeroUIall/HeroUIView_servant "
                                    : "HeroUIall/HeroUIView_servantUncallInfo ") +
             std::to_string(id));
}

}  // namespace

HeroLayer::HeroLayer() : ScreenLayer("HeroUIall/HeroUIView") {
  // Kept by shared pointer, because show() later hands the node to the scroll view.
  line_ = uimap.at("Node_line").shared_from_this();
  uimap.at<ScrollView>("ScrollView").setHorizontal(true);
  uimap.at("CheckBox_servant").onTap([this] { show(false); });
  uimap.at("CheckBox_master").onTap([this] { show(true); });
  follow([this] { refresh(); });
}

void HeroLayer::show(bool masters) {
  masters_ = masters;
  uimap.at<CheckBox>("CheckBox_servant").setSelected(!masters);
  uimap.at<CheckBox>("CheckBox_master").setSelected(masters);
  shown_.clear();
  for (const Record& somebody : own(masters)) shown_.push_back(somebody.whole("id"));
  // Must be taken between the two loops: it is both the count of owned ids and the index of the
  // first missing one.
  summoned_ = shown_.size();
  for (int id : missing(masters)) shown_.push_back(id);

  auto& view = uimap.at<ScrollView>("ScrollView");
  // The callback reads shown_ by index, so the list has to be complete by now.
  growList(view, "HeroUIall/HeroUIView_heroFrame", shown_.size(), step,
           [this](Node& frame, size_t i) { fillFrame(frame, shown_[i]); });
  if (summoned_ == shown_.size()) return;
  const std::vector<NodePtr>& frames = view.children();
  // Moves the missing ones aside to make room for the line. With the last owned frame at x, the
  // first missing one comes to x + 172 + 38 = x + 210, and the line to x + 210 - 106 = x + 104.
  for (size_t i = summoned_; i < frames.size(); ++i)
    frames[i]->setPosition(frames[i]->position() + Vec2{lineWidth, 0});
  // The inner width ends half a step after the middle of the last frame, which takes in the shift
  // above.
  view.setInner({frames.back()->position().x + step / 2, view.inner().height});
  line_->setPosition({frames[summoned_]->position().x - lineBefore, line_->position().y});
  fill(*line_, "Text_weizhaohuanziyang",
       upright(Language::text("hero", masters ? "uncalled1" : "uncalled0")));
  // Added after the frames, as refresh() takes the first shown_.size() children for frames.
  view.add(line_);
}

void HeroLayer::refresh() {
  // A changed number of owned ones moves ids across the line, so the list is built anew. An empty
  // list has not been built yet.
  if (shown_.empty() || own(masters_).size() != summoned_) return show(masters_);
  const std::vector<NodePtr>& frames = uimap.at("ScrollView").children();
  for (size_t i = 0; i < shown_.size(); ++i) fillFrame(*frames[i], shown_[i]);
}

void HeroLayer::fillFrame(Node& frame, int id) const {
  const Record& somebody = ConfigData::get("st_servant", id);
  const Record* mine = recordOf(id);
  const int quality = somebody.whole("quality");
  fill(frame, "Image_hero", headPicture(Servants::lookOf(id), "xuanren"));
  fill(frame, "Image_frame", "UI/HeroUI/HeroUI_frame_0" + std::to_string(quality) + ".png");
  fill(frame, "Text_name", upright(somebody.text("name")));
  fill(frame, "Image_class",
       somebody.has("career") ? "UI/HeroUI/HeroUI_word_class_0" + somebody.text("career") + ".png" : "-");
  // Qualities up to 4 share picture 1; above that the number runs three behind, so quality 5 takes
  // picture 2.
  fill(frame, "Image_quality",
       "UI/HeroUI/InfoUI/InfoUI_quality_0" + std::to_string(std::max(1, quality - 3)) + ".png");
  fill(frame, "ProjectNode_star", mine ? mine->text("stars") : "-");
  frame.at("Image_clickEffect").setVisible(false);
  // For an owned one this means a star or an advance is within reach, for a missing one that the
  // fragments suffice for summoning. The red point and the call button both follow it.
  const bool rises = mine ? canRise(*mine) : fragments(id) >= needed(id);
  frame.at("ServantCardRedPoint").setVisible(rises);
  frame.at("Node_unclock").setVisible(!mine);
  fill(frame, "Text_fenzi", std::to_string(fragments(id)));
  fill(frame, "Text_fenmu", std::to_string(needed(id)));
  frame.at("Image_frame").onTap([id] { open(id); });
  frame.at("Button_word_clickCall").setVisible(rises);
  frame.at("Button_word_clickCall").onTap([id] { open(id); });
}
