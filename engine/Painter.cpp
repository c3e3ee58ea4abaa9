/*
 * Collects a frame's quads in a draw list and groups them by texture and mask state, so that few
 * draw calls show them in the right order. The drawing methods come down to quad, which drops what
 * lies outside the clip, asks ready for the texture and stores the corners whole or through
 * clipped. There batchFor picks the batch and reserve makes room, keeping the batches' quad
 * counts, batchOf_ and the vertices in step. begin has to come first, as it sets the list the
 * others write to; end comes last and puts the vertices in batch order.
 */
#include "engine/Painter.h"

#include <algorithm>
#include <array>

namespace {

// Expects 0 to 1 and rounds to the nearest step: 0.5 gives 127.5 + 0.5, so 128.
uint8_t byte(float value) {
  return static_cast<uint8_t>(value * 255 + 0.5f);
}

// As vertices hold it: multiplied by its alpha.
Colour multiplied(const Tint& t, bool additive) {
  // Under the usual blending of premultiplied colours, alpha 0 takes nothing away from what lies
  // below, so the colour is added. As the vertices carry this, additive and plain quads can share
  // a batch.
  return {byte(t.r * t.a), byte(t.g * t.a), byte(t.b * t.a), additive ? uint8_t{0} : byte(t.a)};
}

Vertex mix(const Vertex& a, const Vertex& b, float t) {
  auto between = [t](uint8_t from, uint8_t to) {
    return static_cast<uint8_t>(from + (to - from) * t + 0.5f);
  };
  return {a.x + (b.x - a.x) * t, a.y + (b.y - a.y) * t, a.u + (b.u - a.u) * t, a.v + (b.v - a.v) * t,
          between(a.r, b.r),     between(a.g, b.g),     between(a.b, b.b),     between(a.a, b.a)};
}

// A quad cut by four straight edges has at most eight corners.
struct Polygon {
  std::array<Vertex, 8> corners;
  int count = 0;
  // The shape stays convex, so each of the four cuts adds at most one corner to the first four.
  void add(const Vertex& v) {
    if (count < 8) corners[count++] = v;
  }
};

// Keeps the side of the polygon on which `distance` is not negative.
template <class Distance>
Polygon cut(const Polygon& from, Distance distance) {
  Polygon to;
  for (int i = 0; i < from.count; ++i) {
    const Vertex& a = from.corners[i];
    const Vertex& b = from.corners[(i + 1) % from.count];
    float da = distance(a), db = distance(b);
    if (da >= 0) to.add(a);
    // An edge that crosses the line gets a corner there. With distances 3 and -1 it lies at 3 / 4
    // of the way from a to b. The signs differ, so the divisor is not zero.
    if ((da >= 0) != (db >= 0)) to.add(mix(a, b, da / (da - db)));
  }
  return to;
}

}  // namespace

void Painter::begin(DrawList& list, Size display) {
  static uint32_t frames = 0;
  list.clear();
  list.number = ++frames;
  firstOpen_ = 0;
  // A display 1280 wide has 0.05 tiles a pixel, or 20 pixels a tile. The lower limit of 1 keeps an
  // empty display from dividing by zero.
  tilesAPixel_ = {tilesAcross / std::max(display.width, 1.0f), tilesAcross / std::max(display.height, 1.0f)};
  covers_.clear();
  batchOf_.clear();
  list_ = &list;
  clip_ = {0, 0, display.width, display.height};
  additive_ = false;
  step_ = MaskStep::None;
  maskDepth_ = 0;
}

// Quads lie in the order in which they came; the graphics want those of a batch side by side.
void Painter::end() {
  std::vector<Batch>& batches = list_->batches;
  uint32_t first = 0;
  for (Batch& batch : batches) {
    batch.firstQuad = first;
    first += batch.quads;
  }
  if (std::is_sorted(batchOf_.begin(), batchOf_.end())) return;
  next_.clear();
  for (const Batch& batch : batches) next_.push_back(batch.firstQuad);
  sorted_.resize(list_->vertices.size());
  for (size_t quad = 0; quad < batchOf_.size(); ++quad) {
    // Copying in drawing order keeps the quads of one batch in their order. For batches 0, 1, 0
    // the first quads are 0 and 2, so the three quads go to places 0, 2 and 1.
    std::copy_n(&list_->vertices[quad * 4], 4, &sorted_[next_[batchOf_[quad]]++ * 4]);
  }
  sorted_.swap(list_->vertices);
}

// Takes a count from mark() and withdraws the later quads from their batches. Tiles they covered
// in surviving batches stay marked, which can only make batchFor join fewer quads. Pictures
// already listed as missing stay listed.
void Painter::goBack(size_t mark) {
  for (size_t quad = mark; quad < batchOf_.size(); ++quad) --list_->batches[batchOf_[quad]].quads;
  batchOf_.resize(mark);
  list_->vertices.resize(mark * 4);
  while (!list_->batches.empty() && list_->batches.back().quads == 0) list_->batches.pop_back();
  covers_.resize(list_->batches.size());
}

