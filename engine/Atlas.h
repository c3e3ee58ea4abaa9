#pragma once

#include <memory>
#include <vector>

#include "engine/Images.h"

// Large textures that small pictures and glyphs share.
class Atlas {
 public:
  explicit Atlas(Graphics& graphics);
  ~Atlas();

  // Pictures that are larger than a quarter of a page's side get a texture of their own.
  Image place(int width, int height, const uint8_t* pixels);

 private:
  struct Page;
  Page& newPage();

  Graphics& graphics_;
  std::vector<std::unique_ptr<Page>> pages_;
  std::vector<TextureId> single_;
  std::vector<uint8_t> framed_;  // the picture on its way, with its border
};
