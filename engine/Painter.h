#pragma once

#include <array>

#include "engine/DrawList.h"
#include "engine/Images.h"

// Colour and opacity that a node gets from itself and everything above it, 0 to 1.
struct Tint {
  float r = 1, g = 1, b = 1, a = 1;

  Tint operator*(Tint o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
  static Tint of(Colour c) { return {c.r / 255.0f, c.g / 255.0f, c.b / 255.0f, c.a / 255.0f}; }
};

struct Flip {
  bool x = false, y = false;
  bool operator==(const Flip&) const = default;
};

// Turns pictures in node space into the quads of the frame: places, cuts and batches them. Clipping to
// rectangles happens here, so it costs no draw call.
class Painter {
 public:
  void begin(DrawList& list, Size display);
  // Makes the list ready for the graphics.
  void end();

  // How much the frame holds so far, to go back there: what was drawn since then is not shown.
  size_t mark() const { return batchOf_.size(); }
  void goBack(size_t mark);
  // Pictures that were to be drawn but are not loaded yet.
  size_t missing() const { return list_->missing.size(); }

  // Whether the picture can be drawn at once. One that cannot is seen to.
  bool ready(const Image& image);
  // The whole picture, stretched over the box.
  void image(const Image& image, const Rect& box, const Affine& place, Tint tint, Flip flip = {});
  // A part of the picture: `part` counts in fractions from its top-left corner.
  void part(const Image& image, const Rect& part, const Rect& box, const Affine& place, Tint tint);
  // The picture with borders that keep their size; `middle` is the stretching rectangle in its pixels, from
  // the top.
  void nineSlice(const Image& image, const Rect& middle, const Rect& box, const Affine& place, Tint tint,
                 Flip flip = {});
  // Another colour at every corner: bottom left, bottom right, top right, top left.
  void shaded(const Image& image, const Rect& box, const Affine& place, const Tint (&corners)[4]);

  // Draws what follows added to what lies below.
  void setAdditive(bool additive) { additive_ = additive; }

  // Limits drawing to the box's upright bounds on the display until the matching unclip.
  Rect clip(const Rect& box, const Affine& place);  // answers what to give back to unclip
  void unclip(const Rect& before) { clip_ = before; }
  bool clippedAway() const { return clip_.width <= 0 || clip_.height <= 0; }

  // What is drawn between a beginMask(Push) and its endMask is a mask: what follows shows only where the
  // mask's alpha lies above the threshold, until the same is drawn again between a beginMask(Pop) and its
  // endMask.
  void beginMask(MaskStep step, float alphaThreshold);
  void endMask();

 private:
  struct Bounds {
    float left, bottom, right, top;
  };
  // Where a batch has drawn: the display's tiles, a bit each and a number a row.
  static constexpr int tilesAcross = 64;
  using Cover = std::array<uint64_t, tilesAcross>;

  void quad(const Image& image, const Vec2 (&corners)[4], const Vec2 (&uv)[4], const Colour (&colours)[4]);
  void clipped(TextureId texture, const Vertex (&corners)[4], const Bounds& bounds);
  uint32_t batchFor(TextureId texture, const Bounds& bounds);
  Vertex* reserve(uint32_t batch);

  DrawList* list_ = nullptr;
  Rect clip_;
  bool additive_ = false;
  MaskStep step_ = MaskStep::None;
  uint8_t maskDepth_ = 0;
  float threshold_ = 0;

  uint32_t firstOpen_ = 0;     // batches from here on share the mask of what is drawn now
  std::vector<Cover> covers_;  // of each batch
  Vec2 tilesAPixel_;
  std::vector<uint32_t> batchOf_;  // each quad
  std::vector<uint32_t> next_;     // each batch's next quad while they are sorted
  std::vector<Vertex> sorted_;
};
