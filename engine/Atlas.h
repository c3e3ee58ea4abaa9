#pragma once

#include <vector>

#include "engine/Cells.h"
#include "engine/Images.h"

// Large textures that small pictures and letters share.
class Atlas {
 public:
  Atlas(Graphics& graphics, int pageSide) : graphics_(graphics), side_(pageSide) {}
  ~Atlas();
  Atlas(const Atlas&) = delete;

  // Gives the image its place and its pixels (RGBA, multiplied); false when no page has room. What stays for
  // good lies together in the first pages: every screen writes with the same letters.
  bool place(Image& image, const uint8_t* pixels, bool forGood);
  void remove(const Image& image);
  void addPage();
  size_t pageBytes() const { return size_t(side_) * side_ * 4; }
  size_t bytes() const { return pages_.size() * pageBytes(); }

 private:
  struct Page {
    TextureId texture;
    Cells cells;
  };

  Graphics& graphics_;
  int side_;
  std::vector<Page> pages_;
  size_t latest_ = 0;  // page to take one; pictures that come together lie together, which saves draw calls
  std::vector<uint8_t> framed_;  // the picture on its way, with its border
};
