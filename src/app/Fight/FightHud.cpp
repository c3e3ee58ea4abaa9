/*
 * Keeps the battle screen's bars, cards and numbers in step with the battle, and passes the
 * player's taps on to it as requests. begin fits the screen to a battle that has been set up,
 * place spreads the parts over the display, and show reads the present state. show writes texts at
 * once but gives bars only a goal in goals_, towards which advance moves them a little each frame.
 * The boss's life takes a way of its own through bossLife_, counted in strips. The cards point at
 * the battle's fighters, so begin has to run again for another battle.
 */
#include "app/Fight/FightHud.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <utility>

#include "app/Fight/Battlefield.h"
#include "app/shared/KQutil.h"
#include "app/shared/Pieces.h"
#include "app/shared/Tips.h"
#include "engine/nodes/Armature.h"
#include "engine/nodes/Button.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Picture.h"
#include "fight/Strike.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/RoleData.h"

namespace {

// At this speed a full bar takes 100 / 160, about 0.63 seconds, to empty.
constexpr float glide = 160;        // percent a second that a bar moves
constexpr float stripGlide = 6;     // boss life strips a second
constexpr float comboShown = 1.6f;  // seconds after the last hit
constexpr float cardStep = 136, cardWidth = 150;
constexpr float cornerWidth = 80, lifeWidth = 334, lifeHeight = 268;
constexpr Vec2 damagePlace = {-284, -24}, goldPlace = {-409, -24};  // under the boss's life, beside his anger
constexpr Vec2 supportPlace = {75, 168};                            // over the curse button
constexpr Colour off = {120, 120, 140}, fallen = {90, 90, 100};

// Moves by at most one step in either direction and never past the goal: with a step of 8, 50 on
// its way to 100 becomes 58, and 97 becomes 100.
float towards(float value, float goal, float step) {
  return value < goal ? std::min(goal, value + step) : std::max(goal, value - step);
}

std::string roundHead(int face) {
  return headPicture(face, "touxiangRound");
}

// The strips' colours take turns, the topmost one wears the first.
std::string stripImage(int strip, const Fighter& boss) {
  char file[64];
  // With 12 strips the twelfth wears picture 1, the eleventh picture 2, and the second picture 1
  // again, as 10 % 10 + 1. The maximum keeps the number from going below 1.
  std::snprintf(file, sizeof file, "UI/zhandouUI/boss_life_progressBar%02d.png",
                std::max(0, boss.unit.boss->boss_hp_strip - strip) % 10 + 1);
  return file;
}

// Three strips left with the top one half worn give 2.5. Death is a case of its own and gives a
// plain 0.
float stripsOf(const Fighter& boss) {
  return boss.life == 0
             ? 0
             : static_cast<float>(boss.stripsLeft() - 1) + static_cast<float>(boss.stripPercent()) / 100;
}

}  // namespace

// The player's life bar is taken from a map of its own group, because the cards have a bar of the
// same name.
FightHud::FightHud(const Layout& screen, BattleLogic& battle)
    : screen_(screen),
      battle_(battle),
      ownLife_(
          KQutil::createMap(screen.at("Node_playerLife")).at<ProgressBar>("LoadingBar_life_ProgressBar")) {
  for (const char* number : {"1", "2", "3", "4", "5"})
    addCard(screen.at("ProjectNode_servant" + std::string(number)));
  for (auto [panel, place] : {std::pair{"Node_bossBattle", damagePlace}, {"Node_goldBattle", goldPlace}}) {
    KQutil::changeParent(screen.at(panel), screen.at("Node_boss"));  // which keeps to the display's edge
    // Set after the change of parent, since the place is measured from the new one.
    screen.at(panel).setPosition(place);
  }
  Node& combo = screen.at("Node_continueHit");
  combo.setPosition(combo.position() + Vec2{0, 42});  // above the fighters
  support_ = KQutil::createSceneNode("FightUIall/FightUIView_skill");
  support_.root->setPosition(supportPlace);
  screen.at("Button_lingzhou").add(support_.root);
  for (const char* number : {"1", "2", "3"})
    tellSkillWhileHeld(support_.at("Image_baseMap_0" + std::string(number)),
                       Language::text("fight", "gauge" + std::string(number)),
                       Language::text("fight", "gaugeText" + std::string(number)));
  screen.at("Button_lingzhou").onTap([this] {
    // Who watches is turned away before the battle is asked. An accepted request shows at once and
    // does not wait for the next event.
    if (!watched_ && battle_.askCurse()) show();
  });
  screen.at("Button_autoFight").onTap([this] {
    setAuto(!automatic_);
    // Saved here and not in setAuto, so a battle that begins automatically by its type leaves the
    // player's own choice as it was.
    RoleData::get().player_info.set("fight_auto", automatic_ ? 1.0 : 0.0);
  });
  // No battle has them.
  for (const char* name : {"Node_boss_blue_01", "Node_boss_blue_02", "Node_boss_red", "jinyong"})
    screen.at(name).setVisible(false);
}