// An earlier batch takes the quad where nothing drawn since then lies under it: a list's rows take a draw
// call a picture, not a row.
uint32_t Painter::batchFor(TextureId texture, const Bounds& bounds) {
  auto tile = [](float pixel, float scale) {
    return std::clamp(static_cast<int>(pixel * scale), 0, tilesAcross - 1);
  };
  // Half a pixel less at the far side keeps a box that ends on a tile's border out of the next
  // tile: at 20 pixels a tile, 20 to 40 takes tile 1 alone.
  const int left = tile(bounds.left, tilesAPixel_.x), right = tile(bounds.right - 0.5f, tilesAPixel_.x);
  const int bottom = tile(bounds.bottom, tilesAPixel_.y), top = tile(bounds.top - 0.5f, tilesAPixel_.y);
  // Sets the bits from left to right: for 1 and 3 the two masks leave binary 1110.
  const uint64_t columns = ~uint64_t{0} >> (tilesAcross - 1 - right) & ~uint64_t{0} << left;
  auto liesUnder = [&](const Cover& cover) {
    uint64_t drawn = 0;
    for (int y = bottom; y <= top; ++y) drawn |= cover[y];
    return (drawn & columns) != 0;
  };

  std::vector<Batch>& batches = list_->batches;
  auto batch = static_cast<uint32_t>(batches.size());
  while (batch > firstOpen_ && !liesUnder(covers_[batch - 1])) --batch;
  // The batch that lies under the quad may take it too, since quads within a batch keep their
  // order. From there the search goes forward, and the batches it passes over on the way back do
  // not touch the quad.
  if (batch > firstOpen_) --batch;
  while (batch < batches.size() && batches[batch].texture != texture) ++batch;
  if (batch == batches.size()) {
    batches.push_back({texture, 0, 0, step_, maskDepth_, threshold_});
    covers_.push_back({});
  }
  for (int y = bottom; y <= top; ++y) covers_[batch][y] |= columns;
  return batch;
}

// The pointer holds only until the next call, as growing the vertices may move them.
Vertex* Painter::reserve(uint32_t batch) {
  ++list_->batches[batch].quads;
  batchOf_.push_back(batch);
  list_->vertices.resize(batchOf_.size() * 4);
  return &list_->vertices[(batchOf_.size() - 1) * 4];
}

void Painter::clipped(TextureId texture, const Vertex (&corners)[4], const Bounds& bounds) {
  Polygon shape;
  for (const Vertex& corner : corners) shape.add(corner);
  float right = clip_.x + clip_.width, top = clip_.y + clip_.height;
  shape = cut(shape, [&](const Vertex& v) { return v.x - clip_.x; });
  shape = cut(shape, [&](const Vertex& v) { return right - v.x; });
  shape = cut(shape, [&](const Vertex& v) { return v.y - clip_.y; });
  shape = cut(shape, [&](const Vertex& v) { return top - v.y; });
  if (shape.count < 3) return;
  // Asked for only once something is left to draw, so that no batch stays without quads.
  uint32_t batch = batchFor(texture, bounds);
  // Splits the shape into quads that fan out from corner 0. Five corners give 0 1 2 3 and 0 3 4 4,
  // where the repeated corner makes the second a triangle.
  for (int i = 1; i + 1 < shape.count; i += 2) {
    Vertex* out = reserve(batch);
    out[0] = shape.corners[0];
    out[1] = shape.corners[i];
    out[2] = shape.corners[i + 1];
    out[3] = shape.corners[std::min(i + 2, shape.count - 1)];
  }
}

bool Painter::ready(const Image& image) {
  // Stamped even while the texture is missing, so the picture counts as wanted in this frame.
  image.shown = list_->number;
  if (image.texture != 0) return true;
  list_->missing.push_back(&image);
  return false;
}

void Painter::quad(const Image& image, const Vec2 (&corners)[4], const Vec2 (&uv)[4],
                   const Colour (&colours)[4]) {
  auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
  auto [bottom, top] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
  float clipRight = clip_.x + clip_.width, clipTop = clip_.y + clip_.height;
  // Comes before ready, so that a picture outside the clip is not asked to load.
  if (right <= clip_.x || left >= clipRight || top <= clip_.y || bottom >= clipTop) return;
  if (!ready(image)) return;
  Vertex shape[4];
  for (int i = 0; i < 4; ++i) {
    auto [r, g, b, a] = colours[i];
    shape[i] = {corners[i].x, corners[i].y, uv[i].x, uv[i].y, r, g, b, a};
  }
  if (left >= clip_.x && right <= clipRight && bottom >= clip_.y && top <= clipTop) {
    std::copy(shape, shape + 4, reserve(batchFor(image.texture, {left, bottom, right, top})));
  } else {
    clipped(image.texture, shape,
            {std::max(left, clip_.x), std::max(bottom, clip_.y), std::min(right, clipRight),
             std::min(top, clipTop)});
  }
}

