/*
 * Shows the foes of the guild's dungeon as figures on a map and starts battles against them. The
 * constructor ties each row of the table "st_guild_foe" to its node, button and figure once;
 * `updateContent` then repaints what changes: tries, level, coins, fallen foes and the list of
 * rewards. A tap leads through `fight`, which asks for entry, to the battle, and its ending
 * settles the result before a window is chosen.
 */
#include "app/Guild/GuildDungeonLayer.h"

#include "app/Fight/battle.h"
#include "app/shared/KQutil.h"
#include "app/shared/Windows.h"
#include "app/shared/growList.h"
#include "app/shared/showClaim.h"
#include "game/ConfigData.h"
#include "game/GuildDungeon.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

constexpr int coin = 39911;
constexpr float rowStep = 116;

struct Look {
  const char *kind, *button, *figure;
  float height;
};
constexpr Look looks[] = {{"soldier", "Button_soldier", "Node_soldierArmature", 135},
                          {"elite", "Button_elite", "Node_eliteArmature", 145},
                          {"boss", "Button_boss", "Node_bossArmature", 210}};

// A kind not listed is treated as a soldier, so each row gets some button and figure.
const Look& lookOf(const Record& foe) {
  for (const Look& look : looks)
    if (foe.text("kind") == look.kind) return look;
  return looks[0];
}

std::string say(const char* name, std::initializer_list<std::string> values = {}) {
  return Language::text("guild", name, values);
}

void fillRewards(Node& root, const Record& row) {
  // The row's "reward1" goes into "ProjectNode_reward_01", and so on up to 3.
  for (const char* number : {"1", "2", "3"})
    fill(root, std::string("ProjectNode_reward_0") + number, row.text(std::string("reward") + number));
}

std::shared_ptr<UILayer> end(const Record& foe, const BattleResult& result) {
  // Comes first, so that a lost battle is settled as well; the gold is shown only after a victory.
  const int gold = GuildDungeon::settle(foe, result);
  if (!result.won) return defeat(result);
  auto window = makeWindow("AssociationUIall/AssociationUIView_copy_fightResult");
  // Without a master in the lineup, 0, the window keeps the picture it was built with.
  if (const int master = RoleData::get().lineup().whole("master"))
    fill(*window->uimap.root, "Image_master", "UI/icon/lihui/" + std::to_string(master) + ".png");
  fill(*window->uimap.root, "Text_coin_N", "+" + std::to_string(gold));
  return window;
}

}  // namespace

GuildDungeonLayer::GuildDungeonLayer() : ScreenLayer("AssociationUIall/AssociationUIView_copy") {
  for (const auto& [id, foe] : ConfigData::table("st_guild_foe")) {
    Layout map = KQutil::createMap(uimap.at(foe.text("node")));
    // Captured by reference, here and in the battle's two functions, so the table's rows must stay
    // in place as long as these can run.
    map.at(lookOf(foe).button).onTap([&foe = foe] { fight(foe); });
    showFigure(map.at(lookOf(foe).figure), foe.whole("look"), lookOf(foe).height);
    if (foe.text("kind") != "elite") continue;
    // All elites bring the same. `fill` would show the icons before their panel is opened.
    for (int i = 0; const Reward& reward : rewardsOf(foe))
      showItem(uimap.at("ProjectNode_reward_0" + std::to_string(++i)), reward.item,
               {.amount = reward.amount});
  }
  uimap.at<ScrollView>("ScrollView_reward").setClips(true);
  uimap.at("Image_baseMap_09").setTouch(true);  // a tap on the open panel strikes no foe below it
  follow([this] { updateContent(); });
}

void GuildDungeonLayer::fight(const Record& foe) {
  // Without entry nothing opens. Fighting again comes through here too, so it asks for entry each
  // time.
  if (!GuildDungeon::enter(foe)) return;
  beginBattle(
      GuildDungeon::battle(foe), [&foe](const BattleResult& result) { return end(foe, result); },
      [&foe] { fight(foe); });
}

void GuildDungeonLayer::updateContent() {
  Node& root = *uimap.root;
  fill(root, "Text_challengeTimes",
       say("attempts", {std::to_string(GuildDungeon::triesLeft()), std::to_string(GuildDungeon::tries)}));
  fill(root, "Text_invadeLevel", say("invadeLevel", {std::to_string(GuildDungeon::level())}));
  fill(root, "Text_associationCoinNumber", "x" + std::to_string(RoleData::get().amount(coin)));
  for (const auto& [id, foe] : ConfigData::table("st_guild_foe")) {
    const bool fallen = GuildDungeon::fallen(foe);
    Layout map = KQutil::createMap(uimap.at(foe.text("node")));
    map.at(lookOf(foe).figure).setVisible(!fallen);
    // Soldiers are left out, so the stone is looked up only on the nodes of other kinds.
    if (foe.text("kind") != "soldier") map.at("TX_association_tombstone").setVisible(fallen);
  }
  const std::vector<const Record*> steps = Tasks::ofKind("boss");
  growList(uimap.at<ScrollView>("ScrollView_reward"), "AssociationUIall/AssociationUIView_copy_rewardItem",
           steps.size(), rowStep, [&](Node& row, size_t i) {
             const Record& step = *steps[i];
             fill(row, "Text_boss_level", say("bossLevel", {step.text("need")}));
             fill(row, "Text_boss_levelNeeded", "-");
             fillRewards(row, step);
             showClaim(row, step);
           });
}
