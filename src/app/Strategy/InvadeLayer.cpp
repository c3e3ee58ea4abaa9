#include "app/Strategy/InvadeLayer.h"

#include <algorithm>
#include <random>

#include "app/Strategy/modes.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Rewards.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "engine/Motion.h"
#include "engine/nodes/Armature.h"
#include "game/ConfigData.h"
#include "game/Growth.h"
#include "game/KqEventCenter.h"
#include "game/RoleData.h"

namespace {

constexpr int luckyCoin = 30056, trophy = 39912, loot = 10018;  // items
constexpr int boss = 6001, battle = 11;
constexpr double fullLife = 400000;
constexpr int experience = 1200;
constexpr int othersBest = 76;    // points
constexpr float throwing = 1.2f;  // seconds
constexpr float memberStep = 96;  // from row to row

Record& player() {
  return RoleData::get().player_info;
}

std::string lifeLeft() {
  double life = 100 * (1 - player().number("invasion_score") / fullLife);
  return std::to_string(std::max(1, static_cast<int>(life)));
}

}  // namespace

InvadeLayer::InvadeLayer() : ScreenLayer("StrategyUIall/StrategyUIView_Invade") {
  uimap.at("Button_signUp").onTap([this] { signUp(); });
  uimap.at("Button_roll").onTap([this] { roll(false); });
  uimap.at("Button_luckyCoin").onTap([this] { roll(true); });
  uimap.at("Button_buyLuckyCoin").onTap([] { openWindow("ItemEarn " + std::to_string(luckyCoin)); });
  uimap.at("Button_challenge").onTap([this] { challenge(); });
  uimap.at("Node_armature_player").setScale({-1, 1});  // turns towards the boss
  std::vector<const Record*> team;
  for (const auto& [id, member] : ConfigData::table("st_invader")) team.push_back(&member);
  growList(uimap.at<ScrollView>("ScrollView_teamList"), "StrategyUIall/StrategyUIView_Invade_playerListItem",
           team.size(), memberStep, [&](Node& row, size_t i) {
             fill(row, "Image_headIcon", headPicture(team[i]->whole("icon_id"), "touxiangRound"));
             fill(row, "Text_damageOutput_N", modeText("bossDamage", {team[i]->text("damage")}));
             writeName(row, "Text_playerName_N", team[i]->text("name"));
             fill(row, "Text_playerLevel_N", "Lv." + team[i]->text("level"));
             fill(row, "Text_serverName_N", modeText("server", {team[i]->text("server")}));
           });
  follow([this] { showTeam(); });
  fill(*uimap.root, "LoadingBar_BOSS_HP", lifeLeft());
}

void InvadeLayer::showTeam() {
  bool signedUp = player().has("invasion_signed"), rolled = player().has("invasion_roll");
  uimap.at("Node_signUp").setVisible(!signedUp);
  uimap.at("Node_playerInfo").setVisible(signedUp);
  uimap.at("ScrollView_teamList").setVisible(signedUp);
  uimap.at("Button_roll").setVisible(!rolled);
  uimap.at("Button_luckyCoin").setVisible(rolled && player().whole("invasion_roll") <= othersBest);
  std::string points = rolled ? modeText("rolled", {player().text("invasion_roll")}) : modeText("notRolled");
  fill(*uimap.root, "Text_rollPoint_N", points);
  fill(*uimap.root, "Text_myRoll_N", points);
  fill(*uimap.root, "Text_luckyCoinAmount_N", std::to_string(RoleData::get().amount(luckyCoin)));
  fill(*uimap.root, "Node_playerInfo.Text_damageOutput_N",
       modeText("bossDamage", {player().text("invasion_score")}));
}

void InvadeLayer::signUp() {
  player().set("invasion_signed", 1);
  MoveMessage::show(modeText("signedUp"));
  showTeam();
}

// The first throw is free, further ones cost a lucky coin.
void InvadeLayer::roll(bool again) {
  Node& dice = uimap.at("TX_Invade_dice");
  if (dice.visible()) return;
  if (!player().has("invasion_signed")) return MoveMessage::show(modeText("signUpFirst"));
  if (again) {
    if (RoleData::get().amount(luckyCoin) == 0) return openWindow("ItemEarn " + std::to_string(luckyCoin));
    RoleData::get().gain(luckyCoin, -1);
  }
  static std::mt19937 engine(std::random_device{}());
  int points = std::uniform_int_distribution(1, 100)(engine);
  dice.setVisible(true);
  tween(
      dice, throwing, [](float) {},
      [this, &dice, points] {
        dice.setVisible(false);
        settleRoll(points);
      });
}

void InvadeLayer::settleRoll(int points) {
  player().set("invasion_roll", std::max(points, player().whole("invasion_roll")));
  showTeam();
  if (points <= othersBest)
    return MoveMessage::show(modeText("rollLost", {std::to_string(points), std::to_string(othersBest)}));
  Node& won = uimap.at("TX_Invade_luckyCoin");
  won.setVisible(true);
  dynamic_cast<Armature&>(won).play("success", false, [&won] { won.setVisible(false); });
  giveRewards({{loot, 1}});
}

void InvadeLayer::challenge() {
  if (!player().has("invasion_signed")) return MoveMessage::show(modeText("signUpFirst"));
  duel(battle, boss, [this](FIGHTRESULT, const BattleLogic& logic) {
    auto damage = static_cast<double>(logic.ownDamage());
    int trophies = static_cast<int>(damage / 400);
    player().set("invasion_score", player().number("invasion_score") + damage);
    RoleData::get().gain(trophy, trophies);
    train(player(), experience);
    fill(*uimap.root, "LoadingBar_BOSS_HP", lifeLeft());
    return modeWindow("Invade_fightResult",
                      {{"Text_ExpNumber", "+" + std::to_string(experience)},
                       {"Text_damage_N", modeText("damage", {std::to_string(logic.ownDamage())})},
                       {"Text_fightPoint_N", std::to_string(trophies)},
                       {"LoadingBar_BOSS_HP", lifeLeft()}});
  });
}