void FightHud::addCard(Node& card) {
  // Holds the index the card is about to get, not a reference, because cards_ may move its
  // elements when it grows.
  card.at("Panel_touch").onTap([this, i = cards_.size()] {
    if (!watched_ && battle_.askBigSkill(cards_[i].servant->unit.id)) show();
  });
  cards_.push_back({KQutil::createMap(card)});
}

void FightHud::setAuto(bool on) {
  automatic_ = on;
  battle_.setAuto(on);
  screen_.at("Button_autoFight").setColour(on ? Colour{} : off);
}

// A team's own icon goes first, then the face of its first fighter; 0 is left for a side without
// fighters.
int FightHud::headOf(const BattleSide& team, int side) const {
  if (team.icon_id != 0) return team.icon_id;
  for (const Fighter& fighter : battle_.fighters())
    if (fighter.side == side) return faceOf(fighter);
  return 0;
}

// Looked up at each call, and null in a battle without one; callers use that to tell the two kinds
// of battle apart.
const Fighter* FightHud::boss() const {
  const std::vector<Fighter>& all = battle_.fighters();
  auto found = std::find_if(all.begin(), all.end(),
                            [](const Fighter& fighter) { return fighter.unit.boss.has_value(); });
  return found == all.end() ? nullptr : &*found;
}

void FightHud::begin(const BattleRecord& record, bool watched) {
  watched_ = watched;
  const Fighter* boss = this->boss();
  screen_.at("Node_boss").setVisible(boss);
  // Needed before the panels are chosen and before show, which divides by it.
  damageForGold_ = ConfigData::get("st_fight", record.field).whole("damage_for_gold");
  screen_.at("Node_bossBattle").setVisible(boss && !damageForGold_);
  screen_.at("Node_goldBattle").setVisible(damageForGold_);
  screen_.at("Node_playerLife").setVisible(!boss);
  screen_.at("Node_enemyLife").setVisible(!boss);
  auto& coming = screen_.at<Armature>("BOSS");
  // The banner shows only if there is a boss and its animation starts, and it hides itself at the
  // end. The fight layer holds its moves back while it is visible, so it must not stay on without
  // playing.
  coming.setVisible(boss && coming.play("BOSS", false, [&coming] { coming.setVisible(false); }));
  if (boss) {
    screen_.at<Picture>("Image_bossHeadIcon").setImage(headPicture(faceOf(*boss)));
    // Set directly, so that the boss starts at his true life instead of gliding there.
    bossLife_ = stripsOf(*boss);
    showBossLife(*boss);
  }
  screen_.at<Picture>("Image_playerHeadIcon").setImage(roundHead(headOf(record.own, 0)));
  screen_.at<Picture>("Image_enemyHeadIcon").setImage(roundHead(headOf(record.enemy, 1)));
  fillCards();
  screen_.at("Button_autoFight").setVisible(!watched);
  if (!watched)
    setAuto(record.type == FIGHTTYPE::AUTO || RoleData::get().player_info.whole("fight_auto") == 1);
  showCombo(0);
  show();
  // show has just set the goals; a new battle's bars jump to them, while later changes glide.
  for (auto& [bar, percent] : goals_) bar->setPercent(percent);
}

