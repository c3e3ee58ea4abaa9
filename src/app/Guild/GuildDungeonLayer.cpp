#include "app/Guild/GuildDungeonLayer.h"

#include <set>

#include "app/Fight/battle.h"
#include "app/KQutil.h"
#include "app/shared/MoveMessage.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "app/shared/showClaim.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr int attempts = 2;  // a day
constexpr int coin = 39911;
constexpr float rowStep = 116;
constexpr int firstLevel = 30;  // of the foes, before the first invasion
const std::string guards = "6011 6024 6015 ";
constexpr int soldierGold = 2000, eliteGold = 5000, bossGold = 12000;
constexpr int soldier = 6033, boss = 6016;  // who leads the foes
constexpr int elites[] = {6022, 6014, 6011, 6009, 6019, 6007};
constexpr float soldierHeight = 135, eliteHeight = 145, bossHeight = 210;

// Of this session.
int attemptsUsed = 0;
std::set<std::string> defeated = {"ProjectNode_elite_01", "ProjectNode_elite_03"};

std::string say(const char* name, std::initializer_list<std::string> values = {}) {
  return Language::text("guild", name, values);
}

}  // namespace

GuildDungeonLayer::GuildDungeonLayer() : ScreenLayer("AssociationUIall/AssociationUIView_copy") {
  uimap.at("Button_soldier").onTap([this] { fight("ProjectNode_soldier", soldier, soldierGold); });
  uimap.at("Button_boss").onTap([this] { fight("ProjectNode_boss", boss, bossGold); });
  showFigure(uimap.at("Node_soldierArmature"), soldier, soldierHeight);
  showFigure(uimap.at("Node_bossArmature"), boss, bossHeight);
  for (size_t i = 0; i < std::size(elites); ++i) {
    std::string foe = "ProjectNode_elite_0" + std::to_string(i + 1);
    Layout map = KQutil::createMap(uimap.at(foe));
    map.at("Button_elite").onTap([this, foe, i] { fight(foe, elites[i], eliteGold); });
    showFigure(map.at("Node_eliteArmature"), elites[i], eliteHeight);
  }
  std::vector<const Record*> steps = Tasks::ofKind("boss");
  growList(uimap.at<ScrollView>("ScrollView_reward"), "AssociationUIall/AssociationUIView_copy_rewardItem",
           steps.size(), rowStep, [&](Node& row, size_t i) {
             const Record& step = *steps[i];
             fill(row, "Text_boss_level", say("bossLevel", {step.text("need")}));
             fill(row, "Text_boss_levelNeeded", "-");
             fill(row, "ProjectNode_reward_01", step.text("reward1"));
             fill(row, "ProjectNode_reward_02", step.text("reward2"));
             fill(row, "ProjectNode_reward_03", step.text("reward3"));
             showClaim(row, step);
           });
  updateContent();
}

void GuildDungeonLayer::fight(const std::string& foe, int leader, int gold) {
  if (defeated.contains(foe)) return MoveMessage::show(say("defeated"));
  if (attemptsUsed == attempts) return MoveMessage::show(say("noAttempts"));
  ++attemptsUsed;
  const bool last = leader == boss;
  Record foes;
  foes.set("foes", guards + std::to_string(leader));
  foes.set("level", firstLevel + RoleData::get().player_info.whole("invade_level"));
  if (last) foes.set("boss", boss);
  beginBattle(Battles::against(foes), [this, foe, gold, last](const BattleResult& result) {
    if (!result.won) return defeat(result);
    auto window = makeWindow("AssociationUIall/AssociationUIView_copy_fightResult");
    Record& player = RoleData::get().player_info;
    if (foe != "ProjectNode_soldier") defeated.insert(foe);  // there are always more of them
    if (last) player.set("invade_level", player.number("invade_level") + 1);
    RoleData::get().change("gold", gold);
    fill(*window->uimap.root, "Image_master", withPlayerValues("UI/icon/lihui/{icon_id}.png"));
    fill(*window->uimap.root, "Text_coin_N", "+" + std::to_string(gold));
    updateContent();
    return window;
  });
  updateContent();
}

void GuildDungeonLayer::updateContent() {
  Node& root = *uimap.root;
  fill(root, "Text_challengeTimes",
       say("attempts", {std::to_string(attempts - attemptsUsed), std::to_string(attempts)}));
  fill(root, "Text_invadeLevel", say("invadeLevel", {RoleData::get().player_info.text("invade_level")}));
  fill(root, "Text_associationCoinNumber", "x" + std::to_string(RoleData::get().amount(coin)));
  for (const NodePtr& foe : root.children()) {
    const bool fallen = defeated.contains(foe->name());
    if (Node* stone = foe->child("TX_association_tombstone")) stone->setVisible(fallen);
    for (const char* figure : {"Node_eliteArmature", "Node_bossArmature"})
      if (Node* place = foe->child(figure)) place->setVisible(!fallen);
  }
}
