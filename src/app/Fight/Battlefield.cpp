/*
 * Draws the two sides of a battle and turns its events into movement, sound and flying numbers.
 * The constructor makes a figure for each fighter, and play then takes one event at a time, with
 * the later ones behind it for looking ahead. A skill goes to begin, which picks the attack and
 * remembers a shooter, while hits, dodges and heals go to strike. The seconds that play answers
 * are battle time, so the caller must let them pass before the next call. struck_ and shooter_
 * carry over from one event to the next until another skill begins.
 */
#include "app/Fight/Battlefield.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "app/Fight/HitNumber.h"
#include "app/shared/KQutil.h"
#include "engine/Motion.h"
#include "engine/Sound.h"
#include "engine/nodes/Picture.h"
#include "game/ConfigData.h"
#include "game/Language.h"
#include "game/Servants.h"

namespace {

constexpr Colour skillInk = {255, 226, 130}, quietInk = {200, 220, 255};
constexpr float tall = 258;            // a figure's height in the nearest lane
constexpr float farther = 0.12f;       // the part that each further lane takes away
constexpr int normalSkill = 2;         // the fourth digit of such a skill's id
constexpr int behindFighters = -1000;  // drawing order
constexpr float horizon = 92;
constexpr float reach = 96;         // between who strikes and who is struck
constexpr float rise = 40;          // of numbers, which come to rest about a fighter's middle
constexpr float highestName = 185;  // of a skill, clear of the bars above
constexpr float flight = 0.18f, shotSize = 90;
constexpr float victoryRest = 1.3f;  // seconds

// Three lanes, the first the farthest, and two rows; the enemy's are the mirror image. Who fights alone
// stands in the middle.
Figure::Look lookOf(const Fighter& fighter, bool alone) {
  // Position 5 gives place 4, so lane 1 and row 1: x is 112 + 176 + 34 = 322, y is 22 - 76 = -54,
  // and the height is 258 * 0.88, about 227. The own side stands at -322.
  int place = fighter.unit.id - 1, lane = alone ? 1 : place % 3, row = place / 3;
  Figure::Look look;
  look.own = fighter.side == 0;
  look.person = look.own ? Servants::lookOf(faceOf(fighter)) : faceOf(fighter);
  look.shot = ConfigData::get("st_career", fighter.unit.career).text("shot");
  look.height = tall * (1 - farther * static_cast<float>(2 - lane)) * (fighter.unit.boss ? 1.35f : 1);
  float x = 112 + 176 * static_cast<float>(row) + 34 * static_cast<float>(lane);
  look.home = {look.own ? -x : x, 22 - 76 * static_cast<float>(lane)};
  return look;
}

// A skill event's target is its user. The events after it are looked through up to the next skill,
// and one target on the user's side or in a second place is enough for a no. A skill with nothing
// behind it strikes nobody.
bool strikesOneFoe(std::span<const BattleEvent> events) {
  const Seat user = events[0].target;
  for (size_t i = 1; i < events.size() && events[i].kind != BattleEvent::Kind::Skill; ++i) {
    if (events[i].target.side == user.side || events[i].target.place != events[1].target.place) return false;
  }
  return events.size() > 1;
}

// Null for what is silent.
const char* soundOf(const BattleEvent& event) {
  using Kind = BattleEvent::Kind;
  switch (event.kind) {
    case Kind::Skill: return event.actor.place == Seat::master ? "curse" : nullptr;
    case Kind::Hit: return event.critical ? "critical" : "hit";
    case Kind::Dodge: return "dodge";
    case Kind::Heal: return event.amount > 0 ? "heal" : nullptr;
    case Kind::Fall: return "fall";
    default: return nullptr;
  }
}

}  // namespace

int faceOf(const Fighter& fighter) {
  int known = fighter.unit.static_id.value_or(0);
  // A fighter whose id has no row borrows a face by side and position: the third of the own side
  // gets 6023, the third foe 6033.
  if (!ConfigData::get("st_servant", known).has("id"))
    known = (fighter.side == 0 ? 6020 : 6030) + fighter.unit.id;
  return known;
}

