#pragma once

#include <cairo.h>

#include <filesystem>
#include <functional>
#include <string>

#include "art/Palette.h"

struct Box {
  double x = 0, y = 0, width = 0, height = 0;

  double midX() const { return x + width / 2; }
  double midY() const { return y + height / 2; }
  double least() const { return std::min(width, height); }
  Box inset(double by) const { return {x + by, y + by, width - 2 * by, height - 2 * by}; }
  Box inset(double dx, double dy) const { return {x + dx, y + dy, width - 2 * dx, height - 2 * dy}; }
};

// A picture being painted, y downwards, in units of the size it is drawn at. `scale` is the texture pixels
// per unit. Path calls add to the current path; fills and strokes keep it, so one path takes several coats;
// `clear` starts a new one.
class Canvas {
 public:
  Canvas(double width, double height, double scale = 1);
  ~Canvas();
  Canvas(const Canvas&) = delete;
  Canvas& operator=(const Canvas&) = delete;

  double width() const { return width_; }
  double height() const { return height_; }
  double scale() const { return scale_; }
  Box box() const { return {0, 0, width_, height_}; }
  cairo_t* pen() const { return pen_; }

  Canvas& clear();
  Canvas& rectangle(Box box);
  Canvas& rounded(Box box, double radius);
  Canvas& chamfered(Box box, double cut);
  Canvas& ellipse(double x, double y, double rx, double ry);
  Canvas& star(double x, double y, double radius, double inner, int points, double turn = 0);
  Canvas& line(double x0, double y0, double x1, double y1);

  Canvas& fill(Colour colour);
  Canvas& fillDown(Colour top, Colour bottom);
  Canvas& fillDown(Colour top, Colour middle, Colour bottom);
  Canvas& fillAcross(Colour left, Colour middle, Colour right);
  Canvas& fillRound(Colour centre, Colour edge, double x, double y, double radius);
  Canvas& stroke(Colour colour, double width);
  Canvas& strokeDown(Colour top, Colour bottom, double width);
  // A soft copy of the path in one colour: a glow, or with an offset a shadow.
  Canvas& soft(Colour colour, double radius, double dx = 0, double dy = 0);
  // Fills the path as a solid body: outline, shading from above, a lit and a shaded edge.
  Canvas& solid(const Material& material, double edge);
  // Runs `paint` with everything outside the path cut off, then clears the path.
  Canvas& inside(const std::function<void()>& paint);
  // Runs `paint` on a layer of its own that is laid over the picture with this opacity.
  Canvas& layer(double opacity, const std::function<void()>& paint);

  // Runs `shade` for every texture pixel, given its place in units; the colour is laid over what is there.
  void pixels(const std::function<Colour(double x, double y)>& shade);
  // Runs over the finished pixels, which come and go as straight colours.
  void recolour(const std::function<Colour(Colour)>& change);

  // The upright bounds of what can be seen, in texture pixels.
  Box inked() const;
  // Lets the outer `share` of each side fade out.
  void fadeEdges(double share);

  // Copies a finished picture in, its pixels one to one.
  void place(const Canvas& picture, double x, double y);

  // Writes a PNG, or a JPEG where the name says so.
  void write(const std::filesystem::path& file) const;

 private:
  void fillWith(cairo_pattern_t* pattern);

  double width_, height_, scale_;
  cairo_surface_t* surface_;
  cairo_t* pen_;
};
