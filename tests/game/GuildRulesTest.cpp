/*
 * Plays through guild life from joining to war by moving the clock and reading back what the
 * guild, its mails and its news show. Many effects fall due at a set time, so a test acts first,
 * then calls setClock() and checks what has come of it, often on both sides of the hour. guild()
 * gives the live record, so a value to be compared later is copied beforehand. Founding, leaving
 * and joining again separates what belongs to a guild from what belongs to the player.
 */
#include <algorithm>

#include "game/Chats.h"
#include "game/ConfigData.h"
#include "game/Deeds.h"
#include "game/DyGuild.h"
#include "game/GuildDungeon.h"
#include "game/GuildTech.h"
#include "game/GuildWar.h"
#include "game/Guilds.h"
#include "game/Items.h"
#include "game/Mails.h"
#include "game/Players.h"
#include "game/SpaceCrack.h"
#include "game/Stores.h"
#include "game/Strength.h"
#include "game/Tasks.h"
#include "tests/game/Rules.h"

namespace {

constexpr int own = 20260118, strong = 20260120, easy = 20260211;

Record& guild(int id) {
  return *Guilds::all().find(id);
}

// The first row of the kind; an unknown kind falls back to what the table gives for id 0.
const Record& foe(const char* kind) {
  for (const auto& [id, row] : ConfigData::table("st_guild_foe"))
    if (row.text("kind") == kind) return row;
  return ConfigData::get("st_guild_foe", 0);
}

// Searches the whole mailbox, so a true result says something about a moment only if it was false
// just before.
bool mailed(const std::string& theme) {
  return std::any_of(Mails::all().begin(), Mails::all().end(),
                     [&](const Record& mail) { return mail.text("theme") == theme; });
}

}  // namespace

// What was raised stays with the guild: leaving takes the technology's power away from the player,
// new guilds start at nothing, and coming back restores the raised level.
TEST_F(Rules, AGuildKeepsWhatIsItsOwnWhoeverLeavesIt) {
  const Record& tech = *GuildTech::ofPage(GuildTech::glory).front();
  const int before = GuildTech::level(tech), power = Strength::powerOfTeam(player().lineup());
  GuildTech::raise(tech, "points");
  DyGuild::get().rename("晨星");
  // Another member becomes leader before the player leaves, so the guild is not left without one.
  findPlayer("10086002")->set("post", "leader");
  player().player_info.set("post", "member");
  // A copy taken before leaving, to be held against the live record after the return.
  const Record left = guild(own);
  DyGuild::get().leave();
  EXPECT_EQ(GuildTech::level(tech), 0);
  EXPECT_LT(Strength::powerOfTeam(player().lineup()), power);
  EXPECT_FALSE(Guilds::find("苍穹之翼"));

  DyGuild::get().join(Guilds::found("新星", 2), "leader");
  EXPECT_EQ(GuildTech::level(tech), 0);
  EXPECT_EQ(DyGuild::get().guild_info.whole("tech_points"), 0);
  EXPECT_EQ(Guilds::contribution(DyGuild::get().guild_info, "10086001"), 0);
  // Spent stamina and a chat line leave traces in the new guild; founding the same name again
  // below must not bring them back.
  player().change("power", -30);
  EXPECT_TRUE(Chats::say("guild", "只有我"));
  DyGuild::get().leave();
  EXPECT_FALSE(Guilds::find("新星"));  // it had nobody else
  DyGuild::get().join(Guilds::found("新星", 2), "leader");
  EXPECT_EQ(Guilds::contributedToday(DyGuild::get().guild_info), 0);
  EXPECT_TRUE(Chats::lines("guild").empty());
  DyGuild::get().leave();

  DyGuild::get().join(guild(own));
  EXPECT_EQ(GuildTech::level(tech), before + 1);
  EXPECT_EQ(DyGuild::get().members().size(), 6u);
  // The last key holds the player's own contribution, which waits in the guild as well.
  for (const char* value : {"tech_points", "exp", "level", "notice", "stamina 10086001"})
    EXPECT_EQ(guild(own).text(value), left.text(value)) << value;
}

