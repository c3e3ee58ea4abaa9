#pragma once

#include <string>
#include <string_view>

#include "app/shared/UILayer.h"

// What all windows are made with.
namespace KQutil {

// Builds the layout of that path. Pictures that a button holds for its pressed state show only while it is
// held.
Layout createSceneNode(std::string_view path);
// The same access to the nodes below one that a window holds already, such as one copy of a nested piece.
Layout createMap(Node& node);

// Moves a node under another parent; its place, scale and look stay.
void changeParent(Node& node, Node& parent);

// Shows a picture only where the shape that lies over it does; the shape itself leaves the tree.
void clip(Node& picture, Node& shape);

// Opens a window whose root was set to scale 0, and closes one: it takes no more taps, and leaves its parent
// when the effect is over.
void windowShowEff(Node& root);
void windowEffCloseToRemove(Node& root, Node& window);
// Keeps taps from a window until the node that it answers is removed.
Node& shield(Node& window);

// Puts a layout's root where it belongs on the display: screens laid out on the 1200 wide canvas are centred
// as a whole, pieces stand with their origin in the middle. Nodes that keep to an edge go there.
void placeOnDisplay(Node& root);

// Moves a piece that a narrow display would cut off on one side until all of it shows; what reaches both
// sides is a background and stays. Or shrinks it about its middle, where others stand beside it.
void keepInside(Node& piece);
void shrinkInside(Node& piece);

// The smallest rectangle around all that a node shows, in the space of the node itself.
Rect boundsOf(const Node& node);

}  // namespace KQutil