Battlefield::Battlefield(const Record& fight, const std::vector<Fighter>& fighters) {
  sky_ = add(std::make_shared<Picture>(fight.text("sky")));
  sky_->setAnchor({0.5f, 0});
  ground_ = add(std::make_shared<Picture>(fight.text("ground")));
  ground_->setAnchor({0.5f, 1});
  for (Node* part : {sky_, ground_}) part->setDrawingOrder(behindFighters);
  bool hasBoss = false;
  for (const Fighter& fighter : fighters) {
    const bool alone = std::none_of(fighters.begin(), fighters.end(), [&](const Fighter& other) {
      return &other != &fighter && other.side == fighter.side;
    });
    Figure::Look look = lookOf(fighter, alone);
    // The exchange answers what hasBoss was before, so the first boss gets false and a second one
    // true. Ordinary fighters never reach it and leave the flag alone.
    look.life =
        !fighter.unit.boss || std::exchange(hasBoss, true);  // the first one's strips stand at the top
    auto* figure = static_cast<Figure*>(add(std::make_shared<Figure>(look)));
    figure->setVisible(fighter.present);
    // The node tree owns the figures; the map only finds them by seat.
    figures_[{fighter.side, fighter.unit.id}] = figure;
  }
}

void Battlefield::cover(Size display) {
  // Never below 1, so a narrow display cuts the pictures off instead of shrinking them. The ground
  // takes the same factor.
  float wide = std::max(1.0f, display.width / sky_->size().width);
  sky_->setPosition({0, horizon - 40});
  sky_->setScale(wide);
  ground_->setPosition({0, horizon});
  // The ground hangs from the horizon and is stretched to the lower edge: a display 640 high needs
  // 92 + 320 = 412. The sky begins 40 below the horizon, which leaves no gap between them.
  ground_->setScale({wide, (horizon + display.height / 2) / ground_->size().height});
}

Figure* Battlefield::figure(Seat seat) const {
  auto found = figures_.find({seat.side, seat.place});
  return found == figures_.end() ? nullptr : found->second;
}

// Expects fighters that the constructor has seen, since a seat without a figure is not caught
// here.
void Battlefield::showLife(const std::vector<Fighter>& fighters) {
  for (const Fighter& fighter : fighters)
    figure({fighter.side, fighter.unit.id})->showLife(static_cast<float>(fighter.lifePercent()));
}

void Battlefield::advance(float seconds) {
  for (const auto& [seat, figure] : figures_) figure->advance(seconds);
}

void Battlefield::setPace(float pace) {
  for (const auto& [seat, figure] : figures_) figure->setPace(pace);
}

float Battlefield::play(std::span<const BattleEvent> events, float pace) {
  using Kind = BattleEvent::Kind;
  const BattleEvent& event = events[0];
  // May be null for an event that concerns no single fighter; the branches for a round and for the
  // end do not touch it.
  Figure* target = figure(event.target);
  if (const char* sound = soundOf(event)) Sound::get().play(sound);
  switch (event.kind) {
    case Kind::Round: return 0.15f;
    case Kind::Enter: target->arrive(); return 0.5f;
    // A new skill starts with nobody struck, or its first hit would pass for a second blow.
    case Kind::Skill: struck_.clear(); return begin(events, pace);
    case Kind::Fall: target->fall(); return restAfterHit(events, pace);
    case Kind::Over:
      for (const auto& [seat, figure] : figures_)
        if (seat.first == event.actor.side) figure->cheer();
      if (event.actor.side == 0) {
        Node* banner = add(KQutil::createSceneNode("FightResultUI/FightResultUIView_success_box").root);
        banner->setDrawingOrder(overFighters);
        tween(
            *banner, victoryRest, [](float) {}, [banner] { banner->setVisible(false); });
      }
      return victoryRest;
    default: strike(event, *target, pace); return restAfterHit(events, pace);
  }
}

// Plain strikes at one foe run up to it; archers, mages and other skills need not.
float Battlefield::begin(std::span<const BattleEvent> events, float pace) {
  const BattleEvent& event = events[0];
  Figure* user = figure(event.target);
  bool supported = event.actor.place != event.target.place;
  // The third digit from the right decides: 123256 / 100 is 1232, which ends in 2 and so is a
  // plain strike.
  bool plain = event.skill_id / 100 % 10 == normalSkill;
  if (supported || !plain)
    showHitWord(*this, {user->top().x, std::min(user->top().y, highestName)},
                ConfigData::get("st_skill", event.skill_id).text("name"), skillInk, pace);
  // Only a user who acts for himself, has a shot picture and aims at the other side shoots.
  // Everybody else must reset shooter_, because restAfterHit would otherwise send shots for later
  // blows.
  bool afar =
      !supported && !user->shot().empty() && events.size() > 1 && events[1].target.side != event.target.side;
  shooter_ = afar ? user : nullptr;
  if (afar) {
    const float aiming = plain ? 0.16f : 0.34f;
    plain ? user->shoot() : user->cast();
    shoot(events.subspan(1), aiming, pace);
    // The hit is due when the shot lands: 0.16 + 0.18 = 0.34 for a plain one, 0.52 for another
    // skill.
    return aiming + flight;
  }
  if (!supported && strikesOneFoe(events)) {
    Vec2 foe = figure(events[1].target)->home();
    // Stops 96 short of the foe on the side facing the middle: one at 146 is struck from 50, one
    // at -146 from -50.
    user->strike(foe + Vec2{foe.x > 0 ? -reach : reach, 0});
    return 0.24f;
  }
  user->cast();
  return 0.4f;
}

