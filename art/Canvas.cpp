/*
 * Paints vector shapes into an in-memory cairo image and saves it as a picture file. Shape calls
 * extend the pen's current path, and fills and strokes use cairo's preserving calls, so the path
 * stays until clear() or inside() drops it. The pen works in units that cairo scales to texture
 * pixels, while recolour(), inked() and write() read surface_ itself and must flush cairo's
 * pending drawing first. Pixels there are premultiplied by alpha, which packed() and unpacked()
 * convert from and to straight colours.
 */
#include "art/Canvas.h"

#include <cmath>
#include <numbers>
#include <stdexcept>
#include <vector>

#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

namespace {
constexpr double pi = std::numbers::pi;

void addStop(cairo_pattern_t* pattern, double at, Colour c) {
  cairo_pattern_add_color_stop_rgba(pattern, at, c.r, c.g, c.b, c.a);
}

// One pass of a running average over `count` bytes that lie `step` apart.
void average(unsigned char* bytes, int count, int step, int radius, std::vector<unsigned char>& line) {
  // The copy is needed because the results go back into the same bytes that the window still has
  // to read.
  for (int i = 0; i < count; ++i) line[i] = bytes[i * step];
  const int span = 2 * radius + 1;
  int sum = 0;
  // Starting at -radius fills the window before the first result is written at 0. With radius 1,
  // the bytes 0, 90, 0 become 30, 30, 30.
  for (int i = -radius; i < count; ++i) {
    if (i + radius < count) sum += line[i + radius];
    if (i - radius - 1 >= 0) sum -= line[i - radius - 1];
    // The divisor stays the full span at the ends too, so what lies outside counts as 0 and the
    // edges fade out.
    if (i >= 0) bytes[i * step] = static_cast<unsigned char>(sum / span);
  }
}

// Three box passes come close to a Gaussian.
void blur(unsigned char* bytes, int width, int height, int stride, int radius) {
  // One buffer serves rows and columns alike, so it takes the longer side.
  std::vector<unsigned char> line(std::max(width, height));
  for (int pass = 0; pass < 3; ++pass) {
    for (int y = 0; y < height; ++y) average(bytes + y * stride, width, 1, radius, line);
    // Neighbours in a column lie one stride apart, which may be more than the width because cairo
    // pads its rows.
    for (int x = 0; x < width; ++x) average(bytes + x, height, stride, radius, line);
  }
}

// Gives cairo's ARGB32 layout: alpha in the top byte, the channels multiplied by it, each rounded
// by the added 0.5. Red 1, green 0.5, blue 0 at alpha 0.5 becomes 128, 128, 64, 0 in the order
// alpha, red, green, blue.
uint32_t packed(Colour c) {
  const auto byte = [&](double v) {
    return static_cast<uint32_t>(std::clamp(v * c.a, 0.0, 1.0) * 255 + 0.5);
  };
  return static_cast<uint32_t>(std::clamp(c.a, 0.0, 1.0) * 255 + 0.5) << 24 | byte(c.r) << 16 |
         byte(c.g) << 8 | byte(c.b);
}

// Undoes packed() by dividing the alpha out again. With alpha 0 the colour is lost and the
// division impossible, hence the early return.
Colour unpacked(uint32_t p) {
  const double a = (p >> 24) / 255.0;
  if (a == 0) return {0, 0, 0, 0};
  return {(p >> 16 & 255) / 255.0 / a, (p >> 8 & 255) / 255.0 / a, (p & 255) / 255.0 / a, a};
}
}  // namespace

Canvas::Canvas(double width, double height, double scale) : width_(width), height_(height), scale_(scale) {
  // Sizes are rounded to whole pixels and kept at 1 or more: 10.3 units at scale 1.5 are 15.45, so
  // 15 pixels.
  surface_ =
      cairo_image_surface_create(CAIRO_FORMAT_ARGB32, std::max(1, static_cast<int>(width * scale + 0.5)),
                                 std::max(1, static_cast<int>(height * scale + 0.5)));
  pen_ = cairo_create(surface_);
  cairo_scale(pen_, scale, scale);
  cairo_set_line_join(pen_, CAIRO_LINE_JOIN_ROUND);
  cairo_set_line_cap(pen_, CAIRO_LINE_CAP_ROUND);
}

Canvas::~Canvas() {
  cairo_destroy(pen_);
  cairo_surface_destroy(surface_);
}

