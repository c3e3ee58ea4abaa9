/*
 * Shows the map of one chapter under a strip of five chapter buttons. chapter_ is the chosen
 * chapter and first_ the one on the leftmost button. Taps and arrows go through choose(), which
 * refuses chapters that do not exist or are closed, and then show() moves the strip and has
 * showIsland() build the map anew. On the map each stage is given to one point, and a tap on a
 * point opens that stage's window.
 */
#include "app/Tollgate/TollgateLayer.h"

#include <algorithm>

#include "app/Tollgate/StarChestLayer.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "engine/nodes/Armature.h"
#include "game/Language.h"
#include "game/Tollgates.h"

namespace {

constexpr int buttons = 5;           // for chapters
constexpr float lowestPoint = -163;  // whose stars stand clear of them

std::string buttonName(int i) {
  return "ProjectNode_tollgate00" + std::to_string(i + 1);
}

// The pictures of the three kinds of points differ in their names' beginnings.
void showParts(Node& point, std::string_view ending, bool visible) {
  for (const NodePtr& part : point.children()) {
    if (part->name().ends_with(ending)) part->setVisible(visible);
  }
}

// An open stage without stars is the next one to play. A hidden stage that is still closed is
// covered by a lock, while an ordinary closed one keeps its picture and is only dimmed.
void fillPoint(Node& point, const Record& stage) {
  int stars = Tollgates::stars(stage);
  bool open = Tollgates::closed(stage).empty(), next = open && stars == 0;
  bool covered = Tollgates::isHidden(stage) && !open;
  showParts(point, "_selected", next);
  showParts(point, "_complete", stars > 0);
  showParts(point, "_uncomplete", stars == 0 && !covered);
  showParts(point, "_slot", !covered);
  for (const char* lock : {"Image_hideTollgate", "Image_lightLock"}) {
    // Only some kinds of points have locks, so a missing part is passed over.
    if (Node* part = point.child(lock)) part->setVisible(covered);
  }
  fill(point, "Text_progress",
       stars > 0 ? std::to_string(stars) + '/' + std::to_string(Tollgates::mostStars) : "-");
  if (auto* row = dynamic_cast<Armature*>(point.child("xingxing"))) {
    row->setVisible(stars > 0);
    // The animations are named from xing1 on, so a stage without stars, whose row is invisible,
    // plays the first.
    row->play("xing" + std::to_string(std::max(1, stars)), true);
  }
  if (!open && !covered) dim(point, true);
  if (next || covered) point.animation().play(true);
  Node& area =
      onPieceTap(point, [&stage] { openWindow("TollgateUIall/Tollgate_tiaozhanUI " + stage.text("id")); });
  if (next) area.setName("Panel_nextTollgate");  // the guide leads there
}

}  // namespace

TollgateLayer::TollgateLayer()
    : ScreenLayer("TollgateUIall/Tollgate_main"), chapter_(Tollgates::newestChapter()) {
  // first_ is read at the tap, so a button always leads to the chapter it shows at present.
  for (int i = 0; i < buttons; ++i) onPieceTap(uimap.at(buttonName(i)), [this, i] { choose(first_ + i); });
  uimap.at("Button_fubenjiantouyouzuo").onTap([this] { choose(chapter_ - 1); });
  uimap.at("Button_fubenjiantouyou").onTap([this] { choose(chapter_ + 1); });
  uimap.at("Button_fubenbaoxianganniu").onTap([this] {
    openWindow(std::make_shared<StarChestLayer>(chapter_));
  });
  follow([this] { show(); });
}

void TollgateLayer::choose(int chapter) {
  // Both ends are checked before isOpen(), which therefore gets only existing chapters.
  if (chapter < 0) return MoveMessage::show(Language::text("tollgate", "firstChapter"));
  if (chapter >= Tollgates::chapters()) return MoveMessage::show(Language::text("tollgate", "noChapter"));
  if (!Tollgates::isOpen(chapter)) return MoveMessage::show(Language::text("tollgate", "chapterClosed"));
  chapter_ = chapter;
  show();
}

void TollgateLayer::show() {
  // The chosen chapter keeps a neighbour on either side.
  first_ = std::clamp(first_, chapter_ + 2 - buttons, chapter_ - 1);
  // The strip moves only as far as it must. From first_ 3, choosing chapter 7 gives 4, so that 8
  // is still in view. At the ends this line overrules the neighbours: chapter 0 gives 0, and the
  // last of 12 chapters gives 7.
  first_ = std::clamp(first_, 0, std::max(0, Tollgates::chapters() - buttons));
  for (int i = 0; i < buttons; ++i) {
    Node& button = uimap.at(buttonName(i));
    int chapter = first_ + i;
    fill(button, "Image_tollgateIcon", Tollgates::chapter(chapter).text("picture"));
    fill(button, "AtlasLabel_tollgateNumber", std::to_string(chapter + 1));
    button.at("Image_selected").setVisible(chapter == chapter_);
    dim(button.at("Image_tollgateIcon"), !Tollgates::isOpen(chapter));
  }
  showIsland();
}

void TollgateLayer::showIsland() {
  // Each call builds a new island, so the former one has to leave first.
  if (island_) island_->removeFromParent();
  island_ = KQutil::createSceneNode("TollgateUIall/Tollgate_zhangjiedao/Node_island_" +
                                    Tollgates::chapter(chapter_).text("map"))
                .root;
  uimap.at("Node_tollgate").add(island_);

  // Islands hold their points in the order of the stages.
  std::vector<const Record*> stages = Tollgates::ofChapter(chapter_);
  size_t next = 0;
  float lift = 0;
  // Goes over a copy of the list, so a change to the island's children cannot upset the loop.
  for (const NodePtr& part : std::vector<NodePtr>(island_->children())) {
    // The progress text tells a point from mere scenery.
    if (!part->child("Text_progress")) {
      if (part->animation().duration() > 0) part->animation().play(true);  // a fire
    } else if (next < stages.size()) {
      fillPoint(*part, *stages[next++]);
      // A point at -200 asks for a lift of 37. The lowest point decides, and since the lift starts
      // at 0 the island is never lowered.
      lift = std::max(lift, lowestPoint - part->position().y);
    } else {
      // More points than stages: the surplus is hidden.
      part->setVisible(false);
    }
  }
  island_->setPosition({0, lift});
}
