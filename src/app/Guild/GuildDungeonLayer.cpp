#include "app/Guild/GuildDungeonLayer.h"

#include <set>

#include "app/Fight/fightFor.h"
#include "app/KQutil.h"
#include "app/Language.h"
#include "app/MoveMessage.h"
#include "app/RoleData.h"
#include "app/Task/Tasks.h"
#include "app/growList.h"

namespace {

constexpr int attempts = 2;  // a day
constexpr int coin = 39911;
constexpr float rowStep = 116;

// Of this session.
int attemptsUsed = 0;
std::set<std::string> defeated = {"ProjectNode_elite_01", "ProjectNode_elite_03"};

std::string say(const char* name, std::initializer_list<std::string> values = {}) {
  return Language::text("guild", name, values);
}

}  // namespace

GuildDungeonLayer::GuildDungeonLayer() : ScreenLayer("AssociationUIall/AssociationUIView_copy") {
  wireFoe("ProjectNode_soldier", "Button_soldier", "1");
  for (int i = 1; i <= 6; ++i) wireFoe("ProjectNode_elite_0" + std::to_string(i), "Button_elite", "1");
  wireFoe("ProjectNode_boss", "Button_boss", "2");
  std::vector<const Record*> steps = Tasks::ofKind("boss");
  growList(uimap.at<ScrollView>("ScrollView_reward"), "AssociationUIall/AssociationUIView_copy_rewardItem",
           steps.size(), rowStep, [&](Node& row, size_t i) {
             const Record& step = *steps[i];
             fill(row, "Text_boss_level", say("bossLevel", {step.text("need")}));
             fill(row, "Text_boss_levelNeeded", "-");
             fill(row, "ProjectNode_reward_01", step.text("reward1"));
             fill(row, "ProjectNode_reward_02", step.text("reward2"));
             fill(row, "ProjectNode_reward_03", step.text("reward3"));
             Tasks::showClaim(row, step);
           });
  updateContent();
}

void GuildDungeonLayer::wireFoe(const std::string& foe, const std::string& button, const std::string& id) {
  KQutil::createMap(uimap.at(foe)).at(button).onTap([this, foe, id] { fight(foe, id); });
}

void GuildDungeonLayer::fight(const std::string& foe, const std::string& id) {
  if (defeated.contains(foe)) return MoveMessage::show(say("defeated"));
  if (attemptsUsed == attempts) return MoveMessage::show(say("noAttempts"));
  ++attemptsUsed;
  fightFor(id, [this, foe] {
    Record& player = RoleData::get().player_info;
    if (foe != "ProjectNode_soldier") defeated.insert(foe);  // there are always more of them
    if (foe == "ProjectNode_boss") player.set("invade_level", player.number("invade_level") + 1);
    updateContent();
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
    if (Node* stone = foe->child("TX_association_tombstone"))
      stone->setVisible(defeated.contains(foe->name()));
  }
}
