/*
 * Switches one window between the list of a chapter's stages and the detail of one of them. stage_
 * holds the current stage and outlasts the detail, while an empty detail_.root means that the list
 * is showing. A tap on a row calls showDetail(), which builds the panel and binds its buttons to
 * fighting, sweeping and resetting; back() drops the panel and scrolls the list to that stage.
 * Both views read their state from Tollgates whenever they are filled.
 */
#include "app/Tollgate/ChallengeLayer.h"

#include <algorithm>
#include <cstdlib>
#include <iterator>
#include <sstream>

#include "app/Tollgate/fightStage.h"
#include "app/shared/Alert.h"
#include "app/shared/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/addButton.h"
#include "app/shared/growList.h"
#include "game/Items.h"
#include "game/Language.h"
#include "game/Tollgates.h"
#include "game/words.h"

namespace {

constexpr float rowStep = 134;
constexpr float iconStep = 84.8f;
constexpr size_t mostIcons = 5;
constexpr Vec2 lineUpPlace = {-235, 172};

// A boss stage shows its own pictures and no story mark, even if it has a story.
// Tollgates::closed() gives a text, and an empty one means that the stage is open.
void fillRow(Node& row, const Record& stage) {
  bool last = stage.has("boss");
  fill(row, "Text_tollgateName", stage.text("name"));
  fill(row, "Image_tollgatePicture", "UI/icon/TollgatePickIcon/" + stage.text("picture") + ".png");
  row.at("Image_normal").setVisible(!last);
  row.at("Image_boss").setVisible(last);
  row.at("Image_bossTollgate").setVisible(last);
  row.at("Image_story").setVisible(!last && stage.has("story"));
  row.at("Image_pass").setVisible(Tollgates::stars(stage) > 0);
  row.at("Image_blackCover").setVisible(!Tollgates::closed(stage).empty());
  row.at("Image_unOpen").setVisible(!Tollgates::closed(stage).empty());
}

// Centres an icon for each id on the line of the one that the layout holds.
void fillIcons(Node& first, const std::string& ids) {
  std::istringstream stream(ids);
  // Reads numbers up to the first thing that is none; an empty text gives no icons and leaves the
  // layout's own untouched.
  std::vector<int> shown{std::istream_iterator<int>(stream), {}};
  // Taking the smaller number makes this cut the list and never lengthen it.
  shown.resize(std::min(shown.size(), mostIcons));
  Node* icon = &first;
  for (size_t i = 0; i < shown.size(); ++i) {
    // The first id uses the layout's icon, the others get new ones beside it.
    if (i > 0) icon = first.parent()->add(KQutil::createSceneNode("ItemIcon").root);
    icon->setScale(first.scale());
    // Three icons lie at -84.8, 0 and 84.8, two at -42.4 and 42.4. The first icon is moved too,
    // but only sideways, so its height still serves the others.
    icon->setPosition(
        {iconStep * (static_cast<float>(i) - static_cast<float>(shown.size() - 1) / 2), first.position().y});
    showItem(*icon, shown[i]);
  }
}

// Slots are named from 01 on. Those without a reward are filled with "-", and rewards beyond the
// last slot are not shown.
void fillSlots(Node& row, const std::vector<Reward>& rewards, size_t slots) {
  for (size_t i = 0; i < slots; ++i)
    fill(row, "ProjectNode_" + twoDigits(static_cast<int>(i) + 1),
         i < rewards.size() ? asText(rewards[i]) : "-");
}

// Gold and experience are multiplied by the runs that took place, not by those asked for: 7 runs
// at 200 gold show 1400.
void showSwept(const Record& stage, const Tollgates::Swept& swept) {
  auto window = std::make_shared<ScreenLayer>("TollgateUIall/Tollgate_saodang");
  Node &run = window->uimap.at("FileNode_earn"), &extra = window->uimap.at("FileNode_earnAddition");
  std::vector<Reward> drops, packets;  // those of an event come on top
  for (const Reward& won : swept.drops) (won.item == Items::redPacket ? packets : drops).push_back(won);
  fill(run, "Text_times_N", Language::text("tollgate", "sweep", {std::to_string(swept.times)}));
  fill(run, "Text_goldCoinAmount_N", std::to_string(swept.times * stage.whole("gold")));
  fill(run, "Text_powerAmount_N", std::to_string(swept.times * stage.whole("exp")));
  fillSlots(run, drops, 10);
  fillSlots(extra, packets, 4);
  extra.setVisible(!packets.empty());
  openWindow(window);
}

}  // namespace