TEST_F(Rules, TechnologyOpensTheShelvesOfTheGuildsStore) {
  constexpr int store = 6, guard = 10015;
  const Record& shelves = *GuildTech::ofPage(GuildTech::shelves).front();
  // The item opens one level above the present one, so the single raise below is enough.
  EXPECT_EQ(GuildTech::opensAt(guard), GuildTech::level(shelves) + 1);
  EXPECT_FALSE(Stores::offers(store, guard));
  GuildTech::raise(shelves, "diamond");
  // Checked on two days, as the offer must not hang on the day.
  for (const char* day : {"2026-03-04 12:00", "2026-03-05 12:00"}) {
    setClock(day);
    EXPECT_TRUE(Stores::offers(store, guard)) << day;
  }
}

TEST_F(Rules, WhatMembersDoServesTheirGuild) {
  const int today = Guilds::contributedToday(guild(own)), points = guild(own).whole("tech_points");
  const int melees = Deeds::today("melee");
  player().change("power", -30);
  // 30 stamina spent count as 300, ten for each point.
  EXPECT_EQ(Guilds::contributedToday(guild(own)), today + 300);
  // Brings the day's melees to 15, of which ten count. With 3 already done, 12 follow and 7 of
  // them add a point.
  for (int i = melees; i < 15; ++i) Deeds::did("melee");
  EXPECT_EQ(guild(own).whole("tech_points"), points + 10 - melees);  // no more than ten a day
  player().gain(Items::techPoint, 50);
  EXPECT_EQ(guild(own).whole("tech_points"), points + 60 - melees);
  // The won stage adds one more: 10 + 50 + 1 = 61, less the melees from before.
  SpaceCrack::win(SpaceCrack::next(), 1);
  EXPECT_EQ(guild(own).whole("tech_points"), points + 61 - melees);

  const Record& first = *Tasks::ofKind("guild").front();
  EXPECT_EQ(Tasks::state(first), Tasks::State::Claimable);
  const int level = guild(own).whole("level");
  // By the following Monday the task has to be done anew.
  setClock("2026-03-09 00:30");
  EXPECT_EQ(Tasks::state(first), Tasks::State::Going);
  EXPECT_GT(guild(own).whole("level"), level);  // the others have not been idle
}

TEST_F(Rules, GuildsAnswerWhoAsks) {
  player().player_info.set("post", "member");
  DyGuild::get().leave();
  // At level 40 the player is refused by the first guild, accepted by the second after a wait and
  // taken by the third at once.
  player().player_info.set("level", 40);
  Guilds::ask(strong);
  EXPECT_TRUE(Guilds::asked(strong));
  setClock("2026-03-03 12:02");
  EXPECT_FALSE(Guilds::asked(strong));
  EXPECT_FALSE(DyGuild::get().joined());  // all of them are stronger
  Guilds::ask(20260203);
  setClock("2026-03-03 12:04");
  EXPECT_EQ(DyGuild::get().guild_info.text("name"), "星海同盟");
  DyGuild::get().leave();
  Guilds::ask(easy);  // takes everybody of that level
  EXPECT_TRUE(DyGuild::get().joined());

  DyGuild::get().leave();
  // The request is still open when the player founds a guild; the answer that follows must not
  // move the player.
  Guilds::ask(20260203);
  EXPECT_TRUE(DyGuild::get().found("新星", 2));
  setClock("2026-03-03 12:06");
  EXPECT_EQ(DyGuild::get().guild_info.text("name"), "新星");  // whoever says yes comes too late
}

