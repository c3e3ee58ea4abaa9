/*
 * Fights a battle in steps over one list of fighters, sorted by turn order, and two `Side`
 * records. `InitBattle` fills them; after that each `Update` that finds the battle undecided
 * performs one curse, the opening of a round or one fighter's turn, then judges the sides. Actions
 * run through `use`, which aims and passes each target to `hit` or `heal`; these change the
 * fighters and statistics and report through `tell`. Player orders are kept with their step
 * number, so that `begin` can replay them against the same seed and random sequence.
 */
#include "fight/BattleLogic.h"

#include <algorithm>
#include <filesystem>
#include <iostream>
#include <stdexcept>
#include <tuple>
#include <utility>

#include "fight/Aim.h"
#include "fight/BattleData.h"
#include "fight/Strike.h"

namespace {

constexpr int turnAnger = 250;
constexpr int hitAnger = 60;
constexpr int mostExtraStrikes = 2;
constexpr int largest = 1'000'000'000;  // leaves the arithmetic room for any record

SkillSlot makeSlot(const BattleData& data, SkillPair pair) {
  return {.skill = data.skill(pair.skill_id), .level = std::clamp(pair.skill_level, 1, 999)};
}

// The range is tested before the index is used, and `exchange` marks a position while telling
// whether it was taken. Called once for each side, so both sides may use the same positions.
void checkPositions(const std::vector<BattleUnit>& units) {
  std::array<bool, 7> taken{};
  for (const BattleUnit& unit : units)
    if (unit.id < 1 || unit.id > 6 || std::exchange(taken[unit.id], true))
      throw std::invalid_argument("a unit's position in battle, " + std::to_string(unit.id) +
                                  ", is taken or not from 1 to 6");
}

Fighter makeFighter(const BattleData& data, int side, const BattleUnit& unit) {
  Fighter fighter;
  fighter.side = side;
  fighter.unit = unit;
  for (int& value : fighter.unit.attr) value = std::clamp(value, 0, largest);
  fighter.life = std::clamp(unit.cur_hp, 0, largest);
  // Covers life above HP and is at least 1: `cur_hp` 1500 with HP 1000 gives 1500. `lifePercent`
  // thus stays within 100 and has a divisor.
  fighter.fullLife = std::max({1, fighter.life, fighter.unit.attr[ATTRTYPE::HP]});
  fighter.anger = std::clamp(unit.cur_anger, 0, Fighter::fullAnger);
  // Only a unit with an `exeunt` can start absent; `beginRound` and `enter` rely on that when they
  // read it unchecked.
  fighter.present = !unit.exeunt || unit.exeunt->debut <= 1;
  fighter.normal = makeSlot(data, unit.normal_skill);
  fighter.big = makeSlot(data, unit.s_skill);
  if (unit.f_skill) fighter.super = makeSlot(data, *unit.f_skill);
  for (const SkillPair pair : unit.skills) fighter.skills.push_back(makeSlot(data, pair));
  return fighter;
}

}  // namespace

void BattleLogic::LogSwitch(const std::string& folder, const std::string& file) {
  log_ = std::make_unique<BattleLog>(file.empty() ? "" : (std::filesystem::path(folder) / file).string());
}

void BattleLogic::InitBattle(const std::vector<BattleUnit>& ownUnits,
                             const std::optional<BattleMaster>& ownMaster,
                             const std::optional<BattleHolySoul>& ownSoul,
                             const std::vector<BattleUnit>& enemyUnits,
                             const std::optional<BattleMaster>& enemyMaster,
                             const std::optional<BattleHolySoul>& enemySoul, FIGHTTYPE type, int seed,
                             FIGHTMODE mode) {
  // The checks and the loading of the table come before the first change, so an exception from
  // them leaves the former battle as it was.
  checkPositions(ownUnits);
  checkPositions(enemyUnits);
  const std::shared_ptr<const BattleData> data = battleData();
  fighters_.clear();
  events_.clear();
  setUp(*data, 0, ownUnits, ownMaster, ownSoul);
  setUp(*data, 1, enemyUnits, enemyMaster, enemySoul);
  // Has to follow `setUp`, which resets the whole `Side`. The enemy keeps the default and is
  // automatic.
  sides_[0].automatic = type == FIGHTTYPE::AUTO;
  // The fastest come first; at equal speed the own side precedes the enemy, then the lower
  // position. Positions are distinct within a side, so no two fighters tie and a replay gets the
  // same order.
  std::sort(fighters_.begin(), fighters_.end(), [](const Fighter& a, const Fighter& b) {
    return std::tuple(-a.unit.attr[ATTRTYPE::SPEED], a.side, a.unit.id) <
           std::tuple(-b.unit.attr[ATTRTYPE::SPEED], b.side, b.unit.id);
  });
  // Looks like a finished round, so that the first `Update` begins round 1.
  next_ = fighters_.size();
  round_ = 0;
  mode_ = mode;
  result_ = FIGHTRESULT::PASS;
  random_ = Random(static_cast<std::uint64_t>(seed));
  step_ = 0;
  planned_.clear();
  record_ = {.own = {ownUnits, ownMaster, ownSoul},
             .enemy = {enemyUnits, enemyMaster, enemySoul},
             .type = type,
             .mode = mode,
             .seed = seed};
  if (log_) log_->add("battle " + std::to_string(seed));
}