Canvas& Canvas::clear() {
  cairo_new_path(pen_);
  return *this;
}

Canvas& Canvas::rectangle(Box b) {
  cairo_rectangle(pen_, b.x, b.y, b.width, b.height);
  return *this;
}

Canvas& Canvas::rounded(Box b, double radius) {
  // Half the shorter side is the largest radius at which the corners do not overlap. The lower
  // bound of 0 covers boxes whose inset has turned a side negative.
  const double r = std::max(0.0, std::min(radius, b.least() / 2));
  cairo_new_sub_path(pen_);
  // The arcs go clockwise from the top right corner, and cairo joins each to the one before with a
  // straight line, which draws the sides.
  cairo_arc(pen_, b.x + b.width - r, b.y + r, r, -pi / 2, 0);
  cairo_arc(pen_, b.x + b.width - r, b.y + b.height - r, r, 0, pi / 2);
  cairo_arc(pen_, b.x + r, b.y + b.height - r, r, pi / 2, pi);
  cairo_arc(pen_, b.x + r, b.y + r, r, pi, pi * 1.5);
  cairo_close_path(pen_);
  return *this;
}

Canvas& Canvas::chamfered(Box b, double cut) {
  // The limit keeps the corners in order: a 40 by 20 box with a cut of 15 gets 10, and its left
  // and right sides shrink to points.
  const double c = std::min(cut, b.least() / 2), right = b.x + b.width, bottom = b.y + b.height;
  const double points[8][2] = {{b.x + c, b.y},      {right - c, b.y},  {right, b.y + c},  {right, bottom - c},
                               {right - c, bottom}, {b.x + c, bottom}, {b.x, bottom - c}, {b.x, b.y + c}};
  cairo_new_sub_path(pen_);
  for (const auto& p : points) cairo_line_to(pen_, p[0], p[1]);
  cairo_close_path(pen_);
  return *this;
}

// Draws a unit circle under a stretched matrix. The matrix is restored before any stroke, so the
// line keeps an even width, and the path survives because cairo_save does not cover it.
Canvas& Canvas::ellipse(double x, double y, double rx, double ry) {
  cairo_save(pen_);
  cairo_new_sub_path(pen_);
  cairo_translate(pen_, x, y);
  // A scale of 0 could not be inverted and would put the pen into an error state.
  cairo_scale(pen_, std::max(rx, 0.01), std::max(ry, 0.01));
  cairo_arc(pen_, 0, 0, 1, 0, 2 * pi);
  cairo_close_path(pen_);
  cairo_restore(pen_);
  return *this;
}

// Corners alternate between `radius` and `inner`, so 5 points make 10 corners, 36 degrees apart.
// With `turn` 0 the first tip points up, as y runs downwards.
Canvas& Canvas::star(double x, double y, double radius, double inner, int points, double turn) {
  cairo_new_sub_path(pen_);
  for (int i = 0; i < points * 2; ++i) {
    const double angle = turn - pi / 2 + i * pi / points, r = i % 2 ? inner : radius;
    cairo_line_to(pen_, x + r * std::cos(angle), y + r * std::sin(angle));
  }
  cairo_close_path(pen_);
  return *this;
}

Canvas& Canvas::line(double x0, double y0, double x1, double y1) {
  cairo_move_to(pen_, x0, y0);
  cairo_line_to(pen_, x1, y1);
  return *this;
}

// Takes over the caller's pattern. The pen holds a reference of its own once the source is set, so
// the caller's can be dropped before the fill.
void Canvas::fillWith(cairo_pattern_t* pattern) {
  cairo_set_source(pen_, pattern);
  cairo_pattern_destroy(pattern);
  cairo_fill_preserve(pen_);
}

Canvas& Canvas::fill(Colour c) {
  cairo_set_source_rgba(pen_, c.r, c.g, c.b, c.a);
  cairo_fill_preserve(pen_);
  return *this;
}

Canvas& Canvas::fillDown(Colour top, Colour bottom) {
  return fillDown(top, mix(top, bottom, 0.5), bottom);
}

