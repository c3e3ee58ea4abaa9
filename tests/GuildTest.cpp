/*
 * Plays the guild windows by tapping nodes by name, then compares the labels on screen with the
 * records behind them. enter() fixes the server clock, starts the game and walks from the main
 * view to one of the guild's windows; from there a test works on DyGuild and RoleData, the same
 * data that the windows change. The steps of a test build on one another, so moving a tap also
 * changes what later lines find open.
 */
#include "app/shared/Windows.h"
#include "engine/nodes/CheckBox.h"
#include "game/ConfigData.h"
#include "game/DyGuild.h"
#include "game/GuildTech.h"
#include "game/Guilds.h"
#include "game/Players.h"
#include "game/RoleData.h"
#include "game/ServerTime.h"
#include "tests/Player.h"

namespace {

class Guild : public ::Player {
 protected:
  // The clock is set before the start, so that whatever the windows work out from the time uses
  // the given hour from the beginning.
  void enter(const char* entrance, const char* clock = "2026-03-03 12:00") {
    ServerTime::setNow(clock);
    start("MainUIView");
    tap("Button_association");
    tap(entrance);
  }
  // The cast to a reference throws std::bad_cast if the node is no Label, which ends the test at
  // that point.
  static std::string textOf(const Node* label) { return dynamic_cast<const Label&>(*label).text(); }
  static double own(const char* value) { return RoleData::get().player_info.number(value); }
};

}  // namespace

TEST_F(Guild, LeadersDecideWhoBelongsToIt) {
  enter("Button_hall");
  size_t members = DyGuild::get().members().size();
  tap("CheckBox_check");
  tap("Button_allAccept");
  EXPECT_FALSE(shown("Button_agree"));
  EXPECT_EQ(DyGuild::get().members().size(), members + 3);
  tap("CheckBox_info");

  // The record is taken before the kick and read after it, when the member has already left the
  // list.
  const Record& vice = *findPlayer("10086002");
  tap(shown("10086002")->find("Button_operation"));
  tap("Button_demotion");
  EXPECT_EQ(textOf(shown("10086002")->find("Text_position")), "会员");
  tap(shown("10086002")->find("Button_operation"));
  tap("Button_kick");
  // A refusal must leave the member's buttons open: Button_kick is tapped again without
  // Button_operation before it.
  tap("Button_NO");
  EXPECT_EQ(vice.text("guild"), "苍穹之翼");
  tap("Button_kick");
  tap("Button_YES");
  EXPECT_EQ(vice.text("guild"), "");
  EXPECT_FALSE(shown("10086002"));

  tap(shown("10086005")->find("Button_operation"));
  tap("Button_transfer");
  tap("Button_YES");
  tap("CheckBox_view");
  // Having handed over the guild, the player is an ordinary member, who may leave it but not
  // dismiss it.
  EXPECT_FALSE(shown("Button_dismiss"));
  EXPECT_TRUE(shown("Button_exit"));
}

TEST_F(Guild, CanBeDismissedAndFoundedAnew) {
  enter("Button_hall");
  tap("Button_dismiss");
  tap("Button_YES");
  EXPECT_EQ(own("guild"), 0);
  ASSERT_TRUE(shown("CheckBox_create"));
  tap("CheckBox_create");
  tap("Button_create");
  EXPECT_TRUE(reads("请输入协会名"));
  // The balance is read before the attempt with a taken name, which must cost nothing; the 500 are
  // due when the guild is really founded.
  double diamonds = own("diamond");
  type("TextField_input", "银色黎明");  // there is one
  tap("Button_create");
  EXPECT_EQ(own("diamond"), diamonds);
  // Typing adds to what the field already holds: "银色黎明" and "二" make the free name "银色黎明二".
  type("TextField_input", "二");
  tap("Button_create");
  EXPECT_EQ(own("diamond"), diamonds - 500);
  EXPECT_EQ(textOf(shown("Text_associationName_N")), "银色黎明二");
  EXPECT_EQ(DyGuild::get().members().size(), 1u);
}

TEST_F(Guild, MayTakeInAPlayerWhoIsChoosingAFlag) {
  enter("Button_hall");
  tap("Button_dismiss");
  tap("Button_YES");
  tap("CheckBox_create");
  tap("Image_baseMap_associationIcon");
  Guilds::ask(Guilds::find("银色黎明")->whole("id"));
  // An hour on the server's clock and a few frames are enough for the request to be granted while
  // the flags are still open.
  ServerTime::setNow("2026-03-03 13:00");
  wait(0.5f);
  EXPECT_TRUE(DyGuild::get().joined());
  // No check follows: the windows that were opened without a guild just have to bear these taps
  // without an error.
  back();
  tap("Button_confirm");
}