void BattleLogic::begin(const BattleRecord& record) {
  const auto& [own, enemy] = std::tie(record.own, record.enemy);
  InitBattle(own.units, own.master, own.holySoul, enemy.units, enemy.master, enemy.holySoul, record.type,
             record.seed, record.mode);
  // Brings back what `InitBattle` was not given, such as the names and the field. The orders move
  // to `planned_`, and `record_` starts without any, because following them records them afresh;
  // otherwise they would stand there twice.
  record_ = record;
  planned_ = std::exchange(record_.orders, {});
}

void BattleLogic::setUp(const BattleData& data, int side, const std::vector<BattleUnit>& units,
                        const std::optional<BattleMaster>& master,
                        const std::optional<BattleHolySoul>& soul) {
  for (const BattleUnit& unit : units) fighters_.push_back(makeFighter(data, side, unit));
  Side& own = sides_[side] = {};
  if (master) {
    own.link = master->link;
    own.masterSkill = makeSlot(data, master->normal_skill);
    own.curse = makeSlot(data, master->curse);
  }
  if (soul) {
    own.beginSkill = makeSlot(data, {soul->begin_skill_id, soul->begin_skill_level});
    own.soulSkill = makeSlot(data, {soul->skill_id, soul->skill_level});
  }
}

FIGHTRESULT BattleLogic::Update() {
  events_.clear();
  if (result_ != FIGHTRESULT::PASS) return result_;
  // Only the front is looked at, so orders must be sorted by step. An order given after four
  // updates carries step 4 and is followed at the start of the fifth, before the counter rises, so
  // it is recorded again with the same number.
  while (!planned_.empty() && planned_.front().step <= step_) {
    follow(planned_.front());
    planned_.erase(planned_.begin());
  }
  ++step_;

  // A curse takes a step of its own ahead of the next turn. If both sides have asked, the own side
  // goes first and the enemy's waits for the following step.
  const auto cursing =
      std::find_if(sides_.begin(), sides_.end(), [](const Side& side) { return side.curseAsked; });
  if (cursing != sides_.end()) {
    cursing->curseAsked = false;
    // The curse exists here, since `curseAsked` is only set once `curseReady` has found one.
    support({static_cast<int>(cursing - sides_.begin()), Seat::master}, *cursing->curse);
  } else if (next_ == fighters_.size()) {
    beginRound();
  } else {
    takeTurn(fighters_[next_++]);
  }
  // Judging comes before the fallen are skipped, so a reserve that `judge` brings in still gets a
  // turn this round if its place in the order lies ahead.
  if (result_ == FIGHTRESULT::PASS) judge();
  while (next_ < fighters_.size() && !fighters_[next_].standing()) ++next_;

  if (log_)
    for (const BattleEvent& event : events_) log_->add(toText(event));
  return result_;
}

