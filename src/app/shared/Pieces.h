#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Node.h"
#include "game/Items.h"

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
// An item of the table "st_item", or the card of somebody of "st_servant". Holding the icon shows its tip.
void showItem(Node& icon, int item, const ItemLook& look = {});
// Anything else that an item icon can stand for, such as a skill.
void showPicture(Node& icon, std::string_view image, int quality = 1, const ItemLook& look = {});
NodePtr makeItemIcon(int item, const ItemLook& look = {});

struct HeadLook {
  int stars = 0;     // of icons with a star row
  int quality = 0;   // colour of the frame, 1 to 7; 0 for the table's
  int tier = 1;      // within the colour, 1 to 5
  bool out = false;  // the portrait stands out of the frame
  bool selected = false;
};
// A servant or master of the table "st_servant". Holding the icon shows who it is.
void showHead(Node& icon, int servant, const HeadLook& look = {});
NodePtr makeHeadIcon(int servant, const HeadLook& look = {});

// One of a servant's skills, counted from 1. Holding the icon tells what it does.
void showSkill(Node& icon, int servant, int place);

// A servant, master or holy soul in full figure, `height` units tall, who breathes, blinks and knows the
// movements of its armature; a still picture where there is none. `look` is the number of its pictures.
NodePtr makeFigure(int look, float height);
// Lets one stand on the empty node that waits for it.
void showFigure(Node& place, int look, float height);

// The picture of an item or of somebody's card.
std::string itemPicture(int id);
std::string headPicture(int servant, const char* folder = "touxiang");

// Darkens what sleeps, waits or has been used up.
void dim(Node& node, bool dimmed);

// What a tap on a node does. A piece has no box of its own: it answers wherever it shows something.
// Answers the node that takes the taps.
Node& onPieceTap(Node& node, std::function<void()> action);

// Shows a value in whatever node it is for: a label's text, a button's title, a picture's path, a bar's
// percentage, a check box's "yes", an item icon's "10001 x5" or "10001 3/5" or the path of a picture, a head
// icon's "5001 *3", a star row's count, who stands on an empty node and how tall ("6001 200"); "-" hides any
// node. Passes over names that a layout lacks, as many share their code.
void fill(Node& root, std::string_view path, std::string_view value);
// Fills a bar as far as `part` is of `whole`, and all of it where there is none.
void fillBar(Node& root, std::string_view path, double part, double whole);
// What players have typed is text, whatever it looks like. Long names shrink to their place, or to
// `room`, and end in "…" where they could not be read any more.
void write(Node& root, std::string_view path, const std::string& text);
void writeName(Node& root, std::string_view path, const std::string& name, float room = 0);

// The text with the player's own values in place of "{name}", "{level}" and the like.
std::string withPlayerValues(std::string_view text);