Canvas& Canvas::fillDown(Colour top, Colour middle, Colour bottom) {
  double x0, y0, x1, y1;
  // The gradient spans the bounds of the whole current path, so several shapes in one path share
  // one run of colour.
  cairo_path_extents(pen_, &x0, &y0, &x1, &y1);
  cairo_pattern_t* pattern = cairo_pattern_create_linear(0, y0, 0, y1);
  addStop(pattern, 0, top);
  addStop(pattern, 0.5, middle);
  addStop(pattern, 1, bottom);
  fillWith(pattern);
  return *this;
}

Canvas& Canvas::fillAcross(Colour left, Colour middle, Colour right) {
  double x0, y0, x1, y1;
  cairo_path_extents(pen_, &x0, &y0, &x1, &y1);
  cairo_pattern_t* pattern = cairo_pattern_create_linear(x0, 0, x1, 0);
  addStop(pattern, 0, left);
  addStop(pattern, 0.5, middle);
  addStop(pattern, 1, right);
  fillWith(pattern);
  return *this;
}

// The centre and radius are in canvas units and do not follow the path. Beyond the radius cairo
// goes on with the edge colour.
Canvas& Canvas::fillRound(Colour centre, Colour edge, double x, double y, double radius) {
  cairo_pattern_t* pattern = cairo_pattern_create_radial(x, y, 0, x, y, radius);
  addStop(pattern, 0, centre);
  addStop(pattern, 1, edge);
  fillWith(pattern);
  return *this;
}

Canvas& Canvas::stroke(Colour c, double width) {
  cairo_set_source_rgba(pen_, c.r, c.g, c.b, c.a);
  cairo_set_line_width(pen_, width);
  cairo_stroke_preserve(pen_);
  return *this;
}

Canvas& Canvas::strokeDown(Colour top, Colour bottom, double width) {
  double x0, y0, x1, y1;
  cairo_path_extents(pen_, &x0, &y0, &x1, &y1);
  // A stroke lies half outside its path, so the gradient is lengthened by half the width at both
  // ends.
  cairo_pattern_t* pattern = cairo_pattern_create_linear(0, y0 - width / 2, 0, y1 + width / 2);
  addStop(pattern, 0, top);
  // The blend goes to 0.75 of the way, back to 0.45 and on to 1, which leaves a lighter or darker
  // band low on the stroke instead of an even run.
  addStop(pattern, 0.55, mix(top, bottom, 0.75));
  addStop(pattern, 0.7, mix(top, bottom, 0.45));
  addStop(pattern, 1, bottom);
  cairo_set_source(pen_, pattern);
  cairo_pattern_destroy(pattern);
  cairo_set_line_width(pen_, width);
  cairo_stroke_preserve(pen_);
  return *this;
}

Canvas& Canvas::soft(Colour c, double radius, double dx, double dy) {
  double x0, y0, x1, y1;
  cairo_path_extents(pen_, &x0, &y0, &x1, &y1);
  double sx = 1, sy = 0, ox = 0, oy = 0;
  // Sends a vector one unit long through the pen's matrix. Its length gives the pixels per unit
  // even when the pen is turned.
  cairo_user_to_device_distance(pen_, &sx, &sy);
  const double scale = std::hypot(sx, sy);  // the pen may itself be scaled
  // Room for the blur to run out in. With radius 10 and scale 2, three passes of 10 pixels spread
  // 30 pixels, or 15 units, and the reach is 17.
  const double reach = radius * 1.6 + 1;
  const int width = static_cast<int>((x1 - x0 + 2 * reach) * scale) + 2;
  const int height = static_cast<int>((y1 - y0 + 2 * reach) * scale) + 2;
  // Beyond 8000 pixels a side nothing is drawn, and the path stays as it was.
  if (width <= 2 || height <= 2 || width > 8000 || height > 8000) return *this;
  cairo_path_t* path = cairo_copy_path(pen_);
  cairo_surface_t* mask = cairo_image_surface_create(CAIRO_FORMAT_A8, width, height);
  cairo_t* brush = cairo_create(mask);
  cairo_scale(brush, scale, scale);
  // Puts the top left of the path's bounds `reach` units inside the mask, so the blur has room on
  // all sides.
  cairo_translate(brush, reach - x0, reach - y0);
  cairo_append_path(brush, path);
  cairo_path_destroy(path);
  cairo_fill(brush);
  cairo_destroy(brush);
  cairo_surface_flush(mask);
  blur(cairo_image_surface_get_data(mask), width, height, cairo_image_surface_get_stride(mask),
       std::max(1, static_cast<int>(radius * scale / 2)));
  cairo_surface_mark_dirty(mask);
  cairo_save(pen_);
  // The shift is in units and so comes before the scaling, which then makes one mask pixel cover
  // one device pixel.
  cairo_translate(pen_, x0 - reach + dx, y0 - reach + dy);
  cairo_scale(pen_, 1 / scale, 1 / scale);
  cairo_set_source_rgba(pen_, c.r, c.g, c.b, c.a);
  cairo_mask_surface(pen_, mask, ox, oy);
  cairo_restore(pen_);
  cairo_surface_destroy(mask);
  return *this;
}