void FightHud::place(float width) {
  // Moves the life groups inwards on a narrow display: a width of 1136 gives 568 - 80 - 167 = 321,
  // while 1400 would give 453 and stays at 342.
  float x = std::min(342.0f, width / 2 - cornerWidth - lifeWidth / 2);
  screen_.at("Node_playerLife").setPosition({-x, lifeHeight});
  screen_.at("Node_enemyLife").setPosition({x, lifeHeight});

  const Node &curse = screen_.at("Button_lingzhou"), &automatic = screen_.at("Button_autoFight");
  const float left = curse.position().x + curse.size().width / 2;
  const float right = automatic.position().x - automatic.size().width / 2;
  // The cards move closer together when the room between the buttons is short. There must be at
  // least two of them, which the constructor's five ensure.
  const float step = std::min(cardStep, (right - left - cardWidth) / static_cast<float>(cards_.size() - 1));
  const float reach = (static_cast<float>(cards_.size() - 1) * step + cardWidth) / 2;
  // The row stays in the middle of the display unless a button is in the way. With left -300,
  // right 400 and five cards the reach is 347, so the middle may lie between 47 and 53 and becomes
  // 47. The maximum keeps the upper bound from falling below the lower one, which clamp does not
  // allow.
  const float middle = std::clamp(0.0f, left + reach, std::max(left + reach, right - reach));
  for (size_t i = 0; i < cards_.size(); ++i) {
    Node& card = *cards_[i].map.root;
    card.setPosition({middle - reach + cardWidth / 2 + step * static_cast<float>(i), card.position().y});
  }
}

// The servants take the cards in the order of their positions, around the middle.
void FightHud::fillCards() {
  std::vector<const Fighter*> servants;
  for (const Fighter& fighter : battle_.fighters())
    if (fighter.side == 0) servants.push_back(&fighter);
  std::sort(servants.begin(), servants.end(),
            [](const Fighter* a, const Fighter* b) { return a->unit.id < b->unit.id; });
  while (cards_.size() < servants.size()) {  // six only stand in test battles
    const Node& last = *cards_.back().map.root;
    Node* card = last.parent()->add(KQutil::createSceneNode("FightUIall/FightUIView_servant").root);
    // Lies on the last card for now; place must follow to spread them.
    card->setPosition(last.position());
    addCard(*card);
  }
  // Three servants on five cards leave one free on either side; two take the second and third
  // card.
  size_t first = (cards_.size() - servants.size()) / 2;
  for (size_t i = 0; i < cards_.size(); ++i) {
    Card& card = cards_[i];
    card.servant = i >= first && i - first < servants.size() ? servants[i - first] : nullptr;
    card.map.root->setVisible(card.servant);
    if (card.servant) showHead(card.map.at("ProjectNode_servant"), faceOf(*card.servant));
  }
}

