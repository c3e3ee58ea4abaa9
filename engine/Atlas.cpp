/*
 * Packs small pictures into shared square textures. To place one, a page's cells must have room
 * for it with a border of one pixel; the framed copy is then uploaded, and the image receives the
 * texture and its corners as fractions of the page. Removing reads the cells back out of those
 * fractions, so the image must still hold them unchanged. Pages are added only by addPage; until
 * the first, nothing can be placed.
 */
#include "engine/Atlas.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/Graphics.h"

namespace {

// Repeats the picture's outermost pixels around it, so that a stretched picture takes no colour from its
// neighbours.
void frame(int width, int height, const uint8_t* pixels, std::vector<uint8_t>& framed) {
  size_t row = size_t(width) * 4, framedRow = row + 8;
  framed.resize(framedRow * (height + 2));
  for (int y = 0; y < height; ++y) {
    uint8_t* to = &framed[framedRow * (y + 1)];
    const uint8_t* from = pixels + row * y;
    std::memcpy(to, from, 4);
    std::memcpy(to + 4, from, row);
    std::memcpy(to + 4 + row, from + row - 4, 4);
  }
  // Copied from rows that already have their side borders, which fills the corners too; so this
  // must follow the loop.
  std::memcpy(&framed[0], &framed[framedRow], framedRow);
  std::memcpy(&framed[framedRow * (height + 1)], &framed[framedRow * height], framedRow);
}

}  // namespace

Atlas::~Atlas() {
  for (const Page& page : pages_) graphics_.destroyTexture(page.texture);
}

void Atlas::addPage() {
  pages_.push_back({graphics_.createTexture(side_, side_, nullptr), Cells(side_)});
}

bool Atlas::place(Image& image, const uint8_t* pixels, bool forGood) {
  int width = image.width + 2, height = image.height + 2;
  for (size_t tried = 0; tried < pages_.size(); ++tried) {
    // With three pages and latest_ at 2 the order is 2, 0, 1; what stays for good tries 0, 1, 2.
    const size_t number = ((forGood ? 0 : latest_) + tried) % pages_.size();
    Page& page = pages_[number];
    auto place = page.cells.take(width, height);
    if (!place) continue;
    if (!forGood) latest_ = number;
    frame(image.width, image.height, pixels, framed_);
    graphics_.updateTexture(page.texture, place->x, place->y, width, height, framed_.data());
    auto fraction = [this](int pixel) { return static_cast<float>(pixel) / static_cast<float>(side_); };
    image.texture = page.texture;
    image.u0 = fraction(place->x + 1);
    image.v0 = fraction(place->y + 1);
    image.u1 = fraction(place->x + 1 + image.width);
    image.v1 = fraction(place->y + 1 + image.height);
    return true;
  }
  return false;
}

void Atlas::remove(const Image& image) {
  // Undoes the + 1 for the border: a picture placed at x 10 has u0 = 11 / side_, which gives 10
  // again. Rounding catches a product just below 11.
  auto pixel = [this](float fraction) { return static_cast<int>(std::lround(fraction * side_)) - 1; };
  for (Page& page : pages_) {
    if (page.texture == image.texture) {
      page.cells.giveBack({pixel(image.u0), pixel(image.v0)}, image.width + 2, image.height + 2);
    }
  }
}
