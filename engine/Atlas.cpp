#include "engine/Atlas.h"

#include <array>
#include <cstring>

#include "engine/Graphics.h"

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#include <stb/stb_rect_pack.h>

namespace {

constexpr int pageSide = 2048;
constexpr int largestShared = pageSide / 4;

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
  std::memcpy(&framed[0], &framed[framedRow], framedRow);
  std::memcpy(&framed[framedRow * (height + 1)], &framed[framedRow * height], framedRow);
}

}  // namespace

struct Atlas::Page {
  explicit Page(TextureId id) : texture(id) {
    stbrp_init_target(&packer, pageSide, pageSide, nodes.data(), pageSide);
  }
  Page(const Page&) = delete;

  TextureId texture;
  stbrp_context packer;
  std::array<stbrp_node, pageSide> nodes;
};

Atlas::Atlas(Graphics& graphics) : graphics_(graphics) {}

Atlas::~Atlas() {
  for (const auto& page : pages_) graphics_.destroyTexture(page->texture);
  for (TextureId texture : single_) graphics_.destroyTexture(texture);
}

Atlas::Page& Atlas::newPage() {
  TextureId texture = graphics_.createTexture(pageSide, pageSide, nullptr);
  return *pages_.emplace_back(std::make_unique<Page>(texture));
}

Image Atlas::place(int width, int height, const uint8_t* pixels) {
  if (width > largestShared || height > largestShared) {
    single_.push_back(graphics_.createTexture(width, height, pixels));
    return {single_.back(), 0, 0, 1, 1, width, height};
  }
  stbrp_rect place = {0, width + 2, height + 2, 0, 0, 0};
  Page* home = nullptr;
  for (size_t i = 0; i < pages_.size() && !home; ++i) {
    if (stbrp_pack_rects(&pages_[i]->packer, &place, 1)) home = pages_[i].get();
  }
  if (!home) stbrp_pack_rects(&(home = &newPage())->packer, &place, 1);

  frame(width, height, pixels, framed_);
  graphics_.updateTexture(home->texture, place.x, place.y, width + 2, height + 2, framed_.data());
  auto fraction = [](int pixel) { return static_cast<float>(pixel) / pageSide; };
  return {home->texture,
          fraction(place.x + 1),
          fraction(place.y + 1),
          fraction(place.x + 1 + width),
          fraction(place.y + 1 + height),
          width,
          height};
}
