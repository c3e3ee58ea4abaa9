#pragma once

// Reveals a servant that has just come to the player.
void welcome(int servant);