// stage_ points at the record that Tollgates returned, so that record has to outlive the layer.
ChallengeLayer::ChallengeLayer(const std::string& stage)
    : ScreenLayer("TollgateUIall/Tollgate_tiaozhanUI"), stage_(&Tollgates::stage(std::atoi(stage.c_str()))) {
  const Record& chapter = Tollgates::chapter(stage_->whole("chapter"));
  fill(*uimap.root, "Image_lihui", "UI/icon/kapai/" + chapter.text("boss") + ".jpg");
  fill(*uimap.root, "Text_name", itemRecord(chapter.whole("boss")).text("name"));
  fill(*uimap.root, "ProjectNode_star", chapter.text("boss_stars"));
  uimap.at("Button_guanbianniu").onTap([this] { back(); });
  addButton(*uimap.at("Image_baseMap06").parent(), "Button_lineUp", Language::text("tollgate", "lineUp"),
            "LineupUIall/LineupUIView 0")
      .setPosition(lineUpPlace);
  follow([this] {
    showList();
    // Without the check a refresh would open the detail over a list that the player is looking at,
    // since showDetail() hides the list.
    if (detail_.root) showDetail(*stage_);
  });
  showDetail(*stage_);
}

void ChallengeLayer::back() {
  if (!detail_.root) return close();
  detail_.root->removeFromParent();
  // Emptying the layout is what makes the next back() close the window and keeps a refresh from
  // opening the detail again.
  detail_ = {};
  showList();
  auto& list = uimap.at<ScrollView>("ScrollView_tollgatePick");
  list.setVisible(true);
  // Stages are numbered from 1 and rows from 0, so stage 3 is row 2. The list is filled before
  // this, because at() throws for a row that does not exist.
  list.scrollTo(*list.children().at(static_cast<size_t>(stage_->whole("number")) - 1));
}

void ChallengeLayer::showList() {
  std::vector<const Record*> stages = Tollgates::ofChapter(stage_->whole("chapter"));
  growList(uimap.at<ScrollView>("ScrollView_tollgatePick"), "TollgateUIall.Tollgate_tollgatePick",
           stages.size(), rowStep, [&](Node& row, size_t i) {
             fillRow(row, *stages[i]);
             // Copies the pointer out of the vector, which is gone by the time of a tap.
             Node& area = onPieceTap(row, [this, stage = stages[i]] { showDetail(*stage); });
             if (stages[i] == stage_) area.setName("Panel_lastStage");
           });
}

void ChallengeLayer::showDetail(const Record& stage) {
  // Set before all else, as sweep(), reset() and the list work on stage_.
  stage_ = &stage;
  uimap.at("ScrollView_tollgatePick").setVisible(false);
  // A refresh calls this with a panel already open; the old one has to go or the two would lie on
  // each other.
  if (detail_.root) detail_.root->removeFromParent();
  detail_ = KQutil::createSceneNode("TollgateUIall/Tollgate_tollgateDetail");
  Node& panel = *uimap.at("Node_tollgateDetail").add(detail_.root);
  // Hidden stages show their remaining tries and a reset button in place of the plain power line
  // and the sweep of ten.
  bool hidden = Tollgates::isHidden(stage);
  fill(panel, "Text_tollgateName", stage.text("name"));
  fill(panel, "Text_powerNumber", stage.text("power"));
  fill(panel, "Text_hideTollgatePowerNumber_N", stage.text("power"));
  fill(panel, "Text_hideTollgateTimes_N",
       Language::text("tollgate", "tries", {std::to_string(Tollgates::triesLeft(stage))}));
  for (const char* part : {"Text_power", "Text_powerNumber", "Button_sweep_ten"})
    detail_.at(part).setVisible(!hidden);
  for (const char* part : {"Node_hideTollgate", "Button_reset"}) detail_.at(part).setVisible(hidden);
  fillIcons(detail_.at("ProjectNode_earn01"), stage.text("drops"));
  fillIcons(detail_.at("ProjectNode_enemy01"), stage.text("foes"));
  detail_.at("Image_baseMap04").setDrawingOrder(1);  // the frame lies over the icons
  // One above the frame, which would otherwise cover the buttons.
  for (const char* button : {"Button_sweep_one", "Button_sweep_ten", "Button_reset", "Button_challenge"})
    detail_.at(button).setDrawingOrder(2);

  // The reference is to the record itself and not to the parameter, so it holds after this method
  // has returned.
  detail_.at("Button_challenge").onTap([&stage] { fightStage(stage); });
  detail_.at("Button_sweep_one").onTap([this] { sweep(1); });
  detail_.at("Button_sweep_ten").onTap([this] { sweep(10); });
  detail_.at("Button_reset").onTap([this] { reset(); });
}

void ChallengeLayer::sweep(int times) {
  const Tollgates::Swept swept = Tollgates::sweep(*stage_, times);
  // If no run took place, no window opens.
  if (swept.times > 0) showSwept(*stage_, swept);
}

void ChallengeLayer::reset() {
  // Tries can be bought only once none are left.
  if (Tollgates::triesLeft(*stage_) > 0) return MoveMessage::show(Language::text("tollgate", "triesLeft"));
  Alert::show(Language::text("tollgate", "reset"),
              Language::text("tollgate", "resetText", {std::to_string(Tollgates::triesPrice)}),
              Alert::TYPE_YES_NO, [stage = stage_](bool yes) {
                if (yes) Tollgates::buyTries(*stage);
              });
}
