#pragma once

#include <map>
#include <string>

#include "art/Canvas.h"

using Colours = std::map<std::string, Colour>;

// Draws the shape of that name from art/shapes/, whose grid is 100 by 100, into `box`. `colours` name the
// colours that the shape leaves open. Draws nothing and gives false for a name that no file holds.
//
// A shape is a line "shape NAME" followed by its layers from back to front, each with a path in the notation
// of SVG ("O x y rx ry" adds an ellipse) and a first word that says how it is painted:
//   solid MATERIAL-or-COLOUR [edge] path   a body with a lit and a shaded edge and an outline
//   form COLOUR [edge] path                the same in gentler tones, for skin, hair and cloth
//   shade COLOUR RADIUS path               soft light or shadow on the solid or form before it
//   flat COLOUR path                       one colour
//   down COLOUR COLOUR path                a colour that changes from top to bottom
//   line COLOUR WIDTH path                 a line
//   soft COLOUR RADIUS path                a glow
// A layer that begins with "|" is drawn a second time as its mirror image. A colour is #rrggbb, #rrggbbaa or
// a name from `colours`, which "+" or "-" at its end make lighter or darker
// and ":50" half transparent.
bool drawShape(Canvas& canvas, const std::string& name, Box box, const Colours& colours = {});
bool hasShape(const std::string& name);

// Adds a path in the notation of SVG to the canvas's current path.
void addPath(Canvas& canvas, const char* path);
