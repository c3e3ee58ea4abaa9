/*
 * Runs the invasion screen in three parts that refresh independently: the bosses, the team and the
 * loot. choose sets boss_, which the boss list, the fight and the damage ranking go by. The loot
 * pages have their own position, page_, which counts through the fallen bosses in table order and
 * has nothing to do with boss_. roll throws for the boss of the current page and relies on
 * showLoot to hide the dice where there is none.
 */
#include "app/Strategy/InvadeLayer.h"

#include <cmath>

#include "app/Strategy/modes.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/Motion.h"
#include "engine/nodes/Armature.h"
#include "engine/nodes/CheckBox.h"
#include "game/ConfigData.h"
#include "game/Invasion.h"
#include "game/Language.h"
#include "game/RoleData.h"
#include "game/Servants.h"
#include "game/words.h"

namespace {

constexpr float throwing = 1.2f;                  // seconds
constexpr float memberStep = 96, bossStep = 106;  // from row to row
constexpr float playerHeight = 170, bossHeight = 180;
// Both arrays are indexed by Invasion::State, so their order must follow that enum, and a new
// state needs an entry in each.
constexpr const char* states[] = {"rest", "couldChallenge", "fighting", "kill"};
constexpr const char* stateTexts[] = {"waits", "open", "fighting", "fallen"};

std::string say(std::string_view name, std::initializer_list<std::string> values = {}) {
  return Language::text("invasion", name, values);
}

const Record& row(int boss) {
  return ConfigData::get("st_invasion", boss);
}

std::string nameOf(const Record& boss) {
  return itemRecord(boss.whole("servant")).text("name");
}

std::string percent(double life) {
  // Rounded up, so that a boss with 0.3 percent of its life left shows 1 and not 0.
  return std::to_string(static_cast<int>(std::ceil(life)));
}

std::string whole(double number) {
  return std::to_string(std::llround(number));
}

std::vector<int> fallenBosses() {
  std::vector<int> fallen;
  for (const auto& [id, boss] : ConfigData::table("st_invasion")) {
    // Table order matters here, since page n of the loot is entry n - 1 of this list.
    if (Invasion::state(boss) == Invasion::Fallen) fallen.push_back(id);
  }
  return fallen;
}

// The one who is there and lives, or else the first.
int latestBoss() {
  int latest = 1;
  for (const auto& [id, boss] : ConfigData::table("st_invasion")) {
    const Invasion::State state = Invasion::state(boss);
    // The search goes on after a hit: if bosses 2 and 3 are both open, the later one in the table
    // is taken.
    if (state == Invasion::Open || state == Invasion::Fighting) latest = id;
  }
  return latest;
}

void fight(const Record& boss) {
  if (!Invasion::canFight(boss)) return;
  beginBattle(Invasion::battle(boss), [&boss](const BattleResult& result) {
    // Settling comes first, so that the life bar below already counts this fight.
    const Invasion::Earned earned = Invasion::settle(boss, result);
    return modeWindow("Invade_fightResult",
                      {{"Text_ExpNumber", "+" + std::to_string(earned.exp)},
                       {"Text_damage_N", say("damage", {std::to_string(result.damage)})},
                       {"Text_fightPoint_N", std::to_string(earned.trophies)},
                       {"LoadingBar_BOSS_HP", percent(Invasion::lifeLeft(boss))}});
  });
}

std::string killerOf(const Record& boss) {
  // 0 is the player, any other number a row of "st_invader".
  const int who = Invasion::killer(boss);
  return (who == 0 ? RoleData::get().player_info : ConfigData::get("st_invader", who)).text("name");
}

}  // namespace

InvadeLayer::InvadeLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Invade") {
  uimap.at("Button_signUp").onTap(Invasion::signUp);
  for (const char* dice : {"Button_roll", "Button_luckyCoin"}) uimap.at(dice).onTap([this] { roll(); });
  uimap.at("Button_buyLuckyCoin").onTap([] {
    openWindow("ItemEarn " + std::to_string(Invasion::luckyCoin));
  });
  uimap.at("Button_left").onTap([this] { turnPage(-1); });
  uimap.at("Button_right").onTap([this] { turnPage(1); });
  auto& alone = uimap.at<CheckBox>("CheckBox_auto");
  alone.onTap([&alone] { Invasion::rollAlone(alone.selected()); });
  uimap.at("Button_challenge").onTap([this] { fight(row(boss_)); });
  uimap.at("Button_damageRank").onTap([this] {
    openWindow("StrategyUIall/StrategyUIView_Invade_damageList " + std::to_string(boss_));
  });
  uimap.at("Node_armature_player").setScale({-1, 1});  // turns towards the boss
  // boss_ is 0 until this call, and showBosses needs a real row, so a boss is chosen before
  // anything is followed.
  choose(latestBoss());
  follow([this] { showBosses(); });
  follow([this] { showTeam(); });
  follow([this] { showLoot(); });
}