TEST_F(Rules, InvadersKeepTheirWoundsForTheDay) {
  const Record &boss = foe("boss"), &soldier = foe("soldier");
  const int level = GuildDungeon::level();
  ASSERT_TRUE(GuildDungeon::enter(boss));
  // A fought battle is bent to the wanted outcome: lost, with every fighter at half life, so the
  // wounds do not hang on how the fight went.
  BattleResult result = Battles::fightOut(GuildDungeon::battle(boss));
  result.won = false;
  for (Fighter& fighter : result.fighters) fighter.life = fighter.fullLife / 2;
  GuildDungeon::settle(boss, result);
  const BattleRecord second = GuildDungeon::battle(boss);
  // The next battle starts from the wounds, with the current life below the full value.
  EXPECT_LT(second.enemy.units.front().cur_hp, second.enemy.units.front().attr[ATTRTYPE::HP]);
  ASSERT_TRUE(GuildDungeon::enter(soldier));
  EXPECT_FALSE(GuildDungeon::enter(soldier));  // two tries a day
  // The same result, now won, fells the boss; the guild then notes the level at which it fell.
  result.won = true;
  GuildDungeon::settle(boss, result);
  EXPECT_TRUE(GuildDungeon::fallen(boss));
  EXPECT_EQ(guild(own).whole("boss"), level);

  EXPECT_FALSE(mailed("精英击杀奖励"));
  setClock("2026-03-03 22:00");
  EXPECT_TRUE(mailed("精英击杀奖励"));
  // The next round opens at 10:00; that the date has changed does not let anyone in.
  setClock("2026-03-04 09:59");
  EXPECT_FALSE(GuildDungeon::enter(boss));
  setClock("2026-03-04 10:00");
  EXPECT_EQ(GuildDungeon::level(), level + 1);
  EXPECT_TRUE(GuildDungeon::enter(boss));
}

TEST_F(Rules, AnEliteIsRewardedOnceToThoseWhoWereThere) {
  const Record& elite = foe("elite");
  const auto mails = [] {
    return std::count_if(Mails::all().begin(), Mails::all().end(),
                         [](const Record& mail) { return mail.text("theme") == "精英击杀奖励"; });
  };
  // The player is out of the guild when the clock reaches 22:00 and joins only afterwards, so no
  // mail may come.
  player().player_info.set("post", "member");
  DyGuild::get().leave();
  setClock("2026-03-03 22:00");
  DyGuild::get().join(guild(own));
  setClock("2026-03-03 22:01");
  EXPECT_EQ(mails(), 0);
  DyGuild::get().leave();

  DyGuild::get().join(Guilds::found("新星", 2), "leader");
  // The fight starts before 22:00 and is settled after it. Whether the hour or the settling pays,
  // exactly one mail may come.
  setClock("2026-03-04 21:59");
  ASSERT_TRUE(GuildDungeon::enter(elite));
  BattleResult result = Battles::fightOut(GuildDungeon::battle(elite));
  result.won = true;
  setClock("2026-03-04 22:01");
  GuildDungeon::settle(elite, result);
  EXPECT_EQ(mails(), 1);

  DyGuild::get().leave();
  DyGuild::get().join(guild(own));
  setClock("2026-03-05 22:00");
  EXPECT_EQ(mails(), 2);
  // Passing the same two evenings again must not pay a second time.
  for (const char* time : {"2026-03-04 22:00", "2026-03-05 22:00"}) setClock(time);
  EXPECT_EQ(mails(), 2);
}

