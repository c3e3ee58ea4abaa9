/*
 * Sets up a test battle and runs it. TestBattle holds both sides and the seed, so the slots only
 * open editors, and showPlaces draws what is stored. The seed is the exception: it stays in the
 * text field until takeSeed moves it over, which both saving and fighting do first. fight then
 * starts an automatic battle, and tellEnd reports how it went.
 */
#include "app/Test/BattleTestLayer.h"

#include <stdexcept>

#include "app/Fight/battle.h"
#include "app/Test/addInput.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/addButton.h"
#include "engine/Stage.h"
#include "engine/nodes/Picture.h"
#include "game/Language.h"
#include "game/TestBattle.h"
#include "game/luck.h"
#include "game/typedNumber.h"

namespace {

constexpr float area = 960;                // that the layout is made for
constexpr int places = 7, otherSide = 10;  // the last place is the master's
constexpr Size slotSize = {95, 95};
constexpr int largestSeed = 999'999'999;

std::string slotName(int side, int place) {
  // Side 1, place 7 gives Image_hero_17. The editors get the same number.
  return "Image_hero_" + std::to_string(side * otherSide + place);
}

void tellEnd(const BattleResult& result) {
  // A battle that was left has no outcome to tell.
  if (result.left) return;
  long long life = 0;
  for (const Fighter& fighter : result.fighters)
    if (fighter.side == 0) life += fighter.life;
  // After a win the second number is the life left on side 0, after a defeat the damage done.
  MoveMessage::show(
      Language::text("test", result.won ? "won" : "lost",
                     {std::to_string(result.rounds), std::to_string(result.won ? life : result.damage)}));
}

}  // namespace

BattleTestLayer::BattleTestLayer() : ScreenLayer("test/BattleTestView") {
  for (int side : {0, 1}) {
    for (int place = 1; place <= places; ++place) {
      const std::string editor =
          place == places ? "test/BattleTestMasterEditor " : "test/BattleTestHeroEditor ";
      uimap.at(slotName(side, place)).onTap([editor, side, place] {
        openWindow(editor + std::to_string(side * otherSide + place));
      });
    }
  }
  seed_ = &addInput(*uimap.root, uimap.at("Button_save").position() + Vec2{110, 0},
                    Language::text("test", "seed"), 190, "0");
  if (const int seed = TestBattle::get().seed) seed_->setText(std::to_string(seed));
  Button& team = addButton(*uimap.root, "Button_team", Language::text("test", "team"), "");
  team.set({"title-size", "16"});
  team.setPosition(uimap.at("Button_save").position() - Vec2{0, 52});
  team.onTap([] { TestBattle::takeTeam(); });
  uimap.at("Button_battle_test").onTap([this] { fight(); });
  uimap.at("Button_save").onTap([this] {
    if (takeSeed()) MoveMessage::show(Language::text("test", TestBattle::save() ? "saved" : "notSaved"));
  });
  follow([this] { showPlaces(); });
}

void BattleTestLayer::place() {
  ScreenLayer::place();
  // A stage 1136 wide puts the root at 88, leaving equal room on both sides.
  uimap.root->setPosition({(Stage::get().size().width - area) / 2, 0});
}

void BattleTestLayer::showPlaces() {
  for (int side : {0, 1}) {
    for (int place = 1; place <= places; ++place) {
      // An id of 0 means an empty place, which shows the plain frame.
      const int who = place == places ? TestBattle::master(side).whole("master_id")
                                      : TestBattle::unit(side, place).whole("static_id");
      auto& slot = uimap.at<Picture>(slotName(side, place));
      slot.setImage(who ? headPicture(who) : "UI/GeneralUI/frame/general_frame014.png");
      slot.setSize(slotSize);
    }
  }
}

bool BattleTestLayer::takeSeed() {
  try {
    // An empty field counts as 0, which means no seed. If typedNumber throws, setSeed is not
    // reached and the stored seed stays.
    TestBattle::setSeed(seed_->text().empty() ? 0 : typedNumber(seed_->text(), 0, largestSeed));
    return true;
  } catch (const std::invalid_argument& wrong) {
    MoveMessage::show(wrong.what());
    return false;
  }
}

// The seed stays, so that the same battle can be fought again.
void BattleTestLayer::fight() {
  if (!takeSeed()) return;
  // Adding 1 keeps a drawn 0 from being taken for no seed.
  if (!TestBattle::get().seed) TestBattle::setSeed(1 + luck().below(largestSeed));
  // This is a copy, so the type set below does not get into the stored battle.
  BattleRecord battle = TestBattle::get();
  if (battle.own.units.empty() || battle.enemy.units.empty())
    return MoveMessage::show(Language::text("test", "emptySide"));
  seed_->setText(std::to_string(battle.seed));
  battle.type = FIGHTTYPE::AUTO;
  beginBattle(battle, [](const BattleResult& result) {
    tellEnd(result);
    return nullptr;
  });
}