Canvas& Canvas::solid(const Material& m, double edge) {
  cairo_path_t* path = cairo_copy_path(pen_);
  // Half of this stroke falls inside the path and is covered by the fill after it, so an outline
  // of about `edge` remains outside.
  stroke(m.line, edge * 2);
  fillDown(m.light, m.base, m.dark);
  cairo_save(pen_);
  // Clipping uses up the path, which is why a copy was taken; the rims then stay inside the body.
  cairo_clip(pen_);
  // Strokes a shifted copy of the path. With edge 10 the dark one moves 7 up and left and is 16
  // wide, so it reaches 15 into the body at the bottom but only 1 at the top. The light one does
  // the reverse.
  const auto rim = [&](double by, Colour colour) {
    cairo_save(pen_);
    cairo_translate(pen_, by, by);
    cairo_append_path(pen_, path);
    stroke(colour, edge * 1.6);
    // Without this the second rim would also stroke the first one's path, as cairo_restore leaves
    // paths alone.
    clear();
    cairo_restore(pen_);
  };
  rim(-edge * 0.7, m.dark.with(0.75));
  rim(edge * 0.7, m.light.with(0.8));
  cairo_restore(pen_);
  // Gives back the path that the clip used up, so further coats can follow.
  cairo_append_path(pen_, path);
  cairo_path_destroy(path);
  return *this;
}

Canvas& Canvas::inside(const std::function<void()>& paint) {
  cairo_save(pen_);
  // The clip narrows any clip already in force and empties the path, so `paint` starts with a
  // fresh one.
  cairo_clip(pen_);
  paint();
  cairo_restore(pen_);
  return clear();
}

// The opacity is applied once to the finished group, so shapes that overlap within it do not show
// through each other.
Canvas& Canvas::layer(double opacity, const std::function<void()>& paint) {
  cairo_push_group(pen_);
  paint();
  cairo_pop_group_to_source(pen_);
  cairo_paint_with_alpha(pen_, opacity);
  return *this;
}

void Canvas::pixels(const std::function<Colour(double, double)>& shade) {
  const int width = cairo_image_surface_get_width(surface_),
            height = cairo_image_surface_get_height(surface_);
  cairo_surface_t* coat = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
  unsigned char* bytes = cairo_image_surface_get_data(coat);
  const int stride = cairo_image_surface_get_stride(coat);
  for (int y = 0; y < height; ++y) {
    auto* row = reinterpret_cast<uint32_t*>(bytes + y * stride);
    // Samples pixel centres: at scale 2 the first pixel is asked for at 0.25 units.
    for (int x = 0; x < width; ++x) row[x] = packed(shade((x + 0.5) / scale_, (y + 0.5) / scale_));
  }
  cairo_surface_mark_dirty(coat);
  cairo_save(pen_);
  // The coat is already in texture pixels, so the unit scale must not apply. It still goes through
  // the pen, so a clip in force holds.
  cairo_identity_matrix(pen_);
  cairo_set_source_surface(pen_, coat, 0, 0);
  cairo_paint(pen_);
  cairo_restore(pen_);
  cairo_surface_destroy(coat);
}

// Works on the surface directly, past any clip of the pen. Fully transparent pixels are skipped,
// so `change` cannot give them colour.
void Canvas::recolour(const std::function<Colour(Colour)>& change) {
  cairo_surface_flush(surface_);
  unsigned char* bytes = cairo_image_surface_get_data(surface_);
  const int width = cairo_image_surface_get_width(surface_),
            height = cairo_image_surface_get_height(surface_);
  const int stride = cairo_image_surface_get_stride(surface_);
  for (int y = 0; y < height; ++y) {
    auto* row = reinterpret_cast<uint32_t*>(bytes + y * stride);
    for (int x = 0; x < width; ++x)
      if (row[x] >> 24) row[x] = packed(change(unpacked(row[x])));
  }
  cairo_surface_mark_dirty(surface_);
}

