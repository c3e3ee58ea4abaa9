#pragma once

#include <string>

#include "app/shared/ScreenLayer.h"
#include "game/KingWar.h"

// The king war's first stage: eight players of this server and who has beaten whom.
class KingWarLayer : public ScreenLayer {
 public:
  KingWarLayer();

 private:
  void show();
};

// The second stage: the weekend's final and its winner.
class KingWarFinalLayer : public ScreenLayer {
 public:
  KingWarFinalLayer();
};

// The way into the king war: the stage that is fought today.
std::shared_ptr<UILayer> makeKingWar(const std::string& about);

// Shows a player of the war, or an empty place for nobody. `head` and `name` are nodes.
void showFighter(Node& root, const std::string& head, const std::string& name, const std::string& player);
void openLineup(const std::string& player);
std::string kingText(std::string_view name, std::initializer_list<std::string> values = {});