void Painter::part(const Image& image, const Rect& part, const Rect& box, const Affine& place, Tint tint) {
  float r = box.x + box.width, t = box.y + box.height;
  float du = image.u1 - image.u0, dv = image.v1 - image.v0;
  float u0 = image.u0 + part.x * du, u1 = image.u0 + (part.x + part.width) * du;
  // v runs down the picture while y runs up, so the box's bottom corners get v1. A negative part
  // width or height mirrors.
  float v0 = image.v0 + part.y * dv, v1 = image.v0 + (part.y + part.height) * dv;
  Colour colour = multiplied(tint, additive_);
  quad(image,
       {place * Vec2{box.x, box.y}, place * Vec2{r, box.y}, place * Vec2{r, t}, place * Vec2{box.x, t}},
       {{u0, v1}, {u1, v1}, {u1, v0}, {u0, v0}}, {colour, colour, colour, colour});
}

void Painter::image(const Image& image, const Rect& box, const Affine& place, Tint tint, Flip flip) {
  // A flipped axis starts at 1 and runs back by 1, which swaps the picture's two ends.
  part(image, {flip.x ? 1.0f : 0.0f, flip.y ? 1.0f : 0.0f, flip.x ? -1.0f : 1.0f, flip.y ? -1.0f : 1.0f}, box,
       place, tint);
}

void Painter::shaded(const Image& image, const Rect& box, const Affine& place, const Tint (&corners)[4]) {
  float r = box.x + box.width, t = box.y + box.height;
  // All corners read the same point of the picture, so only their colours vary across the box.
  Vec2 middle = {(image.u0 + image.u1) / 2, (image.v0 + image.v1) / 2};
  quad(image,
       {place * Vec2{box.x, box.y}, place * Vec2{r, box.y}, place * Vec2{r, t}, place * Vec2{box.x, t}},
       {middle, middle, middle, middle},
       {multiplied(corners[0], additive_), multiplied(corners[1], additive_),
        multiplied(corners[2], additive_), multiplied(corners[3], additive_)});
}

void Painter::nineSlice(const Image& image, const Rect& middle, const Rect& box, const Affine& place,
                        Tint tint, Flip flip) {
  if (image.missing || image.width <= 0 || image.height <= 0)
    return this->image(image, box, place, tint, flip);
  // Insets may reach beyond the picture: what lies outside does not count.
  auto cuts = [](float start, float length, float whole, float room, float(&source)[4], float(&target)[4]) {
    float from = std::clamp(start, 0.0f, whole), to = std::clamp(start + length, from, whole);
    float before = from, after = whole - to;
    // Borders that do not fit shrink together: two of 10 in a room of 10 become 5 each, and the
    // middle gets no width and is skipped below.
    float squeeze = before + after > room ? room / (before + after) : 1;
    source[0] = 0, source[1] = from / whole, source[2] = to / whole, source[3] = 1;
    target[0] = 0, target[1] = before * squeeze, target[2] = room - after * squeeze, target[3] = room;
  };
  float u[4], x[4], v[4], y[4];
  cuts(middle.x, middle.width, static_cast<float>(image.width), box.width, u, x);
  cuts(middle.y, middle.height, static_cast<float>(image.height), box.height, v, y);
  Affine turned = place;
  // Mirrors about the box's centre before `place` applies, so borders change sides along with
  // their pictures: in a box from 10 to 110, x 10 becomes 110.
  if (flip.x) turned = turned * Affine{-1, 0, 0, 1, 2 * box.x + box.width, 0};
  if (flip.y) turned = turned * Affine{1, 0, 0, -1, 0, 2 * box.y + box.height};
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      Rect source = {u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]};
      // Rows count from the top, so y is turned round: in a box 100 high with a top border of 10,
      // row 0 begins at 90.
      Rect target = {box.x + x[column], box.y + box.height - y[row + 1], x[column + 1] - x[column],
                     y[row + 1] - y[row]};
      if (target.width > 0 && target.height > 0) part(image, source, target, turned, tint);
    }
  }
}

// Intersects with the clip in force, so nested clips only narrow it and have to be given back in
// reverse order. Boxes that do not meet leave a size of 0, not a negative one.
Rect Painter::clip(const Rect& box, const Affine& place) {
  Rect before = clip_, room = place.around(box);
  clip_.x = std::max(before.x, room.x);
  clip_.y = std::max(before.y, room.y);
  clip_.width = std::max(0.0f, std::min(before.x + before.width, room.x + room.width) - clip_.x);
  clip_.height = std::max(0.0f, std::min(before.y + before.height, room.y + room.height) - clip_.y);
  return before;
}

void Painter::beginMask(MaskStep step, float alphaThreshold) {
  // Lowered before drawing, so that the mask is drawn again at the depth it was pushed at: Push at
  // 0, content at 1, Pop at 0. Each Pop needs an earlier Push.
  if (step == MaskStep::Pop) --maskDepth_;
  step_ = step;
  threshold_ = alphaThreshold;
  // Closes the batches so far; a quad that joined one would be drawn under the wrong mask state.
  firstOpen_ = static_cast<uint32_t>(list_->batches.size());
}

void Painter::endMask() {
  // Raised only now, because the mask's own batches had to carry the depth outside it.
  if (step_ == MaskStep::Push) ++maskDepth_;
  step_ = MaskStep::None;
  threshold_ = 0;
  firstOpen_ = static_cast<uint32_t>(list_->batches.size());
}
