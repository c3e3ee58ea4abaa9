/*
 * Packs rows of four-byte pixels, without gaps between them, into a PNG file.
 */
#include "engine/Png.h"

#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#include <stb/stb_image_write.h>

bool writePng(const std::string& file, int width, int height, const uint8_t* rgba) {
  return stbi_write_png(file.c_str(), width, height, 4, rgba, width * 4) != 0;
}
