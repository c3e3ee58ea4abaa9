#pragma once

// Reveals a servant that has just come to the player. One who is `known` already has turned into fragments.
void welcome(int servant, bool known = false);