void BattleLogic::beginRound() {
  // Reached when a round beyond the last would begin, so round 30 is still fought to its end.
  if (round_ == mostRounds) return end(FIGHTRESULT::LOSE);
  // Raised first, because debuts and cool-downs below are compared with the new round.
  ++round_;
  next_ = 0;
  events_.push_back({.kind = BattleEvent::Kind::Round, .amount = round_});
  for (Fighter& fighter : fighters_)
    if (!fighter.present && fighter.unit.exeunt->debut <= round_) enter(fighter);
  for (int side : {0, 1}) {
    Side& own = sides_[side];
    own.combo = 0;
    // The begin skill belongs to round 1 alone; from round 2 on the regular one takes over.
    std::optional<SkillSlot>& soul = round_ == 1 ? own.beginSkill : own.soulSkill;
    if (soul && isReady(*soul)) support({side, Seat::holySoul}, *soul);
    // Only asks: the curse itself is cast by a later `Update`.
    own.curseAsked = own.automatic && curseReady(side);
  }
}

void BattleLogic::takeTurn(Fighter& fighter) {
  const Seat actor{fighter.side, fighter.unit.id};
  Side& own = sides_[fighter.side];
  if (const int recovery = fighter.unit.attr[ATTRTYPE::RECOVERY];
      recovery > 0 && fighter.life < fighter.unit.attr[ATTRTYPE::HP])
    heal({.actor = actor}, fighter, recovery);

  // The request is used up by this turn even if anger has dropped below full since it was made; it
  // does not wait for a later one.
  const bool asked = std::exchange(fighter.asked, false);
  if (fighter.anger == Fighter::fullAnger && (own.automatic || asked)) {
    // Spent before the skill runs, so anger that the skill gives to its own user is kept.
    fighter.anger = 0;
    // A rate of 30 is passed as 300, and all above 100 as 1000. Without a super skill nothing is
    // drawn, which matters to a replay: an additional draw would shift the random sequence.
    const bool super =
        fighter.super && random_.chance(10 * std::min(100, fighter.unit.attr[ATTRTYPE::SUPERSKILL_RATE]));
    use(actor, fighter, super ? *fighter.super : fighter.big);
  } else {
    fighter.addAnger(turnAnger);
    // The first ready skill in the unit's list wins, so their order is their priority. Heals are
    // passed over while nobody on the side is hurt.
    const auto skill = std::find_if(fighter.skills.begin(), fighter.skills.end(), [&](const SkillSlot& slot) {
      return isReady(slot) && (slot.skill.kind != Skill::Kind::Heal || anyoneHurt(fighter.side));
    });
    if (skill != fighter.skills.end()) {
      // Used in round 3 with a cool-down of 2, it is ready again in round 5.
      skill->ready = round_ + skill->skill.cooldown;
      use(actor, fighter, *skill);
    } else {
      // Counts down to 0 inclusive: a value of 0 gives one strike, 5 is cut to 2 and gives three.
      for (int extra = std::min(mostExtraStrikes, fighter.unit.attr[ATTRTYPE::SECOND_ACTION]); extra >= 0;
           --extra)
        use(actor, fighter, fighter.normal);
    }
  }

  // The master acts right after the turn of the servant it is linked to, and therefore at most
  // once a round.
  if (own.masterSkill && isReady(*own.masterSkill) && linked(fighter.side) == &fighter)
    support({fighter.side, Seat::master}, *own.masterSkill);
}

// A side is beaten when nobody stands and nobody is still to come.
void BattleLogic::judge() {
  // The own side is looked at first, so if both are beaten in the same step the battle is lost.
  for (int side : {0, 1}) {
    if (linked(side)) continue;
    // With nobody left standing, all reserves come on at once, whatever their debut.
    for (Fighter& fighter : fighters_)
      if (fighter.side == side && !fighter.present) enter(fighter);
    if (!linked(side)) return end(side == 0 ? FIGHTRESULT::LOSE : FIGHTRESULT::WIN);
  }
}

void BattleLogic::end(FIGHTRESULT result) {
  result_ = result;
  events_.push_back({.kind = BattleEvent::Kind::Over, .actor = {result == FIGHTRESULT::WIN ? 0 : 1, 0}});
}

// The master and the holy soul strike with the strength of the linked servant.
void BattleLogic::support(Seat actor, SkillSlot& slot) {
  Fighter* user = linked(actor.side);
  // With no one to lend strength the skill is not spent and stays ready.
  if (!user) return;
  slot.ready = round_ + slot.skill.cooldown;
  use(actor, *user, slot);
}

