#pragma once

#include <cstdint>
#include <vector>

#include "engine/DrawList.h"

// The one door to the graphics interface. Needs the window's context to be current.
class Graphics {
 public:
  Graphics();
  ~Graphics();
  Graphics(const Graphics&) = delete;
  Graphics& operator=(const Graphics&) = delete;

  // Pixels are RGBA rows from the top, colours multiplied by alpha; without them the texture's
  // content is open until it is updated.
  TextureId createTexture(int width, int height, const uint8_t* pixels);
  void updateTexture(TextureId texture, int x, int y, int width, int height, const uint8_t* pixels);
  void destroyTexture(TextureId texture);

  // Clears the frame to black and draws the list.
  void draw(const DrawList& list, int frameWidth, int frameHeight);

  // The frame drawn last, as RGBA rows from the top.
  std::vector<uint8_t> readFrame(int frameWidth, int frameHeight);

 private:
  uint32_t program_ = 0;
  uint32_t vertexBuffer_ = 0;
  uint32_t indexBuffer_ = 0;
  int frameSize_ = -1;
  int threshold_ = -1;
};
