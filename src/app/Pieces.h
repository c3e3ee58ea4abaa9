#pragma once

#include <string>
#include <string_view>

#include "app/Record.h"
#include "engine/Node.h"

// Fills the pieces that many screens nest: item icons, head icons and star rows.

// Shows `stars` of them; none hides the row.
void showStars(Node& row, int stars);

// What an item icon tells besides the picture. Everything that is not asked for is hidden.
struct ItemLook {
  int amount = 0;  // shown above 1
  int needed = 0;  // shows the amount as a part of it
  int stars = 0;
  bool fresh = false;  // the "new" tag
};
// An item of the table "st_item".
void showItem(Node& icon, int item, const ItemLook& look = {});
NodePtr makeItemIcon(int item, const ItemLook& look = {});

// A servant or master of the table "st_servant", or a player's head.
void showHead(Node& icon, int servant, int stars = 0, bool selected = false);
NodePtr makeHeadIcon(int servant, int stars = 0);

// Shows a value in whatever node it is for: a label's text, a picture's path, a bar's percentage, a check
// box's "yes", an item icon's "10001 x5" or "10001 3/5", a head icon's "5001 *3", a star row's count; "-"
// hides any node. The key is a node's name, or the names on the way to it through nested pieces, parted by
// dots. {name} in the value stands for the player's own.
void fill(Node& root, std::string_view key, std::string_view value);