void BattleLogic::use(Seat actor, Fighter& user, const SkillSlot& slot) {
  const BattleEvent event{.actor = actor, .skill_id = slot.skill.id};
  for (int i = 0; i < slot.skill.hits; ++i) {
    // Aimed anew for each hit, since the one before may have felled a target. When none is left,
    // the remaining hits lapse.
    const std::vector<Fighter*> targets = aim(fighters_, user, slot.skill.target, random_);
    if (targets.empty()) return;
    // Told only once a target is found, so a skill without one leaves no event.
    if (i == 0) tell(BattleEvent::Kind::Skill, event, user);
    for (Fighter* target : targets) {
      if (slot.skill.kind == Skill::Kind::Heal) {
        // Comes before the heal so that the event shows the new anger.
        target->addAnger(slot.skill.anger);
        heal(event, *target, healing(user, slot));
      } else {
        hit(event, user, *target, slot);
      }
    }
  }
}

void BattleLogic::hit(BattleEvent event, const Fighter& user, Fighter& target, const SkillSlot& slot) {
  Side& own = sides_[user.side];
  BattleStat& stat = own.stats[event.actor.place];
  // Gets the combo as it stood before this blow. Each target counts by itself: a skill that lands
  // on three raises it by 3.
  const Strike blow = strike(user, target, slot, own.combo, mode_, random_);
  if (blow.dodged) {
    own.combo = 0;
    ++stat.missed;
    return tell(BattleEvent::Kind::Dodge, event, target);
  }

  ++own.combo;
  ++stat.hits;
  stat.criticals += blow.critical;
  // Statistics count only the life actually lost: a blow of 500 against 120 life adds 120, while
  // the event shows 500. Both sums must be taken before the life is lowered.
  stat.damage += std::min(blow.damage, target.life);
  sides_[target.side].stats[target.unit.id].taken += std::min(blow.damage, target.life);
  target.life = std::max(0, target.life - blow.damage);
  target.addAnger(hitAnger);
  target.addAnger(slot.skill.anger);

  event.amount = blow.damage;
  event.critical = blow.critical;
  event.blocked = blow.blocked;
  tell(BattleEvent::Kind::Hit, event, target);
  if (target.life == 0) tell(BattleEvent::Kind::Fall, event, target);
}

void BattleLogic::heal(BattleEvent event, Fighter& target, int amount) {
  // HP 1000, life 900 and an amount of 250 restore 100; life already above HP gives 0 and is not
  // cut back. The amount must not be negative, as `clamp` needs its bounds in order.
  event.amount = std::clamp(target.unit.attr[ATTRTYPE::HP] - target.life, 0, amount);
  target.life += event.amount;
  sides_[event.actor.side].stats[event.actor.place].healing += event.amount;
  tell(BattleEvent::Kind::Heal, event, target);
}

void BattleLogic::enter(Fighter& fighter) {
  fighter.present = true;
  tell(BattleEvent::Kind::Enter,
       {.actor = {fighter.side, fighter.unit.id}, .amount = fighter.unit.exeunt->scene}, fighter);
}

// The event is a copy, so `use` can hand the same one to every target. Life, anger and combo are
// read here, which is why callers change them first.
void BattleLogic::tell(BattleEvent::Kind kind, BattleEvent event, const Fighter& target) {
  event.kind = kind;
  event.target = {target.side, target.unit.id};
  event.life = target.life;
  event.anger = target.anger;
  event.combo = sides_[event.actor.side].combo;
  events_.push_back(event);
}

void BattleLogic::keep(BattleOrder::Kind kind, int place) {
  record_.orders.push_back({.step = step_, .kind = kind, .place = place});
}

// Takes the same way as the player's calls, so their checks apply and the order is recorded again.
void BattleLogic::follow(const BattleOrder& order) {
  switch (order.kind) {
    case BattleOrder::Kind::BigSkill: askBigSkill(order.place); break;
    case BattleOrder::Kind::Curse: askCurse(); break;
    case BattleOrder::Kind::Automatic: setAuto(true); break;
    case BattleOrder::Kind::ByHand: setAuto(false); break;
  }
}

void BattleLogic::setAuto(bool automatic) {
  // Only a real change is recorded.
  if (std::exchange(sides_[0].automatic, automatic) != automatic)
    keep(automatic ? BattleOrder::Kind::Automatic : BattleOrder::Kind::ByHand);
}