// Something flies to each of those whom the next blow meets.
void Battlefield::shoot(std::span<const BattleEvent> hits, float aiming, float pace) {
  std::vector<const Figure*> aimedAt;
  for (const BattleEvent& hit : hits) {
    using Kind = BattleEvent::Kind;
    const Figure* target = figure(hit.target);
    if (hit.kind == Kind::Fall) continue;
    // A target that comes up again belongs to the next blow. For hits on A, B, A, B this sends two
    // shots, and restAfterHit sends the next two when their turn comes.
    if ((hit.kind != Kind::Hit && hit.kind != Kind::Dodge) ||
        std::count(aimedAt.begin(), aimedAt.end(), target))
      return;
    aimedAt.push_back(target);
    const Vec2 from = shooter_->middle(), way = target->middle() - from;
    auto shot = std::make_shared<Picture>("UI/zhandouUI/fight_shot_" + shooter_->shot() + ".png");
    shot->setSize({shotSize, shotSize});
    // A level flight to the right gives 0 degrees, one that climbs at 45 degrees gives -45.
    shot->setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    shot->setDrawingOrder(overFighters);
    shot->setVisible(false);
    add(shot);
    // The part of the tween spent waiting: 0.16 / 0.34, about 0.47. Until then the shot is hidden,
    // and the rest of t is stretched to run from 0 to 1 along the way. Tweens run in real time,
    // hence the division by the pace, which keeps the landing in step with the battle's clock.
    const float start = aiming / (aiming + flight);
    tween(
        *shot, (aiming + flight) / pace,
        [&node = *shot, from, way, start](float t) {
          node.setVisible(t >= start);
          node.setPosition(from + way * ((t - start) / (1 - start)));
        },
        [&node = *shot] { node.removeFromParent(); });
  }
}

void Battlefield::strike(const BattleEvent& event, Figure& target, float pace) {
  struck_.push_back(&target);
  const Vec2 place = target.middle() - Vec2{0, rise};
  if (event.kind == BattleEvent::Kind::Dodge) {
    showHitWord(*this, place, Language::text("fight", "dodge"), quietInk, pace);
    target.dodge();
  } else if (event.kind == BattleEvent::Kind::Heal) {
    if (event.amount > 0) showHitNumber(*this, place, event.amount, Hit::Heal, pace);
  } else {
    // Numbers that follow each other closely stand side by side.
    const Vec2 aside = Vec2{30, 14} * (static_cast<float>(++hits_ % 3) - 1);
    showHitNumber(*this, place + aside, event.amount, event.critical ? Hit::Critical : Hit::Normal, pace);
    if (event.blocked)
      showHitWord(*this, place - Vec2{0, 30}, Language::text("fight", "block"), quietInk, pace);
    target.flinch(event.critical);
  }
}

// A blow meets all its targets nearly at once; the next blow waits until it can be told apart.
float Battlefield::restAfterHit(std::span<const BattleEvent> events, float pace) {
  using Kind = BattleEvent::Kind;
  if (events.size() == 1 || events[1].kind == Kind::Skill) return 0.34f;
  // Must come before the look into struck_, as whoever falls has usually just been struck and
  // would be taken for the target of a new blow.
  if (events[1].kind == Kind::Fall || events[1].kind == Kind::Over) return 0.1f;
  if (std::find(struck_.begin(), struck_.end(), figure(events[1].target)) == struck_.end()) return 0.05f;
  // The next event meets somebody for the second time, so a new blow begins with an empty list.
  // Its shots leave at once, and the wait equals their flight. Hits on A, B, A, B thus wait 0.05,
  // 0.18, 0.05 and, at the end, 0.34.
  struck_.clear();
  if (shooter_) shoot(events.subspan(1), 0, pace);
  return flight;
}