void FightHud::show() {
  // Before the first round the battle's count may still be 0, but the screen starts at 1.
  screen_.at<AtlasLabel>("AtlasLabel_Times")
      .setText(std::to_string(std::max(1, battle_.round())) + "/" + std::to_string(BattleLogic::mostRounds));
  goals_[&ownLife_] = static_cast<float>(battle_.lifePercent(0));
  goals_[&screen_.at<ProgressBar>("LoadingBar_enemy_ProgressBar")] =
      static_cast<float>(battle_.lifePercent(1));
  screen_.at("Image_black01").setVisible(battle_.lifePercent(0) == 0);
  screen_.at("Image_black02").setVisible(battle_.lifePercent(1) == 0);
  for (const Card& card : cards_)
    if (card.servant) showCard(card);
  if (const Fighter* boss = this->boss()) {
    goals_[&screen_.at<ProgressBar>("LoadingBar_bossAngry")] = static_cast<float>(boss->angerPercent());
    screen_.at("Image_angryFull").setVisible(boss->angerPercent() == 100);
    screen_.at<Label>("Text_bossBattleHurt_N").setText(std::to_string(battle_.ownDamage()));
  }
  if (damageForGold_) {
    screen_.at<Label>("Text_hurt_N").setText(std::to_string(battle_.ownDamage()));
    // Whole coins only: at 100 damage a coin, 1050 damage shows 10. A rate of 0 never gets here.
    screen_.at<Label>("Text_goldCoin_N").setText(std::to_string(battle_.ownDamage() / damageForGold_));
  }
  size_t place = 0;
  // The order of these names must match that of supportPercents.
  for (const char* bar : {"LoadingBar_ice", "LoadingBar_fire", "LoadingBar_lightning"})
    goals_[&support_.at<ProgressBar>(bar)] = static_cast<float>(battle_.supportPercents()[place++]);
  screen_.at("Node_lingzhou").setVisible(battle_.curseReady());
  screen_.at<Button>("Button_lingzhou").setEnabled(battle_.curseReady());
}

void FightHud::showCard(const Card& card) {
  const Fighter& servant = *card.servant;
  // Full anger is not enough, the servant must also be standing; both glowing effects follow this.
  bool ready = servant.standing() && servant.anger == Fighter::fullAnger;
  goals_[&card.map.at<ProgressBar>("LoadingBar_life_ProgressBar")] =
      static_cast<float>(servant.lifePercent());
  goals_[&card.map.at<ProgressBar>("LoadingBar_skill_ProgressBar")] =
      static_cast<float>(servant.angerPercent());
  card.map.at("Image_fazhen_02").setVisible(ready);
  card.map.at("TX_angry").setVisible(ready);
  card.map.at("Image_selected").setVisible(servant.asked);
  card.map.at("ProjectNode_servant").setColour(servant.life > 0 ? Colour{} : fallen);
}

void FightHud::showCombo(int combo) {
  screen_.at("Node_continueHit").setVisible(combo > 1);
  // A single hit is no combo. Anything higher starts the display time afresh, so a running series
  // stays visible.
  if (combo <= 1) return;
  comboLeft_ = comboShown;
  screen_.at<AtlasLabel>("AtlasLabel_hitNumber").setText(std::to_string(combo));
  screen_.at<AtlasLabel>("AtlasLabel_damageTimes").setText(std::to_string(comboPower(combo)));
}

void FightHud::advance(float seconds) {
  for (auto& [bar, percent] : goals_) bar->setPercent(towards(bar->percent(), percent, glide * seconds));
  // The time is counted down only while some is left, so the combo is hidden once, when it runs
  // out.
  if (comboLeft_ > 0 && (comboLeft_ -= seconds) <= 0) showCombo(0);
  if (const Fighter* boss = this->boss()) {
    // Keeps the value from before the step, so that pictures and texts are set only while the life
    // is moving.
    float before = std::exchange(bossLife_, towards(bossLife_, stripsOf(*boss), stripGlide * seconds));
    if (bossLife_ != before) showBossLife(*boss);
  }
}

// The strip that is being worn down lies over the next one.
void FightHud::showBossLife(const Fighter& boss) {
  // At 2.5 the third strip is on top and filled to 50 percent, at exactly 3 it is full. At 0 the
  // formula would give a full strip, hence the correction below.
  int strip = static_cast<int>(std::ceil(bossLife_));
  auto& top = screen_.at<ProgressBar>("LoadingBar_bossLife");
  top.setImage(stripImage(strip, boss));
  top.setPercent(100 * (bossLife_ - static_cast<float>(strip - 1)));
  if (strip == 0) top.setPercent(0);
  screen_.at("Image_nextLife").setVisible(strip > 1);
  if (strip > 1) screen_.at<Picture>("Image_nextLife").setImage(stripImage(strip - 1, boss));
  screen_.at<AtlasLabel>("AtlasLabel_bloodNumber_X").setText("." + std::to_string(strip));
}