void InvadeLayer::choose(int boss) {
  boss_ = boss;
  showFigure(uimap.at("Node_armature_BOSS"), row(boss).whole("servant"), bossHeight);
  showBosses();
}

void InvadeLayer::showBosses() {
  Node& root = *uimap.root;
  const std::string& lineup = RoleData::get().player_info.text("lineup");
  // atoi reads just the first number of the lineup. An empty lineup gives 0, and the figure stays
  // as it was.
  if (const int first = std::atoi(lineup.c_str()))
    showFigure(uimap.at("Node_armature_player"), Servants::lookOf(first), playerHeight);
  // growList asks for rows by index, which the table doesn't offer, so pointers to its rows are
  // lined up first.
  std::vector<const Record*> bosses;
  for (const auto& [id, boss] : ConfigData::table("st_invasion")) bosses.push_back(&boss);
  growList(uimap.at<ScrollView>("ScrollView_waitingList"), "StrategyUIall/StrategyUIView_Invade_fight_item",
           bosses.size(), bossStep, [&](Node& tile, size_t i) {
             const Record& boss = *bosses[i];
             const int id = boss.whole("id"), wait = Invasion::minutesTo(boss);
             const Invasion::State state = Invasion::state(boss);
             fill(tile, "Image_bossHeadIcon", headPicture(boss.whole("servant"), "touxiangRound"));
             fill(tile, "Text_name_N", nameOf(boss));
             // A wait of 135 minutes is split into 2 hours and 15 minutes.
             fill(tile, "Text_time_N", say(stateTexts[state], {twoDigits(wait / 60), twoDigits(wait % 60)}));
             fill(tile, "CheckBox_select_01", id == boss_ ? "yes" : "no");
             fill(tile, "CheckBox_select_02", "no");
             tile.at("Image_lock").setVisible(state == Invasion::Waits);
             // choose fills the whole list again, which also takes the mark off the boss chosen
             // before.
             tile.at("CheckBox_select_01").onTap([this, id] { choose(id); });
           });
  const Record& boss = row(boss_);
  fill(root, "Image_BOSSstate",
       std::string("UI/StrategyUI/InvadeUI/InvadeUI_word_") + states[Invasion::state(boss)] + ".png");
  fill(root, "LoadingBar_BOSS_HP", percent(Invasion::lifeLeft(boss)));
  fill(root, "Text_BOSSIllustrate_N",
       say("about", {boss.text("text"), std::to_string(Invasion::triesLeft(boss))}));
}

void InvadeLayer::showTeam() {
  Node& root = *uimap.root;
  const bool signedUp = Invasion::signedUp();
  uimap.at("Node_signUp").setVisible(!signedUp);
  uimap.at("Node_playerInfo").setVisible(signedUp);
  uimap.at("ScrollView_teamList").setVisible(signedUp);
  std::vector<const Record*> team;
  for (const auto& [id, member] : ConfigData::table("st_invader")) team.push_back(&member);
  fill(root, "Text_signUpState_N", say("signUpState", {std::to_string(team.size())}));
  // The path names the parent, because the tiles of the team list have texts of the same names. 0
  // asks for the player's own damage.
  fill(root, "Node_playerInfo.Text_damageOutput_N", say("bossDamage", {whole(Invasion::damageToday(0))}));
  fill(root, "Node_playerInfo.Text_serverName_N", say("server", {say("ownServer")}));
  fill(root, "Text_luckyCoinAmount_N", std::to_string(RoleData::get().amount(Invasion::luckyCoin)));
  growList(uimap.at<ScrollView>("ScrollView_teamList"), "StrategyUIall/StrategyUIView_Invade_playerListItem",
           team.size(), memberStep, [&](Node& tile, size_t i) {
             const Record& member = *team[i];
             fill(tile, "Image_headIcon", headPicture(member.whole("icon_id"), "touxiangRound"));
             fill(tile, "Text_damageOutput_N",
                  say("bossDamage", {whole(Invasion::damageToday(member.whole("id")))}));
             writeName(tile, "Text_playerName_N", member.text("name"));
             fill(tile, "Text_playerLevel_N", "Lv." + member.text("level"));
             fill(tile, "Text_serverName_N", say("server", {member.text("server")}));
           });
}