TEST_F(Guild, FeedsEachMemberOnceADay) {
  enter("Button_meal");
  double power = own("power");
  tap("CheckBox_eat");
  tap("Button_OK");
  EXPECT_EQ(own("power"), power + 60);
  tap("CheckBox_eat");
  tap("Button_bigMeal");
  // The second meal of the day is refused, so the power is still up by 60 and not by 120.
  EXPECT_EQ(own("power"), power + 60);
  EXPECT_TRUE(dynamic_cast<CheckBox&>(*shown("CheckBox_eat")).selected());
}

TEST_F(Guild, PaysForTechnologyWithDiamondsOrTechPoints) {
  enter("Button_tech");
  Record& guild = DyGuild::get().guild_info;
  // The expected balance is worked out before the tap, from the state that the upgrade changes.
  const double left = own("diamond") - GuildTech::price(ConfigData::get("st_guild_tech", 1), "diamond"),
               points = guild.number("tech_points");
  tap("Button_upgrade");
  EXPECT_TRUE(reads("雷霆一击  Lv.4"));
  EXPECT_EQ(own("diamond"), left);
  tap("Button_upgrade");  // needs a guild of a higher level
  EXPECT_EQ(own("diamond"), left);
  tap("Image_skill_02");
  // From here on tech points pay, so the diamonds must stay at the same balance to the end of the
  // test.
  tap("Panel_techPoint_select");
  tap("Button_upgrade");
  EXPECT_EQ(guild.number("tech_points"), points - 300);
  tap("Image_skill_03");
  tap("Button_upgrade");
  tap("Image_skill_04");
  // The points have run short by now, and the refusal must not fall back on diamonds.
  tap("Button_upgrade");
  EXPECT_TRUE(reads("科技点不足"));
  EXPECT_EQ(own("diamond"), left);
}

TEST_F(Guild, FightsInItsDungeonTwiceADay) {
  enter("Button_copy", "2026-03-03 15:00");
  EXPECT_FALSE(shown("ProjectNode_reward_01"));  // until its panel is opened
  tap("Button_down");
  tap("Text_tip_N");  // over a foe
  EXPECT_FALSE(reads("该敌人已被击败"));
  tap("Button_up");
  tap(shown("ProjectNode_elite_01")->child("Button_elite"));
  EXPECT_TRUE(reads("该敌人已被击败"));
  // Giving up a fight uses up an attempt as well: two rounds bring the counter to 0/2, and a third
  // tap opens no fight.
  for (int i = 0; i < 2; ++i) {
    tap("Button_boss");
    tap("Button_pause");
    tap("Button_quit");
    tap("Button_YES");
    wait(0.5f);
  }
  EXPECT_TRUE(reads("剩余次数：0/2"));
  tap("Button_boss");
  EXPECT_FALSE(shown("Button_pause"));
}

TEST_F(Guild, SendsTeamsToWarAndShowsTheirDuels) {
  enter("Button_war", "2026-03-05 20:00");
  tap("Button_signUp");
  tap("Button_fight_03");
  EXPECT_TRUE(reads("VS"));
  // The announcement of the duel closes by itself within this time, without a tap.
  wait(3.5f);
  EXPECT_FALSE(reads("VS"));
  EXPECT_EQ(textOf(shown("Text_restActionPoint_N")), "剩余行动点：10");

  tap("Button_skill");
  tap("Button_use");
  tap("Image_building_05");  // is the target, and tells nothing of itself
  EXPECT_FALSE(shown("Text_buildingName_N"));
  EXPECT_TRUE(shown("Button_skill"));
  // The skill was spent by the tap before, so the same tap now opens the building's details.
  tap("Image_building_05");
  EXPECT_EQ(textOf(shown("Text_buildingName_N")), "红色本阵");
  EXPECT_TRUE(reads("85/100"));
}

TEST_F(Guild, ShowsWhatCanBeDoneWithAMemberWithinTheList) {
  enter("Button_hall");
  tap("CheckBox_info");
  tap(shown("10086008")->find("Button_operation"));  // the last but one that is seen whole
  ASSERT_TRUE(shown("Button_promote"));
  // The refresh must keep the member's buttons open, since Button_promote is tapped without
  // opening them again.
  changed();  // as with every minute
  wait(0.1f);
  tap("Button_promote");
  EXPECT_EQ(textOf(shown("10086008")->find("Text_position")), "副会长");
}
