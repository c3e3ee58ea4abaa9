#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "fight/BattleEvent.h"
#include "fight/BattleLog.h"
#include "fight/BattleRecords.h"
#include "fight/BattleResult.h"
#include "fight/Fighter.h"
#include "fight/Random.h"

class BattleData;

struct SkillCD {
  int skill_id = 0;
  int skill_cd = 0;  // rounds
};

// A battle between the own side, which attacks, and the enemy. `Update` runs it step by step; after each step
// `events` tells what happened, in order. The same records and seed give the same battle.
class BattleLogic {
 public:
  // The attackers lose a battle that is undecided after these.
  static constexpr int mostRounds = 30;

  // Writes the log to a file of that folder (empty: the working folder); without a file it stays in memory.
  void LogSwitch(const std::string& folder, const std::string& file);

  // Throws where a side's positions are not distinct numbers from 1 to 6.
  void InitBattle(const std::vector<BattleUnit>& ownUnits, const std::optional<BattleMaster>& ownMaster,
                  const std::optional<BattleHolySoul>& ownSoul, const std::vector<BattleUnit>& enemyUnits,
                  const std::optional<BattleMaster>& enemyMaster,
                  const std::optional<BattleHolySoul>& enemySoul, FIGHTTYPE type, int seed, FIGHTMODE mode);

  // The same from a record, whose orders are followed at their steps.
  void begin(const BattleRecord& record);

  FIGHTRESULT Update();
  BattleResult result() const;  // with the record of this very battle, up to the step that it has reached

  // Those of the own unit at a position.
  std::vector<SkillCD> GetAllSkillCD(int position) const;
  void PrintStatNum() const;
  std::string GetAllLog() const;

  const std::vector<BattleEvent>& events() const { return events_; }
  const std::vector<Fighter>& fighters() const { return fighters_; }  // in their order of turns
  const BattleStat& stat(Seat seat) const { return sides_[seat.side].stats[seat.place]; }
  long long ownDamage() const;
  int lifePercent(int side) const;
  int round() const { return round_; }

  // The player's part. What is asked for before it is ready is refused.
  void setAuto(bool automatic);
  bool askBigSkill(int position);  // released at the unit's next turn
  bool curseReady() const { return curseReady(0); }
  // How far the own side's holy soul, master and curse are on the way to their next use, in percent.
  std::array<int, 3> supportPercents() const;
  bool askCurse();  // released at the next step

 private:
  struct Side {
    bool automatic = true;
    bool curseAsked = false;
    int combo = 0;
    int link = 0;
    std::optional<SkillSlot> masterSkill;
    std::optional<SkillSlot> curse;
    std::optional<SkillSlot> soulSkill;
    std::optional<SkillSlot> beginSkill;
    std::array<BattleStat, Seat::holySoul + 1> stats;
  };

  void setUp(const BattleData& data, int side, const std::vector<BattleUnit>& units,
             const std::optional<BattleMaster>& master, const std::optional<BattleHolySoul>& soul);

  void beginRound();
  void takeTurn(Fighter& fighter);
  void judge();
  void end(FIGHTRESULT result);

  void support(Seat actor, SkillSlot& slot);
  void use(Seat actor, Fighter& user, const SkillSlot& slot);
  void hit(BattleEvent event, const Fighter& user, Fighter& target, const SkillSlot& slot);
  void heal(BattleEvent event, Fighter& target, int amount);
  void enter(Fighter& fighter);
  void tell(BattleEvent::Kind kind, BattleEvent event, const Fighter& target);

  bool isReady(const SkillSlot& slot) const { return slot.ready <= round_; }
  bool curseReady(int side) const;
  bool anyoneHurt(int side) const;
  void follow(const BattleOrder& order);
  void keep(BattleOrder::Kind kind, int place = 0);
  Fighter* linked(int side);

  std::array<Side, 2> sides_;
  std::vector<Fighter> fighters_;
  std::size_t next_ = 0;  // whose turn it is
  int round_ = 0;
  int step_ = 0;
  BattleRecord record_;               // its orders are those given so far
  std::vector<BattleOrder> planned_;  // still to come
  FIGHTMODE mode_ = FIGHTMODE::MODE1;
  FIGHTRESULT result_ = FIGHTRESULT::PASS;
  Random random_;
  std::vector<BattleEvent> events_;
  std::unique_ptr<BattleLog> log_;
};
