#pragma once

#include "engine/Node.h"
#include "game/Record.h"

// The panels of the servants' window. Each shows one side of a servant and raises it; whatever it changes, it
// raises the event for servants, after which the window shows its panels anew.
void showCard(Node& panel, Record& servant);
void showAttributes(Node& panel, Record& servant);
void showInfo(Node& panel, Record& servant);
void showSkills(Node& panel, Record& servant);
void showTalents(Node& panel, Record& servant);
void showBreakthrough(Node& panel, Record& servant);
void showRune(Node& panel, Record& servant);  // the chosen one
void showRunes(Node& panel, Record& servant);
void showTreasure(Node& panel, Record& servant);
void showStrengthening(Node& panel, Record& servant);
void showRefining(Node& panel, Record& servant);