TEST_F(Rules, TeamsFightForStrongholdsOnTheDaysOfWar) {
  setClock("2026-03-04 20:30");  // a Wednesday
  GuildWar::signUp();
  EXPECT_FALSE(GuildWar::signedUp());
  // Thursday is a day of war, and signing up still works a minute before it starts.
  setClock("2026-03-05 19:59");
  GuildWar::signUp();
  EXPECT_TRUE(GuildWar::signedUp());
  // Before 20:00 the order has no effect, so the team stays at place 1.
  GuildWar::send(1, 2);
  EXPECT_EQ(GuildWar::team(1).whole("place"), 1);
  setClock("2026-03-05 20:00");
  EXPECT_EQ(GuildWar::foes().text("name"), "银色黎明");
  EXPECT_EQ(GuildWar::bonus(GuildWar::Own), 0);
  EXPECT_GT(GuildWar::bonus(GuildWar::Foes), 0);  // there are fewer of them

  // Without a guard of the foes one just goes there.
  GuildWar::send(1, 2);
  EXPECT_EQ(GuildWar::team(1).whole("place"), 2);
  // nextNews() hands out one piece at a time and an empty record at the end, so this also clears
  // the queue for the duel checked below.
  for (Record news = GuildWar::nextNews(); news.begin() != news.end(); news = GuildWar::nextNews())
    EXPECT_FALSE(news.has("duel"));
  const int points = GuildWar::pointsLeft();
  ASSERT_FALSE(GuildWar::teamsAt(3).empty());
  GuildWar::send(2, 3);
  EXPECT_EQ(GuildWar::pointsLeft(), points - GuildWar::cost);
  const Record duel = GuildWar::nextNews();
  EXPECT_EQ(duel.text("duel"), "2");
  // The duel may end either way, but all signs must agree: a winner holds place 3 and stands
  // there, a loser is back at 1 while the foes keep 3.
  EXPECT_EQ(GuildWar::holder(3), duel.whole("won") ? GuildWar::Own : GuildWar::Foes);
  EXPECT_EQ(GuildWar::team(2).whole("place"), duel.whole("won") ? 3 : 1);
  EXPECT_EQ(GuildWar::nextNews().has("said"),
            duel.whole("won") == 1);  // the duel is seen before its outcome is told

  // Weak servants, so that the team loses when foes strike at place 1 during the next hour.
  for (Record& servant : player().servants) servant.set("level", 1);
  setClock("2026-03-05 20:58");
  ASSERT_EQ(GuildWar::team(1).whole("place"), 1);  // somebody has come and beaten it
  const Record beaten = GuildWar::nextNews();
  EXPECT_TRUE(beaten.has("duel") && !beaten.whole("won"));

  setClock("2026-03-05 21:00");
  EXPECT_TRUE(mailed("协会争霸奖励"));
  EXPECT_NE(GuildWar::nextNews().text("report").find("2026.03.05   21:00"), std::string::npos);
  EXPECT_FALSE(GuildWar::signedUp());
  EXPECT_EQ(GuildWar::team(1).whole("vitality"), GuildWar::mostVitality);
  EXPECT_FALSE(GuildWar::running());
}

TEST_F(Rules, ATeamWithoutVitalityGoesHomeAndSkillsTireFoes) {
  setClock("2026-03-05 20:00");
  GuildWar::signUp();
  // Six orders at most, so the loop ends even if the team keeps its vitality or finds no goal.
  for (int i = 0; GuildWar::team(1).whole("vitality") > 0 && i < 6; ++i) {
    int goal = 0;
    // There is no break, so the last match wins: if the foes guard both 4 and 7, the goal is 7.
    for (int place : {3, 4, 6, 2, 7, 8})
      if (GuildWar::holder(place) == GuildWar::Foes && !GuildWar::teamsAt(place).empty()) goal = place;
    if (goal) GuildWar::send(1, goal);
  }
  bool told = false;
  for (Record news = GuildWar::nextNews(); news.begin() != news.end(); news = GuildWar::nextNews())
    told |= news.text("team") == "1";
  // News names team 1 exactly when its vitality has run out, and then it must stand at place 1.
  EXPECT_EQ(told, GuildWar::team(1).whole("vitality") == 0);
  EXPECT_TRUE(!told || GuildWar::team(1).whole("place") == 1);

  const Record& thunder = ConfigData::get("st_guild_tech", 1);
  // Reads the first team at place 5 afresh on each call, which needs at least one team there.
  const auto vitality = [] { return GuildWar::teamsAt(5).front()->whole("vitality"); };
  const int before = vitality();
  EXPECT_TRUE(GuildWar::cast(thunder, 5));
  EXPECT_EQ(vitality(), std::max(0, before - 15));
  EXPECT_FALSE(GuildWar::cast(thunder, 5));  // it cools down
  // Two minutes are enough to cool down. Nine casts of 15 come to 135, yet more than 40 must
  // remain at place 5.
  for (const char* time : {"20:02", "20:04", "20:06", "20:08", "20:10", "20:12", "20:14", "20:16"}) {
    setClock(std::string("2026-03-05 ") + time);
    EXPECT_TRUE(GuildWar::cast(thunder, 5));
  }
  EXPECT_GT(vitality(), 40);  // at home everybody can still set out again
}
