#pragma once

#include <functional>
#include <memory>

#include "app/shared/UILayer.h"
#include "game/Battles.h"

// Settles a battle by its rule and answers the window that tells so, if any.
using Ending = std::function<std::shared_ptr<UILayer>(const BattleResult& result)>;

// Lets the player fight a battle. `again`, where a battle can be repeated, begins the next one as the
// player's tap on the feature's own button would: with its price, its tries and the foes as they are then.
void beginBattle(const BattleRecord& battle, Ending ending, std::function<void()> again = {});

// Shows a battle that has been fought; nothing comes of it.
void replay(const BattleRecord& battle);

// The windows of battles without one of their own. A player who has left the battle sees none.
std::shared_ptr<UILayer> victory(const BattleResult& result, const Battles::Spoils& spoils);
std::shared_ptr<UILayer> defeat(const BattleResult& result);
