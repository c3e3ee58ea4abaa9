#pragma once

#include "engine/Node.h"
#include "game/Record.h"
#include "game/Runes.h"

// The panels of the servants' window. Each shows one side of a servant and raises it.
void showCard(Node& panel, Record& servant);
void showAttributes(Node& panel, Record& servant);
void showInfo(Node& panel, Record& servant);
void showSkills(Node& panel, Record& servant);
void showTalents(Node& panel, Record& servant);
void showBreakthrough(Node& panel, Record& servant);
void showBreakthroughLevel(Node& numeral, const Record& servant);  // on a badge

struct ChosenRune {
  int number = Runes::big;
  bool risen = false;  // and has not been seen to
};
void showRune(Node& panel, Record& servant, ChosenRune& rune);
void showRunes(Node& panel, Record& servant, ChosenRune& rune);

void showTreasure(Node& panel, Record& servant);
void showStrengthening(Node& panel, Record& servant);
void showRefining(Node& panel, Record& servant);
