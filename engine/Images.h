#pragma once

#include <memory>
#include <string>

#include "engine/DrawList.h"

// A picture's place in a texture. Lives as long as the client.
struct Image {
  TextureId texture = 0;
  float u0 = 0, v0 = 0, u1 = 1, v1 = 1;  // left, top, right, bottom
  int width = 0, height = 0;             // pixels
  bool missing = false;                  // stands for a picture that could not be loaded
};

class Graphics;

// The pictures and sprite-sheet frames of the client, each loaded when first asked for and then kept. Small
// ones share large textures, together with the glyphs of the fonts, so that a screen takes few draw calls.
class Images {
 public:
  explicit Images(Graphics* graphics);  // without graphics, pictures have their size but no texture (tests)
  ~Images();

  // A missing or broken picture is logged once and answered with an unmistakable placeholder. `multiplied`
  // says that the file's colours may be stored multiplied by their alpha.
  const Image& file(const std::string& path, bool multiplied = false);
  const Image& frame(const std::string& sheet, const std::string& name);

  // Reads the files anew when they are next asked for. What is in use stays as it is.
  void reload();

  // A white pixel, for plain colours.
  const Image& white();

  // Places pixels (RGBA, multiplied) into a shared texture.
  Image place(int width, int height, const uint8_t* pixels);

 private:
  struct Store;
  std::unique_ptr<Store> store_;
};
