/*
 * Checks growth that depends on time or on stock: servants in the dojo gain experience by the
 * server's clock and by medicine, holy souls gain levels and stars for items. The clock is set by
 * hand, and references to records are held over the taps, so they show the new values without
 * another lookup.
 */
#include "app/shared/Pieces.h"
#include "game/Dojo.h"
#include "game/HolySouls.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/ServerTime.h"
#include "tests/Player.h"

namespace {

class Training : public Player {
 protected:
  // The clock is shared by the whole process, so without this a later test would go on at the time
  // set here.
  void TearDown() override { ServerTime::setNow(std::time(nullptr)); }
  // Pieces may hold nodes of the same name, such as Button_upgrade, so the search begins at the
  // piece.
  static Node* in(const char* piece, const char* node) { return shown(piece)->find(node); }
  static int amount(int item) { return RoleData::get().amount(item); }
};

}  // namespace

TEST_F(Training, TheDojoTrainsWithTimeAndMedicine) {
  ServerTime::setNow("2026-12-31 12:00");
  enter("DojoUIall/DojoUIView");
  const Record& servant = *Servants::find(6013);  // at 1500 an hour
  double exp = servant.number("exp");
  ServerTime::setNow("2026-12-31 14:00");
  Dojo::collect();
  // Two hours at 1500 are 3000; collecting again at once must not pay them twice.
  Dojo::collect();
  EXPECT_NEAR(servant.number("exp"), exp + 3000, 2);  // the clock ticks on

  in("ProjectNode_green", "Image_frame")->tap();
  const int bottles = amount(30018);
  tap(in("ProjectNode_medicine_02", "Image_baseMap_01"));  // two hours more
  EXPECT_NEAR(servant.number("exp"), exp + 6000, 4);
  EXPECT_EQ(amount(30018), bottles - 1);

  tap(in("ProjectNode_green", "Button_change"));
  tap("Button_terminate");  // of the last one in the list that shows
  EXPECT_EQ(Dojo::trainee(2), nullptr);
  tap(in("ProjectNode_medicine_02", "Image_baseMap_01"));
  EXPECT_EQ(amount(30018), bottles - 2);  // the chosen place has its trainee still
}

TEST_F(Training, HolySoulsRiseToTheirCapAndThenNeedAStar) {
  enter("AssistantUIall/AssistantUIView_grow 7002");
  Record& soul = *HolySouls::find(7002);
  soul.set("level", 29);
  tap(in("FileNode_attribute", "Button_upgrade"));
  int feathers = amount(30077);
  tap("Button_strengthen");
  tap("Button_strengthen");
  EXPECT_EQ(soul.whole("level"), 30);
  // Both taps together cost 4: at level 30 the second one neither raises the soul nor takes
  // feathers.
  EXPECT_EQ(amount(30077), feathers - 4);
  tap("Button_X");
  tap("CheckBox_skill");
  tap(in("FileNode_skill", "Button_upgrade"));
  EXPECT_EQ(soul.whole("stars"), 4);
  tap(in("FileNode_skill", "Button_upgrade"));  // there are not enough fragments for another one
  EXPECT_EQ(soul.whole("stars"), 4);
  EXPECT_TRUE(reads("圣魂碎片"));
}
