#pragma once

#include <string>
#include <string_view>

#include "engine/Layout.h"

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

// Opens a window that stands in its place, its root at scale 0, and closes one: it takes no more taps, and
// leaves its parent when the effect is over.
void windowShowEff(Node& root);
void windowEffCloseToRemove(Node& root, Node& window);
// Keeps taps from a window until the node that it answers is removed.
Node& shield(Node& window);

}  // namespace KQutil