bool BattleLogic::askBigSkill(int position) {
  for (Fighter& fighter : fighters_) {
    if (fighter.side != 0 || fighter.unit.id != position || !fighter.standing() ||
        fighter.anger < Fighter::fullAnger)
      continue;
    keep(BattleOrder::Kind::BigSkill, position);
    return fighter.asked = true;
  }
  return false;
}

bool BattleLogic::askCurse() {
  if (!curseReady(0)) return false;
  keep(BattleOrder::Kind::Curse);
  return sides_[0].curseAsked = true;
}

bool BattleLogic::curseReady(int side) const {
  // Before round 1 has begun nothing can be asked for.
  return round_ > 0 && result_ == FIGHTRESULT::PASS && sides_[side].curse && isReady(*sides_[side].curse);
}

std::array<int, 3> BattleLogic::supportPercents() const {
  const auto percent = [this](const std::optional<SkillSlot>& slot) {
    if (!slot) return 0;
    // With a cool-down of 4, used in round 3, the skill is ready in round 7; in round 4 three
    // rounds remain, which gives 100 - 300 / 4 = 25. A missing skill shows 0.
    return 100 - 100 * std::clamp(slot->ready - round_, 0, slot->skill.cooldown) / slot->skill.cooldown;
  };
  return {percent(sides_[0].soulSkill), percent(sides_[0].masterSkill), percent(sides_[0].curse)};
}

bool BattleLogic::anyoneHurt(int side) const {
  return std::any_of(fighters_.begin(), fighters_.end(), [side](const Fighter& fighter) {
    // Measured against HP, the limit in `heal`, so that a heal is not chosen where it could
    // restore nothing.
    return fighter.side == side && fighter.standing() && fighter.life < fighter.unit.attr[ATTRTYPE::HP];
  });
}

// The master's servant or, once that one has fallen, the first that stands.
Fighter* BattleLogic::linked(int side) {
  Fighter* found = nullptr;
  for (Fighter& fighter : fighters_) {
    if (fighter.side != side || !fighter.standing()) continue;
    if (fighter.unit.id == sides_[side].link) return &fighter;
    if (!found) found = &fighter;
  }
  return found;
}

// Lists the rounds left, 0 for a ready skill. The normal, big and super skills are not among them,
// and an unknown position gives an empty list.
std::vector<SkillCD> BattleLogic::GetAllSkillCD(int position) const {
  std::vector<SkillCD> all;
  for (const Fighter& fighter : fighters_)
    if (fighter.side == 0 && fighter.unit.id == position)
      for (const SkillSlot& slot : fighter.skills)
        all.push_back({slot.skill.id, std::max(0, slot.ready - round_)});
  return all;
}

int BattleLogic::lifePercent(int side) const {
  long long life = 0;
  long long full = 0;
  for (const Fighter& fighter : fighters_) {
    if (fighter.side != side) continue;
    life += fighter.life;
    full += fighter.fullLife;
  }
  // Rounds up, so that 1 life out of 1000 still shows 1 and 0 means that nobody has any left.
  // Reserves yet to come are counted in both sums.
  return full == 0 ? 0 : static_cast<int>((100 * life + full - 1) / full);
}

long long BattleLogic::ownDamage() const {
  long long sum = 0;
  for (const BattleStat& stat : sides_[0].stats) sum += stat.damage;
  return sum;
}

BattleResult BattleLogic::result() const {
  return {.won = result_ == FIGHTRESULT::WIN,
          .left = result_ == FIGHTRESULT::PASS,
          .damage = ownDamage(),
          .fighters = fighters_,
          .stats = {sides_[0].stats, sides_[1].stats},
          .record = record_};
}

void BattleLogic::PrintStatNum() const {
  for (int side : {0, 1})
    for (int place = 1; place <= Seat::holySoul; ++place) {
      const BattleStat& stat = sides_[side].stats[place];
      // Those who neither struck nor healed are left out, even if they took damage.
      if (stat.hits + stat.missed + stat.healing == 0) continue;
      std::cout << toText(Seat{side, place}) << ": damage " << stat.damage << ", healing " << stat.healing
                << ", hits " << stat.hits << ", critical " << stat.criticals << ", missed " << stat.missed
                << '\n';
    }
}

std::string BattleLogic::GetAllLog() const {
  return log_ ? log_->text() : std::string();
}