// A boss that has just fallen shows its loot.
void InvadeLayer::showLoot() {
  Node& root = *uimap.root;
  const std::vector<int> fallen = fallenBosses();
  // When the number of fallen bosses changes, the last page opens: going from one to two sets
  // page_ to 2. If none are left it falls back to the tip, so page_ never exceeds the number of
  // fallen bosses and the index below stays valid.
  if (fallen.size() != fallen_) page_ = static_cast<int>(fallen.size());
  fallen_ = fallen.size();
  uimap.at("Node_illustrate").setVisible(page_ == 0);
  uimap.at("Node_info").setVisible(page_ > 0);
  for (const char* arrow : {"Button_left", "Button_right"}) uimap.at(arrow).setVisible(!fallen.empty());
  fill(root, "CheckBox_auto", Invasion::rollsAlone() ? "yes" : "no");
  if (page_ == 0) {
    // The tip belongs to no boss, and roll would look for entry -1, so both dice are hidden.
    for (const char* dice : {"Button_roll", "Button_luckyCoin"}) uimap.at(dice).setVisible(false);
    return fill(root, "Text_rollPoint_N", fallen.empty() ? say("noLoot") : "");
  }
  const Record& boss = row(fallen[static_cast<size_t>(page_ - 1)]);
  const Reward loot = rewardOf(boss.text("loot"));
  const int rolled = Invasion::rolled(boss);
  // A boss counts as fought once at least one of its tries is used.
  const bool won = Invasion::won(boss), fought = Invasion::triesLeft(boss) < Invasion::tries;
  fill(root, "Text_rewardName_N", itemRecord(loot.item).text("name"));
  fill(root, "FileNode_reward_01", boss.text("loot"));
  writeName(root, "Text_killer_N", killerOf(boss));
  // Not having fought goes before winning or losing, as without a fight there is no roll to speak
  // of.
  fill(root, "Text_info_N", say(!fought ? "notFought" : won ? "lootWon" : "lootInfo", {nameOf(boss)}));
  fill(root, "Text_myRoll_N",
       rolled ? say("rolled", {std::to_string(rolled), std::to_string(Invasion::toBeat(boss))})
              : say("notRolled"));
  // A roll of 0 means none yet. The first throw needs a fight, and the coin comes up only after a
  // throw that hasn't won, so the two buttons never show together.
  uimap.at("Button_roll").setVisible(fought && rolled == 0);
  uimap.at("Button_luckyCoin").setVisible(rolled > 0 && !won);
}

void InvadeLayer::turnPage(int by) {
  const int pages = static_cast<int>(fallen_) + 1;
  // Adding pages keeps the remainder from going negative: with two fallen bosses there are three
  // pages, and left from page 0 gives (0 - 1 + 3) % 3 = 2.
  page_ = (page_ + by + pages) % pages;
  showLoot();
}

void InvadeLayer::roll() {
  Node& dice = uimap.at("TX_Invade_dice");
  // The boss is looked up before the throw, so turning the page meanwhile doesn't change whose
  // loot is rolled for.
  const Record& boss = row(fallenBosses().at(static_cast<size_t>(page_ - 1)));
  // The visible dice double as a lock: further taps do nothing until the throw has ended.
  if (dice.visible() || !Invasion::canRoll(boss)) return;
  dice.setVisible(true);
  // The empty step makes this a plain wait of 1.2 seconds. The roll itself happens only after
  // that, so its result can't show while the dice still turn.
  tween(
      dice, throwing, [](float) {},
      [this, &dice, &boss] {
        dice.setVisible(false);
        Invasion::roll(boss);
        if (!Invasion::won(boss)) return;
        Node& coin = uimap.at("TX_Invade_luckyCoin");
        coin.setVisible(true);
        // The coin hides itself at the end of its animation, which plays only for a win.
        dynamic_cast<Armature&>(coin).play("success", false, [&coin] { coin.setVisible(false); });
      });
}
