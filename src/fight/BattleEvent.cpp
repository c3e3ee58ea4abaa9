/*
 * Puts seats and battle events into the words of the battle log, one line for an event.
 */
#include "fight/BattleEvent.h"

std::string toText(Seat seat) {
  const std::string side = seat.side == 0 ? "own " : "enemy ";
  if (seat.place == Seat::master) return side + "master";
  if (seat.place == Seat::holySoul) return side + "holy soul";
  return side + std::to_string(seat.place);
}

// What happens within a skill is indented by two spaces beneath the line that begins it, as in "
// enemy 3 loses 120, critical, life 480, anger 310".
std::string toText(const BattleEvent& event) {
  const std::string amount = std::to_string(event.amount);
  const std::string left = ", life " + std::to_string(event.life) + ", anger " + std::to_string(event.anger);
  switch (event.kind) {
    case BattleEvent::Kind::Round: return "round " + amount;
    case BattleEvent::Kind::Enter: return toText(event.actor) + " enters, scene " + amount;
    case BattleEvent::Kind::Skill: return toText(event.actor) + " uses " + std::to_string(event.skill_id);
    case BattleEvent::Kind::Hit:
      return "  " + toText(event.target) + " loses " + amount + (event.critical ? ", critical" : "") +
             (event.blocked ? ", blocked" : "") + left;
    case BattleEvent::Kind::Dodge: return "  " + toText(event.target) + " dodges";
    case BattleEvent::Kind::Heal:
      // A heal without a skill is a unit's own recovery at the start of its turn, so it stands
      // unindented.
      return (event.skill_id == 0 ? "" : "  ") + toText(event.target) + " regains " + amount + left;
    case BattleEvent::Kind::Fall: return "  " + toText(event.target) + " falls";
    // The actor of this event stands for the winning side.
    case BattleEvent::Kind::Over: return event.actor.side == 0 ? "the own side wins" : "the enemy wins";
  }
  return {};
}