Box Canvas::inked() const {
  cairo_surface_flush(surface_);
  // Alpha up to this value of 255 counts as empty, so the faint tail of a blur does not widen the
  // bounds.
  constexpr uint32_t faint = 3;
  const unsigned char* bytes = cairo_image_surface_get_data(surface_);
  const int stride = cairo_image_surface_get_stride(surface_);
  // The bounds start inside out so that the first visible pixel sets all four. Right and bottom
  // are one past the last pixel: columns 4 to 9 give a width of 6.
  int left = cairo_image_surface_get_width(surface_), top = cairo_image_surface_get_height(surface_);
  int right = 0, bottom = 0;
  for (int y = 0; y < cairo_image_surface_get_height(surface_); ++y) {
    const auto* row = reinterpret_cast<const uint32_t*>(bytes + y * stride);
    for (int x = 0; x < cairo_image_surface_get_width(surface_); ++x) {
      if (row[x] >> 24 <= faint) continue;
      left = std::min(left, x), right = std::max(right, x + 1);
      top = std::min(top, y), bottom = std::max(bottom, y + 1);
    }
  }
  if (right == 0) return {};
  return {double(left), double(top), double(right - left), double(bottom - top)};
}

void Canvas::fadeEdges(double share) {
  cairo_save(pen_);
  // This operator multiplies what is there by the source's alpha and ignores its colour. The two
  // passes multiply, so a spot at half opacity in both keeps a quarter.
  cairo_set_operator(pen_, CAIRO_OPERATOR_DEST_IN);
  for (const bool across : {true, false}) {
    cairo_pattern_t* fade = cairo_pattern_create_linear(0, 0, across ? width_ : 0, across ? 0 : height_);
    // A share of 0.1 rises over the first tenth and falls over the last. The share should not pass
    // 0.5, where the two ramps would cross.
    for (const auto& [place, opacity] : {std::pair{0.0, 0.0}, {share, 1.0}, {1 - share, 1.0}, {1.0, 0.0}})
      cairo_pattern_add_color_stop_rgba(fade, place, 0, 0, 0, opacity);
    cairo_set_source(pen_, fade);
    cairo_paint(pen_);
    cairo_pattern_destroy(fade);
  }
  cairo_restore(pen_);
}

void Canvas::place(const Canvas& picture, double x, double y) {
  cairo_save(pen_);
  cairo_identity_matrix(pen_);
  // Whole pixels keep the copy sharp: x 3 at scale 1.5 is 4.5 and lands on 5. The picture's own
  // scale plays no part.
  cairo_set_source_surface(pen_, picture.surface_, std::round(x * scale_), std::round(y * scale_));
  cairo_paint(pen_);
  cairo_restore(pen_);
}

void Canvas::write(const std::filesystem::path& file) const {
  cairo_surface_flush(surface_);
  const std::string extension = file.extension().string();
  // Anything but these two lower-case extensions is written as PNG.
  if (extension != ".jpg" && extension != ".jpeg") {
    if (cairo_surface_write_to_png(surface_, file.c_str()) != CAIRO_STATUS_SUCCESS)
      throw std::runtime_error("cannot write " + file.string());
    return;
  }
  const int width = cairo_image_surface_get_width(surface_),
            height = cairo_image_surface_get_height(surface_);
  const unsigned char* bytes = cairo_image_surface_get_data(surface_);
  const int stride = cairo_image_surface_get_stride(surface_);
  // JPEG has no alpha, so the premultiplied channels go out as they are, as if laid on black:
  // half-opaque white becomes mid grey.
  std::vector<unsigned char> rgb;
  rgb.reserve(static_cast<size_t>(width) * height * 3);
  for (int y = 0; y < height; ++y) {
    const auto* row = reinterpret_cast<const uint32_t*>(bytes + y * stride);
    for (int x = 0; x < width; ++x)
      rgb.insert(rgb.end(), {static_cast<unsigned char>(row[x] >> 16),
                             static_cast<unsigned char>(row[x] >> 8), static_cast<unsigned char>(row[x])});
  }
  if (!stbi_write_jpg(file.c_str(), width, height, 3, rgb.data(), 90))
    throw std::runtime_error("cannot write " + file.string());
}
